/*
 * Turns text into flags and numbers, and throws for what it cannot read. Numbers are trimmed,
 * split into sign and digits, and converted as a magnitude; the sign is applied at the end, for
 * integers by the range-checking template in the header.
 */
#include "data/constants/string_serialize.h"

#include "engine/core/text.h"

#include <algorithm>

namespace DiroDA {
namespace {

using namespace std::string_view_literals;

constexpr auto Space = " \t\n\v\f\r"sv;
// The sv suffix keeps the length, without which the text would end at its NUL.
constexpr auto SpaceOrNul = " \t\n\v\f\r\0"sv;

std::string_view Strip(std::string_view text, std::string_view characters) {
    // For a text of stripped characters only, the search gives npos, which min clamps to the size.
    // The next line then adds 1 to npos, which wraps to 0 and gives an empty text.
    text.remove_prefix(std::min(text.find_first_not_of(characters), text.size()));
    return text.substr(0, text.find_last_not_of(characters) + 1);
}

[[noreturn]] void ThrowBadFormat(std::string_view text) {
    throw std::invalid_argument("The text \"" + std::string(text) + "\" is not a value of the expected kind");
}

[[noreturn]] void ThrowTooLarge(std::string_view text) {
    throw std::out_of_range("The number " + std::string(text) + " does not fit its type");
}

// Gives whether the text has a minus sign, and what follows the sign.
std::pair<bool, std::string> SplitSign(std::string_view text) {
    text = Strip(text, Space);
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+'))
        text.remove_prefix(1);
    return {negative, std::string(text)};
}

template <class T>
T ReadMagnitude(const std::string& digits, std::string_view wholeText) {
    T value{};
    const char* end = digits.data() + digits.size();
    const auto result = std::from_chars(digits.data(), end, value);
    // The first-character test refuses an empty text, a second sign as in "+-5", and the "inf" and
    // "nan" that from_chars would accept. The form is checked before the range, so "1e999x" counts
    // as malformed, not as too large.
    if (digits.find_first_of("0123456789.") != 0 || result.ptr != end)
        ThrowBadFormat(wholeText);
    if (result.ec != std::errc{})
        ThrowTooLarge(wholeText);
    return value;
}

template <class T>
T ReadReal(std::string_view text) {
    auto [negative, digits] = SplitSign(text);
    if (digits.starts_with(','))
        ThrowBadFormat(text);
    const auto integralEnd = std::ranges::find_first_of(digits, ".eE"sv);
    // Commas are dropped only before the fraction or exponent: "1,234.5" becomes "1234.5", while
    // "1.5,0" keeps its comma and is refused.
    digits.erase(std::remove(digits.begin(), integralEnd, ','), integralEnd);
    const T magnitude = ReadMagnitude<T>(digits, text);
    return negative ? -magnitude : magnitude;
}

} // namespace

void ViStringSerialize::Read(std::string_view strValue, bool& value) {
    const std::string word = engine::ToLower(Strip(strValue, SpaceOrNul));
    if (word != "true" && word != "false")
        ThrowBadFormat(strValue);
    value = word == "true";
}

void ViStringSerialize::Read(std::string_view strValue, float& value) {
    value = ReadReal<float>(strValue);
}

void ViStringSerialize::Read(std::string_view strValue, double& value) {
    value = ReadReal<double>(strValue);
}

// Commas are not removed here, so "1,234" is refused as an integer. The magnitude is unsigned so
// that the lowest 64-bit value fits before its sign is applied.
std::pair<bool, std::uint64_t> ViStringSerialize::ReadInteger(std::string_view text) {
    const auto [negative, digits] = SplitSign(text);
    return {negative, ReadMagnitude<std::uint64_t>(digits, text)};
}

void ViStringSerialize::ThrowOutOfRange(std::string_view text) {
    ThrowTooLarge(text);
}

} // namespace DiroDA
