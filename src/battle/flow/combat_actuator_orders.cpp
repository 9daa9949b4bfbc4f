// How the dispatcher creates the entities of a battle, and the orders that it gives them.
#include "battle/avatar/entity_avatar.h"
#include "battle/entity/entity_creator.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/faction_depots.h"
#include "battle/flow/combat_dispatcher.h"
#include "data/assets/asset_loader.h"
#include "data/rows/character_data.h"
#include "engine/core/text.h"

namespace DiroDA {
namespace {

using enum Faction;
using Actuator = EntityActuatorWidgetBasal;
using Order = void (Actuator::*)();

// Empty when there is nothing against the entry.
std::string FindObjection(const CombatEntryInfo& entry, bool allowStageGod) {
    // The checks run in this order and the first that fails is the one reported, so an entry with
    // several errors names only one of them.
    if (entry.EntryCamp == Unkown)
        return "Entity Faction Illegal";
    if (!EntityConstValue::IsLegalDock(entry.EntryDockPos))
        return "Entity Dock Pos Tag Illegal";
    if (entry.EntryDockPos == EntryDockPosTag::eStageGod && !allowStageGod)
        return "NOT Allow Create Stage God Entry In Request";
    // Instance ids must be unique among the existing data, so the same entry cannot be created
    // twice while its datum is still there.
    if (EntityDatumWidgetInstRepo::EntityDatumIsExisted(entry.EntryInstId))
        return "Entry Inst Exists";
    const CharacterAvatarData* avatar = CharacterAvatarData::GetData(entry.EntryAvatarId);
    // Has to come before the template checks, which read the name from this row.
    if (!avatar)
        return "Entity Avatar Data NOT Existed";
    if (engine::IsBlank(avatar->SkeletalTemplate))
        return "Entity Avatar AssetName Is Illegal";
    if (!AssetLoaderWidget::AssetExists(AssetCategoryTag::ACT_EntityAvatar, avatar->SkeletalTemplate))
        return Format("[Entity Avatar Asset NOT Existed][Avatar: {0} ]", avatar->SkeletalTemplate);
    return {};
}

// The dead ignore every order but the one to leave.
void OrderSide(Faction side, Order order, std::optional<EntryDockPosTag> onlyDock = {}) {
    // This is a copy because an order can make an avatar join or quit, and a change to the live
    // vector would invalidate the iterators of the loop. The side must be one that has a depot.
    const EntityAvatars members = Require(FactionEntryDepotRoute::TryObtainFactionEntrySet(side));
    for (const EntityAvatarPtr& avatar : members)
        if (!onlyDock || avatar->QueryEntryDockPos() == *onlyDock)
            std::invoke(order, avatar->EntityActuator());
}

// Asks the dock and not the hostile depot, so it gives the actuator itself. It is null while the
// dock is empty, and callers must test for that.
EntityActuatorPtr Enemy() {
    return EntityDockRoute::TryObtainEntryInst(EntryDockPosTag::eEnemy);
}

void OrderEnemy(Order order) {
    if (const EntityActuatorPtr enemy = Enemy())
        std::invoke(order, enemy);
}

// A dead member counts as ready, since it would otherwise hold up the start for good: with one
// ally dead and three ready the answer is true. An empty side is ready as well.
bool AllAreReady(const EntityAvatars& side) {
    return std::ranges::all_of(
        side, [](const EntityAvatarPtr& avatar) { return avatar->EntityIsDeath() || avatar->EntryReadyCombat(); });
}

} // namespace

void CombatActuatorBasal::ReqCreateEntryInstInCombatRequest() {
    if (!VerifyCombatReqTicket())
        return;
    const CombatTicketPtr ticket = CombatRequest();
    // An empty set is only logged. The loop below then creates nobody, and the caller is not told.
    if (ticket->CombatEntryInfoSet.empty())
        Log::Error("[Combat Entry Info Set Count Is Zero In Combat Request]::{0}", CombatRequestLogText());
    // Each entry is verified on its own, so a refused one does not keep the others from being
    // created.
    for (const CombatEntryInfo& entry : ticket->CombatEntryInfoSet)
        ReqCreateEntryInst(entry, false);
}

void CombatActuatorBasal::ReqCreateSltWaveEntryInst() {
    // The test for a remaining entry is what allows the optional to be dereferenced. The entry
    // leaves the list before it is verified, so a refused enemy still uses up its wave and
    // QueryWaveIdx counts it.
    if (VerifyCombatReqTicket() && HasStageCombatEntry())
        ReqCreateEntryInst(*GetSltWaveCombatEntryInfo(), true);
}

// A refusal writes two lines to the log: the verification gives the reason and the entry's values,
// and this method adds the ticket and the stage.
void CombatActuatorBasal::ReqCreateEntryInst(const CombatEntryInfo& entryInfo, bool allowStageGod) {
    if (VerifyCombatEntryInfo(entryInfo, allowStageGod))
        EntityWidgetInstCreator::ReqCreateEntityWidgetInst(entryInfo);
    else
        Log::Error("[CombatEntryInfo Verify Fail][Abort Create Entry Inst]::{0}::{1}", CombatRequestLogText(),
                   StageDataLogText());
}

bool CombatActuatorBasal::VerifyCombatEntryInfo(const CombatEntryInfo& entryInfo, bool allowStageGod) {
    const std::string objection = FindObjection(entryInfo, allowStageGod);
    if (objection.empty())
        return true;
    Log::Error(
        "[Create Combat Entry Has Error][{0}][InstId: {1} ][BasalId: {2} ][Avatar: {3} ][Camp: {4} ][Dock: {5} ]",
        objection, entryInfo.EntryInstId, entryInfo.EntryBasalTemplate, entryInfo.EntryAvatarId, entryInfo.EntryCamp,
        entryInfo.EntryDockPos);
    return false;
}

// Both gods belong to the same side, so the dock picks out the one that is meant. This lets them
// be sent onto the field at different moments.
void CombatActuatorBasal::ReqImmortalGodEntryEnterBattleField() {
    OrderSide(Local_God, &Actuator::DispatcherInstruction_EnterBattleField, EntryDockPosTag::eImmortalGod);
}

void CombatActuatorBasal::ReqStageGodEntryEnterBattleField() {
    OrderSide(Local_God, &Actuator::DispatcherInstruction_EnterBattleField, EntryDockPosTag::eStageGod);
}

void CombatActuatorBasal::ReqLocalAllyEntryEnterBattleField() {
    OrderSide(Local_Ally, &Actuator::DispatcherInstruction_EnterBattleField);
}

void CombatActuatorBasal::ReqLocalAllyEntryExitBattleField() {
    OrderSide(Local_Ally, &Actuator::DispatcherInstruction_ExitBattleField);
}

void CombatActuatorBasal::ReqLocalHostileEntryEnterBattleField() {
    OrderSide(Local_Hostile, &Actuator::DispatcherInstruction_EnterBattleField);
}

void CombatActuatorBasal::ReqLocalHostileEntryExitBattleField() {
    OrderSide(Local_Hostile, &Actuator::DispatcherInstruction_ExitBattleField);
}

// Goes to the one actuator at the enemy dock, without a walk over the hostile side's avatars.
void CombatActuatorBasal::ReqEntryAtEnemyDockEnterBattleField() {
    OrderEnemy(&Actuator::DispatcherInstruction_EnterBattleField);
}

void CombatActuatorBasal::ReqEntryAtEnemyDockExitBattleField() {
    OrderEnemy(&Actuator::DispatcherInstruction_ExitBattleField);
}

void CombatActuatorBasal::ReqEntryAtEnemyDockDisbandEntityAvatarWidget() {
    if (const EntityActuatorPtr enemy = Enemy()) {
        // Without an avatar nothing ticks its buffs, whose effects would stay through the next waves.
        enemy->EntityDatum().BuffComp.EndAllBuff();
        enemy->DisbandEntityAvatarWidget();
    }
}

void CombatActuatorBasal::EntryAtEnemyDockReqEntryDead() {
    OrderEnemy(&Actuator::EntitySignal_ReqEntryDead);
}

void CombatActuatorBasal::ReqAllEntryBeginCombat() {
    // The sides get the order one after the other: gods, then allies, then hostiles. Each side's
    // list is copied when its turn comes, so a member that joined during the orders to an earlier
    // side is still reached.
    for (const Faction side : {Local_God, Local_Ally, Local_Hostile})
        OrderSide(side, &Actuator::DispatcherInstruction_BeginCombat);
}

void CombatActuatorBasal::ReqAllEntryEndCombat() {
    for (const Faction side : {Local_God, Local_Ally, Local_Hostile})
        OrderSide(side, &Actuator::DispatcherInstruction_EndCombat);
}

bool CombatActuatorBasal::AllLocalAllEntryReadyCombat() {
    // The live list is enough here, as the check gives no orders.
    return AllAreReady(LocalAllyFactionEntryDepot::AllEntry());
}

bool CombatActuatorBasal::AllLocalHostileEntryReadyCombat() {
    return AllAreReady(LocalHostileFactionEntryDepot::AllEntry());
}

bool CombatActuatorBasal::EntryAtEnemyDockReadyCombat() {
    const EntityActuatorPtr enemy = Enemy();
    // Unlike AllAreReady, this does not let a missing or dead enemy pass, so a wait for the new
    // enemy cannot end before it has been created.
    return enemy && enemy->EntityIsAlive() && enemy->EntryReadyCombat();
}

bool CombatActuatorBasal::EntryAtEnemyDockDeadShowImpEnd() {
    const EntityActuatorPtr enemy = Enemy();
    // An empty dock counts as finished, so that a wait does not hang once the enemy is gone. An
    // enemy that is still there must be dead and its behaviour must also be at the Entry_Death
    // stage; death alone is not enough.
    return !enemy || (enemy->EntityIsDeath() && enemy->StageToken() == EntityBehaviorStageToken::Entry_Death);
}

} // namespace DiroDA
