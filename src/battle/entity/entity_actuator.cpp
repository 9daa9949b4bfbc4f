// The actuator's stages, and how it gets and loses its avatar. Its attacks are in entity_actuator_attacks.cpp.
#include "battle/entity/entity_actuator.h"

#include "battle/avatar/avatar_repo.h"
#include "battle/avatar/entity_avatar.h"
#include "battle/field/faction_depots.h"

namespace DiroDA {

using enum EntityBehaviorStageToken;

EntityActuatorWidgetBasal::EntityActuatorWidgetBasal(int instId) : EntityInstId(instId) {
    EntityBehaviorActuator.AssemblyStages({
        {.Stage = EnterBattleField, .Enter = [this] { DoEnter_EnterBattleField(); }},
        {.Stage = EnterBattleFieldShow,
         .Enter = [this] { EntityAvatar().ReqEntryStartEnterBattleShow(EntityDatum().ObtainEnterBattlePos()); },
         .Tick =
             [this] {
                 if (EntityAvatar().EnterBattleShowIsEnd())
                     ReqTransitionStage(WaitCombatSignal);
             }},
        {.Stage = BeginCombat,
         .Enter =
             [this] {
                 EntityDatum().SkillImpConditionComp.ImpCdTag = true;
                 ReqTransitionStage(ImpAiCombatBehavior);
             }},
        {.Stage = ImpAiCombatBehavior,
         .Tick =
             [this] {
                 // Queued link commands come first; the entity's own attack is tried only in a
                 // tick in which none of them fired.
                 if (!TryImpAtkCmdQueue())
                     TryImpAiAtkDecision();
             }},
        {.Stage = MonitorMonopolySkillImpEnd, .Tick = [this] { DoTick_MonitorMonopolySkillImpEnd(); }},
        {.Stage = EndCombat, .Enter = [this] { DoEnter_EndCombat(); }},
        {.Stage = Entry_BeginDeadProcedure, .Enter = [this] { DoEnter_BeginDeadProcedure(); }},
        {.Stage = Entry_WaitDeadProcedureEndSignal,
         .Tick =
             [this] {
                 if (EntityAvatar().EntryDeadShowIsEnd())
                     ReqTransitionStage(Entry_Death);
             }},
        {.Stage = ExitBattleField, .Enter = [this] { DoEnter_ExitBattleField(); }},
    });
    // NoExec has no handler, so it can be entered before a datum or an avatar is there.
    ReqTransitionStage(NoExec);
}

void EntityActuatorWidgetBasal::AssignEntityDatumInst(EntityDatumPtr datum) {
    EntityDatumInst = std::move(datum);
    // shared_from_this needs a shared_ptr that already owns this object, which is why the link is
    // made here and not in the constructor.
    EntityDatum().AssignEntityActuatorWidgetInst(shared_from_this());
}

void EntityActuatorWidgetBasal::RelieveEntityDatumInst() {
    // The member is emptied before the datum is told, so a second call finds nothing to undo.
    if (const EntityDatumPtr datum = std::exchange(EntityDatumInst, nullptr))
        datum->RelieveEntityActuatorWidgetInst();
}

void EntityActuatorWidgetBasal::EntityTickPerFrame(float deltaTime, float smoothDeltaTime) {
    // Skills advance before the stage, so MonitorMonopolySkillImpEnd judges the state that this
    // frame's skill step has left.
    SkillWidget.DoTickTask(deltaTime, smoothDeltaTime);
    TickBasalFsmWidgetWidget(deltaTime, smoothDeltaTime);
}

void EntityActuatorWidgetBasal::Dispose() {
    EntityInstruction_EraseAllSkill();
    DisposeFsmWidget();
    DisbandEntityAvatarWidget();
    // Last, because giving back the avatar asks the datum for camp and dock position, and
    // EntityDatum() throws once the datum is gone.
    RelieveEntityDatumInst();
}

EntityAvatarWidgetBasal& EntityActuatorWidgetBasal::EntityAvatar() const {
    return Require(EntityAvatarInst);
}

void EntityActuatorWidgetBasal::DispatcherInstruction_EnterBattleField() {
    // The sign goes up only for a living entity, and its old value tells a repeated instruction
    // from a first one.
    if (EntityIsAlive() && !std::exchange(EntryEnterBattleFieldSign, true))
        ReqTransitionStage(EnterBattleField);
}

void EntityActuatorWidgetBasal::DispatcherInstruction_ExitBattleField() {
    // Life is not tested here, so a dead entity can leave the field too.
    if (std::exchange(EntryEnterBattleFieldSign, false))
        ReqTransitionStage(ExitBattleField);
}

void EntityActuatorWidgetBasal::DispatcherInstruction_BeginCombat() {
    // The stage is tested before the sign is raised. An instruction that comes during the entrance
    // show therefore leaves the sign down, and a later one can still start the combat.
    if (EntityIsAlive() && EntryReadyCombat() && !std::exchange(EntryInCombatSign, true))
        ReqTransitionStage(BeginCombat);
}

void EntityActuatorWidgetBasal::DispatcherInstruction_EndCombat() {
    if (EntityIsAlive() && std::exchange(EntryInCombatSign, false))
        ReqTransitionStage(EndCombat);
}

void EntityActuatorWidgetBasal::EntitySignal_ReqEntryDead() {
    if (EntityIsAlive())
        ReqTransitionStage(Entry_BeginDeadProcedure);
}

void EntityActuatorWidgetBasal::EntryInstruction_ReqEnterMonopolySkillImpMode() {
    if (EntityIsAlive() && EntryInCombatSign && StageToken() == ImpAiCombatBehavior)
        ReqTransitionStage(MonitorMonopolySkillImpEnd);
}

void EntityActuatorWidgetBasal::EraseDispatcherActionTag() {
    // With this sign down, DisbandEntityAvatarWidget sends no ReqQuitFaction for the avatar.
    EntryJoinFactionSign = false;
    EntryEnterBattleFieldSign = false;
    EntryInCombatSign = false;
}

void EntityActuatorWidgetBasal::DoEnter_EnterBattleField() {
    EntityDatumWidget& datum = EntityDatum();
    const EntityAvatarWidgetBasal& avatar = EntityAvatar();
    avatar.DockToCombatDocker();
    avatar.SetEntityPosition(datum.ObtainEnterBattlePos());
    avatar.SetEntityLocalEuler(datum.ObtainEntryLocalEuler());
    avatar.ActiveEntityAvatar();
    avatar.ActiveAllDmgWidget();
    // Gods make no entrance, nor does the hero, who has been standing there since the home screen.
    if (IsGod() || datum.IsPlayerPos()) {
        // A figure from the depot is still hidden from its last use.
        avatar.ShowAvatarWdt();
        ReqTransitionStage(WaitCombatSignal);
    } else {
        ReqTransitionStage(EnterBattleFieldShow);
    }
    // Cool-downs start full but stand still until BeginCombat sets the tag. A skill with a
    // CoolDown of 3000 thus becomes ready three seconds into the combat, however long the entrance
    // takes.
    datum.SkillImpConditionComp.ImpCdTag = false;
    datum.SkillImpConditionComp.ResetAiAtkCd();
    datum.SkillImpConditionComp.ReMarkSkillCd();
}

void EntityActuatorWidgetBasal::DoTick_MonitorMonopolySkillImpEnd() {
    // Served here too, or a repeated command would hold this stage for ever.
    TryImpAtkCmdQueue();
    const bool isFree = !MonopolySkillIsImp() && !EntityDatum().AtkCmdQueueComp.HasAtkCmdInQueue();
    // A command served above may have killed the entity and moved it to its death; without the
    // stage test this would pull it back into combat.
    if (isFree && StageToken() == MonitorMonopolySkillImpEnd)
        ReqTransitionStage(ImpAiCombatBehavior);
}

void EntityActuatorWidgetBasal::DoEnter_EndCombat() {
    // Cool-downs are paused, not reset, so the next combat goes on from the time that was left.
    EntityDatum().SkillImpConditionComp.ImpCdTag = false;
    EntityInstruction_EraseAllSkill();
    ReqTransitionStage(WaitCombatSignal);
}

void EntityActuatorWidgetBasal::DoEnter_BeginDeadProcedure() {
    EntityInstruction_EraseAllSkill();
    // From here EntityIsAlive() is false, which shuts out the dispatcher's combat instructions and
    // new attack animations.
    EntityDatum().MarkEntryDeadSignal();
    RetireHitBoxes();
    EntityAvatar().ReqEntryStartDeadShow();
    ReqTransitionStage(Entry_WaitDeadProcedureEndSignal);
}

void EntityActuatorWidgetBasal::DoEnter_ExitBattleField() {
    EntityInstruction_EraseAllSkill();
    EntityAvatar().EraseShowTimer();
    RetireHitBoxes();
    EntityAvatar().DockToOffSite();
    EntityAvatar().InactiveEntityAvatar();
    ReqTransitionStage(NoExec);
}

void EntityActuatorWidgetBasal::RetireHitBoxes() const {
    // Runs twice for an entity that dies and then leaves the field, so it has to bear repetition.
    EntityAvatar().SetDmgWidgetLayerAll(EngineLayer::EntityOffSiteLayer);
    EntityAvatar().ShutOffAllDmgWidget();
}

void EntityActuatorWidgetBasal::EquipEntityAvatarWidget() {
    const CharacterAvatarData* config = EntityDatumInst ? ObtainEntityAvatarConfig() : nullptr;
    // The same config row means the figure already fits, and it is kept.
    if (!config || (EntityAvatarInst && EntityAvatarInst->AvatarWidgetConfig == config))
        return;
    EntityAvatarPtr avatar =
        EntityAvatarWidgetCreator::AcquireEntityAvatarWidgetInst(config, EntityDatum().QueryEntryDockPos());
    // The old avatar is given up only once a new one is at hand, so a failed request leaves the
    // entity with its present figure.
    if (!avatar)
        return;
    DisbandEntityAvatarWidget();
    EntityAvatarInst = std::move(avatar);
    EntityAvatarInst->AssemblyAvatarWidget(shared_from_this(), *config);
    EntityReq_JoinFaction();
}

void EntityActuatorWidgetBasal::DisbandEntityAvatarWidget() {
    if (!EntityAvatarInst)
        return;
    // Before the member is emptied, as ReqQuitFaction is given the avatar from it.
    EntityReq_QuitFaction();
    const EntityAvatarPtr avatar = std::exchange(EntityAvatarInst, nullptr);
    avatar->DisAssemblyAvatarWidget();
    EntityAvatarWidgetCreator::RefundEntityAvatarWidgetInst(avatar, EntityDatum().QueryEntryDockPos());
}

void EntityActuatorWidgetBasal::EntityReq_JoinFaction() {
    if (!std::exchange(EntryJoinFactionSign, true))
        FactionEntryDepotRoute::ReqJoinFaction(EntityCamp(), EntityAvatarInst);
}

void EntityActuatorWidgetBasal::EntityReq_QuitFaction() {
    if (std::exchange(EntryJoinFactionSign, false))
        FactionEntryDepotRoute::ReqQuitFaction(EntityCamp(), EntityAvatarInst);
}

} // namespace DiroDA
