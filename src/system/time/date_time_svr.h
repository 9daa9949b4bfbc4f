#pragma once

#include <cstdint>

#include "engine/device/date_time.h"
#include "system/common/nullable.h"
#include "system/time/time_stamp_data.h"

namespace DiroDA {

using engine::DateTime;
using engine::TimeSpan;

// The one place where game code reads the clock and converts between calendar times and the archive's time stamps.
// Everything is UTC. An absent stamp means now; one that is no valid time throws std::out_of_range.
class DateTimeSvr {
public:
    static constexpr int MinuteSeconds = 60;
    static constexpr int HourSeconds = 3600;
    static constexpr int DaySeconds = 86400;

    static DateTime UtcNow();
    // The week runs from Monday to Sunday; both bounds keep the current time of day.
    static DateTime GetDateTimeWeekFirstDayMon();
    static DateTime GetDateTimeWeekLastDaySun();
    static DateTime GetDateTimeMonthFirstDayZeroTime();
    static DateTime GetDateTimeMonthLastDayLastSecond();

    // The sum wraps at 32 bits.
    static std::int64_t CalcToSecond(int day, int hour, int minute, int second);
    static DateTime CalcDeltaTimePoint(DateTime baseTime, int day, int hour, int minute, int second);

    static double DiffSeconds(DateTime startTime, DateTime endTime) { return (endTime - startTime).TotalSeconds(); }
    static double DiffMinutes(DateTime startTime, DateTime endTime) { return (endTime - startTime).TotalMinutes(); }
    static double DiffHours(DateTime startTime, DateTime endTime) { return (endTime - startTime).TotalHours(); }
    static double DiffDaysDouble(DateTime startTime, DateTime endTime) { return (endTime - startTime).TotalDays(); }
    static int DiffDays(DateTime startTime, DateTime endTime) { return (endTime - startTime).Days(); }
    // Positive while the stamp lies in the future.
    static double DiffSecondsFromNow(const Nullable<TimeStampData>& timeStamp);

    static TimeStampData CreateTimeStampFromDateTime(DateTime dateTime);
    static DateTime CreateDateTimeFormTimeStamp(const Nullable<TimeStampData>& timeStamp);
    // Both leave an absent stamp absent.
    static void MarkDateTimeToTimeStamp(Nullable<TimeStampData>& timeStamp, DateTime dateTime);
    static void MarkUtcNowToTimeStamp(Nullable<TimeStampData>& timeStamp);

    static TimeStampData GenUtcNowTimeStamp();
    // The stamp that stands for "never".
    static TimeStampData GenDefTimeStamp();
    static TimeStampData CalcDeltaTimeStampPoint(DateTime baseTime, int day, int hour, int minute, int second);
    static TimeStampData CalcDeltaTimeStampPoint(const Nullable<TimeStampData>& baseTime, int day, int hour, int minute,
                                                 int second);
    static TimeStampData CalcDeltaTimeStampPointFromNow(int day, int hour, int minute, int second);
    static TimeStampData GetTimeStampWeekFirstDayMon();
    static TimeStampData GetTimeStampWeekLastDaySun();
    static TimeStampData GetTimeStampMonthFirstDayZeroTime();
    static TimeStampData GetTimeStampMonthLastDayLastSecond();
};

} // namespace DiroDA
