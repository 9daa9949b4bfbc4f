/*
 * Finds a row by pet, rank and star through three nested maps. They are built once, by TryGenDict
 * or else by the first GetData2, so the table must be loaded before either call.
 */
#include "data/rows/special_config.h"

#include "data/tables/row_index.h"
#include "engine/core/log.h"

namespace DiroDA {

using namespace engine;

namespace {

const auto& Template_Rank_Star_ScData_Dict() {
    static const auto index = [] {
        std::map<int, std::map<int, std::map<int, const SpecialConfig*>>> rows;
        for (const SpecialConfig* row : SpecialConfig::GetAllData())
            rows[row->Pet][row->Rank][row->Star] = row;
        return rows;
    }();
    return index;
}

} // namespace

void SpecialConfig::TryGenDict() {
    Template_Rank_Star_ScData_Dict();
}

const SpecialConfig* SpecialConfig::GetData2(int characterId, int rank, int star) {
    // Each lookup runs only if the one before it succeeded, so the first null pointer tells which
    // key was missing.
    const auto* ranks = FindEntry(Template_Rank_Star_ScData_Dict(), characterId);
    const auto* stars = ranks ? FindEntry(*ranks, rank) : nullptr;
    const SpecialConfig* row = stars ? FindRow(*stars, star) : nullptr;
    if (!row) {
        const char* missing =
            stars ? "Star Key NOT Existed" : (ranks ? "Rank Key NOT Existed" : "CharacterId Key NOT Existed");
        Log::Error("[Error][SpecialConfig GetData2][{0}][CharacterId: {1} ][Rank: {2} ][Star: {3} ]", missing,
                   characterId, rank, star);
    }
    return row;
}

} // namespace DiroDA
