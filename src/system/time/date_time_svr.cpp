/*
 * Derives week and month bounds from the engine's UTC clock, adds offsets to times, and converts
 * between DateTime and the archive's field-by-field stamp. The functions keep no state, and those
 * that need the current time get it through UtcNow.
 */
#include "system/time/date_time_svr.h"

#include "engine/device/wall_clock.h"

namespace DiroDA {
namespace {

constexpr int DaysInWeek = 7;
constexpr int MonthsInYear = 12;

} // namespace

DateTime DateTimeSvr::UtcNow() {
    return engine::WallClock::UtcNow();
}

DateTime DateTimeSvr::GetDateTimeWeekFirstDayMon() {
    const DateTime now = UtcNow();
    // Shifts the day number so that Monday counts as 0: day 1 gives (1 + 6) % 7 = 0, while Sunday,
    // day 0, gives 6 and so closes the week instead of opening it.
    const int daysSinceMonday = (now.DayOfWeek() + DaysInWeek - 1) % DaysInWeek;
    return now.AddDays(-daysSinceMonday);
}

DateTime DateTimeSvr::GetDateTimeWeekLastDaySun() {
    return GetDateTimeWeekFirstDayMon().AddDays(DaysInWeek - 1);
}

DateTime DateTimeSvr::GetDateTimeMonthFirstDayZeroTime() {
    const DateTime now = UtcNow();
    return DateTime(now.Year(), now.Month(), 1);
}

DateTime DateTimeSvr::GetDateTimeMonthLastDayLastSecond() {
    const DateTime now = UtcNow();
    // December carries into the next year: 12 / 12 adds one year and 12 % 12 + 1 gives month 1.
    // November adds 0 and gives month 12. Stepping back one second from there spares any table of
    // month lengths.
    const DateTime nextMonth(now.Year() + now.Month() / MonthsInYear, now.Month() % MonthsInYear + 1, 1);
    return nextMonth.AddSeconds(-1);
}

std::int64_t DateTimeSvr::CalcToSecond(int day, int hour, int minute, int second) {
    const std::int64_t sum = std::int64_t{day} * DaySeconds + std::int64_t{hour} * HourSeconds +
                             std::int64_t{minute} * MinuteSeconds + second;
    // 24855 days still fit, but 24856 days make 2147558400 seconds and come out negative.
    return static_cast<std::int32_t>(sum);
}

DateTime DateTimeSvr::CalcDeltaTimePoint(DateTime baseTime, int day, int hour, int minute, int second) {
    return baseTime + TimeSpan(CalcToSecond(day, hour, minute, second) * TimeSpan::TicksPerSecond);
}

double DateTimeSvr::DiffSecondsFromNow(const Nullable<TimeStampData>& timeStamp) {
    // An absent stamp is read as now just before the second clock reading, so the result is about
    // zero.
    const DateTime time = CreateDateTimeFormTimeStamp(timeStamp);
    return DiffSeconds(UtcNow(), time);
}

// A stamp holds whole seconds, so a time loses its fraction on the way through.
TimeStampData DateTimeSvr::StampOf(DateTime dateTime) {
    return {
        .YearMark = dateTime.Year(),
        .MonthMark = static_cast<std::int8_t>(dateTime.Month()),
        .DayMark = static_cast<std::int8_t>(dateTime.Day()),
        .HourMark = static_cast<std::int8_t>(dateTime.Hour()),
        .MinuteMark = static_cast<std::int8_t>(dateTime.Minute()),
        .SecondMark = static_cast<std::int8_t>(dateTime.Second()),
        .DayOfYearMark = static_cast<std::int16_t>(dateTime.DayOfYear()),
    };
}

DateTime DateTimeSvr::CreateDateTimeFormTimeStamp(const Nullable<TimeStampData>& timeStamp) {
    if (!timeStamp)
        return UtcNow();
    const TimeStampData& stamp = *timeStamp;
    return DateTime(stamp.YearMark, stamp.MonthMark, stamp.DayMark, stamp.HourMark, stamp.MinuteMark, stamp.SecondMark);
}

void DateTimeSvr::MarkDateTimeToTimeStamp(Nullable<TimeStampData>& timeStamp, DateTime dateTime) {
    if (timeStamp)
        timeStamp = CreateTimeStampFromDateTime(dateTime);
}

void DateTimeSvr::MarkUtcNowToTimeStamp(Nullable<TimeStampData>& timeStamp) {
    MarkDateTimeToTimeStamp(timeStamp, UtcNow());
}

TimeStampData DateTimeSvr::GenDefTimeStamp() {
    return CreateTimeStampFromDateTime(DateTime(2010, 3, 21));
}

} // namespace DiroDA
