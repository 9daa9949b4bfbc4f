#include "framework/logic/timer_events.h"

namespace DiroDA {

void TimerEventUnit::TickTimer(float timeDelta, int stepDelta, const std::type_info& messageType) {
    if (TimerIsEnd())
        return;
    Remain.time -= timeDelta;
    Remain.steps -= stepDelta;
    if (!IsDue())
        return;
    if (TimerEvent) {
        const auto report = [&](const std::exception& failure) {
            Log::Error("[Emit Timer Event Has Exception][MsgT: {0} ][Exception: {1} ]", TypeName(messageType), failure);
        };
        Guard(TimerEvent, report, GuardOrder::RecordFirst);
    }
    if (LoopMode)
        Remain = Length;
}

void TimerEventUnit::Dispose() {
    TimerEvent = nullptr;
    if (const auto message = std::move(TimerEventMsg))
        message->Dispose();
    Length = {};
    LoopMode = false;
}

float TimerEventCore::TimeDeltaPerFrame() {
    return Time::Delta();
}

int TimerEventCore::AddTimeEvent(std::function<void()> callback, TimerLength length, bool loop) {
    if (!callback || length.time < 0 || length.steps < 0)
        return InvalidTimerTokenVal;
    if (!depot_)
        depot_ = std::make_shared<Depot>();
    const auto unit = depot_->GenTokenInst();
    unit->TimerEvent = std::move(callback);
    unit->ConferLength(length);
    unit->LoopMode = loop;
    return unit->Token();
}

void TimerEventCore::EraseTgtTimerEvent(int token) {
    if (const auto depot = depot_) {
        depot->DisposeTgtTokenInst(token);
        if (depot == depot_ && depot->Count() == 0)
            EraseTimerWidget();
    }
}

TimerEventCore::~TimerEventCore() {
    engine::Guard([this] { EraseTimerWidget(); });
}

void TimerEventCore::EraseTimerWidget() {
    if (const auto depot = std::move(depot_))
        depot->EraseDepot();
}

void TimerEventCore::TickPerFrame() {
    if (!depot_)
        return;
    const std::weak_ptr<Depot> onAir = depot_;
    const auto snapshot = depot_->AcquireIterationQueue();
    for (const auto unit : *snapshot) {
        unit->TickTimer(TimeDeltaPerFrame(), StepDeltaPerFrame(), *messageType_);
        // The callback has erased every timer or destroyed the scheduler, so `this` may be gone.
        if (onAir.expired())
            return;
        if (unit->TimerIsEnd())
            depot_->DisposeTgtTokenInst(unit);
    }
    const auto depot = depot_;
    if (depot->Count() == 0)
        EraseTimerWidget();
    // Last, because this frees the callbacks of ended timers, and they may own the scheduler.
    depot->RefundIterationQueue();
}

} // namespace DiroDA
