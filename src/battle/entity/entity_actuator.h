// A combatant's behaviour. It obeys the dispatcher's instructions, fires skills when a link is tapped and by its own
// decision, asks its avatar for the animations, and carries the entity through its death and off the field.
#pragma once

#include "battle/effects/skeletal_const.h"
#include "battle/entity/entity_datum.h"
#include "battle/entity/entity_skill_feature.h"

namespace DiroDA {

ENGINE_ENUM(EntityBehaviorStageToken, int32_t, NoExec, EnterBattleField, EnterBattleFieldShow, WaitCombatSignal,
            BeginCombat, ImpAiCombatBehavior, MonitorMonopolySkillImpEnd, EndCombat, Entry_BeginDeadProcedure,
            Entry_WaitDeadProcedureEndSignal, Entry_Death, ExitBattleField);

class EntityActuatorWidgetBasal : public EntityFsmWidgetBasal<EntityBehaviorStageToken>,
                                  public std::enable_shared_from_this<EntityActuatorWidgetBasal> {
public:
    using Animation = SkeletalConst::SkeletalAvatarAnimationToken;

    explicit EntityActuatorWidgetBasal(int instId);
    void AssignEntityDatumInst(EntityDatumPtr datum);
    void RelieveEntityDatumInst();
    void EntityTickPerFrame(float deltaTime, float smoothDeltaTime);
    // May run more than once.
    void Dispose();

    int ID() const { return EntityInstId; }
    // Both throw when there is none: a beaten enemy has no avatar, and a disposed entity neither.
    EntityDatumWidget& EntityDatum() const { return Require(EntityDatumInst); }
    EntityAvatarWidgetBasal& EntityAvatar() const;
    bool AvatarIsEquip() const { return EntityAvatarInst != nullptr; }
    Faction EntityCamp() const { return EntityDatum().EntityCamp; }
    bool IsGod() const { return EntityDatum().IsGod(); }
    bool EntityIsDeath() const { return EntityDatum().EntityIsDeadSignal(); }
    bool EntityIsAlive() const { return !EntityIsDeath(); }
    bool EntryReadyCombat() const { return StageToken() == EntityBehaviorStageToken::WaitCombatSignal; }
    bool MonopolySkillIsImp() const { return SkillWidget.MonopolySkillIsImp(); }
    const CharacterAvatarData* ObtainEntityAvatarConfig() const { return EntityDatum().EquipAvatarData; }

    // An instruction that does not fit the entity's state is ignored.
    void DispatcherInstruction_EnterBattleField();
    void DispatcherInstruction_ExitBattleField();
    void DispatcherInstruction_BeginCombat();
    void DispatcherInstruction_EndCombat();
    void EntitySignal_ReqEntryDead();
    void EntryInstruction_ReqEnterMonopolySkillImpMode();
    // Clears the three signs and nothing else.
    void EraseDispatcherActionTag();

    // The sound of the link plays even when the entity is not in combat.
    void ReqFireAtkCmdSkills(ProactiveAtkCmdTag atkCmdTag, int affixArgId, int repeatCount);
    // Each tells whether a skill was fired.
    bool TryImpAtkCmdQueue();
    bool ImpFireAtkCmdSkills(ProactiveAtkCmdTag atkCmdTag, int affixArgId);
    bool TryImpFireSkillSetRequest(const SkillRows& skillSet, int affixArg, ProactiveAtkCmdTag atkCmdTag);
    bool TryImpAiAtkDecision();
    bool ReqFireAiSkills();

    void EntityInstruction_StopSkill(int instId) { SkillWidget.EntityInstruction_StopSkill(instId); }
    void EntityInstruction_EraseAllSkill() { SkillWidget.EntityInstruction_EraseAllSkill(); }
    void EntityInstruction_SuspendSkillMonopolyImpSignal(int instId) {
        SkillWidget.EntityInstruction_SuspendSkillMonopolyImpSignal(instId);
    }
    void ReqRespondContactDmgWdtMsg(Ref<engine::Collider2D> col, int atkEftInstId, std::span<const int> contextInstId) {
        SkillWidget.ReqRespondContactDmgWdtMsg(col, atkEftInstId, contextInstId);
    }
    void ReqEmitEntityActuatorSignal_SkillStartImp(const SkillDataG& skillData);
    // The entity has taken a hit or a cure.
    void ReqRespondSelfReceiveExportSignal(int exportVal, int comboVal, CombatExportType exportType,
                                           CombatExportTag exportTag, ProactiveAtkCmdTag atkCmdTag);

    void EquipEntityAvatarWidget();
    void DisbandEntityAvatarWidget();

    // Without an avatar nothing is played and no animation is found.
    void SetAvatarAnimation(Animation animationTag, float speedFactor, bool doLoop);
    void AddAvatarAnimation(Animation animationTag, float speedFactor, bool doLoop, float delay);
    void AvatarPlayIdleAnimation();
    void AvatarPlayOnHitAnimation();
    void AvatarPlayDeadAnimation();
    void AvatarPlaySpecSkillAnimation();
    void AvatarPlayStdSkillAnimation();
    // Only the enemy flinches, and only at a critical hit or one from a link of two or three.
    void ReqPlayOnHitAvatarAnimation(CombatExportType exportType, CombatExportTag exportTag,
                                     ProactiveAtkCmdTag atkCmdTag);
    float QueryAvatarAnimationTimeLength(Animation animationTag) const;
    bool VerifyAvatarAnimation(Animation animationTag) const;

    const int EntityInstId;
    EntityAvatarPtr EntityAvatarInst;
    EntityDatumPtr EntityDatumInst;
    EntitySkillFeatureWidget SkillWidget{*this};
    // Death clears none of these.
    bool EntryJoinFactionSign = false;
    bool EntryEnterBattleFieldSign = false;
    bool EntryInCombatSign = false;

private:
    void DoEnter_EnterBattleField();
    void DoEnter_EndCombat();
    void DoEnter_BeginDeadProcedure();
    void DoEnter_ExitBattleField();
    void DoTick_MonitorMonopolySkillImpEnd();
    void RetireHitBoxes() const;

    bool FireReadySkills(const SkillRows& candidates, int affixArg, ProactiveAtkCmdTag atkCmdTag, bool isAiAtkSkill);
    void ReqEmitEntityActuatorSignal_AiAtkSkillImpSuccess();
    void ReqEmitEntityActuatorSignal_AtkCmdSkillImpSuccess();
    void EntityReq_JoinFaction();
    void EntityReq_QuitFaction();
    // Logs an animation that the avatar lacks.
    bool CanPlay(Animation animationTag) const;
};

} // namespace DiroDA
