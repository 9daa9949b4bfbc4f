// Times the frames of the game's own window loop, each from the start of its step until its picture is shown. The wait
// for the next frame is left out.
#pragma once

#include <functional>

namespace budgets {

struct FrameTime {
    double milliseconds = 0;
    // False for the frames of the start-up that nobody sees.
    bool shown = false;
};

// From now on `listener` hears of each frame just before the next one. Its own time counts for neither.
void TimeFrames(std::function<void(FrameTime)> listener);

} // namespace budgets
