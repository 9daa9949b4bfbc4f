// The kinds of equipment and their numbers at each level.
#pragma once

#include "data/rows/combat_entry_info.h"
#include "data/rows/global_info.h"

namespace DiroDA {

struct EquipConfig : TableRow<EquipConfig> {
    static constexpr int InvalidInstanceID = 0;
    static constexpr int EquipmentSkillFlag = -100;
    static constexpr int DefaultLevel = 1;
    static constexpr int Rank1Cost = 999000028;
    static constexpr int Rank2Cost = 999000029;
    static constexpr int Rank3Cost = 999000030;
    static constexpr int Rank4Cost = 999000031;
    static constexpr int Rank5Cost = 999000032;
    static constexpr int MaxStar = 6;

    int EquipName = 0;
    int EquipDetails = 0;
    std::string EquipIcon;
    int Rank = 0;
    int LinkPetTag = 0; // a wearer with this tag gains the four skill groups below
    int NormalAttackSkillGroup = 0;
    int ComboSkillGroup1 = 0;
    int ComboSkillGroup2 = 0;
    int ComboSkillGroup3 = 0;
    int BreakItemType = 0; // the piece's shards
    int IsShow = 0;
    ROW_FIELDS(EquipName, EquipDetails, EquipIcon, Rank, LinkPetTag, NormalAttackSkillGroup, ComboSkillGroup1,
               ComboSkillGroup2, ComboSkillGroup3, BreakItemType, IsShow)

    static Rows GetAllValidData();
    static int GetStarUpCost(int star) { return GlobalInfo::StarUpCost(Rank1Cost, star); }
    static int GetMaxLv(int star) { return GlobalInfo::MaxLvOfStar(star); }
};

// One level of a kind. Strengths 1 and 2 go to the wearer; strength 3 is shown as the effect of owning the piece.
struct EquipPropertyData : TableRow<EquipPropertyData> {
    int EquipProperties = 0; // the EquipConfig key
    int BreakLevel = 0;      // stars needed to reach this level
    int Lv = 0;
    int CostId = 0; // paid to leave this level
    int CostAmount = 0;
    int StrengthType1 = 0;
    int StrengthValue1 = 0;
    int StrengthType2 = 0;
    int StrengthValue2 = 0;
    int StrengthType3 = 0;
    int StrengthValue3 = 0;
    int NextLevel = 0; // key of the next level's row; negative at the last
    ROW_FIELDS(EquipProperties, BreakLevel, Lv, CostId, CostAmount, StrengthType1, StrengthValue1, StrengthType2,
               StrengthValue2, StrengthType3, StrengthValue3, NextLevel)

    static void Init();
    static const EquipPropertyData* GetLeveledData(int equipPropertyGroup, int level);

    bool IsMaxLeveled() const { return NextLevel < 0; }
    std::pair<int, int> UpgradeCost() const { return {CostId, CostAmount}; }
    EntityPropertyValues GetEquipedPropertyValue() const;
    EntityPropertyValue GetAcquiredPropertyValue() const;
};

} // namespace DiroDA
