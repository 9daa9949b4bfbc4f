// One fired skill: its row, its logic object, its caster and the targets that were picked for it. The caster's skill
// feature starts, ticks and stops it. Its graphs drive it through the actions in `actions/`: they launch effects, hear
// of contacts, and export the row's damage, cures and buffs.
#pragma once

#include "battle/skills/battle_exec_context.h"
#include "data/rows/skill_data.h"
#include "system/sound/sound_tags.h"

namespace engine {
class Collider2D;
}

namespace DiroDA {

struct ContactDmgWdtMsg;
struct EffectPoint;

ENGINE_ENUM(SkillExportTgtConfirmTag, uint8_t, AllInSkillTgtSet, Slt1StInSkillTgtSet, SltSelf, UseInputEntryId,
            SltLocalPlayer, SltWorldDockPos);
ENGINE_ENUM(EntryInstIdSourceSltInSkillLogic, int32_t, InputEntryInstId, SltSkillLord, Slt1StEntryInSkillTgtSet,
            StlEntryAtWorldDock);
ENGINE_ENUM(AudioEventTagSourceSlt, int32_t, UseInputAudioEventTag, ReadySkillAudioEvent1Arg);

class SkillOperationContext : public ConfiguredExecContext<SkillDataG, SkillLogicGoProxy>,
                              public std::enable_shared_from_this<SkillOperationContext> {
public:
    static constexpr size_t EftSlotCount = 5;
    using EftSlots = std::array<bool, EftSlotCount>;

    float SkillOpTimeRemain = SkillConstValue::SkillInstDftStdAliveTimeVal;
    int AffixArgId = 0;
    ProactiveAtkCmdTag AtkCmdTag = ProactiveAtkCmdTag::AiCmd;
    // The skill has an exclusive phase, during which its caster makes no attack of its own.
    bool MonopolyImpTag = false;
    bool MonopolyImpIsEndTag = true;
    float MonopolyImpTimeRemain = SkillConstValue::SkillInstDftStdAliveTimeVal;
    std::vector<int> SkillTgtEntryIdQueue;

    // For the factory.
    void AssignLogicGo(Ref<SceneObject> logicGo) override;
    Ref<SceneObject> RelieveLogicGo() override;
    void BootUpOpContext() override;
    void ShutOffOpContext() override;

    // For the caster's skill feature, which keeps a shared_ptr for the length of each call.
    void MarkSkillTgtEntry(const std::vector<int>& tgtIdSet) { SkillTgtEntryIdQueue = tgtIdSet; }
    void EraseSkillTgtSet() { SkillTgtEntryIdQueue.clear(); }
    void MarkSkillAffixArgId(int affixArg) { AffixArgId = affixArg; }
    void TryUnLockAffixArg() { AffixArgId = 0; }
    void MarkAtkCmdTag(ProactiveAtkCmdTag cmdTag) { AtkCmdTag = cmdTag; }
    void ContextInstruction_StartImp() override;
    void ContextInstruction_StopImp() override;
    void DoTickTask(float deltaTime, float smoothDeltaTime);
    void ReqSkillRespondContactDmgWdtMsg(Ref<engine::Collider2D> col, int atkEftInstId);

    // The rest is for the graph actions.
    void LogicReq_StopImpSkill();
    void LogicReq_SuspendSkillMonopolyImpSignal();
    // Skills have no name banner, so this only checks that the skill runs.
    void ReqPlaySkillNameShowEft() const { VerifyLogicIsImplementing(); }
    void SkillSetAnimation(const std::string& animationName, bool doLoop);
    void SkillAddAnimation(const std::string& animationName, bool doLoop, float delay);
    void SkillReqPlayHitSound(int hitTgtEntryInstId, HitSoundSuffixTag suffixTag, const std::string& suffixStr,
                              bool ignorePrefix, HitSoundSuffixSltTag sltTag);

    // Messages stay until the skill ends. Null for an unknown id.
    const ContactDmgWdtMsg* QueryContactDmgWdtMsg(int msgId) const;
    void SkillTryExportToTgtEntity(SkillExportTgtConfirmTag exportTgtTag, int assignEntryInstId,
                                   EntryDockPosTag assignDockPos, const EftSlots& markedEftSlots);
    EntityAvatarPtr FilterMaxHpPercentHostileEntryInst() const;
    // 0, after an error line, when the rule names nobody who has an avatar.
    int AcquireSltEntryInstId(EntryInstIdSourceSltInSkillLogic sourceSlt, int inputInstId,
                              EntryDockPosTag inputDockPos) const;

    // Each gives the effect's instance id, or 0. The controls of a curve are relative to its ends, and are mirrored
    // when it runs from right to left. `aim` is a direction when it is a plain vector, and else a bone to aim at.
    int TryLaunchEftAlongLine(const EffectRequest& request, float motionDuration, const EffectPoint& begin,
                              const EffectPoint& end);
    int TryLaunchEftAlongBezier(const EffectRequest& request, float motionDuration, const EffectPoint& begin,
                                Vec3 beginCtlRelativeToBegin, Vec3 endCtlRelativeToEnd, const EffectPoint& end);
    int TryLaunchEftToward(const EffectRequest& request, float speed, const EffectPoint& begin, const EffectPoint& aim);
    int TryPlayStdEffectAtTgtEntrySpecBonePos(const EffectRequest& request, const EffectPoint& location,
                                              VfxOrientationAdjustTag vfxOrientationAdjust);
    int TryPlayStdEffectAtFromEntrySpecBonePosLookToSpecBonePos(const EffectRequest& request,
                                                                const EffectPoint& location, const EffectPoint& lookTo);
    // Any live effect, not only this skill's.
    static Vec3 QueryAtkEftInstPosition(int vfxInstId, Vec3 dftPosition);

    // Both give the empty text, after an error line, for a name that cannot be used.
    std::string AcquireVfxTag(VfxTagSourceSlt sourceSlt, const std::string& inputVfxTag,
                              AssetCategoryTag vfxAssetCat) const;
    std::string AcquireAudioEventTag(AudioEventTagSourceSlt sourceSlt, const std::string& inputEventTag) const;

private:
    const char* ContextType() const override { return "*[SKILL]*"; }
    void ShowLogicIsNotImplementingMsg() const override;
    void ConferDoOccupantInfo(VfxGoInstProxyBasal& vfxInst) override;

    void TrySendContactDmgWdtMsgToLogic(const ContactDmgWdtMsg& contact);
    void EraseContactDmgWdtMsg();
    // Both fill an empty list.
    void TryImpSkillTgtConfirmTask(SkillExportTgtConfirmTag exportTgtTag, int assignEntryInstId,
                                   EntryDockPosTag assignDockPos, std::vector<int>& targets) const;
    void TryImpSkillEftConfirmTask(const EftSlots& markedEftSlots, std::vector<const SkillEffectData*>& effects) const;
    // Nothing when the entity has no avatar.
    std::optional<Vec3> Resolve(const EffectPoint& point) const;

    std::vector<std::shared_ptr<ContactDmgWdtMsg>> ContactDmgWdtMsgRepo;
};

} // namespace DiroDA
