/*
 * Holds one running task and a queue of waiting ones, and gives each frame's time to the running
 * task alone. A task that sets IsDone stays in place until the next tick, which discards it and
 * starts its successor at once.
 */
#include "battle/board/sand_table_actuator.h"

#include <deque>

namespace DiroDA {
namespace {

struct Tasks {
    std::deque<SandTableTaskPtr> waiting;
    SandTableTaskPtr running;
};

Tasks& TaskList() {
    static Tasks tasks;
    return tasks;
}

// Makes the first waiting task the running one; false when none waits.
bool StartNext() {
    Tasks& tasks = TaskList();
    if (tasks.waiting.empty())
        return false;
    tasks.running = tasks.waiting.front();
    tasks.waiting.pop_front();
    return true;
}

void DiscardRunning() {
    // The slot is emptied before Discard runs, so the task is no longer the running one when it
    // returns to its pool.
    if (const SandTableTaskPtr task = std::exchange(TaskList().running, nullptr))
        task->Discard();
}

} // namespace

engine::Event<>& BattleSandTableActuatorBridge::EndAction() {
    static engine::Event<> listeners;
    return listeners;
}

void SandTableAbstractTask::SetDuration(float duration) {
    Duration = duration;
    DurationLeft = duration;
    ticked_ = false;
}

void SandTableAbstractTask::TickDuration(float dt) {
    ticked_ = true;
    DurationLeft -= dt;
    // Zero is not yet the end: a task whose time is used up exactly needs one more tick.
    if (DurationLeft < 0)
        IsDone = true;
}

void BattleSandTableActuator::Add(SandTableTaskPtr task) {
    TaskList().waiting.push_back(std::move(task));
}

void BattleSandTableActuator::Insert(SandTableTaskPtr task) {
    TaskList().waiting.push_front(std::move(task));
}

void BattleSandTableActuator::Clear() {
    DiscardRunning();
    for (const SandTableTaskPtr& task : std::exchange(TaskList().waiting, {}))
        task->Discard();
}

void BattleSandTableActuator::Skip() {
    if (const SandTableTaskPtr task = RunningTask())
        task->Skip();
}

void BattleSandTableActuator::Tick(float dt) {
    // While time stands still nothing happens, not even the change to the next task.
    if (dt == 0)
        return;
    // Holding a copy of the pointer keeps the task alive even if its own tick empties the slot.
    if (const SandTableTaskPtr task = RunningTask(); task && !task->IsDone) {
        task->Tick(dt);
        return;
    }
    DiscardRunning();
    GetNext(dt);
}

bool BattleSandTableActuator::GetNext(float dt) {
    if (!StartNext())
        return false;
    const SandTableTaskPtr task = RunningTask();
    task->Tick(dt);
    return true;
}

void BattleSandTableActuator::TryRun() {
    if (!IsRunning())
        StartNext();
}

const SandTableTaskPtr& BattleSandTableActuator::RunningTask() {
    return TaskList().running;
}

} // namespace DiroDA
