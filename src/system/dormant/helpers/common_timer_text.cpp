/*
 * Formats second counts as clock texts by integer division, and splits a number by a scale.
 */
#include "system/dormant/helpers/common_timer_text.h"

#include "engine/core/format.h"
#include "engine/device/wall_clock.h"

namespace DiroDA {

std::string CommonTimerText::GetText(int seconds) {
    return engine::Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string CommonTimerText::GetMinitAndSecod(int seconds) {
    return engine::Format("{0:D2}:{1:D2}", seconds / 60, seconds % 60);
}

std::string CommonTimerText::GetDayText(std::int64_t /*seconds*/) {
    return engine::WallClock::LocalNow().ToString("yyyy-MM-dd");
}

void CommonTimerText::TrySpliteTime(int totalNum, int scale, int& pre, int& next) {
    // Widened because the lowest int divided by -1 does not fit an int, which would be undefined
    // behaviour in 32-bit arithmetic.
    const std::int64_t total = totalNum;
    pre = scale != 0 ? static_cast<int>(total / scale) : 0;
    next = scale != 0 ? static_cast<int>(total % scale) : totalNum;
}

} // namespace DiroDA
