/*
 * Builds a graph's runnable states from the content kept in `stateSource_` and
 * `transitionSource_`. Build reads each state's transitions and actions while the graph's
 * variables are bound, so that the actions' settings can point into them. It runs once to check a
 * template and again when a graph is enabled without states.
 */
#include "engine/graph/graph.h"

#include "engine/scene/scene_object.h"

namespace engine {
namespace {

// The content of one state: its actions in running order, and its transitions as a map from event
// to state name.
struct StateSource {
    std::vector<Value> actions;
    Value on;

    void Describe(FieldList& fields) { fields("actions", actions)("on", on); }
};

} // namespace

void Graph::Describe(FieldList& fields) {
    fields("name", name_)("owner", actionOwner_)("variables", variables_);
    fields("on", transitionSource_)("states", stateSource_);
}

// A template never runs, so it is built only to be checked.
void Graph::OnTemplateRead() {
    Build();
    // An empty list is what makes OnEnable build the states.
    states_.clear();
}

void Graph::Build() {
    if (!stateSource_ || stateSource_->Members().empty())
        throw DataError(Format("the graph '{0}' on {1} has no states", name_, Owner().Path()));
    // Must outlive the ReadAction calls below, whose `{var: Name}` settings look up their variable
    // here.
    const GraphBindingScope binding(variables_);
    std::vector<State> states;
    for (const auto& [name, value] : stateSource_->Members()) {
        // A state without content is allowed: it has no actions and no transitions of its own.
        const auto source = value.IsNull() ? StateSource() : FromValue<StateSource>(value, {.authored = true});
        State& state = states.emplace_back(State{.name = name, .transitions = ReadTransitions(source.on)});
        for (const Value& action : source.actions)
            state.actions.push_back(ReadAction(action, name));
    }
    transitions_ = ReadTransitions(transitionSource_ ? *transitionSource_ : Value());
    // Stored last, so that an exception on the way leaves the graph without states instead of half
    // built.
    states_ = std::move(states);
}

std::vector<Graph::Transition> Graph::ReadTransitions(const Value& source) const {
    std::vector<Transition> transitions;
    if (source.IsNull())
        return transitions;
    // Targets are looked up in the source and not in the built states, so a state may lead to one
    // that comes later.
    const Value::Map& states = stateSource_->Members();
    for (const auto& [event, target] : source.Members()) {
        const auto found = std::ranges::find(states, target.Text(), &Value::Member::key);
        if (found == states.end())
            target.Fail("the graph has no such state");
        // Build keeps the source's order, so the position there is also the index in `states_`:
        // the third state gives 2.
        transitions.push_back({event, static_cast<size_t>(found - states.begin())});
    }
    return transitions;
}

// Either the action's name alone, or a map from its name to its settings.
std::unique_ptr<GraphAction> Graph::ReadAction(const Value& source, const std::string& stateName) {
    const bool hasSettings = source.IsMap() && source.Members().size() == 1;
    const std::string& type = hasSettings ? source.Members().front().key : source.Text();
    auto action = GraphActions::Create(type);
    if (!action)
        source.Fail(Format("unknown action '{0}'", type));
    action->graph_ = this;
    action->type_ = type;
    action->stateName_ = stateName;
    // A name with null settings leaves the action's defaults as they are.
    if (hasSettings && !source.At(type).IsNull())
        ReadField(*action, source.At(type), {.authored = true, .node = &Owner()});
    return action;
}

} // namespace engine
