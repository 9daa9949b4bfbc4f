// The cipher of the packed tables and of the player archive: RC4, keyed with the UTF-16LE bytes of a password. It keeps
// no state between calls, so worker threads may use the shared instance.
#pragma once

#include <optional>

#include "framework/kit/packed/byte_array_convert.h"

namespace Cryptography {

using DiroDA::Bytes;
using DiroDA::ByteView;

// The text encoding of the ciphers: between the program's UTF-8 and UTF-16LE.
namespace Encode {
Bytes GetBytes(std::string_view text);
std::string GetString(ByteView bytes);
} // namespace Encode

class CryptoBase {
public:
    enum class EncoderMode { Base64Encoder, HexEncoder };

    virtual ~CryptoBase() = default;
    virtual Bytes EncryptEx(ByteView data, std::string_view pass) const = 0;
    virtual Bytes DecryptEx(ByteView data, std::string_view pass) const = 0;

    // The text forms, which need OpenSSL; without a mode they use Mode.
    std::string Encrypt(std::string_view data, std::string_view pass, std::optional<EncoderMode> mode = {}) const;
    // Nothing when `data` is not valid in that mode.
    std::optional<std::string> Decrypt(std::string_view data, std::string_view pass,
                                       std::optional<EncoderMode> mode = {}) const;

    // Upper-case digits without separator. Both give nothing for an empty input, HexToByte also for a malformed one.
    static std::optional<std::string> ByteToHex(ByteView bytes);
    static std::optional<Bytes> HexToByte(std::string_view hex);

    EncoderMode Mode = EncoderMode::Base64Encoder;
};

class RC4Crypto : public CryptoBase {
public:
    static const RC4Crypto& RC4();

    // All three throw std::invalid_argument for an empty password.
    Bytes EncryptEx(ByteView data, std::string_view pass) const override;
    Bytes DecryptEx(ByteView data, std::string_view pass) const override { return EncryptEx(data, pass); }
    static Bytes GetKey(ByteView pass, int kLen);
};

} // namespace Cryptography
