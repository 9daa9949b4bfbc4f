/*
 * Supplies the unpacker for other players' archives, default-made on each call.
 */
#include "player/backend/archive_variants.h"

namespace DiroDA {

OtherPlayerEncByteBlockEncodeJsonArchiveToJsonPropertyUnPacker
ArchiveProcessorRouter::AcquireOtherPlayerArchiveUnPacker() {
    return {};
}

} // namespace DiroDA
