/*
 * Turns a score into samples, and samples into WAV bytes. Each track is added into one mix, which
 * then passes through reverb, loop folding, scaling and, for a sound that does not loop, a trimmed
 * and faded end. The order matters: folding must find the reverb's tail, and scaling must follow
 * everything that adds level.
 */
#include "build_content/sound/synthesiser.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <stdexcept>

#include "engine/audio/sound_bank.h"

namespace content {
namespace {

using engine::SoundSampleRate;

// Notes are let go a little early, so that two of one pitch are heard as two.
constexpr double HeldShare = 0.92;
constexpr double ReverbTailSeconds = 1.5;
constexpr double FadeOutSeconds = 0.01;
constexpr float Inaudible = 0.001f;

std::size_t SampleCount(double seconds) {
    return static_cast<std::size_t>(std::lround(seconds * SoundSampleRate));
}

void AddTrack(const Score& score, const Track& track, const Instrument& instrument, Samples& mix) {
    // Seconds per beat: at tempo 120 a beat is 0.5 s, so a note of 2 beats is held for 0.92 s.
    const double beat = 60 / score.tempo;
    std::map<std::pair<int, double>, Samples> rendered;
    for (const Note& note : ReadNotes(score, track)) {
        // Notes of one pitch and length are rendered once and reused. An empty entry means not
        // rendered yet.
        Samples& samples = rendered[{note.pitch, note.length}];
        if (samples.empty())
            samples = RenderNote(instrument, note.pitch, note.length * beat * HeldShare);
        const std::size_t start = SampleCount(note.start * beat);
        mix.resize(std::max(mix.size(), start + samples.size()));
        for (std::size_t index = 0; index < samples.size(); ++index)
            mix[start + index] += samples[index] * track.gain;
    }
}

// Four damped echoes of unrelated lengths, which blur into the sound of a small hall.
void AddReverb(Samples& mix, float amount) {
    constexpr float Feedback = 0.72f;
    constexpr float Brightness = 0.45f;
    mix.resize(mix.size() + SampleCount(ReverbTailSeconds));
    // Each echo line is fed from this copy and not from the mix, or it would also echo the lines
    // before it.
    const Samples dry = mix;
    for (const double delay : {0.0437, 0.0531, 0.0619, 0.0733}) {
        Samples line(SampleCount(delay));
        float damped = 0;
        for (std::size_t index = 0; index < mix.size(); ++index) {
            // The line is a ring: this slot was last written one delay ago, and is read before it
            // is overwritten below.
            float& echo = line[index % line.size()];
            damped += (echo - damped) * Brightness;
            mix[index] += damped * amount / 2;
            echo = dry[index] + damped * Feedback;
        }
    }
}

void FoldIntoLoop(Samples& mix, std::size_t length) {
    // With a length of 100, sample 250 lands on 50. Targets lie below the length and sources do
    // not, so nothing is folded twice.
    for (std::size_t index = length; index < mix.size(); ++index)
        mix[index % length] += mix[index];
    // Also pads a mix that is shorter than the loop with silence.
    mix.resize(length);
}

void ScaleToPeak(Samples& mix, float peak) {
    float loudest = 0;
    for (const float sample : mix)
        loudest = std::max(loudest, std::abs(sample));
    // Also true for an empty mix.
    if (!(loudest > 0))
        throw std::runtime_error("the sound is silent");
    for (float& sample : mix)
        sample *= peak / loudest;
}

void EndInSilence(Samples& mix) {
    while (!mix.empty() && std::abs(mix.back()) < Inaudible)
        mix.pop_back();
    const std::size_t fade = std::min(SampleCount(FadeOutSeconds), mix.size());
    // The last sample is multiplied by 0, so the recording ends without a click.
    for (std::size_t back = 0; back < fade; ++back)
        mix[mix.size() - 1 - back] *= static_cast<float>(back) / static_cast<float>(fade);
}

void AppendLittleEndian(std::string& bytes, std::size_t value, int width) {
    // 0x1234 in two bytes gives 34 12. A negative sample, converted to unsigned, keeps its two's
    // complement form in the low bytes.
    for (int index = 0; index < width; ++index)
        bytes.push_back(static_cast<char>(value >> (8 * index)));
}

} // namespace

Samples Synthesise(const Score& score, const Instruments& instruments) {
    if (score.tempo <= 0 || score.peak <= 0 || score.peak >= 1)
        throw std::runtime_error("the tempo must be above 0, and the peak between 0 and 1");
    if (score.loop && LoopBeats(score) == 0)
        throw std::runtime_error("a loop needs chords, which give its length");
    Samples mix;
    for (const Track& track : score.tracks)
        AddTrack(score, track, instruments.at(track.instrument), mix);
    if (score.reverb > 0)
        AddReverb(mix, score.reverb);
    if (score.loop)
        FoldIntoLoop(mix, SampleCount(LoopBeats(score) * 60 / score.tempo));
    ScaleToPeak(mix, score.peak);
    // A loop must keep its exact length in beats, so it is not trimmed.
    if (!score.loop)
        EndInSilence(mix);
    return mix;
}

std::string EncodeWav(const Samples& samples) {
    constexpr std::size_t SampleBytes = 2;
    constexpr std::size_t FormatBytes = 16;
    // The 4 bytes of WAVE, 24 of the format chunk and 8 that begin the data chunk.
    constexpr std::size_t HeaderBytesAfterSize = 36;
    std::string bytes = "RIFF";
    AppendLittleEndian(bytes, HeaderBytesAfterSize + samples.size() * SampleBytes, 4);
    bytes += "WAVEfmt ";
    AppendLittleEndian(bytes, FormatBytes, 4);
    AppendLittleEndian(bytes, 1, 2); // Uncompressed.
    AppendLittleEndian(bytes, 1, 2); // One channel.
    AppendLittleEndian(bytes, SoundSampleRate, 4);
    AppendLittleEndian(bytes, SoundSampleRate * SampleBytes, 4);
    AppendLittleEndian(bytes, SampleBytes, 2);
    AppendLittleEndian(bytes, SampleBytes * 8, 2);
    bytes += "data";
    AppendLittleEndian(bytes, samples.size() * SampleBytes, 4);
    for (const float sample : samples)
        AppendLittleEndian(bytes, static_cast<std::size_t>(std::lround(sample * INT16_MAX)), 2);
    return bytes;
}

} // namespace content
