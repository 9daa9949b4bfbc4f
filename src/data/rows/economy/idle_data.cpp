/*
 * Groups the expedition rows by overall level for lookup, and works out the yield of an expedition
 * from the four entry levels. Init must run before the lookups and replaces the index whole, so it
 * can be repeated. The yield uses constants alone and needs no table.
 */
#include "data/rows/economy/idle_data.h"

#include "data/tables/row_index.h"

namespace DiroDA {

namespace {

RowGroups<IdleData>& LeveledGroupDict() {
    static RowGroups<IdleData> index;
    return index;
}

} // namespace

void IdleData::Init() {
    LeveledGroupDict() = GroupRows(&IdleData::LevelGroup);
    // A stable sort keeps table order among rows of the same entry.
    for (auto& [level, rows] : LeveledGroupDict())
        std::ranges::stable_sort(rows, {}, &IdleData::UpgradeItem);
}

const IdleData::Rows* IdleData::GetListByLevel(int lv) {
    return FindEntry(LeveledGroupDict(), lv);
}

int IdleData::GetMaxLv() {
    return HighestKey(LeveledGroupDict());
}

IdleReward IdleData::CalcIdleReward(int goldLv, int diamondLv, int equipLv, int petLv) {
    constexpr float Spread = 0.1f;
    constexpr int LevelsPerExtraDrop = 5;
    // Gold level 12 gives a base of 20000 + 2000 * 12 = 44000 and 5 + 12 / 5 = 7 drops, as the
    // division rounds down.
    return {.GoldBaseDrop = baseGoldDrop + goldDropInterval * goldLv,
            .GoldDropFloat = Spread,
            .GoldDropTimes = baseGoldDropTimes + goldLv / LevelsPerExtraDrop,
            .DiamondBaseDrop = baseDiamondDrop + diamondDropInterval * diamondLv,
            .DiamondDropFloat = Spread,
            .DiamondDropTimes = baseDiamondDropTimes + diamondLv / LevelsPerExtraDrop,
            .PetDropTimes = basePetDrop + petLv,
            .EquipDropTimes = baseEquipDrop + equipLv};
}

} // namespace DiroDA
