// Rows for buffs on the board's blocks. Their tables are not registered.
#pragma once

#include "data/tables/table_row.h"

namespace DiroDA {

struct SandTableBuffData : TableRow<SandTableBuffData> {
    std::string Name;
    int PropertyId = 0;
    ROW_FIELDS(Name, PropertyId)
};

struct SandTablePropertyTemplateData : TableRow<SandTablePropertyTemplateData> {
    int DamageFix = 0;
    int MergeFix = 0;
    int MultiCast = 0;
    int LockDrop = 0;
    int LockMerge = 0;
    int LockUse = 0;
    int LockSkill = 0;
    int AnyColor = 0;
    ROW_FIELDS(DamageFix, MergeFix, MultiCast, LockDrop, LockMerge, LockUse, LockSkill, AnyColor)
};

} // namespace DiroDA
