// A setting of a graph action that is either a constant or one of the graph's variables. In content it is written as
// the constant, or as `{var: Name}`. Writing to a constant changes only the action's own copy, which is how an output
// that nobody reads is left out.
#pragma once

#include "engine/graph/graph_variables.h"

namespace engine {

// While one exists, the settings that are read attach to these variables.
class GraphBindingScope {
public:
    explicit GraphBindingScope(GraphVariables& variables);
    GraphBindingScope(const GraphBindingScope&) = delete;
    GraphBindingScope& operator=(const GraphBindingScope&) = delete;
    ~GraphBindingScope();

    static GraphVariables& Current();

private:
    GraphVariables* outer_;
};

// T is one of GraphValue's types, or any enumeration.
template <class T>
class GraphVar {
public:
    GraphVar() = default;
    GraphVar(T constant) : constant_(std::move(constant)) {}

    T Get() const {
        if constexpr (std::is_enum_v<T>)
            return variable_ ? static_cast<T>(variable_->value) : constant_;
        else
            return variable_ ? *variable_ : constant_;
    }
    operator T() const { return Get(); }

    void Set(T value) {
        if (!variable_)
            constant_ = std::move(value);
        else if constexpr (std::is_enum_v<T>)
            variable_->value = static_cast<int64_t>(value);
        else
            *variable_ = std::move(value);
    }

    // Assigning would cut the setting loose from its variable; use Set.
    GraphVar& operator=(const GraphVar&) = delete;
    GraphVar(const GraphVar&) = default;

private:
    friend struct FieldTraits<GraphVar>;
    using Stored = std::conditional_t<std::is_enum_v<T>, GraphEnum, T>;

    T constant_{};
    Stored* variable_ = nullptr;
};

template <class T>
struct FieldTraits<GraphVar<T>> {
    static void Read(GraphVar<T>& field, const Value& value, const ReadContext& context) {
        const Value* name = value.Find("var");
        if (!name)
            return ReadField(field.constant_, value, context);
        field.variable_ = GraphBindingScope::Current().Find<typename GraphVar<T>::Stored>(name->Text());
        if (!field.variable_)
            name->Fail("the graph has no variable of this name and of the setting's kind");
    }
    // Actions are read afresh for each clone of a graph, so a copy never needs the variable.
    static void Copy(GraphVar<T>& to, const GraphVar<T>& from, const CloneMap&) { to.constant_ = from.constant_; }
};

// The name of an event that an action sends; empty for none.
using GraphEvent = std::string;

} // namespace engine
