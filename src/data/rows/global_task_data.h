// Tasks with their requirements. The table is loaded, with one row, but no feature reads it.
#pragma once

#include "data/tables/table_row.h"

namespace DiroDA {

struct GlobalTaskData : TableRow<GlobalTaskData> {
    int TaskName = 0;
    int TaskDetails = 0;
    int ProgressRefresh = 0;
    int PageRedirectionNumber = 0;
    int TaskType = 0;
    int RequireValue1 = 0;
    int RequireValue2 = 0;
    int RequireValue3 = 0;
    int RequireValue4 = 0;
    ROW_FIELDS(TaskName, TaskDetails, ProgressRefresh, PageRedirectionNumber, TaskType, RequireValue1, RequireValue2,
               RequireValue3, RequireValue4)
};

} // namespace DiroDA
