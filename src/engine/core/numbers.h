// Conversions and sums with a defined result for every input, where the language's own would be undefined.
#pragma once

#include <algorithm>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <utility>

namespace engine {

// The smallest positive float.
inline constexpr float Epsilon = std::numeric_limits<float>::denorm_min();

// Drops the fraction. What does not fit becomes the nearest limit, and not-a-number becomes 0.
template <std::integral To, class From>
constexpr To SaturatingCast(From value) {
    using Limits = std::numeric_limits<To>;
    if constexpr (std::floating_point<From>) {
        if (value != value)
            return 0;
        if (value <= static_cast<From>(Limits::min()))
            return Limits::min();
        return value >= static_cast<From>(Limits::max()) ? Limits::max() : static_cast<To>(value);
    } else {
        if (std::cmp_less(value, Limits::min()))
            return Limits::min();
        return std::cmp_greater(value, Limits::max()) ? Limits::max() : static_cast<To>(value);
    }
}

// The nearest integer, halves to the even one.
template <std::integral To = int32_t, std::floating_point From>
To RoundToInt(From value) {
    return SaturatingCast<To>(std::nearbyint(value));
}

template <std::integral T>
constexpr T WrappingAdd(T a, std::type_identity_t<T> b) {
    return static_cast<T>(static_cast<uint64_t>(a) + static_cast<uint64_t>(b));
}

template <std::integral T>
constexpr T WrappingSubtract(T a, std::type_identity_t<T> b) {
    return static_cast<T>(static_cast<uint64_t>(a) - static_cast<uint64_t>(b));
}

template <std::integral T>
constexpr T WrappingMultiply(T a, std::type_identity_t<T> b) {
    return static_cast<T>(static_cast<uint64_t>(a) * static_cast<uint64_t>(b));
}

inline bool Approximately(float a, float b) {
    return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), Epsilon * 8);
}

constexpr float Clamp01(float value) {
    return value > 0 ? std::min(value, 1.0f) : 0.0f;
}

} // namespace engine
