// The pets, their numbers at each level, and the avatars by which pets, hero and enemies appear in battle and on
// screens.
#pragma once

#include "data/rows/global_info.h"

namespace DiroDA {

struct CharacterData : TableRow<CharacterData> {
    static constexpr int Rank1Cost = 999000023;
    static constexpr int Rank2Cost = 999000024;
    static constexpr int Rank3Cost = 999000025;
    static constexpr int Rank4Cost = 999000026;
    static constexpr int Rank5Cost = 999000027;
    static constexpr int MaxStar = 6;
    static constexpr int MaxLv = 100;

    int Rank = 0;
    std::vector<int> Tag;
    int AvatarID = 0; // CharacterAvatarData; the screen avatar has the pet's own id
    int PropertyTemplate = 0;
    std::vector<int> AvatarGroup;
    int CharacterName = 0;
    std::string IconPet;
    int Tips = 0;
    int Getway = 0;
    int LinkedCurrency = 0; // the pet's shards
    int IsShow = 0;
    ROW_FIELDS(Rank, Tag, AvatarID, PropertyTemplate, AvatarGroup, CharacterName, IconPet, Tips, Getway, LinkedCurrency,
               IsShow)

    static Rows GetAllValidData();
    static int GetStarUpCost(int star) { return GlobalInfo::StarUpCost(Rank1Cost, star); }
    static int GetMaxLv(int star) { return GlobalInfo::MaxLvOfStar(star); }
    // 0 unless the tag is 1 to 7.
    static int GetTagStringKey(int tag);
};

// One level of a pet. Hp, Atk, Spd and Gauge scale the hero's values; the five skills are skill groups.
struct CharacterNumericTemplateData : TableRow<CharacterNumericTemplateData> {
    static constexpr int RankAsLevelFactor = 10000;
    static constexpr int StarAsLevelFactor = 1000;
    static constexpr int MaxLevelAmount = 101;
    static constexpr int Rank = 1;
    static constexpr int DefaultScaler = 10000;
    static constexpr int DefaultDef = 0;
    static constexpr int DefaultAntiCrit = 0;

    int Avatar = 0; // the pet's PropertyTemplate
    int Star = 0;   // needed to reach this level
    int Level = 0;
    int CostItem = 0; // paid to leave this level; -1 for nothing
    int CostNum = 0;
    int Hp = 0;
    int Atk = 0;
    int Spd = 0;
    int Gauge = 0;
    int AttackSkill = 0;
    int NormalSkill = 0;
    int SkillLV1 = 0;
    int SkillLV2 = 0;
    int SkillLV3 = 0;
    int NextLevelIndex = 0; // key of the next level's row; negative at the last
    ROW_FIELDS(Avatar, Star, Level, CostItem, CostNum, Hp, Atk, Spd, Gauge, AttackSkill, NormalSkill, SkillLV1,
               SkillLV2, SkillLV3, NextLevelIndex)

    static void Init();
    static const CharacterNumericTemplateData* GetData2(int propertyTemplate, int level);
    // Pairs of currency and amount.
    std::vector<std::pair<int, int>> GetLvCostMaterial() const;
};

struct CharacterAvatarData : TableRow<CharacterAvatarData> {
    std::string SkeletalTemplate;
    int Scale = 0;
    int EnableShowEnterEft = 0;
    std::string EnterEft;
    int EnterEftTime = 0;
    int EnterEftDelayTime = 0;
    int EnterEftScale = 0;
    int EnableShowDeathEft = 0;
    std::string DeathEft;
    int DeathEftLifeTime = 0;
    int DeathEftScale = 0;
    ROW_FIELDS(SkeletalTemplate, Scale, EnableShowEnterEft, EnterEft, EnterEftTime, EnterEftDelayTime, EnterEftScale,
               EnableShowDeathEft, DeathEft, DeathEftLifeTime, DeathEftScale)

    int Template() const { return Key; }
    float QueryScale() const { return ItF(Scale); }
};

struct UIAvatarData : TableRow<UIAvatarData> {
    std::string SkeletalTemplate;
    int RankUpScale = 0;
    int PetDetailsScale = 0;
    int TeamBuildScale = 0;
    ROW_FIELDS(SkeletalTemplate, RankUpScale, PetDetailsScale, TeamBuildScale)
};

} // namespace DiroDA
