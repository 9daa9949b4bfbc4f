// How the pet and the equipment screen turn down an upgrade.
#pragma once

#include "system/sound/sound_actuator.h"
#include "ui/framework/screens/tip_bridge.h"

namespace DiroDA {

inline void RefuseUpgrade() {
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::Button_cancel);
}

inline void RefuseUpgradeAtLevelCap() {
    constexpr int LevelCapTip = 10000254;
    TsrContextBridge::PostTipEvent(LevelCapTip);
    RefuseUpgrade();
}

} // namespace DiroDA
