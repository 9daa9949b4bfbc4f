// Which of an entity's skills may fire now. Each skill has a cool-down of its own, and the entity's own attacks share
// one more. They run only during combat.
#pragma once

#include "battle/entity/components/equip_skill_comp.h"
#include "battle/entity/pooled.h"

namespace DiroDA {

struct SkillConditionData;

struct SkillConditionOpParcel : Pooled<SkillConditionOpParcel> {
    void Add(const SkillDataG* skill) { OpSet.push_back(skill); }
    void Dispose() { OpSet.clear(); }

    SkillRows OpSet;
};

class SkillImpConditionOp {
public:
    explicit SkillImpConditionOp(const SkillDataG& skillData);

    int SkillId() const;
    bool IsCd() const { return CdTimeRemain > 0; }
    bool CdIsEnd() const { return !IsCd(); }
    void ReMarkCd();
    void Tick(float delta);
    // No kind of cast condition has a meaning yet, so all of them count as met.
    bool EvaluateSkillCondition() const { return CdIsEnd(); }

    float CdTimeRemain = 0;
    const SkillDataG* Skill;
    std::vector<const SkillConditionData*> ConditionSet;

private:
    void DoEquipSkillConditionData(int conditionId);
};

class EntitySkillImpConditionComp : public EntityCompBasal {
public:
    // A skill that is equipped twice has one cool-down.
    void EquipSkillCondition(const SkillDataG& skillData);
    void ReqImpSkillCondition(const SkillRows& candidates, SkillConditionOpParcel& ready, bool isAiAtkSkill) const;
    bool ImpSkillCondition(const SkillDataG& skillData) const;

    bool AiAtkSkillCdIsOut() const { return AiAtkSkillCdRemain <= 0; }
    void ResetAiAtkCd();
    void ReMarkSkillCd();
    void ReqRespondSkillImpSignal(int skillId);
    void Tick(float deltaTime);
    void Dispose() override { EntrySkillConditionBook.clear(); }

    bool ImpCdTag = false;
    float AiAtkSkillCdRemain = 0;
    OrderedMap<int, SkillImpConditionOp> EntrySkillConditionBook;
};

} // namespace DiroDA
