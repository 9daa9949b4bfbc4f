// The expedition has an overall level and four entries with levels of their own. A row gives the cap and the price of
// one entry at one overall level; what an expedition brings home follows from the four entry levels.
#pragma once

#include "data/tables/table_row.h"

namespace DiroDA {

struct IdleReward {
    int GoldBaseDrop = 0;
    float GoldDropFloat = 0; // relative spread
    int GoldDropTimes = 0;
    int DiamondBaseDrop = 0;
    float DiamondDropFloat = 0;
    int DiamondDropTimes = 0;
    int PetDropTimes = 0;
    int EquipDropTimes = 0;
};

struct IdleData : TableRow<IdleData> {
    static constexpr int DailyExpeditionTimes = 3;
    static constexpr int LastedHour = 3;
    static constexpr int baseGoldDrop = 20000;
    static constexpr int goldDropInterval = 2000;
    static constexpr int baseGoldDropTimes = 5;
    static constexpr int baseDiamondDrop = 2000;
    static constexpr int diamondDropInterval = 100;
    static constexpr int baseDiamondDropTimes = 1;
    static constexpr int baseEquipDrop = 3;
    static constexpr int basePetDrop = 3;

    int LevelGroup = 0;  // overall level
    int UpgradeItem = 0; // 1 gold, 2 diamonds, 3 equipment, 4 pets
    int CostItemId = 0;
    int Level = 0; // the entry's cap
    int CostPerLv = 0;
    ROW_FIELDS(LevelGroup, UpgradeItem, CostItemId, Level, CostPerLv)

    static void Init();
    // Sorted by entry; null for an unknown level.
    static const Rows* GetListByLevel(int lv);
    static int GetMaxLv();
    static IdleReward CalcIdleReward(int goldLv, int diamondLv, int equipLv, int petLv);
};

} // namespace DiroDA
