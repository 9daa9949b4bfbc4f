/*
 * Converts between tick counts, calendar fields and text. Both DateTime constructors that take
 * arguments check their range, and arithmetic and parsing go through them, so a DateTime stays
 * within the years 1 to 9999. Calendar fields are not stored but worked out from the ticks through
 * std::chrono, whose day count starts in 1970 and is shifted by a fixed number of days. Formatting
 * splits a pattern into runs of one letter and asks for the matching field of each.
 */
#include "engine/device/date_time.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <chrono>
#include <cmath>
#include <ctime>
#include <stdexcept>

namespace engine {
namespace {

constexpr std::int64_t DaysBeforeUnixEpoch = 719'162;
// Days from 1 January of the year 1 to the first day that is no longer allowed.
constexpr std::int64_t DaysBeforeYear10000 = 3'652'059;
constexpr std::int64_t EndTicks = DaysBeforeYear10000 * TimeSpan::TicksPerDay;
constexpr std::size_t FractionDigits = 7;

std::chrono::year_month_day CalendarDate(std::int64_t ticks) {
    // Tick 0 gives day -719162 of the Unix count, which is 1 January of the year 1. Ticks are
    // never negative here, so the division rounds down.
    return std::chrono::sys_days(std::chrono::days(ticks / TimeSpan::TicksPerDay - DaysBeforeUnixEpoch));
}

bool Within(int value, int lowest, int highest) {
    return value >= lowest && value <= highest;
}

std::string Padded(std::int64_t number, std::size_t width) {
    const std::string digits = std::to_string(number);
    // The min keeps the unsigned subtraction from wrapping. A number longer than the width is kept
    // whole: 2027 at width 3 stays "2027".
    return std::string(width - std::min(width, digits.size()), '0') + digits;
}

std::string FormatRun(DateTime time, char letter, std::size_t length) {
    switch (letter) {
    case 'y':
        return Padded(length <= 2 ? time.Year() % 100 : time.Year(), length);
    case 'M':
        return Padded(time.Month(), length);
    case 'd':
        return Padded(time.Day(), length);
    case 'H':
        return Padded(time.Hour(), length);
    case 'm':
        return Padded(time.Minute(), length);
    case 's':
        return Padded(time.Second(), length);
    case 'f':
        // A second has 10^7 ticks, hence seven digits with leading zeros. They are cut, not
        // rounded: 1,234,567 ticks as "fff" give "123". A run longer than seven still gives seven
        // digits.
        return Padded(time.Ticks() % TimeSpan::TicksPerSecond, FractionDigits).substr(0, length);
    default:
        return std::string(length, letter);
    }
}

} // namespace

TimeSpan TimeSpan::FromUnits(double count, std::int64_t ticksPerUnit) {
    constexpr double Longest = 9e18;
    const auto unit = static_cast<double>(ticksPerUnit);
    // Written as a negation so that NaN is refused too. The limit lies a little below the largest
    // int64_t, about 9.22e18.
    if (!(std::abs(count * unit) < Longest))
        throw std::out_of_range("The time span is too long");
    // The whole units are multiplied as integers, because a double cannot hold every tick of a long span.
    const double whole = std::trunc(count);
    // For 1.5 seconds the whole part gives 10,000,000 ticks and the rest 5,000,000. Only the rest
    // is rounded.
    return TimeSpan(static_cast<std::int64_t>(whole) * ticksPerUnit + std::llround((count - whole) * unit));
}

DateTime::DateTime(std::int64_t ticks) : ticks_(ticks) {
    if (ticks < 0 || ticks >= EndTicks)
        throw std::out_of_range("The date lies outside the years 1 to 9999");
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond) {
    const auto date = std::chrono::year(year) / month / day;
    // The ranges are checked as ints because std::chrono's month and day need not preserve values
    // above 255. date.ok() then refuses days such as 30 February.
    const bool isDate = Within(year, 1, 9999) && Within(month, 1, 12) && Within(day, 1, 31) && date.ok();
    const bool isTime =
        Within(hour, 0, 23) && Within(minute, 0, 59) && Within(second, 0, 59) && Within(millisecond, 0, 999);
    if (!isDate || !isTime)
        throw std::out_of_range("There is no such date or time of day");
    // sys_days counts from 1970, so the offset moves the count to the year 1.
    const std::int64_t days = std::chrono::sys_days(date).time_since_epoch().count() + DaysBeforeUnixEpoch;
    ticks_ = days * TimeSpan::TicksPerDay + hour * TimeSpan::TicksPerHour + minute * TimeSpan::TicksPerMinute +
             second * TimeSpan::TicksPerSecond + millisecond * TimeSpan::TicksPerMillisecond;
}

DateTime DateTime::UnixEpoch() {
    return DateTime(DaysBeforeUnixEpoch * TimeSpan::TicksPerDay);
}

std::optional<DateTime> DateTime::TryParse(std::string_view text) {
    // Indexed by part: year, month, day, hour, minute, second. Each entry lists the characters
    // allowed before that part.
    constexpr std::array<std::string_view, 6> SeparatorsBefore = {"", "-/", "-/", "T ", ":", ":"};
    // The mark is only dropped; no zone is recorded or applied.
    if (text.ends_with('Z'))
        text.remove_suffix(1);
    std::array<int, SeparatorsBefore.size()> parts{};
    // Parts that the text does not reach stay 0. This gives midnight for "2027-01-04", but refuses
    // "2027-01", since day 0 fails in the constructor.
    for (std::size_t index = 0; index < parts.size() && !text.empty(); ++index) {
        if (index > 0) {
            if (SeparatorsBefore[index].find(text.front()) == std::string_view::npos)
                return std::nullopt;
            text.remove_prefix(1);
        }
        // Takes as many digits as there are, so "2027/1/4" needs no padding. A separator with
        // nothing after it is an error.
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), parts[index]);
        if (error != std::errc())
            return std::nullopt;
        text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    }
    // Anything after the seconds, such as a fraction, makes the text invalid.
    if (!text.empty())
        return std::nullopt;
    try {
        return DateTime(parts[0], parts[1], parts[2], parts[3], parts[4], parts[5]);
    } catch (const std::out_of_range&) {
        return std::nullopt;
    }
}

int DateTime::Year() const {
    return static_cast<int>(CalendarDate(ticks_).year());
}

int DateTime::Month() const {
    return static_cast<int>(static_cast<unsigned>(CalendarDate(ticks_).month()));
}

int DateTime::Day() const {
    return static_cast<int>(static_cast<unsigned>(CalendarDate(ticks_).day()));
}

int DateTime::DayOfYear() const {
    // The difference is 0 on 1 January, hence the added 1.
    return (*this - DateTime(Year(), 1, 1)).Days() + 1;
}

int DateTime::DayOfWeek() const {
    // The calendar starts on a Monday.
    return static_cast<int>((ticks_ / TimeSpan::TicksPerDay + 1) % 7);
}

DateTime DateTime::ToLocalTime() const {
    const std::time_t seconds = (*this - UnixEpoch()).Ticks() / TimeSpan::TicksPerSecond;
    std::tm local{};
    localtime_r(&seconds, &local);
    // tm_gmtoff is the offset from UTC in seconds at that moment, with daylight saving time
    // included. Adding it to the original keeps the fraction of the second. Near the ends of the
    // allowed years the sum may throw.
    return *this + TimeSpan(local.tm_gmtoff * TimeSpan::TicksPerSecond);
}

std::string DateTime::ToString(std::string_view pattern) const {
    std::string text;
    while (!pattern.empty()) {
        // The last run finds no other character and gets npos, which min cuts to what is left.
        // "yyyy-MM" is read as "yyyy", "-" and "MM".
        const std::size_t length = std::min(pattern.find_first_not_of(pattern.front()), pattern.size());
        text += FormatRun(*this, pattern.front(), length);
        pattern.remove_prefix(length);
    }
    return text;
}

DateTime DateTime::operator+(TimeSpan span) const {
    // Clamping keeps the sum from overflowing. It hides no error: a span of EndTicks in either
    // direction leaves the allowed range from any date, so the constructor still throws.
    return DateTime(ticks_ + std::clamp(span.Ticks(), -EndTicks, EndTicks));
}

} // namespace engine
