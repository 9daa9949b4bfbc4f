/*
 * Renders a note by adding up the voices of its instrument in one buffer. For each sample a voice
 * works out its pitch, takes a value from its oscillator, filters it and applies gain and
 * envelope. Phase, filters and noise generator start afresh for every voice, so the same note
 * gives the same samples.
 */
#include "build_content/sound/voice.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>

#include "engine/audio/sound_bank.h"

namespace content {
namespace {

constexpr double Tick = 1.0 / engine::SoundSampleRate;
constexpr double Turn = 2 * std::numbers::pi;
constexpr double VibratoHertz = 5.5;
constexpr double VibratoOnset = 0.25;

double Ratio(double semitones) {
    return std::exp2(semitones / 12);
}

// Rounds off the jump of a saw or square over two samples; a sharp one would fold back as a harsh whistle.
double EdgeCorrection(double phase, double advance) {
    // At phase 0 this gives -1, and just before 1 it nears 1, so the saw's ends at -1 and 1 both
    // meet at 0.
    if (phase < advance)
        return -std::pow(1 - phase / advance, 2);
    return phase > 1 - advance ? std::pow(1 - (1 - phase) / advance, 2) : 0;
}

double Saw(double phase, double advance) {
    return 2 * phase - 1 - EdgeCorrection(phase, advance);
}

double Oscillate(Wave wave, double phase, double advance, std::minstd_rand& noise) {
    switch (wave) {
    case Wave::sine:
        return std::sin(Turn * phase);
    case Wave::triangle:
        return 1 - 4 * std::abs(phase - 0.5);
    case Wave::square:
        // Two saws half a turn apart cancel their slopes: phase 0.25 gives -0.5 - 0.5 = -1, and
        // 0.75 gives 0.5 + 0.5 = 1.
        return Saw(phase, advance) - Saw(std::fmod(phase + 0.5, 1), advance);
    case Wave::saw:
        return Saw(phase, advance);
    case Wave::noise:
        return 2.0 * static_cast<double>(noise()) / std::minstd_rand::max() - 1;
    }
    return 0;
}

// `level` carries over from sample to sample, so each filter of a voice needs its own object.
struct LowPass {
    double Filter(double input, double hertz) {
        return level += (input - level) * (1 - std::exp(-Turn * hertz * Tick));
    }

    double level = 0;
};

// Rises in a line over the attack, falls towards sustain, and from `held` fades to 0 over the
// release. The squared fade is down to a quarter halfway.
double Envelope(const Voice& voice, double time, double held) {
    // At least one sample long, so that an attack of 0 does not divide by zero.
    const double rise = std::min(time / std::max<double>(voice.attack, Tick), 1.0);
    const double fall = std::exp(-std::max(time - voice.attack, 0.0) / voice.decay);
    const double fade = std::clamp(1 - (time - held) / voice.release, 0.0, 1.0);
    return rise * (voice.sustain + (1 - voice.sustain) * fall) * fade * fade;
}

void AddVoice(const Voice& voice, double hertz, double held, Samples& samples) {
    if (voice.ratio <= 0 || voice.decay <= 0 || voice.release <= 0 || voice.sweep <= 0)
        throw std::runtime_error("a voice's ratio, decay, release and sweep must be above 0");
    const auto count = static_cast<std::size_t>((held + voice.release) / Tick);
    samples.resize(std::max(samples.size(), count));
    std::minstd_rand noise;
    LowPass lows;
    LowPass first;
    LowPass second;
    double phase = 0;
    for (std::size_t index = 0; index < count; ++index) {
        const double time = static_cast<double>(index) * Tick;
        const double unsettled = std::exp(-time / voice.sweep);
        const double wobble = std::min(time / VibratoOnset, 1.0) * std::sin(Turn * VibratoHertz * time);
        const double advance = hertz * voice.ratio * Ratio(voice.slide * unsettled + voice.vibrato * wobble) * Tick;
        double sample = Oscillate(voice.wave, phase, advance, noise);
        // The phase is summed up because the advance changes with slide and vibrato. It stays
        // below 1, as EdgeCorrection needs.
        phase = std::fmod(phase + advance, 1);
        if (voice.highpass > 0)
            sample -= lows.Filter(sample, voice.highpass);
        if (voice.lowpass > 0) {
            const double end = voice.lowpassEnd > 0 ? voice.lowpassEnd : voice.lowpass;
            // Going from 4000 Hz to 1000 Hz, the cutoff after one sweep time is about 1000 + 3000
            // * 0.37 = 2110 Hz.
            const double cutoff = end + (voice.lowpass - end) * unsettled;
            sample = second.Filter(first.Filter(sample, cutoff), cutoff);
        }
        samples[index] += static_cast<float>(sample * voice.gain * Envelope(voice, time, held));
    }
}

} // namespace

void Voice::Describe(engine::FieldList& fields) {
    fields("wave", wave)("ratio", ratio)("gain", gain);
    fields("attack", attack)("decay", decay)("sustain", sustain)("release", release);
    fields("slide", slide)("vibrato", vibrato)("sweep", sweep);
    fields("highpass", highpass)("lowpass", lowpass)("lowpass_end", lowpassEnd);
}

// Pitch 81 is 12 semitones above 69, so it gives 440 * 2 = 880 Hz. The voice with the longest
// release sets the length.
Samples RenderNote(const Instrument& instrument, int pitch, double seconds) {
    Samples samples;
    for (const Voice& voice : instrument)
        AddVoice(voice, 440 * Ratio(pitch - 69), seconds, samples);
    return samples;
}

} // namespace content
