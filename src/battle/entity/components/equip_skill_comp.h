// An entity's skills as checked table rows: those that it fires by itself, and those that each level of attack command
// fires. A skill that cannot be used is logged and left out.
#pragma once

#include "battle/entity/components/entity_comp.h"

namespace DiroDA {

struct SkillDataG;
using SkillRows = std::vector<const SkillDataG*>;

class EntityEquipSkillDatumComp : public EntityCompBasal {
public:
    using AiSkillIds = decltype(CombatEntryInfo::EntryAiSkill);
    using ProactiveSkillIds = decltype(CombatEntryInfo::EntryProactiveSkill);

    void EquipAiSkill(const AiSkillIds& entryAiSkill);
    void EquipProactiveSkill(const ProactiveSkillIds& entryProactiveSkill);

    // Null for a level without skills.
    const SkillRows* QueryAtkCmdSkillSet(ProactiveAtkCmdTag atkCmdTag) const {
        return ProactiveSkillSet.Find(atkCmdTag);
    }
    // All of them, whatever the priority.
    const SkillRows& QueryAiSkillSet(int /*priority*/) const { return AllAiSkillSet; }
    void Dispose() override;

    // By rising priority.
    std::vector<std::pair<int, SkillRows>> AiSkillSet;
    SkillRows AllAiSkillSet;
    OrderedMap<ProactiveAtkCmdTag, SkillRows> ProactiveSkillSet;

private:
    // How the error lines name a group of skills.
    struct Group {
        const char* title;
        std::string place;
    };

    // Nothing when the group names no skill at all.
    std::optional<SkillRows> EquipGroup(const Group& group, const std::vector<int>& skillIds);
    const SkillDataG* Validate(const Group& group, int skillId, const SkillRows& accepted) const;
    // `levelGap` follows "Level:", where one of the lines has two blanks.
    void Report(const Group& group, const char* reason, const std::string& details = {},
                const char* levelGap = " ") const;
};

} // namespace DiroDA
