/*
 * Makes the board's view parts and the HUD's wave and enemy health parts known to
 * ComponentRegistry, in one call that RegisterBattleComponents makes.
 */
#include "battle/board/board_registry.h"

#include "battle/board/view/sand_table_adapter.h"
#include "battle/hud/battle_point_tips.h"
#include "battle/hud/enemy_hp_component.h"
#include "battle/hud/head_bars.h"
#include "battle/hud/wave_item.h"
#include "ui/nodes/contracts.h"

namespace DiroDA {

void RegisterBoardComponents() {
    ComponentRegistry::Add<SandTableContextAdapter, SandTableUIBlockAnchor, SandTableUIBlockItem, SandTableUILink,
                           SandTableUILookPoint, SandTableUITurrent, SandTableCastEffectScript,
                           SandTableDropEffectScript, SandTableTrailEffectScript>();
    ComponentRegistry::Add<BattleUIWaveItem, UIBattleEnemyHpComponent>();
    // These are widget handles and not components, so they go to UiContracts instead.
    UiContracts::Add<UIWidgetOcxMethodAux_UiWidget_HeadBar, BattlePointFlutteringTipsArea_Handle,
                     BattlePointFlutteringTipsEntry_Handle>();
}

} // namespace DiroDA
