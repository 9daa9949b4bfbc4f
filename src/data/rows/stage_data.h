// The battle stages, main line and gold dungeon, and their enemies. At start-up the stages are indexed, linked to their
// neighbours in table order, and given their enemy rows, one for each wave.
#pragma once

#include "data/rows/combat_entry_info.h"
#include "data/rows/economy/currency_data.h"

namespace DiroDA {

ENGINE_ENUM(StageType, int32_t, Normal = 1, Gold);
// Whether MonsterGroup holds offsets from the stage's EnemyKeyBase or whole enemy ids.
ENGINE_ENUM(MonsterGroupRuleType, int32_t, Relative = 1, Absolute);
ENGINE_ENUM(MonsterType, int32_t, Normal = 1, Elite, Boss);

struct EnemyData : TableRow<EnemyData> {
    int Avatar = 0;
    std::string Name; // shown as it stands
    int MonsterLevel = 0;
    int MonsterType = 0;
    std::vector<int> SkillGroup;
    int MaxHP = 0;
    int MaxHPRatio = 0;
    int Atk = 0;
    int AtkRatio = 0;
    int Def = 0;
    int DefRatio = 0;
    int Spd = 0;
    int SpdRatio = 0;
    int Crit = 0;
    int CritRatio = 0;
    int ConstCrit = 0;
    int CritDmg = 0;
    int CritDmgAD = 0;
    int CritDmgRC = 0;
    int AntiCrit = 0;
    int AntiCritRatio = 0;
    int DmgIncrease = 0;
    int DmgDecrease = 0;
    int ComboRate = 0;
    int ComboNum = 0;
    int TrueDmg = 0;
    std::string MaterialType; // chooses the hit sounds
    ROW_FIELDS(Avatar, Name, MonsterLevel, MonsterType, SkillGroup, MaxHP, MaxHPRatio, Atk, AtkRatio, Def, DefRatio,
               Spd, SpdRatio, Crit, CritRatio, ConstCrit, CritDmg, CritDmgAD, CritDmgRC, AntiCrit, AntiCritRatio,
               DmgIncrease, DmgDecrease, ComboRate, ComboNum, TrueDmg, MaterialType)

    DiroDA::MonsterType EnumMonsterType() const { return static_cast<DiroDA::MonsterType>(MonsterType); }
    // Of the stats only MaxHP, Atk, Spd, Crit and CritDmg reach the battle.
    CombatEntryInfo CreateEnemyEntry() const;
};

struct StageData : TableRow<StageData> {
    // The stage to which a jump falls back.
    static constexpr int StaticStageId = 301000001;

    int StageMainFlag = 0; // chapter
    int StageSubFlag = 0;  // number in the chapter, or gold level
    std::string BackGround;
    std::vector<int> EnvUnit;
    int BattleCondition = 0;
    int BattleTime = 0; // seconds, for all waves together
    int StageRank = 0;
    int DropGroupID = 0;
    std::vector<int> MonsterGroup;
    int MonsterGroupRule = 0;
    int StageType = 0;
    ROW_FIELDS(StageMainFlag, StageSubFlag, BackGround, EnvUnit, BattleCondition, BattleTime, StageRank, DropGroupID,
               MonsterGroup, MonsterGroupRule, StageType)

    // Filled by Init.
    mutable std::vector<const EnemyData*> Enemies;

    static void Init();
    static const StageData* Jump(int mainFlag, int subFlag, int difficultyFlag);
    // At either end of its line a stage is its own neighbour. Gold stages have no previous one.
    static const StageData* Next(const StageData* data);
    static const StageData* Previous(const StageData* data);
    static const StageData* GetGoldStage(int level);
    static int MaxGoldStage();
    // The preview of the stage that Jump finds.
    static std::optional<std::vector<RewardItemModel>> GetRewardItemModelList(int mainFlag, int subFlag,
                                                                              int difficultyFlag);

    int Tag() const;
    int EnemyKeyBase() const;
    DiroDA::StageType EnumType() const { return static_cast<DiroDA::StageType>(StageType); }
    CurrencyDataInfoGroup CalcDropList() const;

private:
    void FindEnemies() const;

    mutable const StageData* previous_ = nullptr;
    mutable const StageData* next_ = nullptr;
};

} // namespace DiroDA
