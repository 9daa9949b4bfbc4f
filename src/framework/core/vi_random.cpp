/*
 * Draws numbers and weighted positions from one shared pool of generators. Each draw goes through
 * GetRandom, which first moves on to the next generator, so the calls share one running position.
 */
#include "framework/core/vi_random.h"

#include "engine/core/numbers.h"

#include <numeric>
#include <stdexcept>

namespace DiroDA {
namespace {

struct Pool {
    std::vector<engine::Random> generators = std::vector<engine::Random>(1);
    int lastUsed = 0;
};

Pool& ThePool() {
    static Pool pool;
    return pool;
}

// The position of the winning weight, or the number of weights when none wins.
template <class Weight>
int Pick(std::span<const Weight> weights) {
    // A single weight wins without a draw, even if it is zero.
    if (weights.size() == 1)
        return 0;
    const auto total = static_cast<std::int32_t>(std::accumulate(weights.begin(), weights.end(), std::int64_t{0}));
    std::int64_t draw = ViRandom::Value(0, total);
    int position = 0;
    for (const Weight weight : weights) {
        // With weights 2, 3 and 5 and a draw of 4, the first leaves 2 and the second leaves -1, so
        // position 1 wins. A zero weight leaves the draw unchanged and cannot win.
        draw -= weight;
        if (draw < 0)
            break;
        ++position;
    }
    return position;
}

} // namespace

const std::vector<engine::Random>& ViRandom::RandomPool() {
    return ThePool().generators;
}

int ViRandom::RandomIdx() {
    return ThePool().lastUsed;
}

engine::Random& ViRandom::GetRandom() {
    Pool& pool = ThePool();
    pool.lastUsed = (pool.lastUsed + 1) % std::ssize(pool.generators);
    return pool.generators[pool.lastUsed];
}

void ViRandom::Kick() {
    auto& generators = ThePool().generators;
    // Dropping the last generator first keeps the pool within its limit and lastUsed in range.
    // References from GetRandom must not be kept across this call.
    if (std::ssize(generators) >= PoolMaxAmount)
        generators.pop_back();
    generators.emplace(generators.begin());
}

std::int32_t ViRandom::Value(std::int32_t min, std::int32_t max) {
    if (min > max)
        throw std::invalid_argument("the lower bound of a random value is above the upper one");
    return GetRandom().Range(min, max);
}

std::int64_t ViRandom::Value(std::int64_t min, std::int64_t max) {
    constexpr std::int32_t Steps = std::numeric_limits<std::int32_t>::max();
    const double share = static_cast<double>(GetRandom().Range(0, Steps)) / Steps;
    // Subtracting in double avoids integer overflow when the bounds are far apart.
    return engine::SaturatingCast<std::int64_t>(share * (static_cast<double>(max) - min) + min);
}

float ViRandom::Value(float min, float max) {
    return static_cast<float>(GetRandom().NextDouble() * (max - min) + min);
}

double ViRandom::Value(double min, double max) {
    return (max - min) * GetRandom().NextDouble() + min;
}

int ViRandom::Probability(std::span<const std::int32_t> rangeList) {
    const int position = Pick(rangeList);
    return position < std::ssize(rangeList) ? position : 0;
}

bool ViRandom::Probability(std::span<const std::uint32_t> rangeList, int& idx) {
    // When nothing wins, idx is still written and equals the number of weights, so it must not be
    // used as a position.
    idx = Pick(rangeList);
    return idx < std::ssize(rangeList);
}

} // namespace DiroDA
