#pragma once

#include <array>

// The two optional steps of the boot, both off, and the packages that the injection step would load.

namespace DiroDA {

struct AssetUpdateBehaviorTag {
    static constexpr bool MarkEnableTag = false;
};

struct InjectEnableTag {
    static constexpr bool MarkEnableTag = false;
};

struct InjectAssemblyConst {
    static constexpr std::array MetaDataAssemblyTag{
        "nivo.framework", "engine.core",      "engine.scene",   "engine.assets", "engine.device", "engine.render",
        "engine.ui",      "engine.animation", "engine.physics", "engine.graph",  "engine.audio",  "standard.library"};
    static constexpr std::array HotUpdateAssemblyTag{"nivo.game"};
};

} // namespace DiroDA
