#pragma once

#include <concepts>
#include <cstdint>

#include "engine/device/date_time.h"
#include "system/common/nullable.h"
#include "system/time/time_stamp_data.h"

namespace DiroDA {

using engine::DateTime;
using engine::TimeSpan;

template <class T>
concept TimeStampRecord = std::derived_from<T, TimeStampData>;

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

    static DateTime CreateDateTimeFormTimeStamp(const Nullable<TimeStampData>& timeStamp);
    // Both leave an absent stamp absent.
    static void MarkDateTimeToTimeStamp(Nullable<TimeStampData>& timeStamp, DateTime dateTime);
    static void MarkUtcNowToTimeStamp(Nullable<TimeStampData>& timeStamp);

    // The stamp that stands for "never".
    static TimeStampData GenDefTimeStamp();

    // These make a plain stamp, or a record that extends one.
    template <TimeStampRecord T = TimeStampData>
    static T CreateTimeStampFromDateTime(DateTime dateTime) {
        T record{};
        static_cast<TimeStampData&>(record) = StampOf(dateTime);
        return record;
    }
    template <TimeStampRecord T = TimeStampData>
    static T GenUtcNowTimeStamp() {
        return CreateTimeStampFromDateTime<T>(UtcNow());
    }
    template <TimeStampRecord T>
    static T GenDefTimeStampEx() {
        return CreateTimeStampFromDateTime<T>(CreateDateTimeFormTimeStamp(GenDefTimeStamp()));
    }
    template <TimeStampRecord T = TimeStampData>
    static T CalcDeltaTimeStampPoint(DateTime baseTime, int day, int hour, int minute, int second) {
        return CreateTimeStampFromDateTime<T>(CalcDeltaTimePoint(baseTime, day, hour, minute, second));
    }
    template <TimeStampRecord T = TimeStampData>
    static T CalcDeltaTimeStampPoint(const Nullable<TimeStampData>& baseTime, int day, int hour, int minute,
                                     int second) {
        return CalcDeltaTimeStampPoint<T>(CreateDateTimeFormTimeStamp(baseTime), day, hour, minute, second);
    }
    template <TimeStampRecord T = TimeStampData>
    static T CalcDeltaTimeStampPointFromNow(int day, int hour, int minute, int second) {
        return CalcDeltaTimeStampPoint<T>(UtcNow(), day, hour, minute, second);
    }
    template <TimeStampRecord T = TimeStampData>
    static T GetTimeStampWeekFirstDayMon() {
        return CreateTimeStampFromDateTime<T>(GetDateTimeWeekFirstDayMon());
    }
    template <TimeStampRecord T = TimeStampData>
    static T GetTimeStampWeekLastDaySun() {
        return CreateTimeStampFromDateTime<T>(GetDateTimeWeekLastDaySun());
    }
    template <TimeStampRecord T = TimeStampData>
    static T GetTimeStampMonthFirstDayZeroTime() {
        return CreateTimeStampFromDateTime<T>(GetDateTimeMonthFirstDayZeroTime());
    }
    template <TimeStampRecord T = TimeStampData>
    static T GetTimeStampMonthLastDayLastSecond() {
        return CreateTimeStampFromDateTime<T>(GetDateTimeMonthLastDayLastSecond());
    }

private:
    static TimeStampData StampOf(DateTime dateTime);
};

} // namespace DiroDA
