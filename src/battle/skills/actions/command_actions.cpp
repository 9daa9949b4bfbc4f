/*
 * Holds the graph actions that give the running skill, the sound system or the camera a command
 * and expect no answer. Most put their work in Act, so they get the host from SkillLogicActionBase
 * and are finished by it. Describe ties each member to the setting name used in graphs, and
 * RegisterCommandActions makes the types known under their action names.
 */
#include "battle/avatar/avatar_components.h"
#include "battle/effects/skeletal_const.h"
#include "battle/field/battle_camera.h"
#include "battle/skills/actions/action_bases.h"
#include "battle/skills/actions/skill_actions.h"
#include "system/sound/sound_actuator.h"

namespace DiroDA {
namespace {

// These two choices are the template arguments of AnimationAction. Two values each give the four
// animation actions registered below.
enum class Playing { AtOnce, Queued };
enum class Named { ByText, ByToken };

// One body for four actions. The branches on the template arguments are plain ifs, so both sides
// must compile in each variant, and each variant holds all four members even where Describe offers
// only some of them.
template <Playing playing, Named named>
struct AnimationAction : SkillLogicActionBase {
    GraphVar<std::string> Animation;
    SkeletalConst::SkeletalAvatarAnimationToken AnimationToken{};
    GraphVar<bool> Loop;
    GraphVar<float> Delay;

    void Describe(FieldList& fields) override {
        // Only the setting that this variant reads is offered: a token or a text, and a delay only
        // for the queued kind.
        if (named == Named::ByToken)
            fields("AnimationToken", AnimationToken);
        else
            fields("Animation", Animation);
        fields("Loop", Loop);
        if (playing == Playing::Queued)
            fields("Delay", Delay);
    }

    void Act(SkillOperationContext& host) override {
        const std::string name =
            named == Named::ByToken ? SkeletalConst::ObtainSkeletalAnimationTag(AnimationToken) : Animation.Get();
        // The emptiness test covers the name typed into the graph. It comes first in the chain, so
        // an empty text is logged and no animation call reaches the host.
        if (named == Named::ByText && name.empty())
            ShowFsmErrorMsg("Animation 值非法");
        else if (playing == Playing::Queued)
            host.SkillAddAnimation(name, Loop, Delay);
        else
            host.SkillSetAnimation(name, Loop);
    }
};

// Serves two actions that differ only in the name of their setting. Both end in the same
// ReqDisposeVfxInst call.
struct DisposeAction : SkillLogicActionBase {
    explicit DisposeAction(const char* settingName) : settingName(settingName) {}

    // Only the pointer is kept, so the text must outlive the action. The string literals passed at
    // registration do.
    const char* settingName;
    GraphVar<int> instId;

    void Describe(FieldList& fields) override { fields(settingName, instId); }
    void Act(SkillOperationContext& host) override { host.ReqDisposeVfxInst(instId); }
};

struct SkillTryExportToTgtEntity : SkillLogicActionBase {
    SkillExportTgtConfirmTag ExportTgtConfirmTag{};
    GraphVar<int> AssignEntryInstId;
    EntryDockPosTag AssignDockPos{};
    // No formula asks which hit box was struck.
    GraphVar<EntityDmgTag> DmgTag;
    // Index 0 is the setting MarkEftSlot1 and index 4 is MarkEftSlot5. Describe and Act both spell
    // out the five slots, so a change of EftSlotCount has to reach both.
    std::array<GraphVar<bool>, SkillOperationContext::EftSlotCount> slots;

    void Describe(FieldList& fields) override {
        fields("ExportTgtConfirmTag", ExportTgtConfirmTag)("AssignEntryInstId", AssignEntryInstId);
        fields("AssignDockPos", AssignDockPos)("DmgTag", DmgTag);
        fields("MarkEftSlot1", slots[0])("MarkEftSlot2", slots[1])("MarkEftSlot3", slots[2]);
        fields("MarkEftSlot4", slots[3])("MarkEftSlot5", slots[4]);
    }

    void Act(SkillOperationContext& host) override {
        // The braces read each graph variable at this moment and pass the five flags on in slot
        // order.
        host.SkillTryExportToTgtEntity(ExportTgtConfirmTag, AssignEntryInstId, AssignDockPos,
                                       {slots[0], slots[1], slots[2], slots[3], slots[4]});
    }
};

struct SkillReqStopImpSkill : SkillLogicActionBase {
    // The base class still calls Finish after the skill has been asked to stop, so nothing has to
    // be done here after the call.
    void Act(SkillOperationContext& host) override { host.LogicReq_StopImpSkill(); }
};

struct SkillReqSuspendSkillMonopolyImpSignal : SkillLogicActionBase {
    void Act(SkillOperationContext& host) override { host.LogicReq_SuspendSkillMonopolyImpSignal(); }
};

struct SkillReqPlaySkillNameShowEft : SkillLogicActionBase {
    void Act(SkillOperationContext& host) override { host.ReqPlaySkillNameShowEft(); }
};

struct SkillReqPlaySound2D : SkillLogicActionBase {
    AudioEventTagSourceSlt SltAudioEventTagSource{};
    GraphVar<std::string> SoundEvent;

    void Describe(FieldList& fields) override {
        fields("SltAudioEventTagSource", SltAudioEventTagSource)("SoundEvent", SoundEvent);
    }

    void Act(SkillOperationContext& host) override {
        // The host turns the source tag and the setting into the event name. The check is made on
        // that result and not on the SoundEvent setting itself, and a blank result is logged and
        // plays nothing.
        const std::string event = host.AcquireAudioEventTag(SltAudioEventTagSource, SoundEvent);
        if (ValueIsLegal(event, "Sound Event名称无效"))
            SoundActuator::PlaySound2D(event);
    }
};

struct SkillReqSetSwitch2D : SkillLogicActionBase {
    AudioEventTagSourceSlt SltAudioEventTagSource{};
    GraphVar<std::string> SwitchGroup;
    GraphVar<std::string> SwitchState;

    void Describe(FieldList& fields) override {
        fields("SltAudioEventTagSource", SltAudioEventTagSource);
        fields("SwitchGroup", SwitchGroup)("SwitchState", SwitchState);
    }

    void Act(SkillOperationContext& host) override {
        const std::string group = host.AcquireAudioEventTag(SltAudioEventTagSource, SwitchGroup);
        const std::string state = host.AcquireAudioEventTag(SltAudioEventTagSource, SwitchState);
        // Both names must be legal before the sound system is called. The check stops at the first
        // bad one, so when group and state are both blank only the group is logged.
        if (ValueIsLegal(group, " SwitchGroup参数无效") && ValueIsLegal(state, " SwitchState参数无效"))
            SoundActuator::SetState(group, state);
    }
};

struct SkillReqPlayHitSound : SkillLogicActionBase {
    HitSoundSuffixSltTag SuffixSlt{};
    HitSoundSuffixTag SuffixTag{};
    GraphVar<std::string> SuffixStrVal;
    GraphVar<bool> IgnorePrefix;
    EntryInstIdSourceSltInSkillLogic LocationEntrySltTag{};
    GraphVar<int> LocationEntryId;
    EntryDockPosTag LocationEntryAtDock{};

    void Describe(FieldList& fields) override {
        fields("SuffixSlt", SuffixSlt)("SuffixTag", SuffixTag)("SuffixStrVal", SuffixStrVal);
        fields("IgnorePrefix", IgnorePrefix)("LocationEntrySltTag", LocationEntrySltTag);
        fields("LocationEntryId", LocationEntryId)("LocationEntryAtDock", LocationEntryAtDock);
    }

    void Act(SkillOperationContext& host) override {
        // With IgnorePrefix set, no entity is looked up and 0 is passed as the target. Without it,
        // 0 means that no entity was found.
        const int target =
            IgnorePrefix ? 0 : host.AcquireSltEntryInstId(LocationEntrySltTag, LocationEntryId, LocationEntryAtDock);
        // IgnorePrefix has to be tested first, since EntryIdIsLegal would log its target of 0 and
        // stop the sound.
        if (IgnorePrefix || EntryIdIsLegal(target))
            host.SkillReqPlayHitSound(target, SuffixTag, SuffixStrVal, IgnorePrefix, SuffixSlt);
    }
};

struct SkillReqShakeCamera : SkillLogicActionBase {
    CameraShakeMode ShakeMode{};

    void Describe(FieldList& fields) override { fields("ShakeMode", ShakeMode); }

    // Replaces OnEnter instead of Act because a camera shake needs no host. It therefore works
    // without a running skill, logs no missing one, and has to call Finish itself.
    void OnEnter() override {
        CameraShakeAssistant::Shake(ShakeMode);
        Finish();
    }
};

} // namespace

void RegisterCommandActions() {
    using engine::GraphActions::Register;
    // The four variants come from one template, so each is given its action name explicitly.
    Register<AnimationAction<Playing::AtOnce, Named::ByText>>("SkillSetAnimation");
    Register<AnimationAction<Playing::Queued, Named::ByText>>("SkillAddAnimation");
    Register<AnimationAction<Playing::AtOnce, Named::ByToken>>("SkillSetAnimationToken");
    Register<AnimationAction<Playing::Queued, Named::ByToken>>("SkillAddAnimationToken");
    // DisposeAction needs its setting name when it is built, hence a factory in place of a plain
    // type. The setting is AtkEftInstId here and StdEftInstId in the next action.
    Register("SkillReqDisposeAtkEftInst", [] { return std::make_unique<DisposeAction>("AtkEftInstId"); });
    Register("SkillReqDisposeStdEftInst", [] { return std::make_unique<DisposeAction>("StdEftInstId"); });
    Register<SkillTryExportToTgtEntity>();
    Register<SkillReqStopImpSkill>();
    Register<SkillReqSuspendSkillMonopolyImpSignal>();
    Register<SkillReqPlaySkillNameShowEft>();
    Register<SkillReqPlaySound2D>();
    Register<SkillReqSetSwitch2D>();
    Register<SkillReqPlayHitSound>();
    Register<SkillReqShakeCamera>();
}

} // namespace DiroDA
