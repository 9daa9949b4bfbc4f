/*
 * Runs the tests with the log recorded from the start, a fixed random seed and the settings of the
 * source tree. A listener turns what is left in the log after a test into failures of that test.
 */
#include "engine/core/random.h"
#include "engine/device/settings.h"
#include "engine/scene/frame_loop.h"
#include "support/engine_test.h"

#include <gtest/gtest.h>

#include <iostream>

namespace {

class FailOnUnexpectedErrors : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo& test) override {
        // Taking the lines also empties the list, so they are not charged to the next test.
        for (const std::string& line : support::TakeFailures())
            ADD_FAILURE() << "unexpected in the log: " << line;
        if (test.result()->Failed() && testing::UnitTest::GetInstance()->test_to_run_count() > 1)
            std::cerr << "Most tests want a process of their own: try this one alone, with --gtest_filter.\n";
    }
};

} // namespace

// On a desktop SDL looks for D-Bus, and libdbus keeps a kilobyte from that to the end.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libdbus-1.so";
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    // The listener list takes ownership, so the object is not deleted here.
    testing::UnitTest::GetInstance()->listeners().Append(new FailOnUnexpectedErrors);
    support::RecordLog();
    engine::Settings::Load(support::SourceFolder() / "config" / "settings.json");
    engine::Random::SetSeedSource(1);
    const int status = RUN_ALL_TESTS();
    engine::FrameLoop::Shutdown();
    return status;
}
