// How the pet and the equipment screen turn down an upgrade.
#pragma once

#include "ui/screen_bases/feedback.h"
#include "ui/screen_bases/tip_bridge.h"

namespace DiroDA {

inline void RefuseUpgradeAtLevelCap() {
    constexpr int LevelCapTip = 10000254;
    TsrContextBridge::PostTipEvent(LevelCapTip);
    PlayCancelSound();
}

} // namespace DiroDA
