// Work that is spread over frames, written as a coroutine that returns Routine:
//
//     Routine Blink() { Hide(); co_yield Seconds(0.2f); Show(); }
//     StartRoutine(*this, Blink());
//
// Take parameters by value and use no capturing lambda as a routine: both would be gone when it resumes.
#pragma once

#include "engine/core/time.h"
#include "engine/scene/component.h"

#include <coroutine>
#include <variant>

namespace engine {

struct NextFrame {};
struct EndOfFrame {};

// Asked once a frame; the routine goes on when the answer is false.
struct WaitWhile {
    std::function<bool()> keepWaiting;
};

// Copies are handles to the same work.
class Routine {
public:
    struct promise_type;
    // Seconds are scaled time, and a yielded routine runs to its end first.
    using Wait = std::variant<NextFrame, EndOfFrame, Seconds, WaitWhile, Routine>;

    Routine() = default;
    explicit operator bool() const { return promise_ != nullptr; }

    // Runs to the next yield; false once the routine has ended. An exception from its body comes out here.
    bool MoveNext();
    // What it yielded last.
    const Wait& Current() const;

private:
    std::shared_ptr<promise_type> promise_;
};

struct Routine::promise_type {
    Routine get_return_object();
    std::suspend_always initial_suspend() { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    std::suspend_always yield_value(const Wait& wait);
    void return_void() {}
    void unhandled_exception() { failure = std::current_exception(); }

    Wait current;
    std::exception_ptr failure;
};

// 0 names no routine.
using RoutineId = uint32_t;

// Runs the first step at once. The routine ends with an exception, which is logged, and when its host is destroyed or
// the host's object is found inactive.
RoutineId StartRoutine(Component& host, Routine routine);
void StopRoutine(RoutineId id);
void StopAllRoutines(const Component& host);
bool IsRoutineRunning(RoutineId id);

} // namespace engine
