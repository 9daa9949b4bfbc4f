#include "engine/device/window/frame_pacer.h"

#include <cstdlib>
#include <thread>
#include <utility>

namespace engine {
namespace {

constexpr int DefaultFramesPerSecond = 60;

} // namespace

FramePacer::Clock::time_point FramePacer::NextStart(Clock::time_point now, int framesPerSecond, int syncedRefreshRate) {
    if (framesPerSecond <= 0)
        framesPerSecond = DefaultFramesPerSecond;
    const auto period = std::chrono::nanoseconds(std::chrono::seconds(1)) / framesPerSecond;
    // No display runs at exactly its nominal rate, and a clock that drifts against it would miss refreshes. So a frame
    // that the display kept until nearly its time is on time. One that ends far earlier was not kept, whatever the
    // driver promised.
    const bool displayLeads = std::abs(syncedRefreshRate - framesPerSecond) <= 1;
    const auto leeway = displayLeads ? period / 8 : Clock::duration::zero();
    // Counting from when the last frame was due keeps the rate exact; a late frame is not made up for.
    due_ = now + leeway >= due_ + period ? now : due_ + period;
    return due_;
}

double FramePacer::Wait(int framesPerSecond, int syncedRefreshRate) {
    std::this_thread::sleep_until(NextStart(Clock::now(), framesPerSecond, syncedRefreshRate));
    const auto now = Clock::now();
    return std::chrono::duration<double>(now - std::exchange(lastStart_, now)).count();
}

} // namespace engine
