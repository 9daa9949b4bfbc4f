#include "data/rows/number_text.h"

#include "engine/core/format.h"

namespace DiroDA {

using namespace engine;

namespace {

constexpr int LargestPlainNumber = 9999;

// Cut short, not rounded, so that nobody seems to hold more than he does. 16,400 / 100 is exactly 164, and stays 16.4K.
std::string InUnits(double value, double unit, const char* suffix) {
    return ToText(std::floor(value / (unit / 10)) / 10, "0.#") + suffix;
}

std::string Shortened(double value) {
    if (value < 1e6)
        return InUnits(value, 1e3, "K");
    if (value < 1e9)
        return InUnits(value, 1e6, "M");
    return InUnits(value, 1e9, "B");
}

} // namespace

std::string GenNumberText(int64_t value) {
    if (value > LargestPlainNumber)
        return Shortened(static_cast<double>(value));
    const auto bits = static_cast<uint64_t>(value);
    return ToText(value < 0 ? 0 - bits : bits);
}

std::string GenNumberText(double value) {
    return value > LargestPlainNumber ? Shortened(value) : ToText(std::abs(value));
}

} // namespace DiroDA
