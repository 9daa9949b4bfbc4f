#pragma once

#include <cstdint>

namespace engine {
class FieldList;
}

namespace DiroDA {

// A UTC calendar time as the archive stores it, field by field. A fresh one is no valid time: DateTimeSvr fills it.
struct TimeStampData {
    int YearMark = 0;
    std::int8_t MonthMark = 0;
    std::int8_t DayMark = 0;
    std::int8_t HourMark = 0;
    std::int8_t MinuteMark = 0;
    std::int8_t SecondMark = 0;
    std::int16_t DayOfYearMark = 0; // written with the others, never read back

    void Describe(engine::FieldList& fields);
};

} // namespace DiroDA
