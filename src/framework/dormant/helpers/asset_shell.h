// An asset that only refers to another. Its file is JSON: {"RefAsset": KEY, "RefAssetPath": TEXT}, both optional.
#pragma once

#include "engine/assets/catalog.h"

namespace Hollowmere::Nivo {

struct AssetShell : engine::Asset {
    static constexpr std::string_view Kind = "shell";
    // Loads the other asset too: a template, an atlas, a texture or packed data.
    static std::shared_ptr<AssetShell> Read(const std::string& packFile);

    std::shared_ptr<engine::Asset> RefAsset;
    std::string RefAssetPath;
};

} // namespace Hollowmere::Nivo
