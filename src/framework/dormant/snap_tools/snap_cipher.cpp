/*
 * Encrypts text to Base64 and back with DES in CBC mode. Both directions share Des, where a flag
 * picks the direction, and run inside OrNothing, which turns an exception from a step into a log
 * entry and an empty result. A short key therefore reaches the caller as nothing, not as an
 * exception.
 */
#include "framework/dormant/snap_tools/snap_cipher.h"

#include "framework/dormant/text/base64.h"

#include <openssl/evp.h>

namespace DiroDA::SnapTools {
namespace {

constexpr std::size_t BlockSize = 8;
// Both directions start from this vector. With another one, the first 8 bytes of texts encrypted
// earlier would decrypt wrongly.
constexpr std::uint8_t InitialVector[BlockSize] = {0x4E, 0x69, 0x76, 0x6F, 0x21, 0x3C, 0x5A, 0x78};

Bytes Des(ByteView input, std::string_view key, bool encrypt) {
    if (key.size() < BlockSize)
        throw std::invalid_argument("the key is shorter than 8 bytes");
    // Triple DES with three equal keys is single DES, which OpenSSL no longer offers by default.
    const std::string single(key.substr(0, BlockSize));
    const Bytes tripled = ByteArrayConvertKit::stringToByteArray(single + single + single);

    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 8 bytes when encrypting, so 5 bytes become 8 and 8 become 16; one spare
    // block is enough.
    Bytes output(input.size() + BlockSize);
    int body = 0;
    int tail = 0;
    // The calls must run in this order. The final one writes behind `body` and, when decrypting,
    // fails on bad padding or an incomplete block.
    if (!context ||
        !EVP_CipherInit_ex(context.get(), EVP_des_ede3_cbc(), nullptr, tripled.data(), InitialVector, encrypt) ||
        !EVP_CipherUpdate(context.get(), output.data(), &body, input.data(), static_cast<int>(input.size())) ||
        !EVP_CipherFinal_ex(context.get(), output.data() + body, &tail)) {
        throw std::runtime_error("the data does not fit the key");
    }
    output.resize(body + tail);
    return output;
}

std::optional<std::string> OrNothing(const std::function<std::string()>& work) {
    std::optional<std::string> result;
    Guard([&] { result = work(); }, [](const std::exception& failure) { Log::Error(failure.what()); },
          GuardOrder::ReportOnly);
    return result;
}

} // namespace

std::optional<std::string> Encrypt(std::string_view text, std::string_view key) {
    return OrNothing([&] { return Base64::Encode(Des(ByteArrayConvertKit::stringToByteArray(text), key, true)); });
}

std::optional<std::string> Decrypt(std::string_view text, std::string_view key) {
    // Malformed Base64 makes Require throw. Empty text decodes to no bytes, which the final step
    // rejects, so it gives nothing too.
    return OrNothing(
        [&] { return ByteArrayConvertKit::byteArrayToString(Des(Require(Base64::Decode(text)), key, false)); });
}

} // namespace DiroDA::SnapTools
