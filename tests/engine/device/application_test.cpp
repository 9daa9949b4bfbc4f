/*
 * Checks how pausing, quitting and fatal exits wait for a save in flight, and how background tasks
 * behave once they are made repeatable. The first two tests register a condition that holds the
 * quit and then ask whether the application stands still or should exit. Time is stepped through
 * the frame loop, except for one real sleep in the test of the workers.
 */
#include "engine/device/application.h"

#include "engine/device/workers.h"
#include "engine/scene/frame_loop.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <atomic>
#include <thread>

namespace engine {
namespace {

// The real seconds that pass, in frames as slow as those of a minimised or busy game, until the condition holds.
float SecondsUntil(bool (*condition)()) {
    const float start = Time::RealSinceStartup();
    // At most 100 frames, or 50 seconds, so a hold that never ends fails the comparison instead of
    // hanging the test. Halves are exact in a float, which allows the callers to compare with
    // EXPECT_EQ.
    for (int frame = 0; frame < 100 && !condition(); ++frame)
        FrameLoop::Step(0.5f);
    return Time::RealSinceStartup() - start;
}

TEST(Application, APauseAQuitAndAFatalExitWaitForTheSaveInFlight) {
    // Static, so that a lambda without captures can read it.
    static bool saving = true;
    Application::HoldQuitWhile([] { return saving; });
    Application::SetPaused(true);
    EXPECT_FALSE(Application::IsStandingStill());
    Application::RequestQuit();
    EXPECT_FALSE(Application::ShouldExit());
    Application::RequestFatalExit("broken");
    EXPECT_FALSE(Application::ShouldExit());
    saving = false;
    EXPECT_TRUE(Application::IsStandingStill());
    EXPECT_TRUE(Application::ShouldExit());
    EXPECT_EQ(Application::FatalMessage(), "broken");
}

TEST(Application, ASaveThatNeverEndsIsGivenUpAfterAFewSecondsWithAMessage) {
    Application::HoldQuitWhile([] { return true; });
    // Time that went by before the pause must not count towards the hold.
    FrameLoop::Step(10);
    Application::SetPaused(true);
    EXPECT_EQ(SecondsUntil(Application::IsStandingStill), Application::LongestHold.value);
    // Giving up on the save is silent for a pause. Only the exit below leaves a message.
    EXPECT_FALSE(Application::FatalMessage());
    Application::RequestQuit();
    FrameLoop::Step(10);
    EXPECT_EQ(SecondsUntil(Application::ShouldExit), Application::LongestHold.value);
    EXPECT_TRUE(Application::FatalMessage());
}

TEST(Workers, RepeatableTasksWaitForTheNextFrameAndOutliveAFailure) {
    int exceptions = 0;
    const auto sink = Log::SetSink([&](const LogEntry& entry) { exceptions += entry.kind == LogKind::Exception; });
    std::atomic<std::thread::id> ranOn;
    Workers::MakeRepeatable();
    Workers::Run([] { throw std::runtime_error("broken"); });
    Workers::Run([&] { ranOn = std::this_thread::get_id(); });
    // Gives a task that wrongly started at once the time to show itself.
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_EQ(ranOn.load(), std::thread::id());

    support::RunFrames();
    // The second task ran although the first threw, and on a thread of its own rather than on this
    // one.
    EXPECT_THAT(ranOn.load(), testing::Not(testing::AnyOf(std::thread::id(), std::this_thread::get_id())));
    EXPECT_EQ(exceptions, 1);
    // The sink above refers to a local variable, so it has to be replaced before the test returns.
    Log::SetSink(sink);
}

} // namespace
} // namespace engine
