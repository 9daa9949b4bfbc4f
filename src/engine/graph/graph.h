// A state machine on a scene object: named states, each with a list of actions and with transitions by event name. It
// enters its first state whenever it is enabled and leaves its state when disabled. Events are handled inside the
// sending call, and an action may stop, and even restart, the graph that is running it.
#pragma once

#include "engine/graph/graph_action.h"
#include "engine/scene/component.h"

namespace engine {

class Graph : public Component {
public:
    // Sent once when all actions of the state have finished.
    static constexpr std::string_view FinishedEvent = "FINISHED";

    const std::string& GraphName() const { return name_; }
    GraphVariables& Variables() { return variables_; }
    Ref<SceneObject> ActionOwner() const;
    // Empty while the graph is not running.
    std::string ActiveStateName() const;

    // The state's own transitions come before those of the whole graph. An event without a transition is dropped, and
    // so is one that arrives while another's transition is waiting for the running action to return.
    void SendEvent(std::string_view event);

    void Describe(FieldList& fields) override;
    void OnTemplateRead() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    struct Transition {
        std::string event;
        size_t target;
    };

    struct State {
        std::string name;
        std::vector<std::unique_ptr<GraphAction>> actions;
        std::vector<Transition> transitions;
    };

    friend class GraphAction;
    using Step = void (GraphAction::*)();

    void Build();
    std::vector<Transition> ReadTransitions(const Value& source) const;
    std::unique_ptr<GraphAction> ReadAction(const Value& source, const std::string& stateName);

    bool IsCallerStale() const { return callerRun_ != 0 && callerRun_ != run_; }
    void Offer(std::string_view event);
    // These four tell whether the graph is still in the run in which they were called.
    bool Call(GraphAction& action, Step step);
    bool RunActions(Step step);
    bool EnterState(State& state);
    bool LeaveState();
    void Update(Step step);
    void TakeTransitions();

    std::string name_;
    Ref<SceneObject> actionOwner_;
    GraphVariables variables_;
    // Shared by all clones, each of which builds its own states from them when it first starts.
    std::shared_ptr<const Value> transitionSource_;
    std::shared_ptr<const Value> stateSource_;

    std::vector<Transition> transitions_;
    std::vector<State> states_;
    State* state_ = nullptr;
    State* lastEntered_ = nullptr;
    State* next_ = nullptr;
    bool finishOffered_ = false;
    // Counts up at each start and stop, so that a call can tell that the graph changed under it.
    uint64_t run_ = 1;
    // The run in which the innermost running action was called; 0 when none is running.
    uint64_t callerRun_ = 0;
};

} // namespace engine
