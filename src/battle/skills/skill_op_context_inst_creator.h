// Puts a skill together from a pooled context and a pooled logic object, and takes it apart when it has stopped. The
// registry beside it lets a graph action, which knows only the object that it runs on, find its skill.
#pragma once

#include "battle/skills/skill_operation_context.h"

namespace DiroDA {

using SkillContextPtr = std::shared_ptr<SkillOperationContext>;

struct SkillOpContextInstCreator {
    // Both give null for a failure. It is logged, unless the id names no row.
    static SkillContextPtr GenSkillOpContextInst(int skillTemplate, int skillInstId);
    static SkillContextPtr GenSkillOpContextInst(const SkillDataG* skillData, int skillInstId);
    // The context has been stopped and relieved of its host. Null is ignored.
    static void RelieveSkillInst(SkillContextPtr context);
};

struct SkillLogicGoToSkillInstRepo {
    static void MarkLogicGoToSkill(Ref<SceneObject> go, SkillContextPtr skillInst);
    static void UnMarkLogicGoToSkill(Ref<SceneObject> go);
    // Null for an object that is not in use.
    static SkillContextPtr TryObtainSkillOpInst(Ref<SceneObject> go);
};

} // namespace DiroDA
