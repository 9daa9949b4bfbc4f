#pragma once

#include "player/archive/archive_processor_router.h"

// Forms of the archive that the game itself does not store: the enciphered bytes without their hexadecimal text, and
// other players' archives, which are read only as far as the document's root.

namespace DiroDA {

struct PlayerPropertyToEncByteBlockEncodeJsonArchivePacker
    : PlayerPropertyToArchivePackerBasal<Bytes, PlayerPropertyToEncByteBlockEncodeJsonArchivePacker> {
    static Bytes Encode(const PropertyDataProcessorBasal& processor, std::string_view jsonText) {
        return processor.PackEncByteBlock(jsonText);
    }
};

struct EncByteBlockEncodeJsonArchiveToPlayerPropertyUnPacker
    : ArchiveToPlayerPropertyUnPackerBasal<Bytes, EncByteBlockEncodeJsonArchiveToPlayerPropertyUnPacker> {
    static std::string Decode(const PropertyDataProcessorBasal& processor, ByteView encByteBlock) {
        return processor.UnPackEncByteBlock(encByteBlock);
    }
};

// Each reader has its own stage and result, so several can run at once. `FormatT` is the live reader of the same form.
template <class ContentT, class FormatT>
class OtherPlayerArchiveToJsonPropertyUnPackerBasal {
public:
    using Root = std::shared_ptr<PlayerPropertyPackData_Json>;

    void ReqUnPackLocalPlayerPropertyDataFromArchive(ContentT archiveContent) {
        StartUnPack<FormatT>(job_, std::move(archiveContent), [](std::string_view jsonText) {
            return std::make_shared<PlayerPropertyPackData_Json>(PlayerPropertyPackData_Json::FromJson(jsonText));
        });
    }

    UnPackArchiveStageTag UnPackTaskStage() const { return job_.Stage(); }
    Root AcquirePropertyData() const { return job_.Result(); }
    void EraseUnPacker() { job_.EraseResult(); }

private:
    CodecJob<UnPackArchiveStageTag, Root> job_;
};

struct OtherPlayerEncByteBlockEncodeJsonArchiveToJsonPropertyUnPacker
    : OtherPlayerArchiveToJsonPropertyUnPackerBasal<Bytes, EncByteBlockEncodeJsonArchiveToPlayerPropertyUnPacker> {};

struct OtherPlayerHexTextEncodeJsonArchiveToJsonPropertyUnPacker
    : OtherPlayerArchiveToJsonPropertyUnPackerBasal<std::string, HexTextEncodeJsonArchiveToPlayerPropertyUnPacker> {};

} // namespace DiroDA
