/*
 * Indexes the level table so that a row can be found by its level and not its key; Init has to run
 * before GetLevelData, which reads the map it fills.
 */
#include "data/rows/hero_data.h"

#include "data/tables/row_index.h"
#include "engine/core/log.h"

namespace DiroDA {

using namespace engine;

namespace {

std::map<int, const PlayerData*>& LevelDataDict() {
    static std::map<int, const PlayerData*> index;
    return index;
}

} // namespace

void PlayerData::Init() {
    // The first row of a level stays; a repeated one is logged and never returned.
    for (const PlayerData* row : GetAllData())
        if (!LevelDataDict().try_emplace(row->LV, row).second)
            Log::Error("[Error] [重复的等级数据] [Lv: {0}]", row->LV);
}

const PlayerData* PlayerData::GetLevelData(int level) {
    const PlayerData* row = FindRow(LevelDataDict(), level);
    if (!row)
        Log::Error("[Error] [等级数据缺失] [Lv: {0}]", level);
    return row;
}

} // namespace DiroDA
