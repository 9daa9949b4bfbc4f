/*
 * Builds routines out of others: without their frame waits, one after another, side by side, or
 * after a delay. The parallel kind shares a counter with its running routines, which each of them
 * lowers when it ends.
 */
#include "framework/dormant/helpers/extend_routines.h"

namespace DiroDA {
namespace {

Routine CountDownAfter(Routine routine, std::shared_ptr<int> running) {
    co_yield routine;
    --*running;
}

// A missing routine stands for a wait of one frame.
Routine::Wait RunOrWaitAFrame(const Routine& routine) {
    return routine ? Routine::Wait(routine) : engine::NextFrame();
}

} // namespace

Routine SkipRoutine(Routine routine) {
    // Steps on past a frame wait at once, and passes other waits on. A routine that waits for
    // frames alone therefore finishes in one step.
    while (routine.MoveNext())
        if (!std::holds_alternative<engine::NextFrame>(routine.Current()))
            co_yield routine.Current();
}

Routine RoutineImmediate(Routine routine) {
    // Drops every wait, even one of seconds, so the routine must be able to end without time
    // passing.
    while (routine.MoveNext()) {
    }
    co_return;
}

ParallelIEnumerator::ParallelIEnumerator(Ref<Component> host, const std::vector<Routine>& routines) : host_(host) {
    for (const Routine& routine : routines)
        if (routine)
            AddIEnumerator(routine);
}

void ParallelIEnumerator::AddIEnumerator(Routine routine) {
    // Counted before the start, since the routine may finish during it.
    ++*running_;
    EngineExtend::StartSkipRoutine(host_, CountDownAfter(routine, running_));
}

engine::WaitWhile ParallelIEnumerator::Wait() const {
    // Captures a copy, so the wait does not depend on the life of this object.
    return {[self = *this] { return self.KeepWaiting(); }};
}

namespace EngineExtend {

RoutineId StartSkipRoutine(Ref<Component> host, Routine routine) {
    return routine ? engine::StartRoutine(*host, SkipRoutine(routine)) : 0;
}

RoutineId StartImmediate(Ref<Component> host, Routine routine) {
    if (!routine) {
        Log::Error("start a null routine");
        return 0;
    }
    return engine::StartRoutine(*host, RoutineImmediate(routine));
}

Routine Merge(Routine first, std::vector<Routine> rest) {
    rest.insert(rest.begin(), first);
    for (const Routine& routine : rest) {
        const Routine::Wait wait = RunOrWaitAFrame(routine);
        co_yield wait;
    }
}

Routine InvokeRoutine(std::function<void()> action, Seconds delay) {
    co_yield delay;
    action();
}

Routine InvokeRepeating(std::function<void()> action, Seconds delay, Seconds repeatRate) {
    // Never ends by itself. With a delay of 2 and a rate of 1 the action runs after about 2, 3 and
    // 4 seconds, and so on.
    for (Seconds wait = delay;; wait = repeatRate) {
        co_yield wait;
        action();
    }
}

RoutineId Invoke(Ref<Component> host, std::function<void()> action, Seconds delay) {
    return engine::StartRoutine(*host, InvokeRoutine(std::move(action), delay));
}

RoutineId InvokeRepeating(Ref<Component> host, std::function<void()> action, Seconds delay, Seconds repeatRate) {
    return engine::StartRoutine(*host, InvokeRepeating(std::move(action), delay, repeatRate));
}

Routine InvokeListSerial(std::vector<std::function<Routine()>> functions) {
    for (const auto& function : functions) {
        // Each function is called only when its turn comes, so it can build on what the earlier
        // routines did.
        const Routine::Wait wait = RunOrWaitAFrame(function());
        co_yield wait;
    }
}

Routine WaitForAll(ParallelIEnumerator routines) {
    const Routine::Wait wait = routines.Wait();
    co_yield wait;
}

} // namespace EngineExtend
} // namespace DiroDA
