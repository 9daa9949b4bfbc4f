// A set of flags in which every bit is counted: several sources can raise the same flag, and it drops when the last of
// them has released it.
#pragma once

#include <array>
#include <cstdint>
#include <limits>

namespace DiroDA {

template <class Bits>
class CountedMask {
public:
    static constexpr unsigned MAX_COUNTER = std::numeric_limits<Bits>::digits;

    void AddMask(Bits mask) { Count(mask, 1); }
    // A release without a raise changes nothing.
    void DelMask(Bits mask) { Count(mask, -1); }
    bool HasMask(Bits mask) const { return (mask_ & mask) != 0; }
    void Reset() { *this = {}; }

private:
    void Count(Bits mask, int step) {
        for (unsigned i = 0; i < MAX_COUNTER; ++i) {
            const Bits bit = Bits{1} << i;
            if ((mask & bit) == 0)
                continue;
            counter_[i] = std::max(counter_[i] + step, 0);
            mask_ = counter_[i] > 0 ? mask_ | bit : mask_ & ~bit;
        }
    }

    Bits mask_ = 0;
    std::array<int32_t, MAX_COUNTER> counter_{};
};

using MaskCounter = CountedMask<uint32_t>;
using MaskCounter64 = CountedMask<uint64_t>;

} // namespace DiroDA
