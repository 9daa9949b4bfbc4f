/*
 * Produces pseudo-random integers from a table of 55 numbers, and also shuffles index lists and
 * reseeds the engine's shared generator. The seed fills and mixes the table once; after that each
 * sample is the difference of two entries and replaces one of them. The bounded forms reduce such
 * samples to their range.
 */
#include "framework/dormant/helpers/random_sources.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"

#include <stdexcept>

namespace Hollowmere::Nivo {

NivoRandom::NivoRandom() : NivoRandom(static_cast<std::int32_t>(engine::Random::FreshSeed())) {}

NivoRandom::NivoRandom(std::int32_t seed) {
    // The sign is dropped, so 5 and -5 both start from 161803393. Widening first keeps the lowest
    // seed from overflowing in abs.
    std::int32_t mj = MSEED - engine::SaturatingCast<std::int32_t>(std::abs(std::int64_t{seed}));
    std::int32_t mk = 1;
    SeedArray[Length] = mj;
    for (int i = 1; i < Length; ++i) {
        // 21 and 55 share no factor, so the steps 21, 42, 8 and so on reach each entry from 1 to
        // 54 once.
        SeedArray[21 * i % Length] = mk;
        mj = std::exchange(mk, Difference(mj, mk));
    }
    // Works in place, so later entries already use mixed ones; entry 1 is paired with 32, entry 25
    // with 1.
    for (int round = 0; round < 4; ++round)
        for (int i = 1; i <= Length; ++i)
            SeedArray[i] = Difference(SeedArray[i], SeedArray[1 + (i + 30) % Length]);
}

std::int32_t NivoRandom::Difference(std::int32_t a, std::int32_t b) {
    const std::int32_t difference = engine::WrappingSubtract(a, b);
    return difference < 0 ? difference + MBIG : difference;
}

std::int32_t NivoRandom::InternalSample() {
    inext = inext % Length + 1;
    inextp = inextp % Length + 1;
    // The two positions stay 21 apart around the ring. The cap keeps samples below MBIG.
    return SeedArray[inext] = std::min(Difference(SeedArray[inext], SeedArray[inextp]), MBIG - 1);
}

std::int32_t NivoRandom::Next(std::int32_t maxValue) {
    if (maxValue < 0)
        throw std::invalid_argument("the upper bound of a random value is negative");
    if ((maxValue & (maxValue - 1)) == 0)
        return InternalSample() & (maxValue - 1);
    // Samples from the last, incomplete multiple of the bound would favour the low values.
    const std::int64_t limit = (std::int64_t{MBIG} + 1) / maxValue * maxValue;
    std::int32_t sample = InternalSample();
    // With a bound of 3 the limit is 2147483646, so just that one sample is drawn again.
    while (sample >= limit)
        sample = InternalSample();
    return sample % maxValue;
}

std::int32_t NivoRandom::Next(std::int32_t minValue, std::int32_t maxValue) {
    // Taken in 64 bits because the distance may not fit in 32. Reversed bounds give a negative
    // range, on which the other form throws.
    const std::int64_t range = std::int64_t{maxValue} - minValue;
    if (range == 0)
        return minValue;
    return range > MBIG ? 0 : minValue + Next(engine::SaturatingCast<std::int32_t>(range));
}

double NivoRandom::GetSampleForLargeRange() {
    const double sample = InternalSample();
    // The parity of a second sample picks the sign, so each call uses up two.
    const double signedSample = InternalSample() % 2 == 0 ? -sample : sample;
    return (signedSample + (MBIG - 1)) / (2.0 * MBIG - 1);
}

} // namespace Hollowmere::Nivo

namespace DiroDA {

void RandomDefine::SortArray(std::vector<int>& indexArray) {
    engine::Random random;
    const int count = static_cast<int>(indexArray.size());
    // Swaps each place with one not yet settled; drawing from the whole list would favour some
    // orders.
    for (int i = 0; i < count; ++i)
        std::swap(indexArray[i], indexArray[random.Range(i, count)]);
}

void InitRandomBootUpSeed::DoInitRandomSeed() {
    engine::Random::Shared().Seed(engine::Random::FreshSeed());
}

} // namespace DiroDA
