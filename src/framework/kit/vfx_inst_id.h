// The instance ids of the battle's effects.
#pragma once

#include "framework/foundation/token.h"

namespace DiroDA {

struct VfxInstConstValue {
    static constexpr int InvalidInstId = 0;
    static constexpr float VfxGoMaxLiveTimeLenght = 600; // seconds
};

struct VfxInstIdGenKit {
    static constexpr int InvalidVfxInstId = 0;
    static int GenInstId() { return TokenSingletonGenKitWidget<VfxInstConstValue>::GenToken(); }
};

} // namespace DiroDA
