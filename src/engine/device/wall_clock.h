// The date and time of day. It follows the system's clock until it is set by hand, which is how tests and scripted
// runs cross midnight or wait three hours. Safe to read from any thread.
#pragma once

#include "engine/device/date_time.h"

namespace engine::WallClock {

DateTime UtcNow();
DateTime LocalNow();

// From now on the clock stands at `utc` and moves only through Advance.
void Set(DateTime utc);
void Advance(TimeSpan span);

} // namespace engine::WallClock
