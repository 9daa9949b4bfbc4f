#include "engine/graph/graph.h"

#include "engine/scene/scene_object.h"

namespace engine {
namespace {

// More transitions than this in one call can only be a loop that never waits.
constexpr int LongestChain = 1000;

} // namespace

Ref<SceneObject> Graph::ActionOwner() const {
    return actionOwner_.IsSet() ? actionOwner_ : Ref<SceneObject>(Owner());
}

std::string Graph::ActiveStateName() const {
    return state_ ? state_->name : "";
}

void Graph::SendEvent(std::string_view event) {
    Offer(event);
    // Otherwise an action is running, and whoever called it takes the transition.
    if (callerRun_ != run_)
        TakeTransitions();
}

void Graph::OnEnable() {
    if (states_.empty())
        Build();
    ++run_;
    next_ = &states_.front();
    TakeTransitions();
}

void Graph::OnDisable() {
    ++run_;
    next_ = nullptr;
    LeaveState();
}

void Graph::OnFrame() {
    Update(&GraphAction::OnUpdate);
}

void Graph::OnLateFrame() {
    Update(&GraphAction::OnLateUpdate);
}

void Graph::Update(Step step) {
    if (state_ && RunActions(step))
        TakeTransitions();
}

void Graph::Offer(std::string_view event) {
    if (!state_ || next_)
        return;
    for (const auto* transitions : {&state_->transitions, &transitions_}) {
        const auto found = std::ranges::find(*transitions, event, &Transition::event);
        if (found != transitions->end()) {
            next_ = &states_[found->target];
            return;
        }
    }
}

// An action that throws counts as finished, so that the graph goes on.
bool Graph::Call(GraphAction& action, Step step) {
    const uint64_t run = run_;
    const uint64_t outer = std::exchange(callerRun_, run);
    if (!Guard([&] { (action.*step)(); }))
        action.Finish();
    callerRun_ = outer;
    return run == run_;
}

bool Graph::RunActions(Step step) {
    bool allFinished = true;
    for (const auto& action : state_->actions) {
        if (next_)
            return true;
        action->entered_ = true;
        if (!action->finished_ && !Call(*action, step))
            return false;
        allFinished = allFinished && action->finished_;
    }
    if (allFinished && !std::exchange(finishOffered_, true))
        Offer(FinishedEvent);
    return true;
}

bool Graph::EnterState(State& state) {
    state_ = &state;
    lastEntered_ = &state;
    finishOffered_ = false;
    for (const auto& action : state.actions)
        action->finished_ = false;
    return RunActions(&GraphAction::OnEnter);
}

// If an exit step stops the graph, this is entered again and runs the exit steps that are left.
bool Graph::LeaveState() {
    state_ = nullptr;
    if (!lastEntered_)
        return true;
    for (const auto& action : lastEntered_->actions)
        if (std::exchange(action->entered_, false) && !Call(*action, &GraphAction::OnExit))
            return false;
    return true;
}

void Graph::TakeTransitions() {
    for (int taken = 0; next_; ++taken) {
        State& target = *std::exchange(next_, nullptr);
        if (taken == LongestChain) {
            Log::Error("The graph '{0}' on {1} loops without waiting and was halted in the state '{2}'", name_,
                       Owner().Path(), ActiveStateName());
            return;
        }
        if (!LeaveState() || !EnterState(target))
            return;
    }
}

} // namespace engine
