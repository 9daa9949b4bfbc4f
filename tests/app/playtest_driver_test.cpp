/*
 * Feeds single script lines to a driver and checks their effect on the engine around it. Errors
 * are raised between the lines, and the next line that runs frames has to bring them up.
 */
#include "playtest/commands.h"

#include "engine/device/device.h"
#include "engine/device/store/key_value_store.h"
#include "engine/device/wall_clock.h"
#include "engine/device/workers.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace playtest {
namespace {

using namespace engine;

class PlaytestDriver : public testing::Test {
protected:
    void Run(std::initializer_list<const char*> lines) {
        for (const char* line : lines)
            Commands().Run(driver_, line);
    }

    support::TempFolder data_;
    // The fixed start makes the clock's later readings exact.
    Driver driver_{{.folders = {.data = data_.Path()}, .now = DateTime(2027, 1, 4)}};
};

TEST_F(PlaytestDriver, AnErrorFromAnyThreadFailsTheScriptUnlessAllowed) {
    // The permission is part of the text to look for, and has to come before the error.
    Run({"allow-error expected"});
    Log::Error("an expected error");
    Run({"frames 1"});
    // Thrown away from the script's thread, it reaches the script only through the next frames
    // line.
    Workers::Run([] { throw std::runtime_error("a surprise"); });
    EXPECT_THAT([this] { Run({"frames 1"}); }, testing::ThrowsMessage<Failure>(testing::HasSubstr("a surprise")));
}

TEST_F(PlaytestDriver, ScriptsSteerTheClockTheStoreAndTheNetwork) {
    Run({"seconds 2", "clock +3600", "store fail", "network off"});
    // Midnight plus 2 played seconds plus 3600 skipped ones gives 01:00:02.
    EXPECT_EQ(WallClock::UtcNow(), DateTime(2027, 1, 4, 1, 0, 2));
    // The store refuses writes until the script says otherwise, and then takes the same one.
    EXPECT_FALSE(KeyValueStore::SetInt("key", 1));
    EXPECT_EQ(Device::Reachability(), NetworkReachability::NotReachable);
    Run({"store ok"});
    EXPECT_TRUE(KeyValueStore::SetInt("key", 1));
}

} // namespace
} // namespace playtest
