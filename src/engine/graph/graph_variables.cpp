/*
 * Reads the declarations of a graph's variables and looks the variables up by name and kind. A
 * declaration's kind picks a reader from a table, and the reader makes a GraphValue that holds the
 * matching type. That type is the variable's kind from then on: Find, Restore and ClearReferences
 * all go by it and keep it unchanged.
 */
#include "engine/graph/graph_variables.h"

#include "engine/core/text.h"

namespace engine {
namespace {

using Reader = GraphValue (*)(const Value& first, const ReadContext& context);

// Names the alternative outright, because Find compares its index. Without a first value the
// variable starts as T{}, so `Shot: int` gives 0.
template <class T>
GraphValue ReadPlain(const Value& first, const ReadContext& context) {
    return GraphValue(std::in_place_type<T>, first.IsNull() ? T{} : FromValue<T>(first, context));
}

// For kinds that refer to objects, which content cannot write down; they are filled while the game
// runs.
template <class T>
GraphValue ReadEmpty(const Value& first, const ReadContext&) {
    if (!first.IsNull())
        first.Fail("a variable of this kind starts empty");
    return GraphValue(std::in_place_type<T>);
}

// Content gives Euler angles, but the variable holds a Quat.
GraphValue ReadRotation(const Value& first, const ReadContext& context) {
    return FromEuler(std::get<Vec3>(ReadPlain<Vec3>(first, context)));
}

// Content gives the corner and then the size, while Rect holds two corners: 10, 20, 30, 40 becomes
// (10, 20) to (40, 60).
GraphValue ReadRect(const Value& first, const ReadContext& context) {
    const Vec4 box = first.IsNull() ? Vec4(0) : FromValue<Vec4>(first, context);
    return Rect{{box.x, box.y}, {box.x + box.z, box.y + box.w}};
}

// Only the number is kept; GraphVar casts it to the enumeration of the setting that uses it.
GraphValue ReadEnum(const Value& first, const ReadContext&) {
    return GraphEnum{first.IsNull() ? 0 : first.Integer()};
}

// Unlike ReadPlain, this passes a missing first value on to FromValue. Each read makes a new
// vector, so two sets share one only after a copy or a write.
template <class T>
GraphValue ReadArray(const Value& first, const ReadContext& context) {
    return std::make_shared<std::vector<T>>(FromValue<std::vector<T>>(first, context));
}

// The kinds that content may name. Each reader must return the alternative that the settings of
// that kind ask for.
constexpr std::pair<std::string_view, Reader> Kinds[] = {
    {"int", ReadPlain<int32_t>},
    {"float", ReadPlain<float>},
    {"bool", ReadPlain<bool>},
    {"text", ReadPlain<std::string>},
    {"vec2", ReadPlain<Vec2>},
    {"vec3", ReadPlain<Vec3>},
    {"color", ReadPlain<Color>},
    {"rotation", ReadRotation},
    {"rect", ReadRect},
    {"enum", ReadEnum},
    {"node", ReadEmpty<Ref<SceneObject>>},
    {"material", ReadEmpty<std::shared_ptr<Material>>},
    {"texture", ReadEmpty<std::shared_ptr<Texture>>},
    {"object", ReadEmpty<Arg>},
    {"ints", ReadArray<int32_t>},
    {"floats", ReadArray<float>},
    {"bools", ReadArray<bool>},
    {"texts", ReadArray<std::string>},
};

// `{float: 12}` is a map with one member, whose key is the kind and whose value is the first
// value. Otherwise the text itself is the kind.
GraphValue ReadDeclaration(const Value& declaration, const ReadContext& context) {
    const bool hasFirst = declaration.IsMap() && declaration.Members().size() == 1;
    const std::string& kind = hasFirst ? declaration.Members().front().key : declaration.Text();
    // Collected on the way, for the message when no kind matches.
    std::vector<std::string> known;
    for (const auto& [name, read] : Kinds) {
        if (name == kind)
            return read(hasFirst ? declaration.Members().front().value : Value(), context);
        known.emplace_back(name);
    }
    declaration.Fail("expected one of the kinds " + Join(known, ", "));
}

// Puts an empty value of the same kind in place, so the variable can still be found afterwards.
template <class Kind>
void ClearIfHolds(GraphValue& value) {
    if (std::holds_alternative<Kind>(value))
        value.emplace<Kind>();
}

} // namespace

GraphVariables& GraphVariables::Global() {
    static GraphVariables variables;
    return variables;
}

// Names are not checked for duplicates. Of two variables with the same name and kind, lookups find
// the first.
void GraphVariables::Declare(std::string name, GraphValue value) {
    variables_.push_back({std::move(name), std::move(value)});
}

// Matching by kind as well as by name keeps each variable's type. An array is copied as a pointer,
// so changes made inside it since the snapshot are not undone.
void GraphVariables::Restore(const GraphVariables& snapshot) {
    for (const auto& [name, value] : snapshot.variables_)
        if (GraphValue* own = FindValue(name, value.index()))
            *own = value;
}

void GraphVariables::ClearReferences() {
    for (Variable& variable : variables_) {
        ClearIfHolds<Ref<SceneObject>>(variable.value);
        ClearIfHolds<Arg>(variable.value);
        ClearIfHolds<std::shared_ptr<Texture>>(variable.value);
        ClearIfHolds<std::shared_ptr<Material>>(variable.value);
    }
}

GraphValue* GraphVariables::FindValue(std::string_view name, size_t kind) {
    for (Variable& variable : variables_)
        if (variable.value.index() == kind && variable.name == name)
            return &variable.value;
    return nullptr;
}

void FieldTraits<GraphVariables>::Read(GraphVariables& field, const Value& value, const ReadContext& context) {
    // This ends the life of the old values, so it must come before any setting is bound to them.
    field.variables_.clear();
    for (const auto& [name, declaration] : value.Members())
        field.Declare(name, ReadDeclaration(declaration, context));
}

} // namespace engine
