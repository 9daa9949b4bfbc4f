// Key comparers for hash tables. Each serves as both the hash and the equality of a table:
// std::unordered_map<int, T, Int32Compare, Int32Compare>.
#pragma once

#include <bit>
#include <cmath>
#include <cstddef>
#include <cstdint>
#include <type_traits>

#include <glm/vec2.hpp>

namespace DiroDA {

template <class KeyT>
struct ValueCompare {
    static bool Equals(const KeyT& x, const KeyT& y) { return x == y; }

    static std::int32_t GetHashCode(const KeyT& key) {
        const std::uint64_t bits = Bits(key);
        return static_cast<std::int32_t>(bits ^ (bits >> 32));
    }

    std::size_t operator()(const KeyT& key) const { return static_cast<std::uint32_t>(GetHashCode(key)); }
    bool operator()(const KeyT& x, const KeyT& y) const { return Equals(x, y); }

private:
    static std::uint64_t Bits(const KeyT& key) {
        // Both zeros must hash alike, and so do all NaNs: only their exponent counts.
        if constexpr (std::is_same_v<KeyT, float>)
            return std::bit_cast<std::uint32_t>(key) & (key == 0 || std::isnan(key) ? 0x7F800000u : ~0u);
        else if constexpr (std::is_same_v<KeyT, double>)
            return std::bit_cast<std::uint64_t>(key) & (key == 0 || std::isnan(key) ? 0x7FF0000000000000ull : ~0ull);
        else if constexpr (std::is_same_v<KeyT, glm::ivec2>)
            return static_cast<std::uint32_t>(key.x) ^ (static_cast<std::uint32_t>(key.y) << 2);
        else
            return static_cast<std::make_unsigned_t<KeyT>>(key);
    }
};

using Int32Compare = ValueCompare<std::int32_t>;
using IntCompare = Int32Compare;
using UIntCompare = ValueCompare<std::uint32_t>;
using Int64Compare = ValueCompare<std::int64_t>;
using LongCompare = Int64Compare;
using UInt64Compare = ValueCompare<std::uint64_t>;
using ULongCompare = UInt64Compare;
using FloatCompare = ValueCompare<float>;
using DoubleCompare = ValueCompare<double>;
using Vector2IntCompare = ValueCompare<glm::ivec2>;

} // namespace DiroDA
