// The static data for tests and benchmarks that need real rows or assets without running the game's start-up.
#pragma once

#include "support/engine_test.h"

namespace support {

// Loads the settings, opens the pack, and boots the asset loader and the instance pool.
void BootAssets(const std::filesystem::path& pack = PackFolder());
// BootAssets, then registers the tables and builds their indexes.
void BootGameData(const std::filesystem::path& pack = PackFolder());

} // namespace support
