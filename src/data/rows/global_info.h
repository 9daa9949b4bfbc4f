// Single numbers under fixed ids: the battle constants and the prices of stars.
#pragma once

#include "data/tables/table_row.h"

namespace DiroDA {

struct GlobalInfo : TableRow<GlobalInfo> {
    static constexpr int CritFixedValueID = 999000001;
    static constexpr int CritLevelDifferentialValueID = 999000002;
    static constexpr int BaseDamageRatioID = 999000003;
    static constexpr int AtkDifferentialValueID = 999000004;
    static constexpr int MinimumDamageRatioID = 999000005;
    static constexpr int DamageLowerBoundRatioID = 999000006;
    static constexpr int DamageUpperBoundRatioID = 999000007;
    static constexpr int BaseCritDamageRatioID = 999000008;
    static constexpr int SpdFixedValueID = 999000009;
    static constexpr int SpdAmplifyValueID = 999000010;
    static constexpr int HighHpThresholdID = 999000011;
    static constexpr int LowHpThresholdID = 999000012;

    // The values of those rows; 0 until Init.
    static inline constinit int CritFixedValue = 0;
    static inline constinit int CritLevelDifferentialValue = 0;
    static inline constinit int BaseDamageRatio = 0;
    static inline constinit int AtkDifferentialValue = 0;
    static inline constinit int MinimumDamageRatio = 0;
    static inline constinit int DamageLowerBoundRatio = 0;
    static inline constinit int DamageUpperBoundRatio = 0;
    static inline constinit int BaseCritDamageRatio = 0;
    static inline constinit int SpdFixedValue = 0;
    static inline constinit int SpdAmplifyValue = 0;
    static inline constinit int HighHpThreshold = 0;
    static inline constinit int LowHpThreshold = 0;

    int Value = 0;
    ROW_FIELDS(Value)

    static void Init();
    // The shards that leave `star`, for a price list that starts at `firstId`; -1 unless the star is 1 to 5. A missing
    // row throws, since any number given in its place would make the star free.
    static int StarUpCost(int firstId, int star);
    // The level cap of pets and equipment.
    static constexpr int MaxLvOfStar(int star) { return star * 15 + 10; }
};

} // namespace DiroDA
