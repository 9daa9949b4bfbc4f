#pragma once

#include <cstdint>
#include <string>

namespace DiroDA {

// Countdown and date texts.
struct CommonTimerText {
    // 3725 is "01:02:05".
    static std::string GetText(int seconds);
    // 3725 is "62:05".
    static std::string GetMinitAndSecod(int seconds);
    // Today's local date, whatever the argument.
    static std::string GetDayText(std::int64_t seconds);
    // Quotient and remainder; a scale of 0 leaves everything in `next`.
    static void TrySpliteTime(int totalNum, int scale, int& pre, int& next);
};

} // namespace DiroDA
