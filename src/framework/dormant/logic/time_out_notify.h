// A count-down whose length is fixed, or drawn from a range each time that it restarts. Its owner ticks it.
#pragma once

#include "engine/core/numbers.h"
#include "framework/core/vi_random.h"

namespace DiroDA {

class TimeOutNotify {
public:
    TimeOutNotify() = default;
    explicit TimeOutNotify(float time) { SetTime(time); }
    TimeOutNotify(float min, float max) { SetTime(min, max); }

    void SetTime(float time) { SetTime(time, time); }
    void SetTime(float min, float max) {
        min_ = std::min(min, max);
        max_ = std::max(min, max);
        Recovery();
    }
    void Recovery() { remain_ = engine::Approximately(min_, max_) ? min_ : ViRandom::Value(min_, max_); }
    void Tick(float delta) { remain_ -= delta; }
    bool TimeOut() const { return remain_ <= 0; }

    float TimeMin() const { return min_; }
    float TimeMax() const { return max_; }
    float TimeOutRemain() const { return remain_; }

private:
    float min_ = 0;
    float max_ = 0;
    float remain_ = 0;
};

} // namespace DiroDA
