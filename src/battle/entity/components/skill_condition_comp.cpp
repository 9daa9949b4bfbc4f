/*
 * Decides which skills are off cool-down and keeps those cool-downs running. Equipping creates one
 * record per skill key; ReqRespondSkillImpSignal sets a record back to full, Tick counts it down,
 * and ReqImpSkillCondition collects the candidates whose record has run out. The entity's own
 * attacks pass a second gate, the shared AiAtkSkillCdRemain. Nothing counts down while ImpCdTag is
 * off.
 */
#include "battle/entity/components/skill_condition_comp.h"

#include "battle/entity/entity_datum.h"
#include "data/rows/skill_data.h"
#include "data/tables/db_basal_func.h"

namespace DiroDA {
namespace {

// A cool-down that has run out stops here.
constexpr float SpentCd = -1;
constexpr float LongestAiAtkCd = 10000;

} // namespace

SkillImpConditionOp::SkillImpConditionOp(const SkillDataG& skillData) : Skill(&skillData) {
    for (const int conditionId : {skillData.CastCondition_1, skillData.CastCondition_2, skillData.CastCondition_3})
        DoEquipSkillConditionData(conditionId);
}

int SkillImpConditionOp::SkillId() const {
    return Skill->Key;
}

void SkillImpConditionOp::ReMarkCd() {
    CdTimeRemain = DbBasalFunc::MsToSec(Skill->CoolDown);
}

void SkillImpConditionOp::Tick(float delta) {
    // Ends at -1 instead of falling without limit; any value of 0 or less counts as run out.
    CdTimeRemain = std::max(CdTimeRemain - delta, SpentCd);
}

void SkillImpConditionOp::DoEquipSkillConditionData(int conditionId) {
    if (conditionId < 1)
        return;
    const SkillConditionData* condition = SkillConditionData::GetDataExplicit(conditionId);
    if (condition && std::ranges::find(ConditionSet, condition) == ConditionSet.end()) {
        ConditionSet.push_back(condition);
        return;
    }
    Log::Error("[Skill Condition Data Error][{0}][Skill: {1} ][SkillName: {2} ][ConditionId: {3} ]",
               condition ? "Condition Data Duplicate" : "NOT Condition Data", SkillId(), Skill->Name(), conditionId);
}

void EntitySkillImpConditionComp::EquipSkillCondition(const SkillDataG& skillData) {
    // A second equip leaves the existing record alone, so a cool-down that is running is not cut
    // short.
    if (!EntrySkillConditionBook.contains(skillData.Key))
        EntrySkillConditionBook.Add(skillData.Key, SkillImpConditionOp(skillData));
}

void EntitySkillImpConditionComp::ReqImpSkillCondition(const SkillRows& candidates, SkillConditionOpParcel& ready,
                                                       bool isAiAtkSkill) const {
    if (isAiAtkSkill && !AiAtkSkillCdIsOut())
        return;
    for (const SkillDataG* skill : candidates)
        if (skill && ImpSkillCondition(*skill))
            ready.Add(skill);
}

bool EntitySkillImpConditionComp::ImpSkillCondition(const SkillDataG& skillData) const {
    const SkillImpConditionOp* record = EntrySkillConditionBook.Find(skillData.Key);
    // A skill that was never equipped has no record and counts as ready.
    return !record || record->EvaluateSkillCondition();
}

void EntitySkillImpConditionComp::ResetAiAtkCd() {
    AiAtkSkillCdRemain = Require(EntityDatum).GetAiAtkCd();
}

void EntitySkillImpConditionComp::ReMarkSkillCd() {
    // Puts even unused skills on full cool-down, whereas a fresh record starts at 0 and is ready
    // at once.
    for (auto& [skillId, record] : EntrySkillConditionBook)
        record.ReMarkCd();
}

void EntitySkillImpConditionComp::ReqRespondSkillImpSignal(int skillId) {
    if (SkillImpConditionOp* record = EntrySkillConditionBook.Find(skillId))
        record->ReMarkCd();
}

void EntitySkillImpConditionComp::Tick(float deltaTime) {
    if (!ImpCdTag)
        return;
    // The upper bound also cuts a longer cool-down set by ResetAiAtkCd, at the first tick: 12000
    // becomes 10000.
    AiAtkSkillCdRemain = std::clamp(AiAtkSkillCdRemain - deltaTime, SpentCd, LongestAiAtkCd);
    for (auto& [skillId, record] : EntrySkillConditionBook)
        record.Tick(deltaTime);
}

} // namespace DiroDA
