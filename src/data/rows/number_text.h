// Amounts as screens and reward previews show them: 9999, 12.5K, 2.5M, and 14.9K for 14,950. The sign is not shown.
#pragma once

#include <cstdint>
#include <string>

namespace DiroDA {

std::string GenNumberText(int64_t value);
std::string GenNumberText(double value);
inline std::string GenNumberText(int value) {
    return GenNumberText(int64_t{value});
}

} // namespace DiroDA
