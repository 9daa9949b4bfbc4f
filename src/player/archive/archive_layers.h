#pragma once

#include <string>
#include <string_view>

#include "framework/kit/packed/byte_array_convert.h"
#include "player/archive/archive_document.h"

namespace DiroDA {

struct ProcessorPassword {
    static std::string PropertyDataEncPassword();
};

// The layers of the archive: JSON document, BZip2, RC4, hexadecimal pairs. Each step writes its log line and throws
// when its input is not what it needs. The object only holds the password, so a worker may use a copy.
class PropertyDataProcessorBasal {
public:
    explicit PropertyDataProcessorBasal(std::string password = ProcessorPassword::PropertyDataEncPassword())
        : password_(std::move(password)) {}

    static Bytes Compress(ByteView input);
    static Bytes Decompress(ByteView input);
    Bytes Encrypt(ByteView srcBytes) const;
    Bytes Decrypt(ByteView srcBytes) const;

    static std::string PackJsonText(const PlayerPropertyPackData_Json& root);
    Bytes PackEncByteBlock(std::string_view jsonText) const;
    static std::string PackHexText(ByteView encByteBlock);

    static Bytes UnPackHexText(std::string_view archiveText);
    std::string UnPackEncByteBlock(ByteView encByteBlock) const;
    static std::shared_ptr<LocalPlayerPropertyData> UnPackJsonText(std::string_view jsonText);

    // Between a JSON document, which is not checked, and the text in the store.
    std::string ToArchiveText(std::string_view jsonText) const { return PackHexText(PackEncByteBlock(jsonText)); }
    std::string ToJsonText(std::string_view archiveText) const {
        return UnPackEncByteBlock(UnPackHexText(archiveText));
    }

private:
    std::string password_;
};

} // namespace DiroDA
