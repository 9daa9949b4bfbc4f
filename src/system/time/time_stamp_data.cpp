/*
 * Lists a stamp's seven fields for the engine, each under a string equal to its member name.
 */
#include "system/time/time_stamp_data.h"

#include "engine/core/records/fields.h"

namespace DiroDA {

void TimeStampData::Describe(engine::FieldList& fields) {
    fields("YearMark", YearMark);
    fields("MonthMark", MonthMark);
    fields("DayMark", DayMark);
    fields("HourMark", HourMark);
    fields("MinuteMark", MinuteMark);
    fields("SecondMark", SecondMark);
    fields("DayOfYearMark", DayOfYearMark);
}

} // namespace DiroDA
