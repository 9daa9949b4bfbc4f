// How an actuator fires skills, and the animations with which it attacks and takes hits.
#include "battle/avatar/entity_avatar.h"
#include "battle/board/battle_service_system.h"
#include "battle/entity/entity_actuator.h"
#include "battle/skills/battle_exec_context_const.h"
#include "battle/targets/entry_filter_kit.h"
#include "data/rows/skill_data.h"
#include "system/sound/sound_actuator.h"

namespace DiroDA {
namespace {

using enum ProactiveAtkCmdTag;
using enum SkeletalConst::SkeletalAvatarAnimationToken;

// Lower bound for the divisor in AvatarPlayStdSkillAnimation, where a cool-down of 0 would divide
// by zero.
constexpr float ShortestAnimatedCd = 0.05f;

// Levels not named here, AiCmd among them, make no sound.
void PlayMatchSound(ProactiveAtkCmdTag level) {
    if (level == SoloBlock || level == CompositeBlockLv1)
        SoundActuator::ReqPlayBattleSound(BattleEventTag::match_one);
    else if (level == CompositeBlockLv2)
        SoundActuator::ReqPlayBattleSound(BattleEventTag::match_two);
    else if (level == CompositeBlockLv3)
        SoundActuator::ReqPlayBattleSound(BattleEventTag::match_three);
}

} // namespace

void EntityActuatorWidgetBasal::ReqFireAtkCmdSkills(ProactiveAtkCmdTag atkCmdTag, int affixArgId, int repeatCount) {
    PlayMatchSound(atkCmdTag);
    if (!EntryInCombatSign)
        return;
    // Repeats go through the queue, and TryImpAtkCmdQueue itself signals success for what it
    // fires. A count of 1 or less is fired once, directly, and has to be signalled here.
    if (repeatCount > 1) {
        EntityDatum().AtkCmdQueueComp.AddAtkCmdToImpQueue(atkCmdTag, affixArgId, repeatCount);
        TryImpAtkCmdQueue();
    } else if (ImpFireAtkCmdSkills(atkCmdTag, affixArgId)) {
        ReqEmitEntityActuatorSignal_AtkCmdSkillImpSuccess();
    }
}

bool EntityActuatorWidgetBasal::TryImpAtkCmdQueue() {
    if (!EntryInCombatSign || !EntityDatum().AtkCmdQueueComp.HasAtkCmdInQueue())
        return false;
    const Borrowed<ImpAtkCmdSet> due;
    EntityDatum().AtkCmdQueueComp.AcquireAtkCmdSet(*due);
    bool fired = false;
    // `|=` does not short-circuit, so every due command is tried even after one has fired. If two
    // of three succeed, the animation and effect are still asked for once.
    for (const ImpAtkCmd& command : due->AtkCmdSet)
        fired |= ImpFireAtkCmdSkills(command.AtkCmd, command.AtkCmdAffixArgId);
    if (fired)
        ReqEmitEntityActuatorSignal_AtkCmdSkillImpSuccess();
    return fired;
}

bool EntityActuatorWidgetBasal::ImpFireAtkCmdSkills(ProactiveAtkCmdTag atkCmdTag, int affixArgId) {
    const SkillRows* candidates = EntityDatum().EquipSkillDatumComp.QueryAtkCmdSkillSet(atkCmdTag);
    return candidates && FireReadySkills(*candidates, affixArgId, atkCmdTag, false);
}

// Entities with neighbouring ids decide in different frames.
bool EntityActuatorWidgetBasal::TryImpAiAtkDecision() {
    // Summed in 64 bits, so a large id cannot overflow. If the divisor were 5, id 7 would decide
    // in frames 3, 8 and 13 and id 8 in frames 2, 7 and 12; in the frames between, ReqFireAiSkills
    // is not even called.
    const int64_t beat = int64_t{EntityInstId} + Time::FrameCount();
    return beat % EntityConstValue::EntryAiAtkImpDeltaVal == 0 && ReqFireAiSkills();
}

bool EntityActuatorWidgetBasal::ReqFireAiSkills() {
    if (!FireReadySkills(EntityDatum().EquipSkillDatumComp.QueryAiSkillSet(0), 0, AiCmd, true))
        return false;
    // Reached only when a skill was fired: an attempt that found no target leaves the shared
    // cool-down run out and is repeated at the next beat.
    ReqEmitEntityActuatorSignal_AiAtkSkillImpSuccess();
    return true;
}

bool EntityActuatorWidgetBasal::FireReadySkills(const SkillRows& candidates, int affixArg, ProactiveAtkCmdTag atkCmdTag,
                                                bool isAiAtkSkill) {
    // ImpFireAtkCmdSkills and ReqFireAiSkills can be called directly and do not test the sign
    // themselves, so it is tested here for both.
    if (!EntryInCombatSign)
        return false;
    const Borrowed<SkillConditionOpParcel> ready;
    // Readiness is judged once for the whole list, before its first skill fires.
    EntityDatum().SkillImpConditionComp.ReqImpSkillCondition(candidates, *ready, isAiAtkSkill);
    return TryImpFireSkillSetRequest(ready->OpSet, affixArg, atkCmdTag);
}

bool EntityActuatorWidgetBasal::TryImpFireSkillSetRequest(const SkillRows& skillSet, int affixArg,
                                                          ProactiveAtkCmdTag atkCmdTag) {
    bool fired = false;
    for (const SkillDataG* skill : skillSet) {
        // Its last skill may have killed it.
        if (EntityIsDeath())
            break;
        const Borrowed<EntryFilterOpParcel> targets;
        targets->Requester = EntityAvatarInst;
        targets->AlgorithmTag = skill->TargetFilter;
        targets->ConferAlgorithmArg(skill->DTTargetFilterParam_1);
        EntryFilterKit::ReqImpFilterEntry(*targets);
        // A skill with NeedTarget 0 goes off even with an empty target set. One that is passed
        // over keeps its cool-down unspent, and the skills after it still get their turn.
        if (!targets->HasMatchEntry() && skill->NeedTarget != 0)
            continue;
        SkillWidget.EntityInstruction_FireSkill(skill, BattleContextInstIdGen::GenLocalInstId(), targets->MatchEntrySet,
                                                affixArg, atkCmdTag);
        fired = true;
    }
    return fired;
}

void EntityActuatorWidgetBasal::ReqEmitEntityActuatorSignal_SkillStartImp(const SkillDataG& skillData) {
    // Only this skill's own cool-down restarts; the one shared by the entity's attacks is set in
    // ReqEmitEntityActuatorSignal_AiAtkSkillImpSuccess.
    EntityDatum().SkillImpConditionComp.ReqRespondSkillImpSignal(skillData.Key);
}

void EntityActuatorWidgetBasal::ReqEmitEntityActuatorSignal_AiAtkSkillImpSuccess() {
    // Attacks from links do not pass here, so they do not push back the entity's own next attack.
    EntityDatum().SkillImpConditionComp.ResetAiAtkCd();
    AvatarPlayStdSkillAnimation();
    Guard([this] { BattleServiceSystem::UpdateGauge(EntityDatum().QueryEntryDockPos()); });
}

void EntityActuatorWidgetBasal::ReqEmitEntityActuatorSignal_AtkCmdSkillImpSuccess() {
    AvatarPlaySpecSkillAnimation();
    // Asked for whether or not a monopoly skill is running: if none is and the queue is empty, the
    // next tick of that stage goes back to ImpAiCombatBehavior.
    EntryInstruction_ReqEnterMonopolySkillImpMode();
    if (EntityAvatarInst)
        EntityAvatarInst->ReqShowAtkCmdSkillEft();
}

void EntityActuatorWidgetBasal::ReqRespondSelfReceiveExportSignal(int exportVal, int, CombatExportType exportType,
                                                                  CombatExportTag exportTag,
                                                                  ProactiveAtkCmdTag atkCmdTag) {
    if (EntityAvatarInst)
        EntityAvatarInst->ReqShowExportTextEft(exportVal, exportType);
    ReqPlayOnHitAvatarAnimation(exportType, exportTag, atkCmdTag);
}

void EntityActuatorWidgetBasal::ReqPlayOnHitAvatarAnimation(CombatExportType exportType, CombatExportTag exportTag,
                                                            ProactiveAtkCmdTag atkCmdTag) {
    const bool isEnemy = EntityConstValue::IsLocalEnemyCombatEntry(EntityDatum().QueryEntryDockPos());
    // A critical hit counts whatever fired the skill, so one from an entity's own attack can also
    // make an enemy flinch.
    const bool isHeavy =
        exportTag == CombatExportTag::Critical || atkCmdTag == CompositeBlockLv2 || atkCmdTag == CompositeBlockLv3;
    if (exportType == CombatExportType::Damage && isEnemy && isHeavy)
        AvatarPlayOnHitAnimation();
}

void EntityActuatorWidgetBasal::SetAvatarAnimation(Animation animationTag, float speedFactor, bool doLoop) {
    if (EntityAvatarInst)
        EntityAvatarInst->SetAnimation(animationTag, speedFactor, doLoop);
}

void EntityActuatorWidgetBasal::AddAvatarAnimation(Animation animationTag, float speedFactor, bool doLoop,
                                                   float delay) {
    if (EntityAvatarInst)
        EntityAvatarInst->AddAnimation(animationTag, speedFactor, doLoop, delay);
}

void EntityActuatorWidgetBasal::AvatarPlayIdleAnimation() {
    SetAvatarAnimation(SAAT_Idle, 1, true);
}

void EntityActuatorWidgetBasal::AvatarPlayDeadAnimation() {
    // Does not ask CanPlay, which refuses everything once the entity is marked dead, and that
    // happens before the fall is shown.
    SetAvatarAnimation(SAAT_Dead, 1, false);
}

void EntityActuatorWidgetBasal::AvatarPlayOnHitAnimation() {
    // CanPlay also vouches for the avatar, so the pointer can be used without a further test.
    if (CanPlay(SAAT_OnHit))
        EntityAvatarInst->PlayThenIdle(SAAT_OnHit);
}

void EntityActuatorWidgetBasal::AvatarPlaySpecSkillAnimation() {
    if (CanPlay(SAAT_SkillSpec))
        EntityAvatarInst->PlayThenIdle(SAAT_SkillSpec);
}

// Sped up to fit between two attacks, and never slowed down.
void EntityActuatorWidgetBasal::AvatarPlayStdSkillAnimation() {
    if (!CanPlay(SAAT_SkillNormal))
        return;
    const float length = QueryAvatarAnimationTimeLength(SAAT_SkillNormal);
    const float coolDown = std::max(ShortestAnimatedCd, EntityDatum().GetAiAtkCd());
    // An animation of 1.2 seconds runs at 1.5 with a cool-down of 0.8, and at 1 with a cool-down
    // of 2, where the quotient is 0.6.
    EntityAvatarInst->PlayThenIdle(SAAT_SkillNormal, std::max(1.0f, length / coolDown));
}

float EntityActuatorWidgetBasal::QueryAvatarAnimationTimeLength(Animation animationTag) const {
    return EntityAvatarInst ? EntityAvatarInst->QueryAnimationTimeLength(animationTag)
                            : SkeletalConst::DefaultAnimationTimeLength;
}

bool EntityActuatorWidgetBasal::VerifyAvatarAnimation(Animation animationTag) const {
    return EntityAvatarInst && EntityAvatarInst->VerifyAnimation(animationTag);
}

bool EntityActuatorWidgetBasal::CanPlay(Animation animationTag) const {
    // The blow that kills is reported after the fall has begun, and must not stand the figure up again.
    if (!EntityAvatarInst || EntityIsDeath())
        return false;
    if (VerifyAvatarAnimation(animationTag))
        return true;
    // Having no avatar or being dead is an ordinary case and stays quiet; only a lacking animation
    // gets this far.
    Log::Error("[Skeletal Animation Exception][ANIMATION NOT EXIST][Animation: {0} ][Avatar: {1} ]",
               SkeletalConst::ObtainSkeletalAnimationTag(animationTag), EntityAvatarInst->RootName());
    return false;
}

} // namespace DiroDA
