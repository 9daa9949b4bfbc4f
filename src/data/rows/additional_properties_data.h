// Weighted groups of extra properties. The table is loaded, with one row, but no feature reads it.
#pragma once

#include "data/tables/table_row.h"

namespace DiroDA {

struct AdditionalPropertiesData : TableRow<AdditionalPropertiesData> {
    static constexpr int InvalidEntryKey = 0;

    int Group = 0;
    int Weight = 0;
    int SkillGroup = 0;
    int StrengthType = 0;
    int StrengthValue = 0;
    int Note = 0;
    ROW_FIELDS(Group, Weight, SkillGroup, StrengthType, StrengthValue, Note)

    static void Init();
    static const Rows* GetEntryGroup(int groupKey);
};

} // namespace DiroDA
