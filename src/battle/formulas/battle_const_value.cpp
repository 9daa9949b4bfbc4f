/*
 * Reads the battle's constants from the global table once and hands out the same object from then
 * on.
 */
#include "battle/formulas/battle_const_value.h"

#include "data/rows/global_info.h"
#include "engine/core/log.h"

namespace DiroDA {
namespace {

// A missing row gives a log line and 0 instead of an exception, so the remaining constants are
// still read.
int Read(int id, const char* meaning) {
    if (GlobalInfo::HasData(id))
        return GlobalInfo::RequireData(id).Value;
    engine::Log::Error("[Error] [严重错误] [全局表数据缺失] [{0}] [ID: {1}]", meaning, id);
    return 0;
}

} // namespace

const BattleConstValue& BattleConstValue::Get() {
    // Built in the first call only: a table that is loaded again later does not change these
    // values.
    static const BattleConstValue values{
        .CritFixedValue = Read(GlobalInfo::CritFixedValueID, "暴击率修正系数"),
        .CritLevelDifferentialValue = Read(GlobalInfo::CritLevelDifferentialValueID, "暴击率差分系数"),
        .BaseDamageRatio = Read(GlobalInfo::BaseDamageRatioID, "基础伤害系数"),
        .AtkDifferentialValue = Read(GlobalInfo::AtkDifferentialValueID, "攻防差分系数"),
        .MinimumDamageRatio = Read(GlobalInfo::MinimumDamageRatioID, "最低伤害比率"),
        .DamageLowerBoundRatio = Read(GlobalInfo::DamageLowerBoundRatioID, "伤害浮动下界"),
        .DamageUpperBoundRatio = Read(GlobalInfo::DamageUpperBoundRatioID, "伤害浮动上界"),
        .BaseCritDamageRatio = Read(GlobalInfo::BaseCritDamageRatioID, "基础暴击伤害倍率"),
        .SpdFixedValue = Read(GlobalInfo::SpdFixedValueID, "攻击频率调整系数"),
        .SpdAmplifyValue = Read(GlobalInfo::SpdAmplifyValueID, "攻击频率放大系数"),
    };
    return values;
}

} // namespace DiroDA
