/*
 * Finds the numbers of a piece of equipment by kind and level, and turns its strength columns into
 * battle properties. Init fills a map of maps once the rows are loaded, and GetLeveledData reads
 * it, so a lookup made earlier finds nothing and logs an error. The map points at the table's rows
 * and does not copy them.
 */
#include "data/rows/equip_data.h"

#include "data/tables/row_index.h"
#include "engine/core/log.h"

namespace DiroDA {

using namespace engine;

namespace {

std::map<int, std::map<int, const EquipPropertyData*>>& Template_LevelBasedData() {
    static std::map<int, std::map<int, const EquipPropertyData*>> index;
    return index;
}

} // namespace

EquipConfig::Rows EquipConfig::GetAllValidData() {
    return ShownRows<EquipConfig>();
}

void EquipPropertyData::Init() {
    // try_emplace keeps the first row of a kind and level; a later duplicate is logged and left
    // out.
    for (const EquipPropertyData* row : GetAllData())
        if (!Template_LevelBasedData()[row->EquipProperties].try_emplace(row->Lv, row).second)
            Log::Error("[Error] [装备数据错误] [重复的等级数据] [Mark: {0}] [Lv: {1}]", row->EquipProperties, row->Lv);
}

const EquipPropertyData* EquipPropertyData::GetLeveledData(int equipPropertyGroup, int level) {
    const auto* levels = FindEntry(Template_LevelBasedData(), equipPropertyGroup);
    const EquipPropertyData* row = levels ? FindRow(*levels, level) : nullptr;
    if (!row)
        Log::Error("[Error] [找不到装备属性] [Mark: {0}] [Level: {1}]", equipPropertyGroup, level);
    return row;
}

EntityPropertyValues EquipPropertyData::GetEquipedPropertyValue() const {
    EntityPropertyValues values;
    // Type 0 marks an unused slot, so the result holds none, one or two entries.
    if (StrengthType1 != 0)
        values.emplace_back(static_cast<EntityPropertyIdx>(StrengthType1), StrengthValue1);
    if (StrengthType2 != 0)
        values.emplace_back(static_cast<EntityPropertyIdx>(StrengthType2), StrengthValue2);
    return values;
}

EntityPropertyValue EquipPropertyData::GetAcquiredPropertyValue() const {
    return {static_cast<EntityPropertyIdx>(StrengthType3), StrengthValue3};
}

} // namespace DiroDA
