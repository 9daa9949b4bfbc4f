/*
 * Converts bytes to Base64 and back through OpenSSL's block functions, trimming the extra bytes
 * they leave in the buffers.
 */
#include "framework/dormant/text/base64.h"

#include <openssl/evp.h>

namespace DiroDA::Base64 {

std::string Encode(ByteView bytes) {
    // Four characters per started group of three bytes, plus the library's closing zero, which the
    // resize drops.
    Bytes text((bytes.size() + 2) / 3 * 4 + 1);
    text.resize(EVP_EncodeBlock(text.data(), bytes.data(), static_cast<int>(bytes.size())));
    return ByteArrayConvertKit::byteArrayToString(text);
}

std::optional<Bytes> Decode(std::string_view text) {
    if (text.empty())
        return Bytes{};
    Bytes bytes(text.size());
    const int size = EVP_DecodeBlock(bytes.data(), reinterpret_cast<const unsigned char*>(text.data()),
                                     static_cast<int>(text.size()));
    // The library counts each padding sign as a zero byte.
    const int padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    // Malformed text gives -1, which is below even a padding of 0.
    if (size < padding)
        return std::nullopt;
    // "TQ==" decodes to 3 bytes, less 2 for padding, which leaves 1.
    bytes.resize(size - padding);
    return bytes;
}

} // namespace DiroDA::Base64
