// A small scheduler that its owner ticks once per frame. Each timer waits some seconds of scaled frame time or some
// ticks, calls its callback, and then ends or starts over. A callback may erase timers, or destroy the whole scheduler.
#pragma once

#include <functional>
#include <limits>
#include <memory>

#include "framework/foundation/token_depot.h"

namespace DiroDA {

class TimerEventMsgBase {
public:
    virtual ~TimerEventMsgBase() = default;
    virtual void Dispose() {}
};

// Either Seconds or Frames; the other count stays at a maximum that never runs out.
struct TimerLength {
    TimerLength() = default;
    TimerLength(Seconds length) : time(length.value) {}
    TimerLength(Frames length) : steps(length.value) {}

    float time = std::numeric_limits<float>::max();
    int steps = std::numeric_limits<int>::max();
};

class TimerEventUnit : public DepotTokenInstBase {
public:
    void ConferLength(TimerLength length) { Length = Remain = length; }
    // `messageType` names the message class in the line written when the callback fails.
    void TickTimer(float timeDelta, int stepDelta, const std::type_info& messageType);
    bool TimerIsEnd() const { return !LoopMode && IsDue(); }
    // Removing a timer from its scheduler does not call this.
    void Dispose();

    std::function<void()> TimerEvent;
    std::shared_ptr<TimerEventMsgBase> TimerEventMsg;
    TimerLength Length;
    TimerLength Remain;
    bool LoopMode = false;

private:
    bool IsDue() const { return Remain.time <= 0 || Remain.steps < 1; }
};

class TimerEventCore {
public:
    using Depot = TokenInstDepotWidget<TimerEventUnit>;
    static constexpr int InvalidTimerTokenVal = 0;

    explicit TimerEventCore(const std::type_info& messageType) : messageType_(&messageType) {}
    TimerEventCore(const TimerEventCore&) = delete;
    TimerEventCore& operator=(const TimerEventCore&) = delete;
    virtual ~TimerEventCore();

    // Gives the timer's token, or 0 for a missing callback or a negative length. A one-shot timer of length 0 never
    // fires.
    int AddTimeEvent(std::function<void()> callback, TimerLength length, bool loop = false);
    void EraseTgtTimerEvent(int token);
    void EraseTimerWidget();
    void TickPerFrame();

    // Null while there is no timer.
    const Depot* OnAirTimerEventDepot() const { return depot_.get(); }

    virtual float TimeDeltaPerFrame();
    virtual int StepDeltaPerFrame() { return 1; }

private:
    const std::type_info* messageType_;
    std::shared_ptr<Depot> depot_;
};

// Adds timers that hand a message to their callback. TimerEventMsgT derives from TimerEventMsgBase.
template <class TimerEventMsgT = TimerEventMsgBase>
class TimerEventBaseWidget : public TimerEventCore {
public:
    using Message = std::shared_ptr<TimerEventMsgT>;
    using Callback = std::function<void(const Message&)>;

    TimerEventBaseWidget() : TimerEventCore(typeid(TimerEventMsgT)) {}

    using TimerEventCore::AddTimeEvent;
    int AddTimeEvent(Callback callback, Message message, TimerLength length, bool loop = false) {
        if (!callback)
            return InvalidTimerTokenVal;
        const int token = AddTimeEvent([callback = std::move(callback), message] { callback(message); }, length, loop);
        if (token != InvalidTimerTokenVal)
            OnAirTimerEventDepot()->ObtainTgtTokenInst(token)->TimerEventMsg = std::move(message);
        return token;
    }
};

} // namespace DiroDA
