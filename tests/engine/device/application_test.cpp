#include "engine/device/application.h"

#include "engine/device/workers.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <atomic>
#include <thread>

namespace engine {
namespace {

TEST(Application, AQuitWaitsForTheSaveInFlight) {
    bool saving = true;
    Application::HoldQuitWhile([&] { return saving; });
    Application::RequestQuit();
    EXPECT_FALSE(Application::ShouldExit());
    saving = false;
    EXPECT_TRUE(Application::ShouldExit());
    EXPECT_FALSE(Application::FatalMessage());
}

TEST(Application, ASaveThatNeverEndsIsGivenUpWithAMessage) {
    Application::HoldQuitWhile([] { return true; });
    Application::RequestQuit();
    for (int frame = 0; frame < Application::LongestQuitHold; ++frame)
        ASSERT_FALSE(Application::ShouldExit());
    EXPECT_TRUE(Application::ShouldExit());
    EXPECT_TRUE(Application::FatalMessage());
}

TEST(Workers, RepeatableTasksWaitForTheNextFrameAndOutliveAFailure) {
    int exceptions = 0;
    const auto sink = Log::SetSink([&](const LogEntry& entry) { exceptions += entry.kind == LogKind::Exception; });
    std::atomic<std::thread::id> ranOn;
    Workers::MakeRepeatable();
    Workers::Run([] { throw std::runtime_error("broken"); });
    Workers::Run([&] { ranOn = std::this_thread::get_id(); });
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_EQ(ranOn.load(), std::thread::id());

    support::RunFrames();
    EXPECT_THAT(ranOn.load(), testing::Not(testing::AnyOf(std::thread::id(), std::this_thread::get_id())));
    EXPECT_EQ(exceptions, 1);
    Log::SetSink(sink);
}

} // namespace
} // namespace engine
