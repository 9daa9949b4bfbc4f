// The road from a contact to the formulas: messages for the graphs, the choice of targets, and the export.
#include "battle/skills/skill_operation_context.h"

#include "battle/avatar/avatar_repo.h"
#include "battle/avatar/entity_avatar.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/faction_hp.h"
#include "battle/formulas/combat_export_calculator.h"
#include "battle/skills/contact_dmg_wdt_msg.h"
#include "battle/targets/entry_filter_kit.h"
#include "battle/targets/work_queue_parcel.h"
#include "framework/kit/cs_inst_pool.h"
#include "system/common/system_signal_token.h"

namespace DiroDA {
namespace {

// 0 for an empty dock.
int EntryIdAt(EntryDockPosTag dock) {
    const auto entry = EntityDockRoute::TryObtainEntryInst(dock);
    return entry ? entry->ID() : 0;
}

} // namespace

void SkillOperationContext::ReqSkillRespondContactDmgWdtMsg(Ref<engine::Collider2D> col, int atkEftInstId) {
    const auto hitBox = EntityDmgWidgetRoute::QueryDmgWidget(col);
    if (!hitBox)
        return;
    const auto target = hitBox->HostEntity();
    // A contact is dropped without an error line while the target's avatar is not assembled, or
    // once it has been asked to be taken apart.
    if (!target || !target->EntityAvatarInstIsAssemblyTag || target->ReqDisAssemblyEntityAvatarInstTag)
        return;
    // The positions and the camp are recorded as they are at the contact, so a graph that reads
    // the message later does not depend on where the target is by then. The caster itself counts
    // as an ally, because only the camps are compared.
    TrySendContactDmgWdtMsgToLogic({.MsgId = DmgWdtContactMsgIdGen::GenMsgId(),
                                    .TgtEntryId = target->ID(),
                                    .TgtEntryCamp = target->EntityCamp(),
                                    .IsAlly = target->EntityCamp() == HostCamp(),
                                    .TgtEntryDmgTag = hitBox->DmgTag,
                                    .TgtEntryRootPos = target->RootPosition(),
                                    .TgtDmgWdtPos = hitBox->GetTransform().Position(),
                                    .AtkEftInstId = atkEftInstId});
}

// The message is stored before the event goes out, because the graph receives only ids and fetches
// the rest through QueryContactDmgWdtMsg. Assigning the whole message also overwrites what the
// pooled object held from an earlier use.
void SkillOperationContext::TrySendContactDmgWdtMsgToLogic(const ContactDmgWdtMsg& contact) {
    using MsgKey = BattleContextLogicCommonMsgKey;
    *ContactDmgWdtMsgRepo.emplace_back(PureCsClassInstPoolWidget::AcquireCsInst<ContactDmgWdtMsg>()) = contact;
    // Both parameters must be set before the event, or the graph would react to it with the values
    // of the previous contact. They hold the latest contact only, while earlier ones stay
    // reachable by their id.
    SetLogicFsmParameter(MsgKey::MsgArg_ContactDmgWdtMsgId_Int32, contact.MsgId);
    SetLogicFsmParameter(MsgKey::MsgArg_ContactDmgWdtTgtEntryInstId_EntityId, contact.TgtEntryId);
    SendLogicFsmEvent(MsgKey::Msg_PhySignal_ContactDmgWdt);
}

// The pointer survives further contacts, since the list holds shared pointers and only those move
// when it grows. It must not be kept past EraseContactDmgWdtMsg, after which the pool can hand the
// object out again.
const ContactDmgWdtMsg* SkillOperationContext::QueryContactDmgWdtMsg(int msgId) const {
    const auto found = std::ranges::find(ContactDmgWdtMsgRepo, msgId, &ContactDmgWdtMsg::MsgId);
    return found != ContactDmgWdtMsgRepo.end() ? found->get() : nullptr;
}

void SkillOperationContext::EraseContactDmgWdtMsg() {
    // Each pointer is moved to the pool, so the list keeps no share in the message, and clear()
    // then drops the emptied entries.
    for (auto& message : ContactDmgWdtMsgRepo)
        PureCsClassInstPoolWidget::RefundCsInst(std::move(message));
    ContactDmgWdtMsgRepo.clear();
}

void SkillOperationContext::SkillTryExportToTgtEntity(SkillExportTgtConfirmTag exportTgtTag, int assignEntryInstId,
                                                      EntryDockPosTag assignDockPos, const EftSlots& markedEftSlots) {
    if (SystemSignalToken::BattleSettleIsOnAir || !VerifyLogicIsImplementing())
        return;
    // A call with no slot marked is reported as a mistake in the graph, whereas a choice that
    // finds no target is a normal outcome and returns silently below.
    if (markedEftSlots == EftSlots{}) {
        ShowContextErrorMsg("没有选择任何输出效果");
        return;
    }
    // The lists are no members because an export can stop this skill, and the next skill can then take this context.
    const Borrowed<WorkQueueParcel<int>> targets;
    TryImpSkillTgtConfirmTask(exportTgtTag, assignEntryInstId, assignDockPos, targets->WorkQueue);
    if (targets->Count() == 0)
        return;
    const Borrowed<WorkQueueParcel<const SkillEffectData*>> effects;
    TryImpSkillEftConfirmTask(markedEftSlots, effects->WorkQueue);
    if (effects->Count() == 0)
        return;

    // A calculation can stop this skill, and the context may then belong to the next one. The
    // host, the row and AffixArgId are read anew for each target, so without the check after each
    // pass the remaining targets would be hit with the next skill's data.
    const int instId = InstId;
    for (const int target : targets->WorkQueue) {
        const auto calculate = [&] {
            EntityCombatExportCalculator::CalculateSkillExport(HostEntityId(), target, ContextConfig(),
                                                               effects->WorkQueue, AffixArgId, AtkCmdTag, instId);
        };
        const auto report = [this](const std::exception&) { ShowContextErrorMsg("技能效果输出出现异常"); };
        // The guard stands inside the loop, so a failure is reported for the one target whose
        // calculation threw.
        Guard(calculate, report, GuardOrder::RecordFirst);
        if (!IsStill(instId))
            return;
    }
}

void SkillOperationContext::TryImpSkillTgtConfirmTask(SkillExportTgtConfirmTag exportTgtTag, int assignEntryInstId,
                                                      EntryDockPosTag assignDockPos, std::vector<int>& targets) const {
    switch (exportTgtTag) {
    case SkillExportTgtConfirmTag::AllInSkillTgtSet:
        // This is a copy, because the member queue can be cleared or refilled if an export stops
        // this skill while the caller still walks the list.
        targets = SkillTgtEntryIdQueue;
        break;
    case SkillExportTgtConfirmTag::Slt1StInSkillTgtSet:
        if (!SkillTgtEntryIdQueue.empty())
            targets = {SkillTgtEntryIdQueue.front()};
        break;
    case SkillExportTgtConfirmTag::SltSelf:
        targets = {HostEntityId()};
        break;
    case SkillExportTgtConfirmTag::UseInputEntryId:
        targets = {assignEntryInstId};
        break;
    case SkillExportTgtConfirmTag::SltLocalPlayer:
        if (const auto player = FactionHpAssistant::AcquireLocalAllyPlayer())
            targets = {player->ID()};
        break;
    case SkillExportTgtConfirmTag::SltWorldDockPos:
        targets = {EntryIdAt(assignDockPos)};
        break;
    }
    // One check serves all the choices above, including the 0 of an empty dock: with avatars for 7
    // and 12 only, {7, 0, 12} becomes {7, 12}. Duplicates stay, so an id that is listed twice is
    // exported to twice.
    std::erase_if(targets, [](int id) { return !EntityAvatarWidgetInstRepo::HasEntityInstId(id); });
}

void SkillOperationContext::TryImpSkillEftConfirmTask(const EftSlots& markedEftSlots,
                                                      std::vector<const SkillEffectData*>& effects) const {
    const SkillDataG& row = Require(ContextConfig());
    // Slot 0 stands for SkillEffect_1, which is why the error line prints slot + 1. Marks on slots
    // 0 and 2 give the first and third effects, in that order. A slot without a row is reported
    // and skipped, and the others still count.
    const std::array ids{row.SkillEffect_1, row.SkillEffect_2, row.SkillEffect_3, row.SkillEffect_4, row.SkillEffect_5};
    for (size_t slot = 0; slot < EftSlotCount; ++slot) {
        if (!markedEftSlots[slot])
            continue;
        if (const SkillEffectData* effect = SkillEffectData::GetDataExplicit(ids[slot])) {
            effects.push_back(effect);
        } else {
            ShowContextErrorMsg(
                "输出效果请求异常",
                Format("Slot{0}.(SkillEffect_{0}) SkillEffect配置数据不存在. EftId: {1}", slot + 1, ids[slot]));
        }
    }
}

EntityAvatarPtr SkillOperationContext::FilterMaxHpPercentHostileEntryInst() const {
    EntityAvatars hostiles;
    EntryFilterKit::FilterAllCallerHostileEntryInst(HostCamp(), true, hostiles, true);
    EntityAvatarPtr best;
    int64_t bestPercent = 0;
    for (const EntityAvatarPtr& hostile : hostiles) {
        // The comparison is strict and starts from 0, so the first of several equals wins and a
        // hostile at 0 percent is not picked. With 40, 80 and 80 the second is returned, and with
        // no candidate the result is null.
        if (const int64_t percent = hostile->EntityDatum().HPPercent(); percent > bestPercent) {
            best = hostile;
            bestPercent = percent;
        }
    }
    return best;
}

int SkillOperationContext::AcquireSltEntryInstId(EntryInstIdSourceSltInSkillLogic sourceSlt, int inputInstId,
                                                 EntryDockPosTag inputDockPos) const {
    using enum EntryInstIdSourceSltInSkillLogic;
    // The caster's id is returned as it is, without the avatar check that the other sources go
    // through.
    if (sourceSlt == SltSkillLord)
        return HostEntityId();

    // The candidate stays 0 when the target queue is empty or nobody stands at the dock, and is
    // then reported below.
    int candidate = 0;
    if (sourceSlt == InputEntryInstId)
        candidate = inputInstId;
    else if (sourceSlt == Slt1StEntryInSkillTgtSet && !SkillTgtEntryIdQueue.empty())
        candidate = SkillTgtEntryIdQueue.front();
    else if (sourceSlt == StlEntryAtWorldDock)
        candidate = EntryIdAt(inputDockPos);
    if (EntityAvatarWidgetInstRepo::HasEntityInstId(candidate))
        return candidate;

    // A 0 means that the rule gave no id at all, and any other value is an id without an avatar.
    // Both texts share one argument list, so the first skips {2} and still uses {3} for the dock.
    const char* detail = candidate == 0
                             ? "[EntityInstId无效][SrcSlt: {0} ][InputId: {1} ][InputDock: {3}]"
                             : "[EntityInstId实例不存在][SrcSlt: {0} ][InputId: {1} ][InstId: {2} ][InputDock: {3}]";
    ShowContextErrorMsg("AcquireSltEntryInstId错误", Format(detail, sourceSlt, inputInstId, candidate, inputDockPos));
    return 0;
}

} // namespace DiroDA
