/*
 * Gives the two root folders, whose paths are fixed at compile time.
 */
#include "support/engine_test.h"

namespace support {

std::filesystem::path SourceFolder() {
    return NIVO_SOURCE_DIR;
}

std::filesystem::path BuildFolder() {
    return NIVO_BUILD_DIR;
}

} // namespace support
