/*
 * Checks calendar arithmetic, the limits of what counts as a date, parsing, and a clock that can
 * be set by hand. The values are fixed, apart from one look at the real clock before it is set.
 */
#include "engine/device/date_time.h"

#include "engine/device/wall_clock.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(DateTime, FollowsTheCalendar) {
    EXPECT_EQ(DateTime(1, 1, 1).Ticks(), 0);
    // Ticks are 100 nanoseconds long and count from the first day of year 1.
    EXPECT_EQ(DateTime(1970, 1, 1).Ticks(), 621'355'968'000'000'000);

    // 59.750 + 0.3 seconds is 60.050, which carries through minute, hour and day into 29 February.
    const DateTime leapDay = DateTime(2028, 2, 28, 23, 59, 59, 750).AddSeconds(0.3);
    EXPECT_EQ(leapDay.ToString("yyyy_MM_dd HH:mm:ss.fff (yy/M)"), "2028_02_29 00:00:00.050 (28/2)");
    // 31 days of January and 29 of February. The weekday counts from Sunday as 0, so 2 is a
    // Tuesday.
    EXPECT_EQ(leapDay.DayOfYear(), 60);
    EXPECT_EQ(leapDay.DayOfWeek(), 2);
    EXPECT_EQ((leapDay.Date() - DateTime(2028, 3, 1, 12)).TotalDays(), -1.5);
}

TEST(DateTime, RefusesWhatIsNoDate) {
    EXPECT_THROW(DateTime(2027, 2, 29), std::out_of_range);
    // Cut down to eight bits, 257 would pass as month 1.
    EXPECT_THROW(DateTime(2027, 257, 1), std::out_of_range);
    EXPECT_THROW(DateTime(2027, 1, 1, 24), std::out_of_range);
    EXPECT_THROW(DateTime().AddSeconds(-1), std::out_of_range);
    EXPECT_THROW(DateTime(9999, 1, 1).AddDays(1e7), std::out_of_range);
    // Far more than the tick count can hold, so the range has to be checked before the conversion
    // to an integer.
    EXPECT_THROW(DateTime().AddDays(1e300), std::out_of_range);

    EXPECT_EQ(DateTime::TryParse("2027-01-04T10:00:05Z"), DateTime(2027, 1, 4, 10, 0, 5));
    EXPECT_EQ(DateTime::TryParse("2027/1/4"), DateTime(2027, 1, 4));
    for (const char* text : {"", "2027", "2027-13-01", "2027-01-04 10:00:00 or so", "tomorrow"})
        EXPECT_FALSE(DateTime::TryParse(text)) << text;
}

TEST(WallClock, StandsStillOnceSet) {
    EXPECT_GT(WallClock::UtcNow().Year(), 2020);
    WallClock::Set(DateTime(2027, 12, 31, 23));
    // 23:00 plus three hours crosses into the new year. The exact result shows that no real time
    // was added.
    WallClock::Advance(TimeSpan::FromHours(3));
    EXPECT_EQ(WallClock::UtcNow(), DateTime(2028, 1, 1, 2));
}

} // namespace
} // namespace engine
