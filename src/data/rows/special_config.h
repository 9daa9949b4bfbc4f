// Settings for a pet at one rank and star. The table is loaded, with one row, but no feature reads it.
#pragma once

#include "data/tables/table_row.h"

namespace DiroDA {

struct SpecialConfig : TableRow<SpecialConfig> {
    int Rank = 0;
    int Star = 0;
    int Pet = 0;
    int Field = 0;
    int Synthetics = 0;
    std::vector<int> SyntheticsRank;
    ROW_FIELDS(Rank, Star, Pet, Field, Synthetics, SyntheticsRank)

    static void TryGenDict();
    static const SpecialConfig* GetData2(int characterId, int rank, int star);
};

} // namespace DiroDA
