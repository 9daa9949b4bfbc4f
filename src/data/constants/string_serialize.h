// Reads flags and numbers from text, and appends values to text. The format is always the invariant one ("." before
// the fraction, "," between groups), whatever the locale of the process.
#pragma once

#include <charconv>
#include <concepts>
#include <cstdint>
#include <limits>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace DiroDA {

// Read throws std::invalid_argument for a text of the wrong form and std::out_of_range for a number that does not
// fit; either way the value is left alone.
class ViStringSerialize {
public:
    static void Read(std::string_view strValue, bool& value);
    static void Read(std::string_view strValue, float& value);
    static void Read(std::string_view strValue, double& value);

    template <std::integral T>
    static void Read(std::string_view strValue, T& value) {
        const auto [negative, magnitude] = ReadInteger(strValue);
        const auto largest = static_cast<std::uint64_t>(std::numeric_limits<T>::max());
        const std::uint64_t largestNegative = std::is_signed_v<T> ? largest + 1 : 0;
        if (magnitude > (negative ? largestNegative : largest))
            ThrowOutOfRange(strValue);
        value = static_cast<T>(negative ? 0 - magnitude : magnitude);
    }

    // An absent text reads as false or 0.
    template <class T>
    static void Read(const char* strValue, T& value) {
        if (strValue)
            Read(std::string_view(strValue), value);
        else
            value = {};
    }

    static void PrintTo(std::string_view value, std::string& strValue) { strValue += value; }

    template <class T>
        requires std::is_arithmetic_v<T>
    static void PrintTo(T value, std::string& strValue) {
        char digits[32];
        strValue.append(digits, std::to_chars(std::begin(digits), std::end(digits), value).ptr);
    }

    // Appends "3,14,15,)": the opening bracket is the caller's.
    template <class T>
    static void PrintTo(const std::vector<T>& list, std::string& strValue) {
        for (const T& value : list) {
            PrintTo(value, strValue);
            strValue += ',';
        }
        strValue += ')';
    }

private:
    // Whether there is a minus sign, and the magnitude.
    static std::pair<bool, std::uint64_t> ReadInteger(std::string_view text);
    [[noreturn]] static void ThrowOutOfRange(std::string_view text);
};

} // namespace DiroDA
