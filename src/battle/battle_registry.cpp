/*
 * Registers the field and avatar components directly and calls the skill and board registrations
 * for the rest, so one call covers the battle. A new component must join one of these lists before
 * templates can name it.
 */
#include "battle/battle_registry.h"

#include "battle/avatar/avatar_skeleton.h"
#include "battle/avatar/home_player_avatar.h"
#include "battle/board/board_registry.h"
#include "battle/field/battle_camera.h"
#include "battle/field/battle_field.h"
#include "battle/field/battle_scenery.h"
#include "battle/skills/skill_registry.h"

namespace DiroDA {

void RegisterBattleComponents() {
    ComponentRegistry::Add<BattleFieldEntryPosRegister, BattleCameraProxy, BattleScenery>();
    ComponentRegistry::Add<AvatarGoInstProxyWidget, EntityTimeTickActuatorComp, AvatarSkeletalSaProxyComp,
                           EntityDmgWidgetProxyComp, AvatarHomePose>();
    RegisterSkillComponents();
    RegisterBoardComponents();
}

} // namespace DiroDA
