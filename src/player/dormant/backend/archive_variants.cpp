/*
 * Returns a newly made reader by value, so callers share no stage or result.
 */
#include "player/dormant/backend/archive_variants.h"

namespace DiroDA {

OtherPlayerEncByteBlockEncodeJsonArchiveToJsonPropertyUnPacker
ArchiveProcessorRouter::AcquireOtherPlayerArchiveUnPacker() {
    return {};
}

} // namespace DiroDA
