/*
 * Starts, ticks and stops the skill contexts of one actuator. Firing obtains a context, files it
 * by id, gives it its host and arguments and then starts it; stopping takes it out of the maps
 * before it is retired. Contexts may change the maps from inside a call, so the passes over them
 * work from copied ids and look each one up again at its turn.
 */
#include "battle/entity/entity_skill_feature.h"

#include "battle/avatar/entity_avatar.h"
#include "battle/skills/skill_op_context_inst_creator.h"
#include "battle/targets/work_queue_parcel.h"

namespace DiroDA {
namespace {

// The context is stopped while it still has its host, then loses the host, and goes back to the
// creator last. Callers take it out of the maps first and hold their own pointer to it.
void Retire(const SkillContextPtr& context) {
    context->ContextInstruction_StopImp();
    context->RelieveHostEntityFromContext();
    SkillOpContextInstCreator::RelieveSkillInst(context);
}

} // namespace

void EntitySkillFeatureWidget::EntityInstruction_FireSkill(int skillTemplate, int skillInstId,
                                                           const std::vector<int>& skillTgtIdSet, int affixArg,
                                                           ProactiveAtkCmdTag atkCmdTag) {
    if (const SkillDataG* skillData = SkillDataG::GetDataExplicit(skillTemplate))
        EntityInstruction_FireSkill(skillData, skillInstId, skillTgtIdSet, affixArg, atkCmdTag);
    else
        Log::Error("[技能严重错误][技能配置数据不存在][SkillId: {0} ]", skillTemplate);
}

void EntitySkillFeatureWidget::EntityInstruction_FireSkill(const SkillDataG* skillData, int skillInstId,
                                                           const std::vector<int>& skillTgtIdSet, int affixArg,
                                                           ProactiveAtkCmdTag atkCmdTag) {
    if (!skillData) {
        Log::Error("[技能严重错误][技能配置数据不存在]");
        return;
    }
    const ContextPtr context = SkillOpContextInstCreator::GenSkillOpContextInst(skillData, skillInstId);
    if (!context) {
        Log::Error("[技能严重错误][技能实例创建失败][SkillId: {0} ][SkillInstId: {1} ]", skillData->Key, skillInstId);
        return;
    }
    // It is filed before it starts, because a skill that stops itself during its start is found
    // through the map. Host, targets and arguments must also be in place by then.
    AddSkillInst(context);
    context->AssignHostEntityToContext(&actuator_);
    context->MarkSkillTgtEntry(skillTgtIdSet);
    context->MarkSkillAffixArgId(affixArg);
    context->MarkAtkCmdTag(atkCmdTag);
    context->ContextInstruction_StartImp();
    // By now the skill may have ended already, so this works from the row and the id instead of
    // the context.
    ReportStart(*skillData, skillInstId);
}

void EntitySkillFeatureWidget::ReportStart(const SkillDataG& skillData, int skillInstId) const {
    // A lambda, so that the text is only built when something is logged.
    const auto skillText = [&] {
        return Format("[SkillId: {0} ][SkillInstId: {1} ][EntryInst: {2} ][EntryRoot: {3} ]", skillData.Key,
                      skillInstId, actuator_.ID(), actuator_.EntityAvatar().RootName());
    };
    // The skill's own start may have killed its host. In that case no start signal goes out.
    if (actuator_.EntityIsDeath()) {
        Log::Error("[SKILL KILL SELF ON START IMP]{0}", skillText());
        return;
    }
    // A failing listener is logged here and does not undo the start.
    Guard([&] { actuator_.ReqEmitEntityActuatorSignal_SkillStartImp(skillData); },
          [&](const std::exception& failure) {
              Log::Error("[Emit Skill Imp Signal Exception]{0}[Exception: {1} ]", skillText(), failure);
          });
}

void EntitySkillFeatureWidget::EntityInstruction_StopSkill(int instId) {
    if (const ContextPtr context = QuerySkillInst(instId)) {
        // Removal comes first, so a nested stop of the same id finds nothing and the context is
        // retired once. An id that is not running does nothing.
        RemoveSkillInst(instId);
        Retire(context);
    }
}

void EntitySkillFeatureWidget::EntityInstruction_EraseAllSkill() {
    while (!OnImpSkillInstDict.empty()) {
        // Copies of the id and the pointer, since the entry is erased on the next line. The loop
        // takes the first entry afresh each time because retiring one skill may remove or add
        // others: with 3 and 5 running, if retiring 3 also stops 5, the loop simply ends.
        const auto [instId, context] = *OnImpSkillInstDict.begin();
        RemoveSkillInst(instId);
        Retire(context);
    }
}

void EntitySkillFeatureWidget::AddSkillInst(const ContextPtr& context) {
    if (!context)
        return;
    OnImpSkillInstDict[context->ID()] = context;
    // The second map is what MonopolySkillIsImp reads. Ending the exclusive phase removes the id
    // from there alone, so the skill is still ticked through the first.
    if (context->MonopolyImpTag)
        OnImpMonopolySkillInstDict[context->ID()] = context;
}

void EntitySkillFeatureWidget::RemoveSkillInst(int instId) {
    OnImpSkillInstDict.erase(instId);
    OnImpMonopolySkillInstDict.erase(instId);
}

EntitySkillFeatureWidget::ContextPtr EntitySkillFeatureWidget::QuerySkillInst(int instId) const {
    // Id 0 stands for no skill. The pointer returned keeps a context alive through a call in which
    // it stops itself.
    const ContextPtr* context = instId != 0 ? OnImpSkillInstDict.Find(instId) : nullptr;
    return context ? *context : nullptr;
}

void EntitySkillFeatureWidget::DoTickTask(float deltaTime, float smoothDeltaTime) {
    if (OnImpSkillInstDict.empty())
        return;
    // By id, since a context that is stopped during the pass may be serving another skill by its turn.
    const Borrowed<WorkQueueParcel<int>> running;
    for (const auto& [instId, context] : OnImpSkillInstDict)
        running->Add(instId);
    // Suppose 4, 6 and 9 are running, and 4 stops 9 and fires 10. Then 6 is ticked, 9 is no longer
    // found, and 10 waits for the next pass because its id was not collected.
    for (const int instId : running->WorkQueue)
        if (const ContextPtr context = QuerySkillInst(instId))
            context->DoTickTask(deltaTime, smoothDeltaTime);
}

void EntitySkillFeatureWidget::ReqRespondContactDmgWdtMsg(Ref<engine::Collider2D> col, int atkEftInstId,
                                                          std::span<const int> contextInstId) {
    if (!col)
        return;
    // The ids belong to the effect, which a skill may dispose.
    const Borrowed<WorkQueueParcel<int>> addressees;
    addressees->AddRange(contextInstId);
    for (const int instId : addressees->WorkQueue) {
        const ContextPtr context = QuerySkillInst(instId);
        // A context that is filed but not implementing its logic gets no contact message.
        if (context && context->LogicIsImplementingSignal)
            context->ReqSkillRespondContactDmgWdtMsg(col, atkEftInstId);
    }
}

} // namespace DiroDA
