// A skill group bundles up to five skills; a skill names its logic template, its aim, its timing and up to five
// effects. Buffs change battle properties for a while. Times are in milliseconds, and an id of 0 means none.
#pragma once

#include "data/rows/combat_entry_info.h"
#include "data/tables/table_row.h"

#include <optional>

namespace DiroDA {

struct SkillGroupData : TableRow<SkillGroupData> {
    static constexpr int InvalidSkillGroupId = 0;

    int SkillLevel = 0;
    int SkillName = 0;
    std::string SkillIcon;
    std::vector<int> Unlock;
    int Note = 0;        // text key of the name on the pet's screen
    int SkillEffect = 0; // text key of the description
    int Skill_1 = 0;
    int Skill_2 = 0;
    int Skill_3 = 0;
    int Skill_4 = 0;
    int Skill_5 = 0;
    ROW_FIELDS(SkillLevel, SkillName, SkillIcon, Unlock, Note, SkillEffect, Skill_1, Skill_2, Skill_3, Skill_4, Skill_5)

    std::vector<int> GetGroupedId() const;
};

// A row that configures one of the battle's execution contexts.
struct ContextDataBasal : ViSealedHashKeyDataBase<int> {
    int Template() const { return Key; }
    // For log lines.
    virtual const std::string& Name() const = 0;
};

struct SkillDataG : TableRow<SkillDataG, ContextDataBasal> {
    std::string Script; // the skill logic template
    int SkillEffect_1 = 0;
    int SkillEffect_2 = 0;
    int SkillEffect_3 = 0;
    int SkillEffect_4 = 0;
    int SkillEffect_5 = 0;
    int CastCondition_1 = 0;
    int CastCondition_2 = 0;
    int CastCondition_3 = 0;
    int TargetFilter = 0;
    std::vector<int> DTTargetFilterParam_1;
    int NeedTarget = 0;
    int SkillTime = 0;
    std::string SkillSpEffect1; // 1 to 5: effect templates that the skill's graph may ask for
    std::string SkillSpEffect2;
    std::string SkillSpEffect3;
    std::string SkillSpEffect4;
    std::string SkillSpEffect5;
    std::string Note;
    int SkillType = 0;
    int SkillShowTime = 0;
    int CoolDown = 0;
    ROW_FIELDS(Script, SkillEffect_1, SkillEffect_2, SkillEffect_3, SkillEffect_4, SkillEffect_5, CastCondition_1,
               CastCondition_2, CastCondition_3, TargetFilter, DTTargetFilterParam_1, NeedTarget, SkillTime,
               SkillSpEffect1, SkillSpEffect2, SkillSpEffect3, SkillSpEffect4, SkillSpEffect5, Note, SkillType,
               SkillShowTime, CoolDown)

    const std::string& Name() const override { return Note; }
    int SkillImpMonopolyTime() const { return SkillShowTime; }
    bool MonopolyImpMode() const { return SkillType != 0 && SkillShowTime > 0; }
};

struct SkillEffectData : TableRow<SkillEffectData> {
    int EffectEnum = 0; // a SkillEffectAlgorithm
    int Param_1 = 0;
    int Param_2 = 0;
    int Param_3 = 0;
    int Param_4 = 0;
    int Param_5 = 0;
    int Param_6 = 0;
    ROW_FIELDS(EffectEnum, Param_1, Param_2, Param_3, Param_4, Param_5, Param_6)
};

// Not registered at start-up, so no condition is ever found.
struct SkillConditionData : TableRow<SkillConditionData> {
    int ConditionType = 0;
    int ConditionParam_1 = 0;
    int ConditionParam_2 = 0;
    int ConditionParam_3 = 0;
    int ConditionParam_4 = 0;
    int ConditionParam_5 = 0;
    ROW_FIELDS(ConditionType, ConditionParam_1, ConditionParam_2, ConditionParam_3, ConditionParam_4, ConditionParam_5)
};

struct BuffData : TableRow<BuffData> {
    int Name = 0;
    int BuffTag = 0;
    int BuffLifeTime = 0;
    int EnableShowEft = 0;
    std::string ShowEftName;
    int BuffEftType = 0;
    std::vector<int> TargetProperty;
    std::vector<int> PropertyValue;
    ROW_FIELDS(Name, BuffTag, BuffLifeTime, EnableShowEft, ShowEftName, BuffEftType, TargetProperty, PropertyValue)

    // The two lists paired up, without values that are no EntityPropertyIdx. Made at the first query.
    mutable std::optional<EntityPropertyValues> PropertyEftSet;

    float LifeInSecond() const;
    bool EnableShowVfx() const { return EnableShowEft == 1; }
    void ReadyPropertyEftSet() const;
    const EntityPropertyValues& QueryPropertyEft() const;
};

} // namespace DiroDA
