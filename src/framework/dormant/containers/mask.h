// Bit-mask helpers for signed and unsigned masks of 32 and 64 bits, and a 32-bit mask value whose tag type keeps masks
// for different purposes apart.
#pragma once

#include <cstdint>
#include <limits>
#include <type_traits>

namespace DiroDA {

// Tests work on the unsigned type, so a signed mask with its top bit set is handled as a plain bit
// pattern.
template <class SignedT>
class ViMaskOps {
    using UnsignedT = std::make_unsigned_t<SignedT>;

public:
    static constexpr bool HasAny(UnsignedT value, UnsignedT mask) { return (value & mask) != 0; }
    // An empty mask gives true here but false in HasAny. For value 5 and mask 6, HasAny is true
    // through bit 2 and HasAll false because bit 1 is missing.
    static constexpr bool HasAll(UnsignedT value, UnsignedT mask) { return (mask & ~value) == 0; }
    // Only the value decides T; the mask is converted to that type.
    template <class T>
    static constexpr void Add(T& value, std::type_identity_t<T> mask) {
        value |= mask;
    }
    template <class T>
    static constexpr void Del(T& value, std::type_identity_t<T> mask) {
        value &= ~mask;
    }
    template <class T>
    static constexpr T Value(T value, std::type_identity_t<T> mask) {
        return value & mask;
    }
    // True only when no bit of the mask was set before and at least one is now. Going from 1 to 3
    // enters mask 2, but not mask 3, whose bit 0 was already set.
    static constexpr bool Enter(UnsignedT oldValue, UnsignedT newValue, UnsignedT mask) {
        return HasAny(newValue, mask) && !HasAny(oldValue, mask);
    }
    static constexpr bool Exit(UnsignedT oldValue, UnsignedT newValue, UnsignedT mask) {
        return Enter(newValue, oldValue, mask);
    }
    // The index wraps at the width of the mask.
    static constexpr UnsignedT Mask(std::uint32_t index) {
        return UnsignedT{1} << (index % std::numeric_limits<UnsignedT>::digits);
    }
    // A negative index wraps too: -1 selects the top bit at either width.
    static constexpr SignedT Mask(std::int32_t index) {
        return static_cast<SignedT>(Mask(static_cast<std::uint32_t>(index)));
    }
};

using ViMask32 = ViMaskOps<std::int32_t>;
using ViMask64 = ViMaskOps<std::int64_t>;

template <class TagT>
class ViTypedMask32 {
public:
    // A plain integer must be wrapped explicitly, while the conversions back to integers are
    // implicit.
    constexpr explicit ViTypedMask32(std::int32_t value = 0) : _value(value) {}

    constexpr std::int32_t Value() const { return _value; }
    constexpr bool HasAny(std::int32_t mask) const { return ViMask32::HasAny(_value, mask); }
    constexpr bool HasAll(std::int32_t mask) const { return ViMask32::HasAll(_value, mask); }
    constexpr void Add(std::int32_t mask) { ViMask32::Add(_value, mask); }
    constexpr void Del(std::int32_t mask) { ViMask32::Del(_value, mask); }
    constexpr operator std::int32_t() const { return _value; }
    constexpr operator std::uint32_t() const { return static_cast<std::uint32_t>(_value); }

private:
    std::int32_t _value;
};

} // namespace DiroDA
