#include "framework/kit/packed/byte_array_convert.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace DiroDA {

std::string ByteArrayConvertKit::byteArrayToHexString(ByteView bytes) {
    constexpr std::string_view Digits = "0123456789ABCDEF";
    std::string text;
    text.reserve(bytes.size() * 3);
    for (const std::uint8_t byte : bytes) {
        if (!text.empty())
            text += ' ';
        text += Digits[byte >> 4];
        text += Digits[byte & 0xF];
    }
    return text;
}

std::string ByteArrayConvertKit::Join(ByteView bytes, int base) {
    std::string text;
    for (const std::uint8_t byte : bytes) {
        if (!text.empty())
            text += ' ';
        char digits[8];
        text.append(digits, std::to_chars(digits, std::end(digits), byte, base).ptr);
    }
    return text;
}

Bytes ByteArrayConvertKit::Parse(std::string_view text, int base) {
    Bytes bytes;
    for (std::size_t start = text.find_first_not_of(' '); start < text.size();) {
        const std::size_t end = std::min(text.find(' ', start), text.size());
        std::uint8_t byte = 0;
        const auto [stop, error] = std::from_chars(text.data() + start, text.data() + end, byte, base);
        if (error != std::errc() || stop != text.data() + end)
            throw std::invalid_argument("not a byte at offset " + std::to_string(start));
        bytes.push_back(byte);
        start = text.find_first_not_of(' ', end);
    }
    return bytes;
}

} // namespace DiroDA
