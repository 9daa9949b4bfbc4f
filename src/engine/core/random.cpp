/*
 * Produces repeatable random numbers from one 64-bit state per generator. A hidden generator,
 * filled once from system entropy, hands out the seeds for those built without one, the shared
 * generator included. Reseeding it makes every later fresh seed repeatable.
 */
#include "engine/core/random.h"

#include <random>

namespace engine {
namespace {

Random& SeedSource() {
    static Random source([] {
        std::random_device entropy;
        return uint64_t{entropy()} << 32 | entropy();
    }());
    return source;
}

} // namespace

Random& Random::Shared() {
    static Random shared;
    return shared;
}

uint64_t Random::FreshSeed() {
    return SeedSource().Next();
}

void Random::SetSeedSource(uint64_t seed) {
    Random& shared = Shared(); // its first use draws a seed, which must not come from the new source
    SeedSource().Seed(seed);
    shared.Seed(FreshSeed());
}

// The seed is scrambled by one draw. Used raw, two seeds one increment of Next apart would give
// the same sequence shifted by one.
void Random::Seed(uint64_t seed) {
    state_ = seed;
    state_ = Next();
}

// SplitMix64
uint64_t Random::Next() {
    uint64_t mixed = state_ += 0x9E3779B97F4A7C15;
    mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
    return mixed ^ mixed >> 31;
}

int32_t Random::Range(int32_t min, int32_t max) {
    if (max <= min)
        return min;
    // Taken in 64 bits because the distance can exceed int32_t: from -2147483648 to 2147483647 it
    // is 4294967295.
    const auto span = static_cast<uint64_t>(int64_t{max} - min);
    return static_cast<int32_t>(min + static_cast<int64_t>(Next() % span));
}

float Random::Range(float min, float max) {
    // Worked in double, so the distance cannot overflow a float. Rounding back to float is what
    // can reach max.
    return static_cast<float>(min + (double{max} - min) * NextDouble());
}

double Random::NextDouble() {
    // Keeps the top 53 bits, as many as a double holds exactly, so the largest result is 1 -
    // 2^-53.
    return static_cast<double>(Next() >> 11) * 0x1p-53;
}

} // namespace engine
