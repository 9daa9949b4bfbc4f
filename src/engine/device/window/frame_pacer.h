// Keeps frames at a steady rate. A display that refreshes at that very rate leads, since showing a picture waits for
// it; on any other display, and where nothing waits, the clock does.
#pragma once

#include <chrono>

namespace engine {

class FramePacer {
public:
    using Clock = std::chrono::steady_clock;

    explicit FramePacer(Clock::time_point start = Clock::now()) : due_(start), lastStart_(start) {}

    // When the next frame is to start, given that this one ended `now`. `syncedRefreshRate` is the rate of the display
    // that pictures wait for, or 0.
    Clock::time_point NextStart(Clock::time_point now, int framesPerSecond, int syncedRefreshRate);
    // Sleeps until then, and gives the seconds since the last call returned.
    double Wait(int framesPerSecond, int syncedRefreshRate = 0);

private:
    Clock::time_point due_;
    Clock::time_point lastStart_;
};

} // namespace engine
