/*
 * Rounds numbers, computes Fibonacci values by formula, and converts between values and text.
 * StringToVector3 depends on ParseFloat for trimming and for rejecting bad numbers.
 */
#include "framework/dormant/snap_tools/snap_values.h"

#include "engine/core/text.h"
#include "engine/device/date_time.h"

#include <charconv>
#include <numbers>

namespace DiroDA::SnapTools {

namespace {

float ParseFloat(std::string_view text) {
    text = engine::Trim(text);
    float value = 0;
    // Parsing ignores the locale and may stop early, so "1.5x" is caught by comparing `stop` with
    // the end.
    const auto [stop, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || stop != text.data() + text.size())
        throw std::invalid_argument("not a number: " + std::string(text));
    return value;
}

} // namespace

float RoundToDecimal(float value, int decimals) {
    const double scale = std::pow(10.0, decimals);
    // Works in double before narrowing: 0.125 with 2 decimals becomes 12.5, then 12, then 0.12.
    return decimals < 0 ? value : static_cast<float>(std::nearbyint(value * scale) / scale);
}

std::int64_t Fibonacci(int n) {
    // Binet's formula without its small second term, which rounding makes up for: n = 10 gives
    // about 55.004, hence 55. It holds from n = 0 for as long as double has enough digits.
    return RoundToInt<std::int64_t>(std::pow(std::numbers::phi, n) / std::sqrt(5.0));
}

std::int64_t FibonacciSum(int n) {
    // For n = 4, 1 + 1 + 2 + 3 is 7, which is the sixth number, 8, less 1.
    return Fibonacci(n + 2) - 1;
}

Vec3 StringToVector3(std::string_view text) {
    // Drops the first and last characters without checking that they are brackets. Empty text
    // throws here, and a missing number throws in at().
    const auto numbers = engine::Split(text.substr(1, text.size() - 2), ',');
    return {ParseFloat(numbers.at(0)), ParseFloat(numbers.at(1)), ParseFloat(numbers.at(2))};
}

std::string ConvertTimeToString(float seconds) {
    // Fractions are cut off, so -0.5 prints as "00:00:00" without a sign; 93784 prints as
    // "1.02:03:04".
    const auto span = engine::TimeSpan::FromSeconds(std::trunc(std::abs(seconds)));
    return Format("{0}{1}{2:D2}:{3:D2}:{4:D2}", seconds <= -1 ? "-" : "",
                  span.Days() > 0 ? Format("{0}.", span.Days()) : "", span.Hours(), span.Minutes(), span.Seconds());
}

std::string GetFuncName(const Arg& object, std::string_view method) {
    if (!object.HasValue())
        return "<null>";
    return method.empty() ? TypeName(object.Type()) : Format("{0}/{1}", TypeName(object.Type()), method);
}

} // namespace DiroDA::SnapTools
