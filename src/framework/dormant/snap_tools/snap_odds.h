// Random draws: by percentage, by weight, and without repeats.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace DiroDA::SnapTools {

// From a generator of its own, so the game's draws are not disturbed.
int GenerateSeed();
// `odds` is a percentage.
bool OddsByFloat(float odds);
// Picks a position by weight; 0 when no weight wins.
int Odds(const std::vector<float>& weights);
int Odds(const std::vector<int>& weights);
// Below `max`. With `roll` no number comes twice until all have come.
int GetRandomNum(int max, bool roll);
// Fills the list with `count` random positive numbers that add up to `sum`; empties it when there are none.
void SubsectionInt(std::vector<int>& list, int sum, int count);

} // namespace DiroDA::SnapTools
