#include "game/hooks.h"

#include "battle/hud/battle_main_ui_proxy.h"
#include "data/rows/number_text.h"
#include "framework/foundation/helpers/extend_values.h"
#include "game/battle_preloader.h"
#include "game/main_logic.h"
#include "game/update_module.h"
#include "player/archive/archive_trouble.h"
#include "screens/features/battle/battle_overlays.h"
#include "system/boot/base_widget_boot_up.h"
#include "ui/screen_bases/game_flow.h"
#include "ui/screen_bases/tip_bridge.h"

namespace DiroDA {
namespace {

// The texts of the tips follow each other in the order of ArchiveTroubleTag.
constexpr int32_t FirstArchiveTroubleTextKey = 10001011;

} // namespace

void InstallGameHooks() {
    BaseWidgetModuleBootUp::SetUpdateModuleBootUp(UpdateModuleModuleBootUp::BootUp);
    EngineExtend::NumberTextHook = [](int64_t value) { return GenNumberText(value); };
    ArchiveTrouble::SetTip([](ArchiveTroubleTag trouble) {
        const int32_t text = FirstArchiveTroubleTextKey + ToUnderlying(trouble);
        // Each refused tap brings the tip again, and a hasty player would cover his screen with it.
        TsrContextBridge::WithdrawTipEvent(text);
        TsrContextBridge::PostTipEvent(text);
    });
    BattleMainUiProxy::ShowSandTableHook = UIViewContext_SandTableDock::NotifyShowSandTable;
    GameFlow::Hooks() = {GameMainLogicNodeSwitchDeclare::SwitchLogicNodeToGameMainHomeLoadProcess,
                         GameMainLogicNodeSwitchDeclare::SwitchLogicNodeToBattleStageLoadProcess,
                         PreLoadAux::CleanContextToBattleLevel};
}

} // namespace DiroDA
