/*
 * Carries the player data through the layers of the archive. Packing goes from JSON text to a
 * compressed and encrypted block and then to hexadecimal text; unpacking takes the same steps
 * backwards. Both directions must use the same password, and a step that throws ends the chain
 * before a later one sees its input.
 */
#include "player/archive/archive_layers.h"

#include "engine/core/records/value.h"
#include "engine/core/text.h"
#include "framework/kit/packed/bzip2.h"
#include "framework/kit/packed/crypto.h"
#include "system/boot/enc_pass_word.h"

namespace DiroDA {
namespace {

// Counts UTF-16 units and not bytes, for the log only: "é" is two bytes in UTF-8 but counts as 1.
std::size_t CharacterCount(std::string_view text) {
    return engine::ToUtf16(text).size();
}

double Kilobytes(ByteView bytes) {
    return static_cast<double>(bytes.size()) / 1024;
}

} // namespace

std::string ProcessorPassword::PropertyDataEncPassword() {
    return EncPassWord::PlayerPropertyDataEncPassWord();
}

Bytes PropertyDataProcessorBasal::Compress(ByteView input) {
    return BZip2::Compress(input);
}

Bytes PropertyDataProcessorBasal::Decompress(ByteView input) {
    return BZip2::Decompress(input);
}

Bytes PropertyDataProcessorBasal::Encrypt(ByteView srcBytes) const {
    return Cryptography::RC4Crypto::RC4().EncryptEx(srcBytes, password_);
}

Bytes PropertyDataProcessorBasal::Decrypt(ByteView srcBytes) const {
    return Cryptography::RC4Crypto::RC4().DecryptEx(srcBytes, password_);
}

// Reads its own text back as a trial and drops the result. A throw there leaves the method before
// the text is logged or returned.
std::string PropertyDataProcessorBasal::PackJsonText(const PlayerPropertyPackData_Json& root) {
    std::string jsonText = root.ToJson();
    // What cannot be read back, such as an amount that is not a number, must never replace a good archive.
    PlayerPropertyPackData_Json::FromJson(jsonText);
    Log::Info("[Pack Player Archive][  {0}  ][Hex Text][ [ {1} ]", CharacterCount(jsonText), jsonText);
    return jsonText;
}

Bytes PropertyDataProcessorBasal::PackEncByteBlock(std::string_view jsonText) const {
    // Compression must come first, since encrypted bytes have no patterns left to shrink.
    // UnPackEncByteBlock therefore decrypts before it decompresses.
    Bytes block = Encrypt(Compress(ByteArrayConvertKit::stringToByteArray(jsonText)));
    Log::Info("[Pack Player Archive][EncByteBlock][ {0:F2} KB]", Kilobytes(block));
    return block;
}

std::string PropertyDataProcessorBasal::PackHexText(ByteView encByteBlock) {
    // Each byte becomes two characters, so a block of 1000 bytes gives a text of 2000.
    std::string archiveText = ByteArrayConvertKit::byteArrayToHexString(encByteBlock);
    Log::Info("[Pack Player Archive][ {0} ][Hex Text][ {1} ]", archiveText.size(), archiveText);
    return archiveText;
}

Bytes PropertyDataProcessorBasal::UnPackHexText(std::string_view archiveText) {
    Bytes block = ByteArrayConvertKit::hexStringToByteArray(archiveText);
    // Stops an empty block here, so that decryption and decompression have at least one byte to
    // work on.
    if (block.empty())
        throw engine::DataError("the archive is empty");
    Log::Info("[UnPack  Player Archive][EncByteBlock][ {0:F2} KB]", Kilobytes(block));
    return block;
}

std::string PropertyDataProcessorBasal::UnPackEncByteBlock(ByteView encByteBlock) const {
    std::string jsonText = ByteArrayConvertKit::byteArrayToString(Decompress(Decrypt(encByteBlock)));
    // Blank text is refused before the parser sees it, so the error names the archive as the
    // cause.
    if (engine::IsBlank(jsonText))
        throw engine::DataError("the archive holds no document");
    return jsonText;
}

std::shared_ptr<LocalPlayerPropertyData> PropertyDataProcessorBasal::UnPackJsonText(std::string_view jsonText) {
    Log::Info("[UnPack Player Archive][ {0} ][Json Text][ {1} ]", CharacterCount(jsonText), jsonText);
    return PlayerPropertyPackDataJsonKit::UnPackFrontEndPropertyData(PlayerPropertyPackData_Json::FromJson(jsonText));
}

} // namespace DiroDA
