/*
 * Both clocks rest on one atomic tick count, which holds either a time set by hand or a marker
 * that sends UtcNow to the system's clock.
 */
#include "engine/device/wall_clock.h"

#include <atomic>
#include <chrono>

namespace engine::WallClock {
namespace {

constexpr std::int64_t FollowSystem = -1;
constinit std::atomic<std::int64_t> manualTicks = FollowSystem;

} // namespace

DateTime UtcNow() {
    if (const std::int64_t ticks = manualTicks; ticks != FollowSystem)
        return DateTime(ticks);
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, TimeSpan::TicksPerSecond>>;
    const auto sinceEpoch = std::chrono::duration_cast<Ticks>(std::chrono::system_clock::now().time_since_epoch());
    return DateTime::UnixEpoch() + TimeSpan(sinceEpoch.count());
}

DateTime LocalNow() {
    return UtcNow().ToLocalTime();
}

void Set(DateTime utc) {
    manualTicks = utc.Ticks();
}

void Advance(TimeSpan span) {
    // The first call also stops a clock that still followed the system.
    Set(UtcNow() + span);
}

} // namespace engine::WallClock
