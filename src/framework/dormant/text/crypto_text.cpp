/*
 * Gives CryptoBase its text interface: EncryptEx and DecryptEx work on bytes, and the functions
 * here wrap them in Base64 or hexadecimal. A `mode` argument overrides the object's Mode for that
 * call, so both directions must be given the same one.
 */
#include "framework/dormant/text/base64.h"
#include "framework/kit/packed/crypto.h"

namespace Cryptography {

std::string CryptoBase::Encrypt(std::string_view data, std::string_view pass, std::optional<EncoderMode> mode) const {
    const Bytes cipher = EncryptEx(Encode::GetBytes(data), pass);
    // ByteToHex gives nothing for an empty cipher, which becomes an empty text here.
    return mode.value_or(Mode) == EncoderMode::Base64Encoder ? DiroDA::Base64::Encode(cipher)
                                                             : ByteToHex(cipher).value_or("");
}

std::optional<std::string> CryptoBase::Decrypt(std::string_view data, std::string_view pass,
                                               std::optional<EncoderMode> mode) const {
    const auto cipher =
        mode.value_or(Mode) == EncoderMode::Base64Encoder ? DiroDA::Base64::Decode(data) : HexToByte(data);
    if (!cipher)
        return std::nullopt;
    return Encode::GetString(DecryptEx(*cipher, pass));
}

std::optional<std::string> CryptoBase::ByteToHex(ByteView bytes) {
    if (bytes.empty())
        return std::nullopt;
    std::string hex = DiroDA::ByteArrayConvertKit::byteArrayToHexString(bytes);
    // HexToByte rejects spaces, so they must go for the text to be readable again.
    std::erase(hex, ' ');
    return hex;
}

// Lower-case digits, an odd length and empty text all give nothing.
std::optional<Bytes> CryptoBase::HexToByte(std::string_view hex) {
    constexpr std::string_view Digits = "0123456789ABCDEF";
    if (hex.empty() || hex.size() % 2 != 0 || hex.find_first_not_of(Digits) != hex.npos)
        return std::nullopt;
    Bytes bytes;
    // Two digits make a byte, the high half first: "3F" is 3 * 16 + 15 = 63.
    for (std::size_t i = 0; i < hex.size(); i += 2)
        bytes.push_back(Digits.find(hex[i]) << 4 | Digits.find(hex[i + 1]));
    return bytes;
}

} // namespace Cryptography
