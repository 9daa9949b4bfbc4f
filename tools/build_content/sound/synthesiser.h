// Plays a score on its instruments and gives the recording. The same description always gives the same bytes.
#pragma once

#include <map>
#include <string>

#include "build_content/sound/score.h"
#include "build_content/sound/voice.h"

namespace content {

using Instruments = std::map<std::string, Instrument>;

// Raise this with every change that makes a description sound different, so that old recordings are made again.
constexpr int SynthesiserVersion = 1;

// The loudest sample equals the score's peak. What rings on past the end of a loop is mixed into its beginning, so
// that the loop has no seam.
Samples Synthesise(const Score& score, const Instruments& instruments);

// The bytes of a 16-bit mono WAV file.
std::string EncodeWav(const Samples& samples);

} // namespace content
