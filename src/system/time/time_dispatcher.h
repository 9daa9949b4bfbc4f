#pragma once

#include "system/quality/memory_monitor.h"
#include "system/time/timer_event_objects.h"

namespace DiroDA {

// Calls handlers after a time or a number of frames, once or looping, in scaled time. A timer fires on the first tick
// after its length has run out, so one of N frames fires on tick N + 1. A handler may register and discard timers,
// its own included; one that throws ends its timer.
class TimeDispatcher : public iMemoryEventInterface {
public:
    using Payload = std::shared_ptr<TimerEventObject>;
    // `time` is the age of the current scene.
    using TimerEvent = std::function<void(float time, const Payload& payload)>;

    static constexpr std::uint32_t ErrorUniqueTimerID = 0;

    // The first use makes the scene object that drives the ticks.
    static TimeDispatcher& Instance();
    // Fills the pool.
    void Init();

    static std::uint32_t Timer(TimerEvent eventHandle, Payload timerEvent, Seconds length, bool loopMode);
    static std::uint32_t TimerByFrame(TimerEvent eventHandle, Payload timerEvent, Frames length, bool loopMode);
    // Stops a timer and hands its payload back.
    static Payload Discard(std::uint32_t uniqueID);
    static void Ticker();
    static std::size_t ExecutorCount();

private:
    TimeDispatcher();
};

class TimeDispatcherHelper : public Component {
public:
    void OnFrame() override { TimeDispatcher::Ticker(); }
};

} // namespace DiroDA
