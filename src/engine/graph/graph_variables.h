// The named, typed variables of a graph. A set is a value: copy it to take a snapshot, and Restore writes one back.
// The variables are fixed when the set is read, so pointers to their values stay good for as long as the set.
#pragma once

#include "engine/core/arg.h"
#include "engine/core/geometry.h"
#include "engine/scene/ref.h"

#include <variant>

namespace engine {

class Material;
class SceneObject;
class Texture;

// A member of any enumeration, by its number.
struct GraphEnum {
    int64_t value = 0;
};

// Writing an array shares it with the writer.
template <class T>
using GraphArray = std::shared_ptr<std::vector<T>>;

// Arg stands for any other engine object.
using GraphValue = std::variant<int32_t, float, bool, std::string, Vec2, Vec3, Color, Quat, Rect, GraphEnum,
                                Ref<SceneObject>, std::shared_ptr<Material>, std::shared_ptr<Texture>, Arg,
                                GraphArray<int32_t>, GraphArray<float>, GraphArray<bool>, GraphArray<std::string>>;

class GraphVariables {
public:
    // The one set that belongs to no graph.
    static GraphVariables& Global();

    // Null when there is no variable of that name and kind. T is one of GraphValue's types.
    template <class T>
    T* Find(std::string_view name) {
        return std::get_if<T>(FindValue(name, GraphValue(std::in_place_type<T>).index()));
    }

    // Does nothing when there is no variable of that name and kind.
    template <class T>
    void Set(std::string_view name, T value) {
        if (T* variable = Find<T>(name))
            *variable = std::move(value);
    }

    // For sets that are made in code, before anything points into them.
    void Declare(std::string name, GraphValue value);

    // Takes the values of the snapshot's variables that this set has too.
    void Restore(const GraphVariables& snapshot);

    // Empties the variables that hold scene objects, other objects, textures and materials.
    void ClearReferences();

private:
    friend struct FieldTraits<GraphVariables>;

    struct Variable {
        std::string name;
        GraphValue value;
    };

    GraphValue* FindValue(std::string_view name, size_t kind);

    std::vector<Variable> variables_;
};

// Written as `{Shot: int, Speed: {float: 12}}`: a kind alone, or a kind with its first value.
template <>
struct FieldTraits<GraphVariables> {
    static void Read(GraphVariables& field, const Value& value, const ReadContext& context);
};

} // namespace engine
