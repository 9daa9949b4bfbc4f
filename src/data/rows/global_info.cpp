/*
 * Copies the battle constants from the table into static fields at start-up, and finds star prices
 * by counting on from a first row id.
 */
#include "data/rows/global_info.h"

#include "engine/core/log.h"

namespace DiroDA {

using namespace engine;

void GlobalInfo::Init() {
    // Listed in the order of their ids, which have no gaps.
    int id = CritFixedValueID;
    for (int* constant : {&CritFixedValue, &CritLevelDifferentialValue, &BaseDamageRatio, &AtkDifferentialValue,
                          &MinimumDamageRatio, &DamageLowerBoundRatio, &DamageUpperBoundRatio, &BaseCritDamageRatio,
                          &SpdFixedValue, &SpdAmplifyValue, &HighHpThreshold, &LowHpThreshold}) {
        if (HasData(id))
            *constant = GetData(id)->Value;
        else
            Log::Error("[Error] [GlobalInfo] [Init failed] [找不到ID: {0}]", id);
        // Moves on even when a row is missing, so one gap does not shift the constants after it.
        ++id;
    }
}

int GlobalInfo::StarUpCost(int firstId, int star) {
    constexpr int LastPricedStar = 5;
    // Star 3 of a list starting at 999000028 reads row 999000030.
    return star >= 1 && star <= LastPricedStar ? RequireData(firstId + star - 1).Value : -1;
}

} // namespace DiroDA
