// A logic node is one stage of a scripted flow: what to do on entering, in every frame, and on leaving. The enter and
// exit queues are lists of groups, of which one runs per tick; the loop queue runs all its unfinished cells every tick.
// A node does not tick itself: its main-logic actuator does.
#pragma once

#include "framework/foundation/vocabulary.h"

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace DiroDA {

using LogicAction = std::function<void()>;
using LogicCondition = std::function<bool()>;

class LogicNodeActionCell {
public:
    ENGINE_MEMBER_ENUM(InvokeTag, int8_t, ActionOnce, ActionLoop, Func);

    LogicNodeActionCell(LogicAction nodeAction, std::string actionTag, bool actionIsLoop);
    LogicNodeActionCell(LogicCondition nodeFunc, std::string actionTag);

    const std::string& ActionTag() const { return tag_; }
    bool ActionIsComplete() const { return complete_; }
    InvokeTag InvokeTagVal() const { return kind_; }
    bool HasCallable() const { return action_ || condition_; }

    void BootUp() { complete_ = false; }
    void MarkToStd() { complete_ = false; }
    // A failure is logged and completes the cell, unless it is a loop action.
    void DoExecute();

private:
    std::string tag_;
    InvokeTag kind_;
    LogicAction action_;
    LogicCondition condition_;
    bool complete_ = false;
};

ENGINE_ENUM(LogicQueue, int8_t, Enter, Loop, Exit);

// A cell on its way into a queue.
struct LogicCellRequest {
    LogicQueue queue;
    LogicNodeActionCell cell;
    // Opens a new group; otherwise the cell joins the last one.
    bool singleStep = false;

    bool IsFunc() const { return cell.InvokeTagVal() == LogicNodeActionCell::InvokeTag::Func; }
    // The titles of the two log lines that a refused request gives.
    const char* AddError() const;
    const char* QueueError() const;
};

class LogicNodeActuator {
public:
    ENGINE_MEMBER_ENUM(NodeActuatorState, int32_t, Ready, StateEnter, StateLoop, StateExit, MAX);

    LogicNodeActuator(int token, std::string tag) : token_(token), tag_(std::move(tag)) {}

    int NodeActuatorToken() const { return token_; }
    const std::string& NodeActuatorTag() const { return tag_; }
    NodeActuatorState OnAirState() const { return state_; }

    // Refuses, with two error lines, a cell with a blank tag or without a callable.
    void Add(LogicCellRequest request);
    void AddNodeActionToEnterQueue(LogicAction action, std::string tag, bool singleStep);
    void AddNodeFuncToEnterQueue(LogicCondition func, std::string tag, bool singleStep);
    void AddNodeActionToLoopQueue(LogicAction action, std::string tag, bool loopTask);
    void AddNodeFuncToLoopQueue(LogicCondition func, std::string tag);
    void AddNodeActionToExitQueue(LogicAction action, std::string tag, bool singleStep);
    void AddNodeFuncToExitQueue(LogicCondition func, std::string tag, bool singleStep);

    // Readies the node for a new run without changing its state.
    void BootUp();
    void ReqStartLogicNode() { state_ = NodeActuatorState::StateEnter; }
    // A node that is still entering finishes that first and skips its loop. `exitEvent` runs when the exit has ended.
    void ReqStopLogicNode(LogicAction exitEvent);
    void ShutOff();
    void DoExecute();
    // Drops every cell. The node's own actions and exit callback may call it.
    void Dispose() { queues_ = {}; }

private:
    using Group = std::vector<std::shared_ptr<LogicNodeActionCell>>;
    struct Queue {
        std::vector<Group> groups;
        std::size_t current = 0;

        std::shared_ptr<LogicNodeActionCell> CellAt(std::size_t index) const;
    };

    Queue& QueueOf(LogicQueue queue) { return queues_[static_cast<std::size_t>(queue)]; }
    static bool Advance(Queue& queue);
    void EndExit();

    int token_;
    std::string tag_;
    NodeActuatorState state_ = NodeActuatorState::Ready;
    std::array<Queue, 3> queues_;
    bool exitMarked_ = false;
    LogicAction exitEvent_;
};

} // namespace DiroDA
