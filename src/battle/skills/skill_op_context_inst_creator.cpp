/*
 * Builds skill contexts from table rows and takes them apart again, drawing both the context and
 * its logic object from pools. Creation checks the row and the logic object first, so a context is
 * acquired only when nothing is left to refuse. Relieving undoes the steps and refunds both
 * objects. A separate map leads from a logic object to its skill; creating and relieving do not
 * touch it, so marking and unmarking are up to the callers.
 */
#include "battle/skills/skill_op_context_inst_creator.h"

#include "data/pools/go_inst_common_dock.h"
#include "data/pools/go_inst_pool_widget.h"
#include "framework/kit/cs_inst_pool.h"

namespace DiroDA {
namespace {

// By the instance id of the logic object.
std::unordered_map<int, SkillContextPtr>& LogicGoInstToSkillInstRepo() {
    static std::unordered_map<int, SkillContextPtr> repo;
    return repo;
}

Ref<SceneObject> AcquireSkillLogicGo(const std::string& goAssetTag) {
    const auto logicGo =
        EngineGoInstPoolWidget::ReqObtainGoInst(goAssetTag, SkillConstValue::SkillContextLogicAssetType);
    GoInstCommonDock::DockSkillLogic(logicGo);
    return logicGo;
}

void RefundSkillLogicGo(Ref<SceneObject> logicGo) {
    if (!logicGo)
        return;
    // Deactivated before it goes back, so that its graphs do not stay active in the pool.
    logicGo->SetActive(false);
    EngineGoInstPoolWidget::ReqRefundGoInst(logicGo);
}

SkillContextPtr Refuse(std::string_view reason, const SkillDataG& row, int skillInstId) {
    Log::Error("[Create Skill Inst Exception][{0}][SkillId: {1} ][LogicTag: {2} ][SkillInstId: {3} ]", reason,
               row.Template(), row.Script, skillInstId);
    return nullptr;
}

} // namespace

SkillContextPtr SkillOpContextInstCreator::GenSkillOpContextInst(int skillTemplate, int skillInstId) {
    const SkillDataG* row = SkillDataG::GetDataExplicit(skillTemplate);
    // An unknown template gives null here, without the log line that the other overload writes for
    // a null row.
    return row ? GenSkillOpContextInst(row, skillInstId) : nullptr;
}

SkillContextPtr SkillOpContextInstCreator::GenSkillOpContextInst(const SkillDataG* skillData, int skillInstId) {
    if (!skillData) {
        Log::Error("[Create Skill Inst Exception][SkillDataG NOT Exist][SkillInstId: {0} ]", skillInstId);
        return nullptr;
    }
    if (AssetAuxKit::AssetStrArgIsIllegal(skillData->Script))
        return Refuse("Skill Logic TAG NOT LEGAL", *skillData, skillInstId);
    const Ref<SceneObject> logicGo = AcquireSkillLogicGo(skillData->Script);
    // The proxy component is required because AssignLogicGo passes it on to code that uses it
    // unchecked. An object without one goes back to the pool, and a null object is ignored by the
    // refund.
    if (!logicGo || !logicGo->GetComponent<SkillLogicGoProxy>()) {
        RefundSkillLogicGo(logicGo);
        return Refuse("Skill Logic Script NOT EXIST", *skillData, skillInstId);
    }

    const auto context = PureCsClassInstPoolWidget::AcquireCsInst<SkillOperationContext>();
    context->AssignLogicGo(logicGo);
    context->AssemblyContextConfigData(skillData);
    // The logic object and the row are attached first, so they are available during boot-up. The
    // id is assigned only afterwards, so boot-up code cannot rely on it.
    context->BootUpOpContext();
    context->InstId = skillInstId;
    return context;
}

void SkillOpContextInstCreator::RelieveSkillInst(SkillContextPtr context) {
    if (!context)
        return;
    // Shutting off comes first, while the id, the row and the logic object are still in place.
    context->ShutOffOpContext();
    // The cleared id makes IsStill fail for calls still running with the old one.
    context->InstId = BattleExecContextConst::InvalidContextInstId;
    context->DisAssemblyContextConfigData();
    // The context lets go of the logic object before either goes back to its pool, so the next
    // user of one does not share it with the other.
    RefundSkillLogicGo(context->RelieveLogicGo());
    PureCsClassInstPoolWidget::RefundCsInst(std::move(context));
}

void SkillLogicGoToSkillInstRepo::MarkLogicGoToSkill(Ref<SceneObject> go, SkillContextPtr skillInst) {
    // Marking the same object again replaces the earlier skill, which matters because pooled logic
    // objects serve one skill after another.
    if (go && skillInst)
        LogicGoInstToSkillInstRepo()[go->InstanceId()] = std::move(skillInst);
}

void SkillLogicGoToSkillInstRepo::UnMarkLogicGoToSkill(Ref<SceneObject> go) {
    if (go)
        LogicGoInstToSkillInstRepo().erase(go->InstanceId());
}

SkillContextPtr SkillLogicGoToSkillInstRepo::TryObtainSkillOpInst(Ref<SceneObject> go) {
    const auto& repo = LogicGoInstToSkillInstRepo();
    // A null object is treated like one that was never marked, and both give null.
    const auto found = go ? repo.find(go->InstanceId()) : repo.end();
    return found != repo.end() ? found->second : nullptr;
}

} // namespace DiroDA
