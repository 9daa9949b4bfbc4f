/*
 * Links actions to the graph that runs them and keeps the table from action names to factories.
 * While a graph is built, a binding scope tells each GraphVar whose variables to attach to; later
 * the action reaches its graph through `graph_`.
 */
#include "engine/graph/graph_action.h"

#include "engine/core/guard.h"
#include "engine/graph/graph.h"

#include <map>

namespace engine {
namespace {

// One per thread, and null outside a GraphBindingScope.
constinit thread_local GraphVariables* bindingVariables = nullptr;

std::map<std::string, GraphActions::Factory, std::less<>>& Factories() {
    static std::map<std::string, GraphActions::Factory, std::less<>> factories;
    return factories;
}

} // namespace

// Remembers the outer scope's variables, so scopes may nest but must end in reverse order.
GraphBindingScope::GraphBindingScope(GraphVariables& variables) : outer_(std::exchange(bindingVariables, &variables)) {}

GraphBindingScope::~GraphBindingScope() {
    bindingVariables = outer_;
}

GraphVariables& GraphBindingScope::Current() {
    return Require(bindingVariables);
}

Graph& GraphAction::OwnGraph() const {
    return Require(graph_);
}

Ref<SceneObject> GraphAction::Owner() const {
    return OwnGraph().ActionOwner();
}

const std::string& GraphAction::GraphName() const {
    return OwnGraph().GraphName();
}

// Called in run 3, an action that stops and restarts its graph finds it in run 5, and this is
// ignored.
void GraphAction::Finish() {
    if (!OwnGraph().IsCallerStale())
        finished_ = true;
}

void GraphAction::SendEvent(std::string_view event) {
    if (!OwnGraph().IsCallerStale())
        OwnGraph().SendEvent(event);
}

void GraphActions::Register(std::string name, Factory factory) {
    // A second factory under the same name replaces the first.
    Factories()[std::move(name)] = std::move(factory);
}

std::unique_ptr<GraphAction> GraphActions::Create(std::string_view name) {
    const auto found = Factories().find(name);
    return found != Factories().end() ? found->second() : nullptr;
}

} // namespace engine
