#include "engine/device/window/frame_pacer.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

using Duration = std::chrono::duration<double>;

struct Display {
    const char* name;
    // What it says, and what it does: 0 where showing a picture does not wait.
    int nominalRate;
    double realRate;
    double framesPerSecond;
};

// The frames of one simulated minute, after a first minute in which the pacer may fall into step.
int FramesInAMinute(const Display& display) {
    constexpr double Work = 0.004;
    const auto at = [](double seconds) {
        return FramePacer::Clock::time_point(std::chrono::round<FramePacer::Clock::duration>(Duration(seconds)));
    };
    FramePacer pacer(at(0));
    int frames = 0;
    for (double now = 0; now < 120;) {
        now += Work;
        if (display.realRate > 0)
            now = std::ceil(now * display.realRate) / display.realRate;
        now = Duration(pacer.NextStart(at(now), 60, display.nominalRate).time_since_epoch()).count();
        frames += now > 60 && now <= 120;
    }
    return frames;
}

TEST(FramePacer, FollowsADisplayOfTheGamesRateAndKeepsThatRateOnAnyOther) {
    for (const Display& display : {Display{"no vsync", 0, 0, 60},
                                   {"vsync that does not wait", 60, 0, 60},
                                   {"a little slow", 59, 59.9, 59.9},
                                   {"a little fast", 60, 60.1, 60.1},
                                   {"75 Hz", 75, 75, 60},
                                   {"144 Hz", 144, 144, 60}})
        EXPECT_NEAR(FramesInAMinute(display), display.framesPerSecond * 60, 1.5) << display.name;
}

} // namespace
} // namespace engine
