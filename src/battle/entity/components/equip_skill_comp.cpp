/*
 * Turns lists of skill ids into checked table rows and groups them into the sets that an entity
 * fires from. Both equip methods pass each group of ids through EquipGroup, which has Validate
 * judge every id and hands each accepted row to the datum's SkillImpConditionComp, so that the
 * skill also gets its cool-down record. Refusals end in Report, and equipping goes on with the
 * next id or group. The datum has to be assigned before anything is equipped.
 */
#include "battle/entity/components/equip_skill_comp.h"

#include "battle/entity/entity_datum.h"
#include "data/assets/asset_loader.h"
#include "data/rows/skill_data.h"
#include "engine/core/text.h"

namespace DiroDA {
namespace {

bool Holds(const SkillRows& rows, const SkillDataG* skill) {
    return std::ranges::find(rows, skill) != rows.end();
}

} // namespace

void EntityEquipSkillDatumComp::EquipAiSkill(const AiSkillIds& entryAiSkill) {
    // An empty list is no order to unequip: sets filled by an earlier call stay as they are, while
    // a filled list replaces them.
    if (entryAiSkill.empty())
        return;
    AiSkillSet.clear();
    AllAiSkillSet.clear();
    for (const auto& [priority, skillIds] : entryAiSkill) {
        const auto rows = EquipGroup({"Equip Ai Skill Error", Format("[Priority: {0} ]", priority)}, skillIds);
        // No report here, as EquipGroup and Validate have already logged why nothing was left.
        if (!rows || rows->empty())
            continue;
        AiSkillSet.emplace_back(priority, *rows);
        // The flat set follows the order of the input, not the later sort, and holds a shared
        // skill once: priority 2 with 11 and 12, then priority 1 with 12 and 13, gives 11, 12, 13.
        for (const SkillDataG* skill : *rows)
            if (!Holds(AllAiSkillSet, skill))
                AllAiSkillSet.push_back(skill);
    }
    if (AiSkillSet.empty())
        Report({"Equip Ai Skill Error", ""}, "NOT Find Legal Skill Data");
    std::ranges::stable_sort(AiSkillSet, {}, [](const auto& group) { return group.first; });
}

void EntityEquipSkillDatumComp::EquipProactiveSkill(const ProactiveSkillIds& entryProactiveSkill) {
    if (entryProactiveSkill.empty())
        return;
    ProactiveSkillSet.clear();
    for (const auto& [level, skillIds] : entryProactiveSkill) {
        const Group group{"Equip Proactive Skill Error", Format("[AtkCmdTag: {0} ]", level)};
        const auto rows = EquipGroup(group, skillIds);
        if (!rows)
            continue;
        if (rows->empty()) {
            Report(group, "AtkCmdTag NOT Equip Skill");
            continue;
        }
        // The later entry replaces the earlier one, so two groups for one level do not add up.
        if (ProactiveSkillSet.contains(level))
            Report(group, "AtkCmdTag Skill Equip Duplicate");
        ProactiveSkillSet[level] = *rows;
    }
}

void EntityEquipSkillDatumComp::Dispose() {
    AiSkillSet.clear();
    ProactiveSkillSet.clear();
}

std::optional<SkillRows> EntityEquipSkillDatumComp::EquipGroup(const Group& group, const std::vector<int>& skillIds) {
    if (skillIds.empty()) {
        Report(group, "Skill Data Is Null", {}, "  ");
        return std::nullopt;
    }
    SkillRows accepted;
    for (const int skillId : skillIds) {
        if (const SkillDataG* skill = Validate(group, skillId, accepted)) {
            accepted.push_back(skill);
            Require(EntityDatum).SkillImpConditionComp.EquipSkillCondition(*skill);
        }
    }
    return accepted;
}

const SkillDataG* EntityEquipSkillDatumComp::Validate(const Group& group, int skillId,
                                                      const SkillRows& accepted) const {
    const SkillDataG* skill = skillId > 0 ? SkillDataG::GetData(skillId) : nullptr;
    const auto id = [&] { return Format("[SkillId: {0} ]", skillId); };
    // Reads through `skill`, so only the branches behind the null test may call it.
    const auto idAndLogic = [&] { return id() + Format("[SkillLogic: {0} ]", skill->Script); };
    if (skillId < 1)
        Report(group, "Skill Id Is Illegal");
    else if (!skill)
        Report(group, "Skill NOT Existed", id());
    else if (engine::IsBlank(skill->Script))
        Report(group, "Skill Logic Name Is Illegal", id());
    else if (!AssetLoaderWidget::AssetExists(AssetCategoryTag::ACT_SkillLogic, skill->Script))
        Report(group, "Skill Logic Script NOT Existed", idAndLogic());
    else if (Holds(accepted, skill))
        Report(group, "Skill Data Duplicate", idAndLogic());
    else
        return skill;
    return nullptr;
}

void EntityEquipSkillDatumComp::Report(const Group& group, const char* reason, const std::string& details,
                                       const char* levelGap) const {
    Log::Error("[{0}][{1}][Id: {2} ][EntityBasalId: {3} ][Camp: {4} ][Name: {5} ][Level:{6}{7} ]{8}{9}", group.title,
               reason, EntryInstId(), EntryTemplate(), EntryCamp(), EntryName(), levelGap, EntryLv(), group.place,
               details);
}

} // namespace DiroDA
