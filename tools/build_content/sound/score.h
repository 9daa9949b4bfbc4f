// A sound as its description gives it: tracks of notes on named instruments, over an optional row of chords. A click
// and a piece of music are written the same way; docs/content.md has the notation.
#pragma once

#include <string>
#include <vector>

#include "engine/core/records/fields.h"

namespace content {

struct Track {
    std::string instrument;
    std::string notes;
    float gain = 1;
    double step = 0.5; // Beats from one word of `notes` to the next.
    double start = 0;  // In beats.
    int transpose = 0;
    bool once = false; // In a loop, a track repeats to the end unless this is set.

    void Describe(engine::FieldList& fields);
};

struct Score {
    double tempo = 60;
    bool loop = false;
    float peak = 0.3f;
    float reverb = 0;
    std::string chords; // One to a bar of four beats.
    std::vector<Track> tracks;

    void Describe(engine::FieldList& fields);
};

struct Note {
    int pitch;
    double start; // In beats.
    double length;
};

// A loop lasts as long as its chords.
double LoopBeats(const Score& score);

// Throws, naming the word, when the notation cannot be read.
std::vector<Note> ReadNotes(const Score& score, const Track& track);

} // namespace content
