// Random numbers that are the same on every machine for the same seed. Neighbouring seeds give unrelated draws, which
// matters because the battle reseeds with the frame count. Copying a generator saves its state.
#pragma once

#include <cstdint>

namespace engine {

class Random {
public:
    explicit Random(uint64_t seed = FreshSeed()) { Seed(seed); }

    // The generator of the game's rules; main thread only. Visual effects keep their own, so as not to disturb it.
    static Random& Shared();

    // A different seed at every call. They come from the system's entropy until SetSeedSource makes them repeatable,
    // which also reseeds the shared generator.
    static uint64_t FreshSeed();
    static void SetSeedSource(uint64_t seed);

    void Seed(uint64_t seed);
    uint64_t Next();

    // From min up to but not including max; min when max is not above it.
    int32_t Range(int32_t min, int32_t max);
    // From min to max, both included.
    float Range(float min, float max);
    // From 0 up to but not including 1.
    double NextDouble();

private:
    uint64_t state_ = 0;
};

} // namespace engine
