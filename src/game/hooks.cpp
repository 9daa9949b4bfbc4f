#include "game/hooks.h"

#include "data/rows/number_text.h"
#include "framework/foundation/helpers/extend_values.h"
#include "game/battle_preloader.h"
#include "game/main_logic.h"
#include "game/update_module.h"
#include "player/archive/archive_trouble.h"
#include "system/boot/base_widget_boot_up.h"
#include "ui/framework/screens/game_flow.h"
#include "ui/framework/screens/tip_bridge.h"

namespace DiroDA {
namespace {

// The texts of the tips follow each other in the order of ArchiveTroubleTag.
constexpr int32_t FirstArchiveTroubleTextKey = 10001011;

} // namespace

void InstallGameHooks() {
    BaseWidgetModuleBootUp::SetUpdateModuleBootUp(UpdateModuleModuleBootUp::BootUp);
    EngineExtend::NumberTextHook = [](int64_t value) { return GenNumberText(value); };
    ArchiveTrouble::SetTip([](ArchiveTroubleTag trouble) {
        TsrContextBridge::PostTipEvent(FirstArchiveTroubleTextKey + ToUnderlying(trouble));
    });
    GameFlow::Hooks() = {GameMainLogicNodeSwitchDeclare::SwitchLogicNodeToGameMainHomeLoadProcess,
                         GameMainLogicNodeSwitchDeclare::SwitchLogicNodeToBattleStageLoadProcess,
                         PreLoadAux::CleanContextToBattleLevel};
}

} // namespace DiroDA
