#include "framework/kit/packed/crypto.h"

#include "engine/core/text.h"

#include <numeric>
#include <stdexcept>

namespace Cryptography {

Bytes Encode::GetBytes(std::string_view text) {
    Bytes bytes;
    for (const char16_t unit : engine::ToUtf16(text)) {
        bytes.push_back(unit & 0xFF);
        bytes.push_back(unit >> 8);
    }
    return bytes;
}

std::string Encode::GetString(ByteView bytes) {
    std::u16string units;
    for (std::size_t i = 0; i + 1 < bytes.size(); i += 2)
        units += static_cast<char16_t>(bytes[i] | bytes[i + 1] << 8);
    return engine::FromUtf16(units);
}

const RC4Crypto& RC4Crypto::RC4() {
    static const RC4Crypto cipher;
    return cipher;
}

Bytes RC4Crypto::GetKey(ByteView pass, int kLen) {
    if (pass.empty())
        throw std::invalid_argument("the cipher password is empty");
    Bytes state(kLen);
    std::iota(state.begin(), state.end(), std::uint8_t{0});
    for (std::size_t i = 0, j = 0; i < state.size(); ++i) {
        j = (j + state[i] + pass[i % pass.size()]) % state.size();
        std::swap(state[i], state[j]);
    }
    return state;
}

Bytes RC4Crypto::EncryptEx(ByteView data, std::string_view pass) const {
    constexpr int StateSize = 256;
    Bytes state = GetKey(Encode::GetBytes(pass), StateSize);
    Bytes output(data.begin(), data.end());
    int i = 0;
    int j = 0;
    for (std::uint8_t& byte : output) {
        i = (i + 1) % StateSize;
        j = (j + state[i]) % StateSize;
        std::swap(state[i], state[j]);
        byte ^= state[(state[i] + state[j]) % StateSize];
    }
    return output;
}

} // namespace Cryptography
