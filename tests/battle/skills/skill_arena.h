// The real battlefield with a hero, a pet and an enemy in combat, and nothing else: no dispatcher, no board and no
// attacks of their own, so whatever happens was done by the skill that the test fired.
#pragma once

#include "battle/avatar/entity_avatar.h"
#include "battle/skills/skill_op_context_inst_creator.h"
#include "support/engine_test.h"

namespace DiroDA {

class SkillArena {
public:
    static constexpr int Attack = 1000;
    static constexpr int Health = 1'000'000;

    // `skills` maps the names of further skill logic templates to their nodes.
    explicit SkillArena(const std::string& skills = "{}");
    ~SkillArena();

    // In combat when this returns. Whoever stood on the dock leaves.
    static EntityActuatorPtr Add(EntryDockPosTag dock, int avatarId);
    // Null when the skill has already stopped.
    static SkillContextPtr Fire(const EntityActuatorPtr& caster, const SkillDataG& row,
                                const std::vector<int>& targets);

    EntityActuatorPtr hero;
    EntityActuatorPtr pet;
    EntityActuatorPtr enemy;

private:
    support::TempFolder pack_;
};

} // namespace DiroDA
