// Turns bytes into blank-separated numbers of some base, and back. Nothing here keeps state, so worker threads may
// call it.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace DiroDA {

using Bytes = std::vector<std::uint8_t>;
using ByteView = std::span<const std::uint8_t>;

// The parsers throw std::invalid_argument for a piece that is not a number from 0 to 255 in their base.
class ByteArrayConvertKit {
public:
    static std::string byteArrayToString(ByteView bytes) { return {bytes.begin(), bytes.end()}; }
    static Bytes stringToByteArray(std::string_view text) { return {text.begin(), text.end()}; }

    static std::string byteArrayToHexString(ByteView bytes);
    static Bytes hexStringToByteArray(std::string_view text) { return Parse(text, 16); }
    static std::string byteArrayToDecString(ByteView bytes) { return Join(bytes, 10); }
    static Bytes decStringToByteArray(std::string_view text) { return Parse(text, 10); }
    static std::string byteArrayToOtcString(ByteView bytes) { return Join(bytes, 8); }
    static Bytes otcStringToByteArray(std::string_view text) { return Parse(text, 8); }
    static std::string byteArrayToBinString(ByteView bytes) { return Join(bytes, 2); }
    static Bytes binStringToByteArray(std::string_view text) { return Parse(text, 2); }

private:
    static std::string Join(ByteView bytes, int base);
    static Bytes Parse(std::string_view text, int base);
};

} // namespace DiroDA
