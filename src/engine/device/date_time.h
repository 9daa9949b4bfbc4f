// Spans and points of calendar time, counted in ticks of 100 ns. A DateTime counts from midnight of 1 January of the
// year 1 and carries no time zone; making one outside the years 1 to 9999 throws std::out_of_range.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

class TimeSpan {
public:
    static constexpr std::int64_t TicksPerMillisecond = 10'000;
    static constexpr std::int64_t TicksPerSecond = 1000 * TicksPerMillisecond;
    static constexpr std::int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr std::int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr std::int64_t TicksPerDay = 24 * TicksPerHour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(std::int64_t ticks) : ticks_(ticks) {}

    // These round to the nearest tick and throw when the span does not fit.
    static TimeSpan FromMilliseconds(double count) { return FromUnits(count, TicksPerMillisecond); }
    static TimeSpan FromSeconds(double count) { return FromUnits(count, TicksPerSecond); }
    static TimeSpan FromMinutes(double count) { return FromUnits(count, TicksPerMinute); }
    static TimeSpan FromHours(double count) { return FromUnits(count, TicksPerHour); }
    static TimeSpan FromDays(double count) { return FromUnits(count, TicksPerDay); }

    constexpr std::int64_t Ticks() const { return ticks_; }

    // The parts of the span, each cut toward zero.
    int Days() const { return static_cast<int>(ticks_ / TicksPerDay); }
    int Hours() const { return static_cast<int>(ticks_ / TicksPerHour % 24); }
    int Minutes() const { return static_cast<int>(ticks_ / TicksPerMinute % 60); }
    int Seconds() const { return static_cast<int>(ticks_ / TicksPerSecond % 60); }
    int Milliseconds() const { return static_cast<int>(ticks_ / TicksPerMillisecond % 1000); }

    double TotalDays() const { return static_cast<double>(ticks_) / TicksPerDay; }
    double TotalHours() const { return static_cast<double>(ticks_) / TicksPerHour; }
    double TotalMinutes() const { return static_cast<double>(ticks_) / TicksPerMinute; }
    double TotalSeconds() const { return static_cast<double>(ticks_) / TicksPerSecond; }
    double TotalMilliseconds() const { return static_cast<double>(ticks_) / TicksPerMillisecond; }

    TimeSpan operator+(TimeSpan other) const { return TimeSpan(ticks_ + other.ticks_); }
    TimeSpan operator-(TimeSpan other) const { return TimeSpan(ticks_ - other.ticks_); }
    TimeSpan operator-() const { return TimeSpan(-ticks_); }
    auto operator<=>(const TimeSpan&) const = default;

private:
    static TimeSpan FromUnits(double count, std::int64_t ticksPerUnit);

    std::int64_t ticks_ = 0;
};

class DateTime {
public:
    constexpr DateTime() = default;
    explicit DateTime(std::int64_t ticks);
    // Throws when there is no such date or time of day.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0);

    static DateTime UnixEpoch();
    // Reads "2027-01-04", "2027/1/4 10:00", "2027-01-04T10:00:00Z" and the like.
    static std::optional<DateTime> TryParse(std::string_view text);

    std::int64_t Ticks() const { return ticks_; }
    int Year() const;
    int Month() const;
    int Day() const;
    int DayOfYear() const;
    int DayOfWeek() const; // Sunday is 0.
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    int Millisecond() const { return TimeOfDay().Milliseconds(); }
    TimeSpan TimeOfDay() const { return TimeSpan(ticks_ % TimeSpan::TicksPerDay); }
    DateTime Date() const { return *this - TimeOfDay(); }

    DateTime AddMilliseconds(double count) const { return *this + TimeSpan::FromMilliseconds(count); }
    DateTime AddSeconds(double count) const { return *this + TimeSpan::FromSeconds(count); }
    DateTime AddMinutes(double count) const { return *this + TimeSpan::FromMinutes(count); }
    DateTime AddHours(double count) const { return *this + TimeSpan::FromHours(count); }
    DateTime AddDays(double count) const { return *this + TimeSpan::FromDays(count); }

    // Takes this as UTC and gives the same moment in the machine's time zone.
    DateTime ToLocalTime() const;

    // Runs of y, M, d, H, m, s and f (fraction of a second) become numbers padded to the run's length, and "yy" is the
    // year within its century. Everything else is copied.
    std::string ToString(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;

    DateTime operator+(TimeSpan span) const;
    DateTime operator-(TimeSpan span) const { return *this + -span; }
    TimeSpan operator-(DateTime other) const { return TimeSpan(ticks_ - other.ticks_); }
    auto operator<=>(const DateTime&) const = default;

private:
    std::int64_t ticks_ = 0;
};

} // namespace engine
