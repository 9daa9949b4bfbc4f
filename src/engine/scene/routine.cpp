/*
 * Runs coroutines across frames for the components that host them. StartRoutine puts a Run into
 * the scheduler's list and takes its first step; after that the scheduler's systems resume each
 * run whose wait is over. Stopping only marks a run as ended, and the next Resume takes it off the
 * list, so routines may start and stop others while the list is being walked.
 */
#include "engine/scene/routine.h"

#include "engine/scene/frame_loop.h"
#include "engine/scene/scene_object.h"

#include <algorithm>

namespace engine {
namespace {

using Frame = std::coroutine_handle<Routine::promise_type>;

struct Run {
    RoutineId id;
    Ref<Component> host;
    std::vector<Routine> stack; // the innermost last
    Routine::Wait wait;
    int32_t yieldedInFrame = 0;
    bool ended = false;

    // Steps until a routine yields something to wait for. A yielded Routine is pushed and started
    // at once, and when it ends its caller goes on in the same frame. An exception leaves the
    // whole stack, without passing through the callers' bodies.
    void Advance() {
        while (!ended && !stack.empty()) {
            Routine innermost = stack.back();
            if (!innermost.MoveNext()) {
                stack.pop_back();
            } else if (const auto* nested = std::get_if<Routine>(&innermost.Current())) {
                stack.push_back(*nested);
            } else {
                wait = innermost.Current();
                yieldedInFrame = Time::FrameCount();
                return;
            }
        }
        ended = true;
    }

    bool IsDue(Phase phase) {
        if (std::holds_alternative<EndOfFrame>(wait))
            return phase == Phase::EndOfFrame;
        if (phase != Phase::Routines || yieldedInFrame == Time::FrameCount())
            return false;
        // Counts down in place, beginning the frame after the yield: 0.05 seconds at a delta of
        // 0.02 leave 0.03, 0.01 and -0.01, so the routine resumes in the third frame.
        if (auto* seconds = std::get_if<Seconds>(&wait))
            return (seconds->value -= Time::Delta()) <= 0;
        const auto* condition = std::get_if<WaitWhile>(&wait);
        return !condition || !condition->keepWaiting();
    }
};

class Scheduler {
public:
    static Scheduler& Get() {
        static Scheduler scheduler;
        return scheduler;
    }

    std::vector<std::shared_ptr<Run>> runs;
    RoutineId lastId = 0;

private:
    Scheduler() {
        for (const Phase phase : {Phase::Routines, Phase::EndOfFrame})
            FrameLoop::AddSystem(phase, [this, phase] { Resume(phase); });
        // The list is already empty while the coroutine frames are destroyed, so a destructor in
        // them that stops a routine does not touch a list being cleared.
        FrameLoop::AddSystem(Phase::Shutdown, [this] { std::exchange(runs, {}).clear(); });
    }

    void Resume(Phase phase) {
        // The count is taken first, so routines started during the walk wait for the next one. The
        // list may reallocate meanwhile, but `run` stays valid because the list holds shared
        // pointers.
        for (size_t i = 0, count = runs.size(); i < count; ++i) {
            Run& run = *runs[i];
            if (run.ended || !run.host || !run.host->Owner().IsActiveInHierarchy()) {
                run.ended = true;
                continue;
            }
            const auto resume = [&run, phase] {
                if (run.IsDue(phase))
                    run.Advance();
            };
            if (!Guard(resume))
                run.ended = true;
        }
        std::erase_if(runs, [](const auto& run) { return run->ended; });
    }
};

} // namespace

Routine Routine::promise_type::get_return_object() {
    Routine routine;
    // The promise lives inside the coroutine frame, so the last handle destroys the frame instead
    // of deleting the promise.
    routine.promise_.reset(this, [](promise_type* promise) { Frame::from_promise(*promise).destroy(); });
    return routine;
}

std::suspend_always Routine::promise_type::yield_value(const Wait& wait) {
    current = wait;
    return {};
}

bool Routine::MoveNext() {
    const auto promise = promise_; // the body may drop the last other handle
    if (!promise || Frame::from_promise(*promise).done())
        return false;
    Frame::from_promise(*promise).resume();
    // The exchange lets an exception out once; later calls find the coroutine done and return
    // false.
    if (promise->failure)
        std::rethrow_exception(std::exchange(promise->failure, nullptr));
    return !Frame::from_promise(*promise).done();
}

const Routine::Wait& Routine::Current() const {
    return Require(promise_).current;
}

RoutineId StartRoutine(Component& host, Routine routine) {
    Scheduler& scheduler = Scheduler::Get();
    const auto run = std::make_shared<Run>(Run{++scheduler.lastId, host, {std::move(routine)}});
    // Listed before its first step, so that the body can already stop it through its host.
    scheduler.runs.push_back(run);
    if (!Guard([&run] { run->Advance(); }))
        run->ended = true;
    return run->id;
}

void StopRoutine(RoutineId id) {
    for (const auto& run : Scheduler::Get().runs)
        run->ended = run->ended || run->id == id;
}

void StopAllRoutines(const Component& host) {
    // Compares handles, not targets, so it also works for a host that has been retired.
    for (const auto& run : Scheduler::Get().runs)
        run->ended = run->ended || run->host.GetHandle() == host.GetHandle();
}

bool IsRoutineRunning(RoutineId id) {
    return std::ranges::any_of(Scheduler::Get().runs,
                               [id](const auto& run) { return run->id == id && !run->ended && run->host; });
}

} // namespace engine
