/*
 * Reads the text notation of a score into notes with a pitch, a start and a length in beats.
 * ReadNotes splits a track into steps, repeats them to fill a loop, and has ReadPitch turn each
 * name into a pitch, either directly or as a degree of the chord sounding at that beat. Pitches
 * are numbered as in MIDI, where A4 is 69. Notation that cannot be read throws a runtime_error, to
 * which the caller adds the place.
 */
#include "build_content/sound/score.h"

#include "build_content/source/words.h"
#include "engine/core/text.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>

namespace content {
namespace {

constexpr int Octave = 12;
constexpr int BeatsPerBar = 4;
constexpr int StrikePitch = 69;
constexpr int LowestChordRoot = 50; // D3

struct NoteName {
    int semitone; // Above C.
    std::string rest;
};

NoteName ReadNoteName(const std::string& word) {
    // The position in this string is the semitone: D is at 2, F at 5. An empty word would be found
    // at 0 and a dot at 1, so both are refused below.
    const std::size_t letter = std::string_view("C.D.EF.G.A.B").find(word.substr(0, 1));
    if (word.empty() || word.front() == '.' || letter == std::string_view::npos)
        throw std::runtime_error("'" + word + "' is not a note");
    // For a word of one letter, word[1] is the terminating zero. The result may leave the octave:
    // `Cb` is -1 and `B#` is 12, which still gives the right pitch once the octave is added.
    const int accidental = word[1] == '#' ? 1 : word[1] == 'b' ? -1 : 0;
    return {static_cast<int>(letter) + accidental, word.substr(accidental == 0 ? 1 : 2)};
}

// Degree 1 is the chord's root, 3 its third, 8 its octave.
int ChordPitch(const std::string& chord, int degree) {
    constexpr std::array Major = {0, 2, 4, 5, 7, 9, 11};
    constexpr std::array Minor = {0, 2, 3, 5, 7, 8, 10};
    const NoteName name = ReadNoteName(chord);
    if (!name.rest.empty() && name.rest != "m")
        throw std::runtime_error("'" + chord + "' is not a major or minor chord");
    const auto& scale = name.rest.empty() ? Major : Minor;
    const int degrees = static_cast<int>(scale.size());
    // The lowest pitch of that name from LowestChordRoot upwards, so roots lie between 50 and 61:
    // D gives 50, C gives 60. Adding an octave first keeps the remainder from going negative.
    const int root = LowestChordRoot + (name.semitone + Octave - LowestChordRoot % Octave) % Octave;
    // Degrees past 7 go on in the next octave. Degree 10 of `Am` is 57 + 12 + 3 = 72.
    return root + (degree - 1) / degrees * Octave + scale[static_cast<std::size_t>((degree - 1) % degrees)];
}

// The limit of two digits also keeps std::stoi within its range.
bool IsSmallNumber(const std::string& word) {
    return !word.empty() && word.size() <= 2 && word.find_first_not_of("0123456789") == std::string::npos;
}

int ReadPitch(const std::string& word, const std::vector<std::string>& chords, double beat) {
    if (word == "x")
        return StrikePitch;
    if (IsSmallNumber(word) && std::stoi(word) > 0) {
        if (chords.empty())
            throw std::runtime_error("the degree '" + word + "' needs chords");
        // Chords change every four beats and start over after the last: beat 9 falls in the third
        // bar.
        return ChordPitch(chords[static_cast<std::size_t>(beat / BeatsPerBar) % chords.size()], std::stoi(word));
    }
    const NoteName name = ReadNoteName(word);
    if (!IsSmallNumber(name.rest))
        throw std::runtime_error("the note '" + word + "' needs an octave");
    // `A4` is (4 + 1) * 12 + 9 = 69.
    return (std::stoi(name.rest) + 1) * Octave + name.semitone;
}

// The track's words without its bar lines, each of which must stand at the end of a bar.
std::vector<std::string> ReadSteps(const Track& track) {
    std::vector<std::string> steps;
    for (const std::string& word : Words(track.notes)) {
        // Bar lines are not steps, so this counts only what sounds, rests or holds. The tolerance
        // allows for steps such as 0.3333, twelve of which do not quite fill a bar.
        const double bars = static_cast<double>(steps.size()) * track.step / BeatsPerBar;
        if (word != "|")
            steps.push_back(word);
        else if (std::abs(bars - std::round(bars)) > 1e-3)
            throw std::runtime_error("the bar line after step " + std::to_string(steps.size()) + " is out of place");
    }
    if (steps.empty() || track.step <= 0 || track.start < 0)
        throw std::runtime_error("a track needs notes, a step above 0 and a start of 0 or more");
    return steps;
}

} // namespace

void Track::Describe(engine::FieldList& fields) {
    fields("instrument", instrument)("notes", notes)("gain", gain)("step", step)("start", start);
    fields("transpose", transpose)("once", once);
}

void Score::Describe(engine::FieldList& fields) {
    fields("tempo", tempo)("loop", loop)("peak", peak)("reverb", reverb)("chords", chords)("tracks", tracks);
}

double LoopBeats(const Score& score) {
    return static_cast<double>(Words(score.chords).size() * BeatsPerBar);
}

std::vector<Note> ReadNotes(const Score& score, const Track& track) {
    const std::vector<std::string> chords = Words(score.chords);
    const std::vector<std::string> steps = ReadSteps(track);
    std::size_t count = steps.size();
    // Four chords last 16 beats, so a start of 1 and a step of 0.5 give 30 steps; a longer track
    // is cut there. ReadSteps has already ruled out a step of 0.
    if (score.loop && !track.once)
        count = static_cast<std::size_t>(std::ceil(std::max(LoopBeats(score) - track.start, 0.0) / track.step));
    std::vector<Note> notes;
    std::size_t firstSounding = 0;
    for (std::size_t index = 0; index < count; ++index) {
        const std::string& word = steps[index % steps.size()];
        // A hold lengthens every note of the latest step: `C4+E4 -` gives two notes of two steps
        // each. After a rest firstSounding equals the number of notes, so there is nothing to
        // lengthen.
        if (word == "-") {
            for (std::size_t held = firstSounding; held < notes.size(); ++held)
                notes[held].length += track.step;
            continue;
        }
        firstSounding = notes.size();
        if (word == ".")
            continue;
        const double beat = track.start + static_cast<double>(index) * track.step;
        for (const std::string& name : engine::Split(word, '+'))
            notes.push_back({ReadPitch(name, chords, beat) + track.transpose, beat, track.step});
    }
    return notes;
}

} // namespace content
