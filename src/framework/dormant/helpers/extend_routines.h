// The EngineExtend helpers that start, delay, repeat and combine routines, and the two wrappers that hurry one along.
#pragma once

#include "engine/scene/routine.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

using engine::Routine;
using engine::RoutineId;

// Neither ever returns for a routine that polls for something which only a later frame brings.
// Passes over the steps that only wait for the next frame.
Routine SkipRoutine(Routine routine);
// Runs to the end in its first step and ignores every yield, nested routines included.
Routine RoutineImmediate(Routine routine);

// Starts routines side by side on a host and tells when all have ended.
class ParallelIEnumerator {
public:
    // Empty routines are left out.
    explicit ParallelIEnumerator(Ref<Component> host, const std::vector<Routine>& routines = {});

    void AddIEnumerator(Routine routine);
    bool KeepWaiting() const { return *running_ > 0; }
    // For co_yield.
    engine::WaitWhile Wait() const;

private:
    Ref<Component> host_;
    std::shared_ptr<int> running_ = std::make_shared<int>(0);
};

namespace EngineExtend {

// Both give 0 for an empty routine.
RoutineId StartSkipRoutine(Ref<Component> host, Routine routine);
RoutineId StartImmediate(Ref<Component> host, Routine routine);

Routine Merge(Routine first, std::vector<Routine> rest);

Routine InvokeRoutine(std::function<void()> action, Seconds delay);
Routine InvokeRepeating(std::function<void()> action, Seconds delay, Seconds repeatRate);
RoutineId Invoke(Ref<Component> host, std::function<void()> action, Seconds delay);
RoutineId InvokeRepeating(Ref<Component> host, std::function<void()> action, Seconds delay, Seconds repeatRate);

// Calls each function when the routine of the one before it has ended.
Routine InvokeListSerial(std::vector<std::function<Routine()>> functions);

Routine WaitForAll(ParallelIEnumerator routines);

// Calls every function now. A single routine is returned unstarted; several are started on the host, and the result
// waits for them all.
template <class... Params, class... Args>
Routine InvokeListParallel(const std::vector<std::function<Routine(Params...)>>& functions, Ref<Component> host,
                           const Args&... args) {
    std::vector<Routine> routines;
    for (const auto& function : functions)
        routines.push_back(function(args...));
    if (routines.size() > 1)
        return WaitForAll(ParallelIEnumerator(host, routines));
    return routines.empty() ? Routine() : routines.front();
}

} // namespace EngineExtend
} // namespace DiroDA
