// The bridge through which code writes the variables of a skill's graph and sends it events. It never creates a
// variable and never reports a miss: without a graph, a name, or a variable of that name and kind, nothing happens.
#pragma once

#include "engine/graph/graph.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class GraphAux {
public:
    // The value is one of engine::GraphValue's types, any text, or a member of an enumeration.
    template <class T>
    static void SetFsmParamter(Ref<engine::Graph> graph, std::string_view name, T value) {
        if (graph)
            Write(graph->Variables(), name, std::move(value));
    }

    template <class T>
    static void SetGlobalParamter(std::string_view name, T value) {
        Write(engine::GraphVariables::Global(), name, std::move(value));
    }

    static void SendEvent(Ref<engine::Graph> graph, std::string_view eventName) {
        if (graph && !eventName.empty())
            graph->SendEvent(eventName);
    }

    static void ClearFsmEngineObjectRef(Ref<engine::Graph> graph) {
        if (graph)
            graph->Variables().ClearReferences();
    }

private:
    template <class T>
    static void Write(engine::GraphVariables& variables, std::string_view name, T value) {
        if (name.empty())
            return;
        if constexpr (std::is_convertible_v<T, std::string_view>)
            variables.Set(name, std::string(std::move(value)));
        else if constexpr (std::is_enum_v<T>)
            variables.Set(name, engine::GraphEnum{static_cast<std::int64_t>(value)});
        else
            variables.Set(name, std::move(value));
    }
};

} // namespace DiroDA
