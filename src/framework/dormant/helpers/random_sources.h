// Random sources beside the engine's own: a seeded subtractive generator, a shuffle, and the reseeding at start-up.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

namespace Hollowmere::Nivo {

// Knuth's subtractive generator.
class NivoRandom {
public:
    NivoRandom();
    explicit NivoRandom(std::int32_t seed);
    virtual ~NivoRandom() = default;

    virtual std::int32_t Next() { return InternalSample(); }
    // The upper bound is left out. The first form gives 0 when the range is wider than 31 bits.
    virtual std::int32_t Next(std::int32_t minValue, std::int32_t maxValue);
    virtual std::int32_t Next(std::int32_t maxValue);

    std::int32_t InternalSample();
    double GetSampleForLargeRange();

private:
    static constexpr std::int32_t MBIG = 2147483647;
    static constexpr std::int32_t MSEED = 161803398;
    static constexpr int Length = 55;

    static std::int32_t Difference(std::int32_t a, std::int32_t b);

    // Entry 0 is not used.
    std::array<std::int32_t, Length + 1> SeedArray{};
    int inext = 0;
    int inextp = 21;
};

} // namespace Hollowmere::Nivo

namespace DiroDA {

struct RandomDefine {
    // Shuffles.
    static void SortArray(std::vector<int>& indexArray);
};

struct InitRandomBootUpSeed {
    static void DoInitRandomSeed();
};

} // namespace DiroDA
