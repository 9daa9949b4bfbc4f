/*
 * Checks calendar arithmetic, timer texts and the frame-driven timer dispatcher. Calendar tests
 * set the wall clock first, because the service takes the present from it, and compare stamps by
 * turning them back into date-times. Dispatcher tests call Init, start timers, run a fixed number
 * of frames and compare the frame numbers noted by the handlers.
 */
#include "engine/device/wall_clock.h"
#include "support/engine_test.h"
#include "system/dormant/helpers/common_timer_text.h"
#include "system/time/date_time_svr.h"
#include "system/time/time_dispatcher.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using namespace support;
using testing::ElementsAre;

TEST(DateTimeSvr, WeekAndMonthBounds) {
    const struct {
        DateTime now, monday, monthEnd;
    } cases[] = {
        {{2024, 2, 11, 15, 30}, {2024, 2, 5, 15, 30}, {2024, 2, 29, 23, 59, 59}},
        {{2026, 12, 28, 1}, {2026, 12, 28, 1}, {2026, 12, 31, 23, 59, 59}},
    };
    for (const auto& [now, monday, monthEnd] : cases) {
        engine::WallClock::Set(now);
        EXPECT_EQ(DateTimeSvr::GetDateTimeWeekFirstDayMon(), monday);
        EXPECT_EQ(DateTimeSvr::GetDateTimeWeekLastDaySun(), monday.AddDays(6));
        EXPECT_EQ(DateTimeSvr::GetDateTimeMonthLastDayLastSecond(), monthEnd);
    }
}

TEST(DateTimeSvr, GivesItsTimesAsStampsToo) {
    using Svr = DateTimeSvr;
    engine::WallClock::Set({2024, 2, 7, 15});
    const std::pair<TimeStampData, DateTime> cases[] = {
        {Svr::GetTimeStampWeekFirstDayMon(), {2024, 2, 5, 15}},
        {Svr::GetTimeStampWeekLastDaySun(), {2024, 2, 11, 15}},
        {Svr::GetTimeStampMonthFirstDayZeroTime(), {2024, 2, 1}},
        {Svr::GetTimeStampMonthLastDayLastSecond(), {2024, 2, 29, 23, 59, 59}},
        {Svr::CalcDeltaTimeStampPointFromNow(1, 2, 3, 4), {2024, 2, 8, 17, 3, 4}},
        {Svr::GenDefTimeStampEx<TimeStampData>(), Svr::CreateDateTimeFormTimeStamp(Svr::GenDefTimeStamp())}};
    for (const auto& [stamp, time] : cases)
        EXPECT_EQ(Svr::CreateDateTimeFormTimeStamp(stamp), time);
}

TEST(DateTimeSvr, AnAbsentStampIsNowAndAnInvalidOneThrows) {
    engine::WallClock::Set({2027, 1, 4, 10});
    const auto later = DateTimeSvr::CalcDeltaTimeStampPoint(std::nullopt, 1, 2, 3, 4);
    // 86400 + 7200 + 180 + 4 = 93784 seconds.
    EXPECT_EQ(DateTimeSvr::DiffSecondsFromNow(later), 93784);
    EXPECT_THROW(DateTimeSvr::DiffSecondsFromNow(TimeStampData{}), std::out_of_range);
    // 24856 days are 2,147,558,400 seconds, more than a signed 32-bit number holds, so the result
    // wraps around to -2,147,408,896.
    EXPECT_EQ(DateTimeSvr::CalcToSecond(24856, 0, 0, 0), 24856LL * 86400 - (1LL << 32));
}

TEST(DateTimeSvr, FillsARecordThatExtendsAStamp) {
    struct Visit : TimeStampData {
        int count = 1;
    };
    engine::WallClock::Set({2024, 2, 28, 12});
    // One day and 13 hours after noon on 28 February is 01:00 on 1 March, by way of the leap day.
    // Only the stamp part is filled, so count keeps its initial 1.
    const Visit next = DateTimeSvr::CalcDeltaTimeStampPointFromNow<Visit>(1, 13, 0, 0);
    EXPECT_EQ(DateTimeSvr::CreateDateTimeFormTimeStamp(TimeStampData(next)), DateTime(2024, 3, 1, 1));
    EXPECT_EQ(next.count, 1);
    EXPECT_EQ(DateTimeSvr::GenDefTimeStampEx<Visit>().DayOfYearMark, 80);
}

TEST(CommonTimerText, PadsButNeverCuts) {
    EXPECT_EQ(CommonTimerText::GetText(3725), "01:02:05");
    EXPECT_EQ(CommonTimerText::GetText(360000), "100:00:00");
    // The hour is carried into the minutes, 60 + 2, instead of being dropped.
    EXPECT_EQ(CommonTimerText::GetMinitAndSecod(3725), "62:05");
}

TimeDispatcher::TimerEvent NoteFrame(std::vector<int>& frames) {
    // Accepts whatever arguments a timer passes. The vector is held by reference and must outlive
    // the timer.
    return [&frames](auto&&...) { frames.push_back(Time::FrameCount()); };
}

TEST(TimeDispatcher, FiresOnTheTickAfterItsLengthAndDropsTheOvershoot) {
    TimeDispatcher::Instance().Init();
    std::vector<int> atOnce, zeroLoop, frameLoop, secondsLoop;
    EXPECT_EQ(TimeDispatcher::Timer(NoteFrame(atOnce), nullptr, Seconds(-1), false), 101u);
    TimeDispatcher::Timer(NoteFrame(zeroLoop), nullptr, Seconds(0), true);
    TimeDispatcher::TimerByFrame(NoteFrame(frameLoop), nullptr, Frames(3), true);
    const auto payload = std::make_shared<TimerEventObject>();
    // Three frames of 1/60 second pass the length of 2.5 frames. The extra half frame is dropped,
    // so the next firing is at 6; carrying it over would give 5.
    TimeDispatcher::Timer(NoteFrame(secondsLoop), payload, Seconds(2.5f / 60), true);
    RunFrames(8);
    EXPECT_THAT(atOnce, ElementsAre(1));
    EXPECT_THAT(zeroLoop, ElementsAre(2, 4, 6, 8));
    EXPECT_THAT(frameLoop, ElementsAre(4, 8));
    EXPECT_THAT(secondsLoop, ElementsAre(3, 6));

    EXPECT_EQ(TimeDispatcher::Discard(payload->UniqueID), payload);
    EXPECT_FALSE(TimeDispatcher::Discard(payload->UniqueID));
    // Ids count up from 101, so the fourth timer is 104. Discarding it a second time returns
    // nothing and reports that id.
    EXPECT_EQ(TookFailure("< TIMER IS NOT IN DICT ><TIMER ID :104>"), 1);
}

TEST(TimeDispatcher, AHandlerMayReplaceItsOwnTimerGrowThePoolOrThrow) {
    TimeDispatcher::Instance().Init();
    std::vector<int> successor;
    // The handler discards its own timer and starts 64 others while the dispatcher is still in its
    // tick, so the pool has to grow under a running handler.
    const auto replace = [&](float, const TimeDispatcher::Payload& payload) {
        TimeDispatcher::Discard(payload->UniqueID);
        TimeDispatcher::TimerByFrame(NoteFrame(successor), nullptr, Frames(1), false);
        for (int i = 0; i < 63; ++i)
            TimeDispatcher::Timer([](auto&&...) {}, nullptr, Seconds(9), false);
    };
    TimeDispatcher::TimerByFrame([](auto&&...) { throw std::runtime_error("broken timer"); }, nullptr, Frames(2), true);
    TimeDispatcher::TimerByFrame(replace, std::make_shared<TimerEventObject>(), Frames(0), false);
    RunFrames(9);
    EXPECT_THAT(successor, ElementsAre(3));
    EXPECT_EQ(TimeDispatcher::ExecutorCount(), 72u);
    // A two-frame loop would come round several times in nine frames; the single report shows that
    // a timer whose handler throws is not run again.
    EXPECT_EQ(TookFailure("broken timer"), 1);
}

} // namespace
} // namespace DiroDA
