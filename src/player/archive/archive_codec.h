#pragma once

#include "engine/core/text.h"
#include "player/archive/archive_layers.h"
#include "player/archive/codec_job.h"

// Turns the live player data into the archive text and back, off the main thread. A caller makes a request, reads the
// stage once a frame and takes the result after the success value. A failure shows only in the stage.

namespace DiroDA {

inline bool IsBlankArchive(std::string_view text) {
    return engine::IsBlank(text);
}

inline bool IsBlankArchive(const Bytes& bytes) {
    return bytes.empty();
}

// `PackerT::Encode(processor, jsonText)` makes the content; each packer has a stage and a result of its own.
template <class ContentT, class PackerT>
class PlayerPropertyToArchivePackerBasal {
public:
    // The data is copied at once, so it may change or be replaced while the worker runs.
    static void ReqPackLocalPlayerPropertyDataToArchive(const std::shared_ptr<LocalPlayerPropertyData>& propertyData) {
        if (!propertyData) {
            Job().Refuse();
            return;
        }
        Job().Start([processor = PropertyDataProcessorBasal(),
                     root = PlayerPropertyPackDataJsonKit::PackFrontEndPropertyData(*propertyData)] {
            return PackerT::Encode(processor, processor.PackJsonText(root));
        });
    }

    static PackArchiveStageTag PackTaskStage() { return Job().Stage(); }
    // Empty when there is none.
    static ContentT AcquireArchive() { return Job().Result(); }
    static bool HasArchive() { return !AcquireArchive().empty(); }
    static void ErasePacker() { Job().EraseResult(); }

private:
    static auto& Job() {
        static CodecJob<PackArchiveStageTag, ContentT> job;
        return job;
    }
};

// `FormatT::Decode(processor, content)` gives the JSON text, and `read` makes the job's result of it.
template <class FormatT, class JobT, class ContentT, class ReadT>
void StartUnPack(JobT& job, ContentT content, ReadT read) {
    if (IsBlankArchive(content)) {
        job.Refuse();
        return;
    }
    job.Start([processor = PropertyDataProcessorBasal(), content = std::move(content), read] {
        return read(FormatT::Decode(processor, content));
    });
}

// Each reader has a stage and a result of its own.
template <class ContentT, class UnPackerT>
class ArchiveToPlayerPropertyUnPackerBasal {
public:
    static void ReqUnPackLocalPlayerPropertyDataFromArchive(ContentT archiveContent) {
        StartUnPack<UnPackerT>(Job(), std::move(archiveContent), PropertyDataProcessorBasal::UnPackJsonText);
    }

    static UnPackArchiveStageTag UnPackTaskStage() { return Job().Stage(); }
    static std::shared_ptr<LocalPlayerPropertyData> AcquirePropertyData() { return Job().Result(); }
    static void EraseUnPacker() { Job().EraseResult(); }

private:
    static auto& Job() {
        static CodecJob<UnPackArchiveStageTag, std::shared_ptr<LocalPlayerPropertyData>> job;
        return job;
    }
};

struct PlayerPropertyToHexTextEncodeJsonArchivePacker
    : PlayerPropertyToArchivePackerBasal<std::string, PlayerPropertyToHexTextEncodeJsonArchivePacker> {
    static std::string Encode(const PropertyDataProcessorBasal& processor, std::string_view jsonText) {
        return processor.ToArchiveText(jsonText);
    }
};

struct HexTextEncodeJsonArchiveToPlayerPropertyUnPacker
    : ArchiveToPlayerPropertyUnPackerBasal<std::string, HexTextEncodeJsonArchiveToPlayerPropertyUnPacker> {
    static std::string Decode(const PropertyDataProcessorBasal& processor, std::string_view archiveText) {
        return processor.ToJsonText(archiveText);
    }
};

} // namespace DiroDA
