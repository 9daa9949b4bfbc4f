/*
 * Runs the queued callables of one flow stage, a tick at a time. Add checks cells and files them
 * into groups; DoExecute then carries the node from entering through looping to leaving, while
 * each cell remembers whether it has completed. A stop request only sets the mark, the callback
 * and perhaps the state, and leaves the exit work to DoExecute. BootUp has to come before a rerun,
 * as completed cells are otherwise skipped.
 */
#include "framework/logic/logic_node.h"

#include "engine/core/text.h"

namespace DiroDA {
namespace {

const char* FailureTitle(LogicNodeActionCell::InvokeTag kind) {
    if (kind == LogicNodeActionCell::InvokeTag::ActionOnce)
        return "*[Exec Node Action Exception][Once Mode]*";
    if (kind == LogicNodeActionCell::InvokeTag::ActionLoop)
        return "*[Exec Node Action Exception][Loop Mode]*";
    return "*[Exec Node Func Exception]*";
}

} // namespace

LogicNodeActionCell::LogicNodeActionCell(LogicAction nodeAction, std::string actionTag, bool actionIsLoop)
    : tag_(std::move(actionTag)), kind_(actionIsLoop ? InvokeTag::ActionLoop : InvokeTag::ActionOnce),
      action_(std::move(nodeAction)) {}

LogicNodeActionCell::LogicNodeActionCell(LogicCondition nodeFunc, std::string actionTag)
    : tag_(std::move(actionTag)), kind_(InvokeTag::Func), condition_(std::move(nodeFunc)) {}

void LogicNodeActionCell::DoExecute() {
    if (complete_)
        return;
    // Set before the call, so a one-shot action or a condition that throws still completes, while
    // a loop action never does. A condition that returns false overwrites it and is asked again on
    // the next execution.
    bool done = kind_ != InvokeTag::ActionLoop;
    const auto run = [&] {
        if (kind_ == InvokeTag::Func)
            done = condition_();
        else
            action_();
    };
    Guard(run, [this](const std::exception& failure) {
        Log::Error("{0}[Tag: {1} ][InvokeTag: {2} ][EX: {3} ]", FailureTitle(kind_), tag_, kind_, failure);
    });
    complete_ = done;
}

const char* LogicCellRequest::AddError() const {
    return IsFunc() ? "Add Func Error" : "Add Action Error";
}

const char* LogicCellRequest::QueueError() const {
    if (queue == LogicQueue::Enter)
        return IsFunc() ? "Add Node Func To Enter Queue Error" : "Add Node Action To Enter Queue Error";
    if (queue == LogicQueue::Loop)
        return IsFunc() ? "Add Node Func To Loop Queue Error" : "Add Node Action To Loop Queue Error";
    return IsFunc() ? "Add Node Func To Exit Queue Error" : "Add Node Action To Exit Queue Error";
}

void LogicNodeActuator::Add(LogicCellRequest request) {
    const std::string& actionTag = request.cell.ActionTag();
    if (engine::IsBlank(actionTag)) {
        Log::Error("*[{0}][Tag Is NULL]*[Toke: {1} ][Tag: {2} ]", request.AddError(), token_, tag_);
    } else if (!request.cell.HasCallable()) {
        Log::Error("*[{0}][{1}]*[Toke: {2} ][Tag: {3} ][ActionTag: {4} ]", request.AddError(),
                   request.IsFunc() ? "Func Is NULL" : "Action Is NULL", token_, tag_, actionTag);
    } else {
        auto& groups = QueueOf(request.queue).groups;
        // The first cell needs a group even without singleStep: A and B added without it, then C
        // with it, give {A, B} and {C}.
        if (request.singleStep || groups.empty())
            groups.emplace_back();
        groups.back().push_back(std::make_shared<LogicNodeActionCell>(std::move(request.cell)));
        return;
    }
    Log::Error("*[{0}]*[Arg Has Error][Token: {1} + ][Tag: {2} + ]", request.QueueError(), token_, tag_);
}

void LogicNodeActuator::AddNodeActionToEnterQueue(LogicAction action, std::string tag, bool singleStep) {
    Add({LogicQueue::Enter, {std::move(action), std::move(tag), false}, singleStep});
}

void LogicNodeActuator::AddNodeFuncToEnterQueue(LogicCondition func, std::string tag, bool singleStep) {
    Add({LogicQueue::Enter, {std::move(func), std::move(tag)}, singleStep});
}

void LogicNodeActuator::AddNodeActionToLoopQueue(LogicAction action, std::string tag, bool loopTask) {
    Add({LogicQueue::Loop, {std::move(action), std::move(tag), loopTask}});
}

void LogicNodeActuator::AddNodeFuncToLoopQueue(LogicCondition func, std::string tag) {
    Add({LogicQueue::Loop, {std::move(func), std::move(tag)}});
}

void LogicNodeActuator::AddNodeActionToExitQueue(LogicAction action, std::string tag, bool singleStep) {
    Add({LogicQueue::Exit, {std::move(action), std::move(tag), false}, singleStep});
}

void LogicNodeActuator::AddNodeFuncToExitQueue(LogicCondition func, std::string tag, bool singleStep) {
    Add({LogicQueue::Exit, {std::move(func), std::move(tag)}, singleStep});
}

void LogicNodeActuator::BootUp() {
    exitEvent_ = nullptr;
    exitMarked_ = false;
    for (Queue& queue : queues_) {
        queue.current = 0;
        for (const Group& group : queue.groups)
            for (const auto& cell : group)
                cell->BootUp();
    }
}

void LogicNodeActuator::ReqStopLogicNode(LogicAction exitEvent) {
    exitEvent_ = std::move(exitEvent);
    exitMarked_ = true;
    // A node still entering keeps its state here, and DoExecute reads the mark when the enter
    // queue ends.
    if (state_ == NodeActuatorState::StateLoop)
        state_ = NodeActuatorState::StateExit;
}

// Discards a waiting exit event without running it, but keeps the cells so that the node can be
// started again.
void LogicNodeActuator::ShutOff() {
    state_ = NodeActuatorState::Ready;
    BootUp();
}

void LogicNodeActuator::DoExecute() {
    using enum NodeActuatorState;
    // The loop or exit queue starts in the same tick in which entering ends. A stop requested by a
    // loop cell lets the remaining loop cells run, and the exit queue begins one tick later.
    if (state_ == StateEnter && Advance(QueueOf(LogicQueue::Enter)))
        state_ = exitMarked_ ? StateExit : StateLoop;
    if (state_ == StateLoop)
        for (std::size_t i = 0; const auto cell = QueueOf(LogicQueue::Loop).CellAt(i); ++i)
            cell->DoExecute();
    else if (state_ == StateExit && Advance(QueueOf(LogicQueue::Exit)))
        EndExit();
}

// Cells are fetched one at a time because a running cell may add cells or dispose of them all.
std::shared_ptr<LogicNodeActionCell> LogicNodeActuator::Queue::CellAt(std::size_t index) const {
    // The shared pointer keeps a running cell alive when it disposes of the queues, and null past
    // the end stops the caller's loop.
    return current < groups.size() && index < groups[current].size() ? groups[current][index] : nullptr;
}

// Runs the current group as far as it goes, and tells whether the whole queue is done.
bool LogicNodeActuator::Advance(Queue& queue) {
    for (std::size_t i = 0; const auto cell = queue.CellAt(i); ++i) {
        cell->DoExecute();
        // Later cells of the group wait for this one; on the next tick the completed cells before
        // it return at once.
        if (!cell->ActionIsComplete())
            return false;
    }
    // The clamp lets an empty or just disposed queue count as done: min(0 + 1, 0) is 0, equal to
    // its size. With two groups the first pass gives 1, not done, and the second gives 2, done.
    queue.current = std::min(queue.current + 1, queue.groups.size());
    return queue.current == queue.groups.size();
}

void LogicNodeActuator::EndExit() {
    // The state stays StateExit, so further ticks come here again; taking the event out first
    // makes it run only once.
    if (const LogicAction exitEvent = std::exchange(exitEvent_, nullptr)) {
        Guard(exitEvent, [this](const std::exception&) {
            Log::Error("*[State Exit Has Exception][Exit Event Is NULL]*[Toke: {0} ][Tag: {1} ]", token_, tag_);
        });
    }
}

} // namespace DiroDA
