// Turns the millisecond counts that servers send into times.
#pragma once

#include "engine/device/date_time.h"

namespace DiroDA {

struct TimeUtil {
    static engine::DateTime FromUnixMilliseconds(int64_t milliseconds) {
        return engine::DateTime::UnixEpoch().AddMilliseconds(static_cast<double>(milliseconds));
    }
};

} // namespace DiroDA
