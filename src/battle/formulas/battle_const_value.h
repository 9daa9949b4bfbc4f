// The battle's constants. Those from the global table are read at the first Get, which must come after the tables have
// loaded; a missing one is logged and stays 0.
#pragma once

namespace DiroDA {

struct BattleConstValue {
    static constexpr int GaugeStep = 1;
    static constexpr int GridRowAmount = 5;
    static constexpr int MergeGridMaxLevel = 3;

    static const BattleConstValue& Get();

    int CritFixedValue;
    int CritLevelDifferentialValue;
    int BaseDamageRatio;
    int AtkDifferentialValue;
    int MinimumDamageRatio;
    // Every hit and cure is scaled by a draw from the lower bound up to, but not including, the upper one.
    int DamageLowerBoundRatio;
    int DamageUpperBoundRatio;
    int BaseCritDamageRatio;
    int SpdFixedValue;
    int SpdAmplifyValue;
};

} // namespace DiroDA
