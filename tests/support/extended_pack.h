// The game's own pack with some more templates, which a test writes itself and which may use the game's pieces.
#pragma once

#include "support/engine_test.h"

namespace support {

// `yaml` maps template names to their nodes; each is filed under `addressPrefix` and its name.
void WriteExtendedPack(const TempFolder& pack, const std::string& addressPrefix, const std::string& yaml);

} // namespace support
