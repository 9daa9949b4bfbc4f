/*
 * Turns numbers into text and fills the placeholders of a pattern. FormatList copies plain text
 * and hands the inside of each placeholder to AppendPlaceholder, which picks the argument, has it
 * printed in its style and pads it. Numbers come back in through NumberText: IntegerText and
 * RealText write the plain decimal digits, ParseLayout turns the style into a NumberLayout, and
 * LayOut rounds and arranges the digits by it. Malformed input ends in a FormatError.
 */
#include "engine/core/format.h"

#include "engine/core/records/type_name.h"
#include "engine/core/text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fmt/format.h>

namespace engine {
namespace {

// Zeros are added up to wholeDigits and leastDecimals; digits beyond mostDecimals are rounded off.
// The whole part is never cut.
struct NumberLayout {
    size_t wholeDigits = 1;
    size_t leastDecimals = 0;
    size_t mostDecimals = 0;
    bool grouped = false;
};

// The whole trimmed text must be a number that fits Integer, so empty text, "3a" and, for an
// unsigned Integer, "-1" throw. `context` only serves the message.
template <class Integer>
Integer ParseCount(std::string_view text, std::string_view context) {
    text = Trim(text);
    Integer count = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), count);
    if (error != std::errc() || end != text.data() + text.size())
        throw FormatError("bad format: " + std::string(context));
    return count;
}

// The digits after a style letter: "F3" gives 3, and a lone "F" the fallback. Above 255 it throws.
size_t StyleCount(std::string_view style, size_t fallback) {
    return style.size() > 1 ? ParseCount<uint8_t>(style.substr(1), style) : fallback;
}

// The style must not be empty; IntegerText and RealText deal with that case first.
NumberLayout ParseLayout(std::string_view style) {
    switch (style[0]) {
    case 'D':
    case 'd':
        return {.wholeDigits = StyleCount(style, 1)};
    case 'F':
    case 'f':
        return {1, StyleCount(style, 2), StyleCount(style, 2), false};
    case 'N':
    case 'n':
        return {1, StyleCount(style, 2), StyleCount(style, 2), true};
    default:
        break;
    }
    if (style.find_first_not_of("0#.,") != style.npos)
        throw FormatError("bad number style: " + std::string(style));
    // In "#,##0.00" the whole part "#,##0" has one 0 and a comma, so wholeDigits is 1 and grouping
    // is on; "00" gives two decimals, least and most. In "0.#" the least is 0 and the most 1.
    const std::string_view whole = style.substr(0, style.find('.'));
    const std::string_view decimals = style.substr(std::min(style.size(), whole.size() + 1));
    return {static_cast<size_t>(std::ranges::count(whole, '0')), static_cast<size_t>(std::ranges::count(decimals, '0')),
            decimals.size(), whole.find(',') != whole.npos};
}

void AddOne(std::string& digits) {
    for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit) {
        if (*digit != '9') {
            ++*digit;
            return;
        }
        *digit = '0';
    }
    // Only nines reach this point: 99 became 00 and now becomes 100.
    digits.insert(0, "1");
}

// Works on the decimal digits, not on the binary value, so that 10.25 and 1.005 round the way they read.
std::string LayOut(std::string_view plain, const NumberLayout& layout) {
    const bool negative = plain.starts_with('-');
    plain.remove_prefix(negative);
    const size_t point = std::min(plain.find('.'), plain.size());
    std::string fraction(plain.substr(std::min(point + 1, plain.size())));
    // One digit more than is shown is kept, and it alone decides the rounding. For 10.25 in "0.#"
    // the digits are "102" and the spare one is 5, so AddOne makes "103", which splits into 10.3.
    fraction.resize(layout.mostDecimals + 1, '0');

    std::string digits = std::string(plain.substr(0, point)) + fraction.substr(0, layout.mostDecimals);
    if (fraction.back() >= '5')
        AddOne(digits);
    // A value that rounds to zero loses its minus: -0.04 in F1 is "0.0".
    const bool zero = digits.find_first_not_of('0') == digits.npos;

    // Split from the end, because a carry may have added a digit in front: 9.96 in F1 goes from
    // "99" to "100", which is 10.0.
    std::string whole = digits.substr(0, digits.size() - layout.mostDecimals);
    fraction = digits.substr(whole.size());
    while (fraction.size() > layout.leastDecimals && fraction.back() == '0')
        fraction.pop_back();
    // Takes away a lone 0 too, which wholeDigits then puts back; under "#.#", with no 0 before the
    // point, 0.5 is ".5".
    whole.erase(0, whole.find_first_not_of('0'));
    whole.insert(0, layout.wholeDigits - std::min(layout.wholeDigits, whole.size()), '0');
    // Goes from right to left, so a comma never shifts the places still to come: 1234567, then
    // 1234,567, then 1,234,567.
    for (size_t at = whole.size(); layout.grouped && at > 3; at -= 3)
        whole.insert(at - 3, ",");
    return (negative && !zero ? "-" : "") + whole + (fraction.empty() ? "" : "." + fraction);
}

template <class Integer>
std::string IntegerText(Integer value, std::string_view style) {
    if (style.empty())
        return std::to_string(value);
    // Hexadecimal is handled here and not in ParseLayout, so a real number with the style X2
    // throws.
    if (style[0] == 'X')
        return fmt::format("{:0{}X}", value, StyleCount(style, 1));
    if (style[0] == 'x')
        return fmt::format("{:0{}x}", value, StyleCount(style, 1));
    return LayOut(std::to_string(value), ParseLayout(style));
}

// Stays a template so that a float keeps its own shortest digits: 0.1f is laid out from "0.1", not
// from the longer digits of the nearest double.
template <class Real>
std::string RealText(Real value, std::string_view style) {
    if (std::isnan(value))
        return "NaN";
    if (std::isinf(value))
        return value < 0 ? "-Infinity" : "Infinity";
    if (style.empty())
        return fmt::format("{}", value);
    char plain[400]; // the longest double without an exponent has 327 characters
    const char* end = std::to_chars(std::begin(plain), std::end(plain), value, std::chars_format::fixed).ptr;
    return LayOut({plain, end}, ParseLayout(style));
}

// For "0,-8:F1" the head is "0,-8" and the style "F1". The first colon ends the head, so a comma
// in a style such as "#,##0" is not taken for a width.
void AppendPlaceholder(std::string& result, std::string_view inside, std::span<const FormatArg> args) {
    const std::string_view head = inside.substr(0, inside.find(':'));
    const std::string_view style = inside.substr(std::min(inside.size(), head.size() + 1));
    const size_t comma = head.find(',');
    const auto index = ParseCount<size_t>(head.substr(0, comma), inside);
    if (index >= args.size())
        throw FormatError("no argument for {" + std::string(inside) + "}");

    const std::string text = args[index].Text(style);
    const int width = comma == head.npos ? 0 : ParseCount<int16_t>(head.substr(comma + 1), inside);
    // A text longer than the width is kept whole. A positive width pads on the left, a negative
    // one on the right.
    const size_t padding = std::max(0, std::abs(width) - static_cast<int>(text.size()));
    result.append(width > 0 ? padding : 0, ' ').append(text).append(width < 0 ? padding : 0, ' ');
}

} // namespace

std::string NumberText(int64_t value, std::string_view style) {
    return IntegerText(value, style);
}

std::string NumberText(uint64_t value, std::string_view style) {
    return IntegerText(value, style);
}

std::string NumberText(float value, std::string_view style) {
    return RealText(value, style);
}

std::string NumberText(double value, std::string_view style) {
    return RealText(value, style);
}

std::string ExceptionText(const std::exception& exception) {
    return TypeName(typeid(exception)) + ": " + exception.what();
}

std::string FormatList(std::string_view pattern, std::span<const FormatArg> args) {
    std::string result;
    for (size_t i = 0; i < pattern.size(); ++i) {
        const char c = pattern[i];
        if (c != '{' && c != '}') {
            result += c;
        } else if (i + 1 < pattern.size() && pattern[i + 1] == c) {
            // Steps over the second brace of the pair, so "{{0}}" comes out as "{0}".
            result += pattern[i++];
        } else {
            const size_t close = pattern.find('}', i);
            if (c == '}' || close == pattern.npos)
                throw FormatError("unmatched brace in: " + std::string(pattern));
            AppendPlaceholder(result, pattern.substr(i + 1, close - i - 1), args);
            i = close;
        }
    }
    return result;
}

} // namespace engine
