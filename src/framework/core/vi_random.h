// A process-wide pool of random generators that are used in turn. Kick adds a freshly seeded one.
#pragma once

#include "engine/core/random.h"

#include <cstdint>
#include <iterator>
#include <ranges>
#include <span>
#include <vector>

namespace DiroDA {

class ViRandom {
public:
    static constexpr int PoolMaxAmount = 10;

    static const std::vector<engine::Random>& RandomPool();
    static int RandomIdx();
    static engine::Random& GetRandom();
    static void Kick();

    // From min up to but not including max. The 32-bit form throws std::invalid_argument when min is above max.
    static std::int32_t Value(std::int32_t min, std::int32_t max);
    static std::int64_t Value(std::int64_t min, std::int64_t max);
    static float Value(float min, float max);
    static double Value(double min, double max);

    // Picks a position by weight. When no weight wins, the first form gives 0 and the second false.
    static int Probability(std::span<const std::int32_t> rangeList);
    static bool Probability(std::span<const std::uint32_t> rangeList, int& idx);

    // Any member, all equally likely; the default value when there is none.
    template <std::ranges::random_access_range List>
    static std::ranges::range_value_t<List> ProbabilityIdxVal(const List& rangeList) {
        if (std::empty(rangeList))
            return {};
        return rangeList[Value(0, static_cast<int>(std::size(rangeList)))];
    }
};

} // namespace DiroDA
