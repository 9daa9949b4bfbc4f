/*
 * Builds a small battlefield and fires single skills on it. The constructor boots the game data
 * and the services, loads the scene and then puts a fighter on each of three docks. Add takes a
 * fighter through entering, becoming ready and beginning combat, while Fire hands one skill row
 * straight to the caster's skill widget. The battle's state is reached through static calls, so
 * the destructor erases it before another arena is built.
 */
#include "skill_arena.h"

#include "app/component_registry.h"
#include "battle/effects/vfx_go_inst_depot.h"
#include "battle/entity/entity_creator.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/battle_field.h"
#include "battle/field/faction_hp.h"
#include "battle/flow/combat_dispatcher.h"
#include "data/pools/go_inst_common_dock.h"
#include "engine/assets/catalog.h"
#include "framework/logic/global_time_scale.h"
#include "support/extended_pack.h"
#include "support/game_data.h"
#include "system/sound/sound_actuator.h"

namespace DiroDA {

SkillArena::SkillArena(const std::string& skills) {
    RegisterComponents();
    LayerAux::InitLayerMask();
    // The pack has to be written first, because the game data boots from its path.
    support::WriteExtendedPack(pack_, "++/GameLogic/SkillLogic/", skills);
    support::BootGameData(pack_.Path());
    SoundActuator::BootUp();
    GoInstCommonDock::BootUp();
    VfxGoInstDepot::BootUp();
    GlobalTimeScaleActuator::BootUp();
    BattleFieldDockWidget::BootUp();
    engine::Catalog::LoadSceneNow("++/Scene/Scene/Scene_BattleField_Basal");

    hero = Add(EntryDockPosTag::ePlayer, 10700001);
    pet = Add(EntryDockPosTag::eSL_Red, 101101401);
    enemy = Add(EntryDockPosTag::eEnemy, 601000001);
}

SkillArena::~SkillArena() {
    EraseBattleContextKit::EraseBattleContext();
}

EntityActuatorPtr SkillArena::Add(EntryDockPosTag dock, int avatarId) {
    // A dock holds one fighter, so calling Add again on the same dock is how a test starts over
    // with a fresh one.
    if (const EntityActuatorPtr old = EntityDockRoute::TryObtainEntryInst(dock)) {
        old->DispatcherInstruction_ExitBattleField();
        old->DisbandEntityAvatarWidget();
    }
    CombatEntryInfo entry;
    entry.EntryBasalTemplate = avatarId;
    entry.EntryAvatarId = avatarId;
    entry.EntryDockPos = dock;
    entry.EntryCamp = dock == EntryDockPosTag::eEnemy ? Faction::Local_Hostile : Faction::Local_Ally;
    // Health and attack are the same for every avatar, so losses can be compared: 80 HP lost is 8
    // per cent of an attack of 1000.
    entry.EntryProperty = {{EntityPropertyIdx::MaxHP, Health}, {EntityPropertyIdx::Atk, Attack}};
    EntityWidgetInstCreator::ReqCreateEntityWidgetInst(entry);

    const EntityActuatorPtr entity = EntityActuatorWidgetInstRepo::ObtainEntityActuatorInst(entry.EntryInstId);
    Require(entity).DispatcherInstruction_EnterBattleField();
    support::RunUntil([&] { return entity->EntryReadyCombat(); });
    entity->DispatcherInstruction_BeginCombat();
    FactionHpAssistant::NotifyRefreshAllCombatEntryHp();
    return entity;
}

SkillContextPtr SkillArena::Fire(const EntityActuatorPtr& caster, const SkillDataG& row,
                                 const std::vector<int>& targets) {
    const int instId = BattleContextInstIdGen::GenLocalInstId();
    caster->SkillWidget.EntityInstruction_FireSkill(&row, instId, targets, 0, ProactiveAtkCmdTag::AiCmd);
    return caster->SkillWidget.QuerySkillInst(instId);
}

} // namespace DiroDA
