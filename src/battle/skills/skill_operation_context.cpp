/*
 * Runs one fired skill from boot to shut-off on top of the shared context base. Boot reads the row
 * into the timers, start boots the logic and sends it two opening messages, each tick counts the
 * timers down, and stop shuts the logic off. A timer that runs out ends nothing by itself: it asks
 * the caster's actuator, by instance id, to stop the skill or to end its exclusive phase. A call
 * into the logic can end this skill and free the context for another one, so the start compares
 * the instance id before it goes on.
 */
#include "battle/skills/skill_operation_context.h"

#include "battle/avatar/entity_avatar.h"
#include "battle/entity/entity_repos.h"
#include "battle/skills/skill_op_context_inst_creator.h"
#include "data/tables/db_basal_func.h"
#include "engine/core/text.h"
#include "system/sound/sound_actuator.h"

namespace DiroDA {

void SkillOperationContext::AssignLogicGo(Ref<SceneObject> logicGo) {
    ConfiguredExecContext::AssignLogicGo(logicGo);
    // shared_from_this() needs a shared_ptr that already owns the context, so this must not be
    // called from a constructor or on a context that lives on the stack.
    SkillLogicGoToSkillInstRepo::MarkLogicGoToSkill(logicGo, shared_from_this());
}

Ref<SceneObject> SkillOperationContext::RelieveLogicGo() {
    // The base hands back the object that it gives up, which is then still at hand for removing
    // its registry entry and for the caller.
    const Ref<SceneObject> logicGo = ConfiguredExecContext::RelieveLogicGo();
    SkillLogicGoToSkillInstRepo::UnMarkLogicGoToSkill(logicGo);
    return logicGo;
}

void SkillOperationContext::BootUpOpContext() {
    ConfiguredExecContext::BootUpOpContext();
    // Targets marked before the boot are lost here, so they have to be marked after it.
    EraseSkillTgtSet();
    const SkillDataG& row = Require(ContextConfig());
    MonopolyImpTag = row.MonopolyImpMode();
    // A skill without an exclusive phase counts as already past it, so DoTickTask leaves that
    // timer alone.
    MonopolyImpIsEndTag = !MonopolyImpTag;
    MonopolyImpTimeRemain = MonopolyImpTag ? DbBasalFunc::MsToSec(row.SkillShowTime) : 0;
}

void SkillOperationContext::ShutOffOpContext() {
    EraseSkillTgtSet();
    EraseContactDmgWdtMsg();
    ConfiguredExecContext::ShutOffOpContext();
}

void SkillOperationContext::ContextInstruction_StartImp() {
    const SkillDataG& row = Require(ContextConfig());
    // SkillTime is in milliseconds, so 1500 runs for 1.5 seconds. A value below 1 gets the default
    // life time and an error line, so that the skill still starts and still runs out.
    if (row.SkillTime >= 1) {
        SkillOpTimeRemain = DbBasalFunc::MsToSec(row.SkillTime);
    } else {
        SkillOpTimeRemain = SkillConstValue::SkillInstDftStdAliveTimeVal;
        Log::Error("[Skill Time Illegal][Use DFT Life Time: {0}][Skill Template: {1} ][Logic: {2} ][SkillType: {3} ]",
                   SkillOpTimeRemain, row.Template(), row.Script, row.SkillType);
    }

    // Booting the logic or sending the first message can already stop this skill, and the context
    // may then carry another instance. IsStill fails in that case, which keeps the remaining
    // messages from reaching the wrong logic.
    const int instId = InstId;
    BootUpContextLogic();
    if (IsStill(instId))
        SendBootUpMsgToContextLogic();
    if (IsStill(instId))
        SendLaunchMsgToContextLogic();
}

void SkillOperationContext::ContextInstruction_StopImp() {
    // Once the stop signal is up, a further stop does nothing, so the logic is not shut off twice.
    if (ContextStopImpSignal)
        return;
    TryUnLockAffixArg();
    ShutOffContextLogic();
    ConfiguredExecContext::ContextInstruction_StopImp();
}

void SkillOperationContext::DoTickTask(float deltaTime, float) {
    if (ContextStopImpSignal)
        return;
    SkillOpTimeRemain -= deltaTime;
    // The skill ends strictly below zero: with 0.5 seconds left and ticks of 0.25, the second tick
    // leaves exactly 0 and the third asks for the stop. The return keeps the exclusive timer from
    // being handled after that request.
    if (SkillOpTimeRemain < 0) {
        LogicReq_StopImpSkill();
        return;
    }
    if (MonopolyImpIsEndTag)
        return;
    MonopolyImpTimeRemain -= deltaTime;
    // Unlike the life time, this phase ends at exactly zero too. The tag set afterwards keeps
    // later ticks from asking again.
    if (MonopolyImpTimeRemain <= 0) {
        LogicReq_SuspendSkillMonopolyImpSignal();
        MonopolyImpIsEndTag = true;
    }
}

void SkillOperationContext::LogicReq_StopImpSkill() {
    // Without an actuator the request is dropped, and the skill's own state is not changed here.
    if (auto* host = EntityActuator())
        host->EntityInstruction_StopSkill(InstId);
}

void SkillOperationContext::LogicReq_SuspendSkillMonopolyImpSignal() {
    if (auto* host = EntityActuator())
        host->EntityInstruction_SuspendSkillMonopolyImpSignal(InstId);
}

void SkillOperationContext::SkillSetAnimation(const std::string& animationName, bool doLoop) {
    if (VerifyLogicIsImplementing() && HostEntityAvatar())
        HostEntityAvatar()->SetAnimation(animationName, 1, doLoop);
}

void SkillOperationContext::SkillAddAnimation(const std::string& animationName, bool doLoop, float delay) {
    if (VerifyLogicIsImplementing() && HostEntityAvatar())
        HostEntityAvatar()->AddAnimation(animationName, 1, doLoop, delay);
}

void SkillOperationContext::SkillReqPlayHitSound(int hitTgtEntryInstId, HitSoundSuffixTag suffixTag,
                                                 const std::string& suffixStr, bool ignorePrefix,
                                                 HitSoundSuffixSltTag sltTag) {
    if (!VerifyLogicIsImplementing())
        return;
    // With ignorePrefix the target id is not looked at, so 0 is fine. Otherwise the target's
    // MaterialTag goes into the request, and an id that is 0 or unknown is reported and plays
    // nothing.
    if (ignorePrefix)
        SoundActuator::ReqPlayHitSound({}, suffixTag, suffixStr, true, sltTag);
    else if (hitTgtEntryInstId == 0)
        ShowContextErrorMsg("HitSound受击方EntityId无效");
    else if (const auto target = EntityDatumWidgetInstRepo::QueryEntityDatumInstInAll(hitTgtEntryInstId))
        SoundActuator::ReqPlayHitSound(target->MaterialTag, suffixTag, suffixStr, false, sltTag);
    else
        ShowContextErrorMsg(Format("HitSound受击方实例不存在[{0}]", hitTgtEntryInstId));
}

std::string SkillOperationContext::AcquireAudioEventTag(AudioEventTagSourceSlt sourceSlt,
                                                        const std::string& inputEventTag) const {
    if (!engine::IsBlank(inputEventTag))
        return inputEventTag;
    ShowContextErrorMsg("AudioEventTag错误", Format("[AudioEventTag无效][SrcSlt: {0} ]", sourceSlt));
    return {};
}

void SkillOperationContext::ShowLogicIsNotImplementingMsg() const {
    // The row can be absent when this is called, hence the empty text in place of the script name.
    Log::Error("[Skill执行出现错误][Skill不在执行状态中][*终止执行*][Template: {0} ][Logic: {1} ]", TemplateStr(),
               ContextConfig() ? ContextConfig()->Script : "");
}

void SkillOperationContext::ConferDoOccupantInfo(VfxGoInstProxyBasal& vfxInst) {
    vfxInst.ConferOccupantEntryId(HostEntityId());
    vfxInst.ConferSkillInstId(InstId);
}

} // namespace DiroDA
