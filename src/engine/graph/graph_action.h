// One step of a graph's state. An action is entered with its state, updated each frame until it finishes, and told
// when the state is left. Its settings are the fields that Describe lists, usually GraphVars.
#pragma once

#include "engine/graph/graph_var.h"

#include <functional>

namespace engine {

class Graph;

class GraphAction {
public:
    virtual ~GraphAction() = default;

    virtual void Describe(FieldList&) {}
    // The name under which the action's type is registered.
    virtual std::string ToString() const { return type_; }

    Graph& OwnGraph() const;
    // The object for which the graph works: the one that carries it, unless the graph names another.
    Ref<SceneObject> Owner() const;
    const std::string& GraphName() const;
    const std::string& StateName() const { return stateName_; }
    bool IsFinished() const { return finished_; }

protected:
    virtual void OnEnter() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnExit() {}

    // Both do nothing once the action has stopped its own graph, even if the graph was started again since.
    void Finish();
    // A transition is taken when the running step has returned, and the state's later actions are then skipped.
    void SendEvent(std::string_view event);

private:
    friend class Graph;

    Graph* graph_ = nullptr;
    std::string type_;
    std::string stateName_;
    bool entered_ = false;
    bool finished_ = false;
};

// The actions that content may name.
namespace GraphActions {

using Factory = std::function<std::unique_ptr<GraphAction>()>;

void Register(std::string name, Factory factory);
// Null for an unknown name.
std::unique_ptr<GraphAction> Create(std::string_view name);

template <std::derived_from<GraphAction> T>
void Register(std::string name = TypeName<T>()) {
    Register(std::move(name), [] { return std::make_unique<T>(); });
}

} // namespace GraphActions
} // namespace engine
