#include "framework/kit/packed/packed_data.h"

#include "engine/core/files.h"
#include "engine/core/text.h"
#include "engine/device/settings.h"
#include "framework/foundation/vocabulary.h"
#include "framework/kit/packed/crypto.h"

namespace DiroDA {

using Cryptography::RC4Crypto;

std::string PackedData::DefaultPassword() {
    return engine::Settings::Text("default_password");
}

Bytes PackedData::Pack(ByteView payload, std::string_view password) {
    return RC4Crypto::RC4().EncryptEx(Compress(payload), password);
}

std::optional<Bytes> PackedData::UnPackData() const {
    if (!Datas) {
        Log::Error("[StreamData.UnPackData Error][Source Data Is Empty]");
        return std::nullopt;
    }
    std::optional<Bytes> payload;
    const char* failedStep = "Decrypt Data Exception";
    const auto unpack = [&] {
        const Bytes compressed = RC4Crypto::RC4().DecryptEx(*Datas, Password());
        failedStep = "Decompress Data Exception";
        payload = Decompress(compressed);
    };
    Guard(unpack, [&](const std::exception& failure) {
        Log::Error("[StreamData.UnPackData Error][{0}][Ex: {1} ]", failedStep, failure);
    });
    return payload;
}

void PackedData::PackDataFromFile(const std::string& fileName) {
    if (engine::IsBlank(fileName)) {
        Log::Error("[StreamData.PackDataFromFile Error][File Name Illegal]");
    } else if (!std::filesystem::is_regular_file(fileName)) {
        Log::Error("[StreamData.PackDataFromFile Error][File NOT Existed][File: {0} ][Type: {1} ]", fileName,
                   TypeName(typeid(*this)));
    } else {
        Datas = Pack(ByteArrayConvertKit::stringToByteArray(engine::ReadFile(fileName)), Password());
    }
}

} // namespace DiroDA
