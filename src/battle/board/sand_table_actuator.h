// Runs the changes of the block board strictly one after another. A task makes its change in its first tick and then
// waits until the screen reports that the motion has ended, or until its time is up.
#pragma once

#include "framework/logic/actuator.h"

namespace DiroDA {

// Carries "the motion has ended" from the screen to the running task.
class BattleSandTableActuatorBridge {
public:
    static engine::Event<>& EndAction();
    static void EndSignal() { EndAction().Invoke(); }
};

class SandTableAbstractTask : public std::enable_shared_from_this<SandTableAbstractTask> {
public:
    float Duration = 0;
    float DurationLeft = 0;
    bool IsDone = false;

    virtual ~SandTableAbstractTask() = default;

    virtual void Skip() {}
    virtual void Tick(float dt) = 0;
    // Returns it to its pool.
    virtual void Discard() = 0;

    void SetDuration(float duration);
    bool IsFirstTick() const { return !ticked_; }
    void TickDuration(float dt);

private:
    bool ticked_ = false;
};

using SandTableTaskPtr = std::shared_ptr<SandTableAbstractTask>;

class BattleSandTableActuator : public SingletonActuatorBaseWidget<BattleSandTableActuator> {
public:
    // Neither touches the queue.
    static void Boot() { BootUpActuator("BattleSandTableActuator"); }
    static void Shut() { ShutOffActuator(); }

    static void Add(SandTableTaskPtr task);
    // Ahead of all that wait.
    static void Insert(SandTableTaskPtr task);
    // Discards the running task and the waiting ones.
    static void Clear();
    static void Skip();

    static void Tick(float dt);
    // Starts the next task and gives it its first tick; false when none waits.
    static bool GetNext(float dt);
    // Starts the next task without a tick, unless one runs.
    static void TryRun();

    static const SandTableTaskPtr& RunningTask();
    static bool IsRunning() { return RunningTask() != nullptr; }

    void OnFrame() override { Tick(Time::Delta()); }
};

} // namespace DiroDA
