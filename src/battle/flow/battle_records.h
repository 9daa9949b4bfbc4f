// The battle's small bookkeeping types. The board fills a gauge for each pet; the others are kept for result screens
// that want more than the dispatcher's verdict.
#pragma once

#include "engine/core/records/enum_names.h"

namespace DiroDA {

ENGINE_ENUM(BattleResult, int32_t, Win, Lose, None);
ENGINE_ENUM(WaveCombatResult, int32_t, WaveWin, Lose, None, Exit);

struct BattleGauge {
    float Percentage() const { return static_cast<float>(Current) / static_cast<float>(Max); }
    void Clear() { Current = 0; }
    void Update(int delta) { Current += delta; }

    int Current = 0;
    int Max = 0;
};

struct BattleDataWidget {
    static void ReportDamageToHostile(int64_t dmgVal) { TotalDamageToHostile += dmgVal; }
    static void Erase() { TotalDamageToHostile = 0; }

    static inline int64_t TotalDamageToHostile = 0;
};

ENGINE_ENUM(SettleResultTag, int32_t, Victory, Fail);

struct BattleLevelSettleResultInfo {
    SettleResultTag SettleResultTagVal = SettleResultTag::Victory;
};

} // namespace DiroDA
