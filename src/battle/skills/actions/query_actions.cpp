/*
 * Holds the graph actions that read the state of the battle into graph variables, some of which
 * also send an event that tells how the search went. Those that only need a running skill work in
 * Act, which is skipped without a host. Those that must send an event in any case, or need no
 * skill, replace OnEnter and call Finish themselves. FoundEntry gives the two searches for a
 * single entity the same outputs and the same choice of event.
 */
#include "battle/avatar/avatar_repo.h"
#include "battle/avatar/entity_avatar.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/battle_field.h"
#include "battle/skills/actions/action_bases.h"
#include "battle/skills/actions/skill_actions.h"
#include "battle/skills/contact_dmg_wdt_msg.h"

namespace DiroDA {
namespace {

// The outputs and the three events of an action that looks for one entity.
struct FoundEntry {
    GraphEvent alive;
    GraphEvent dead;
    GraphEvent notFound;
    GraphVar<int> EntryInstId;
    GraphVar<Vec3> EntryRootPosition;

    void DescribeOutputs(FieldList& fields) {
        fields("EntryInstId", EntryInstId)("EntryRootPosition", EntryRootPosition);
    }

    // Gives the event to send.
    const GraphEvent& Report(const EntityAvatarPtr& avatar) {
        // The outputs are written before the event is chosen, and so before the caller sends it.
        // Without an avatar they become 0 and the zero vector, so nothing from an earlier search
        // remains.
        EntryInstId.Set(avatar ? avatar->ID() : 0);
        EntryRootPosition.Set(avatar ? avatar->RootPosition() : Vec3(0));
        if (!avatar)
            return notFound;
        // A dead entity still counts as found: its id and position are set, and only the event
        // differs.
        return avatar->EntityIsDeath() ? dead : alive;
    }
};

// Built directly on GraphAction because a dock position can be looked up without a running skill.
struct SkillQueryEntryOnDockPos : engine::GraphAction {
    EntryDockPosTag SltEntryDockPos = EntryDockPosTag::eEnemy;
    FoundEntry found;

    void Describe(FieldList& fields) override {
        fields("SltEntryDockPos", SltEntryDockPos)("HasAliveEntry", found.alive)("HasDeathEntry", found.dead);
        found.DescribeOutputs(fields("NotFoundEntry", found.notFound));
    }

    void OnEnter() override {
        const auto entry = EntityDockRoute::TryObtainEntryInst(SltEntryDockPos);
        // An empty dock is reported through a null avatar and leads to NotFoundEntry. An entry
        // whose avatar is null ends the same way.
        SendEvent(found.Report(entry ? entry->EntityAvatarInst : nullptr));
        Finish();
    }
};

struct SkillQueryTgtInfoInSkillTgtSetAtIndex : SkillLogicActionBase {
    GraphVar<int> Index;
    FoundEntry found;

    void Describe(FieldList& fields) override {
        fields("Index", Index)("HasAliveEntryAtIndex", found.alive)("HasDeathEntryAtIndex", found.dead);
        found.DescribeOutputs(fields("NotFoundEntryAtIndex", found.notFound));
    }

    // Replaces OnEnter because one of the three events has to go out even without a host, when Act
    // would not be called.
    void OnEnter() override {
        const SkillContextPtr host = QueryHost();
        // The host is tested before its queue is touched. With three targets the indexes 0 to 2
        // are accepted, while -1 and 3 fall back to id 0. std::ssize is signed, which keeps the
        // comparison free of a conversion to unsigned.
        const bool isInSet = host && Index >= 0 && Index < std::ssize(host->SkillTgtEntryIdQueue);
        const int entryId = isInSet ? host->SkillTgtEntryIdQueue[Index] : 0;
        SendEvent(found.Report(EntityAvatarWidgetInstRepo::ObtainEntityAvatarInst(entryId)));
        Finish();
    }
};

// Reports how many targets the skill has, and sends one event for some and another for none.
struct SkillQuerySkillTgtSetAmount : SkillLogicActionBase {
    GraphEvent HasTgtInSkillTgtSet;
    GraphEvent NotFoundTgtInSkillTgtSet;
    GraphVar<int> TgtAmount;

    void Describe(FieldList& fields) override {
        fields("HasTgtInSkillTgtSet", HasTgtInSkillTgtSet)("NotFoundTgtInSkillTgtSet", NotFoundTgtInSkillTgtSet);
        fields("TgtAmount", TgtAmount);
    }

    void OnEnter() override {
        const SkillContextPtr host = QueryHost();
        // A missing host counts as an empty set: the amount is 0 and NotFoundTgtInSkillTgtSet is
        // sent. The amount is set first because the next line reads it back to pick the event.
        TgtAmount.Set(host ? static_cast<int>(host->SkillTgtEntryIdQueue.size()) : 0);
        SendEvent(TgtAmount > 0 ? HasTgtInSkillTgtSet : NotFoundTgtInSkillTgtSet);
        Finish();
    }
};

struct SkillQueryLordInfo : SkillLogicActionBase {
    GraphVar<int> SkillLordId;
    GraphVar<Vec3> SkillLordRootPos;
    GraphVar<Vec3> SkillLordRdPos;

    void Describe(FieldList& fields) override {
        fields("SkillLordId", SkillLordId)("SkillLordRootPos", SkillLordRootPos)("SkillLordRdPos", SkillLordRdPos);
    }

    void Act(SkillOperationContext& host) override {
        // The avatar may be missing while the id is still known. Both positions are then the zero
        // vector, and the id is set all the same.
        const Vec3 position = host.HostEntityAvatar() ? host.HostEntityAvatar()->RootPosition() : Vec3(0);
        SkillLordId.Set(host.HostEntityId());
        SkillLordRootPos.Set(position);
        SkillLordRdPos.Set(position);
    }
};

struct SkillFilterMaxHpPercentHostileEntryInst : SkillLogicActionBase {
    GraphVar<Vec3> DftPosition;
    GraphVar<int> TgtEntryId;
    GraphVar<Vec3> TgtPosition;

    void Describe(FieldList& fields) override {
        fields("DftPosition", DftPosition)("TgtEntryId", TgtEntryId)("TgtPosition", TgtPosition);
    }

    void Act(SkillOperationContext& host) override {
        const EntityAvatarPtr hostile = host.FilterMaxHpPercentHostileEntryInst();
        // TgtPosition is always written, from DftPosition when the host finds no one. TgtEntryId
        // is written only on a find and otherwise keeps its value, so a graph cannot tell from
        // these outputs alone that nothing was found.
        TgtPosition.Set(hostile ? hostile->RootPosition() : DftPosition.Get());
        if (hostile)
            TgtEntryId.Set(hostile->ID());
    }
};

struct SkillQueryContactDmgWdtMsgInfo : SkillLogicActionBase {
    GraphVar<int> MsgId;
    GraphVar<int> TgtEntryId;
    GraphVar<Vec3> TgtEntryRootPos;
    GraphVar<Faction> TgtEntryCamp;
    GraphVar<EntityDmgTag> DmgTag;
    GraphVar<bool> IsAlly;
    GraphVar<Vec3> DmgWdtPos;
    GraphVar<int> AtkEftInstId;

    void Describe(FieldList& fields) override {
        fields("MsgId", MsgId)("TgtEntryId", TgtEntryId)("TgtEntryRootPos", TgtEntryRootPos);
        fields("TgtEntryCamp", TgtEntryCamp)("DmgTag", DmgTag)("IsAlly", IsAlly);
        fields("DmgWdtPos", DmgWdtPos)("AtkEftInstId", AtkEftInstId);
    }

    void Act(SkillOperationContext& host) override {
        // The host is asked for the message by id and may answer null. The action then leaves its
        // outputs as they were, and the base class still finishes it.
        const ContactDmgWdtMsg* message = host.QueryContactDmgWdtMsg(MsgId);
        if (!message)
            return;
        // The fields are copied out one by one, so the graph keeps its own values and does not
        // depend on the message after this call.
        TgtEntryId.Set(message->TgtEntryId);
        TgtEntryRootPos.Set(message->TgtEntryRootPos);
        TgtEntryCamp.Set(message->TgtEntryCamp);
        DmgTag.Set(message->TgtEntryDmgTag);
        IsAlly.Set(message->IsAlly);
        DmgWdtPos.Set(message->TgtDmgWdtPos);
        AtkEftInstId.Set(message->AtkEftInstId);
    }
};

struct SkillQueryAtkEftInstPosition : SkillLogicActionBase {
    GraphVar<int> VfxInstId;
    GraphVar<Vec3> DftPosition;
    GraphVar<Vec3> AtkEftPosition;

    void Describe(FieldList& fields) override {
        fields("VfxInstId", VfxInstId)("DftPosition", DftPosition)("AtkEftPosition", AtkEftPosition);
    }

    void Act(SkillOperationContext& host) override {
        // DftPosition is handed to the host along with the id, and the answer is written without a
        // check here.
        AtkEftPosition.Set(host.QueryAtkEftInstPosition(VfxInstId, DftPosition));
    }
};

struct SkillQueryWorldSignPosition : SkillLogicActionBase {
    WorldSignPosTag WorldSignPos{};
    GraphVar<Vec3> SignPosition;

    void Describe(FieldList& fields) override { fields("WorldSignPos", WorldSignPos)("SignPosition", SignPosition); }

    // A sign position belongs to the battle field and not to a skill, so OnEnter is replaced, no
    // host is looked up and Finish is called here.
    void OnEnter() override {
        SignPosition.Set(BattleFieldEntryPositionWidget::ObtainWorldSignPosition(WorldSignPos));
        Finish();
    }
};

} // namespace

// No names are passed here, unlike for the animation actions, since each type serves exactly one
// action.
void RegisterQueryActions() {
    using engine::GraphActions::Register;
    Register<SkillQueryEntryOnDockPos>();
    Register<SkillQueryTgtInfoInSkillTgtSetAtIndex>();
    Register<SkillQuerySkillTgtSetAmount>();
    Register<SkillQueryLordInfo>();
    Register<SkillFilterMaxHpPercentHostileEntryInst>();
    Register<SkillQueryContactDmgWdtMsgInfo>();
    Register<SkillQueryAtkEftInstPosition>();
    Register<SkillQueryWorldSignPosition>();
}

} // namespace DiroDA
