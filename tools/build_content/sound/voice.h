// One oscillator with its envelope and filters, the smallest thing that the synthesiser plays. Instruments are lists
// of voices. Times are in seconds, frequencies in hertz and intervals in semitones.
#pragma once

#include <vector>

#include "engine/core/records/enum_names.h"
#include "engine/core/records/fields.h"

namespace content {

using Samples = std::vector<float>;

ENGINE_ENUM(Wave, int, sine, triangle, square, saw, noise);

struct Voice {
    Wave wave = Wave::sine;
    float ratio = 1; // Of the note's frequency.
    float gain = 1;
    float attack = 0.002f;
    float decay = 0.2f; // The time in which the level falls by two thirds of its way to `sustain`.
    float sustain = 0;
    float release = 0.05f;
    float slide = 0; // The pitch starts this far from the note and settles on it.
    float vibrato = 0;
    float highpass = 0;
    float lowpass = 0;
    float lowpassEnd = 0;
    float sweep = 0.1f; // Like `decay`, for the slide and the low-pass filter.

    void Describe(engine::FieldList& fields);
};

using Instrument = std::vector<Voice>;

// One note held for `seconds`, with its release. `pitch` counts semitones, with 69 at 440 Hz.
Samples RenderNote(const Instrument& instrument, int pitch, double seconds);

} // namespace content
