/*
 * Turns uniform whole-number draws into percentage checks, weighted picks, draws without repeats
 * and random splits. Chances and weights are multiplied by 100 before the draw, so two decimals
 * still count. GenerateSeed and GetRandomNum keep static state between calls, which their callers
 * share.
 */
#include "framework/dormant/snap_tools/snap_odds.h"

#include "engine/core/random.h"
#include "framework/dormant/helpers/random_sources.h"

#include <numeric>

namespace DiroDA::SnapTools {

using engine::Random;

constexpr int Percent = 100;

int GenerateSeed() {
    constexpr int SeedGeneratorSeed = 1337;
    static Random seedGenerator(SeedGeneratorSeed);
    return seedGenerator.Range(std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
}

// At 12.5 the draw from 0 to 9999 must be below 1250. Odds of 0 or less, or of 100 or more, are
// settled without advancing the shared generator.
bool OddsByFloat(float odds) {
    return odds >= Percent || (odds > 0 && odds * Percent > Random::Shared().Range(0, Percent * Percent));
}

int Odds(const std::vector<float>& weights) {
    const float total = std::accumulate(weights.begin(), weights.end(), 0.0f);
    double draw = Random::Shared().Range(0, SaturatingCast<int>(total * Percent));
    // Weights 1 and 3 give a draw from 0 to 399: 0 to 99 picks the first, the rest the second. A
    // weight of 0 cannot win, because subtracting it leaves the draw as it was.
    const auto winner = std::ranges::find_if(weights, [&draw](float weight) { return (draw -= weight * Percent) < 0; });
    return winner == weights.end() ? 0 : static_cast<int>(winner - weights.begin());
}

int Odds(const std::vector<int>& weights) {
    return Odds(std::vector<float>(weights.begin(), weights.end()));
}

int GetRandomNum(int max, bool roll) {
    if (!roll || max < 1)
        return Random::Shared().Range(0, max);
    static std::vector<int> randomNumPool;
    // One pool serves every `max`. A smaller one discards the numbers that are too large; a larger
    // one takes effect when the pool is next refilled.
    std::erase_if(randomNumPool, [max](int number) { return number >= max; });
    if (randomNumPool.empty()) {
        randomNumPool.resize(max);
        std::iota(randomNumPool.begin(), randomNumPool.end(), 0);
        RandomDefine::SortArray(randomNumPool);
    }
    const int number = randomNumPool.back();
    randomNumPool.pop_back();
    return number;
}

void SubsectionInt(std::vector<int>& list, int sum, int count) {
    list.clear();
    if (count < 1 || sum < count) {
        Log::Warning("cannot split {0} into {1} parts", sum, count);
        Log::Error("ranMax is error");
        return;
    }
    for (int partsLeft = count - 1; partsLeft > 0; --partsLeft) {
        // Leaves at least 1 for each part still to come. Splitting 10 into 3, the first part is at
        // most 8, which leaves 2 for the others.
        list.push_back(1 + Random::Shared().Range(0, sum - partsLeft));
        sum -= list.back();
    }
    list.push_back(sum);
}

} // namespace DiroDA::SnapTools
