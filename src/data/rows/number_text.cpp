#include "data/rows/number_text.h"

#include "engine/core/format.h"

namespace DiroDA {

using namespace engine;

namespace {

constexpr int LargestPlainNumber = 9999;

std::string Shortened(double value) {
    if (value <= 999'999)
        return ToText(value / 1e3, "0.#") + "K";
    if (value <= 999'999'999)
        return ToText(value / 1e6, "0.#") + "M";
    return ToText(value / 1e9, "0.#") + "B";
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
