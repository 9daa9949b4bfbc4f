/*
 * Wraps common operations on scene objects, transforms, components and colours as free functions,
 * with overloads that forward to one another through a transform's owner or an object's transform.
 * The setters use their object without testing it, so the caller must pass one that exists.
 * Component lookups return null when nothing fits, and GetOrAddComponent builds on them to add
 * what is missing.
 */
#include "framework/foundation/helpers/engine_extend.h"

#include "engine/core/records/base_classes.h"
#include "framework/foundation/helpers/common_aux.h"

namespace DiroDA::EngineExtend {
namespace {

std::string WithHash(std::string_view hex) {
    // Lets callers write a colour with or without the leading sign, so "FF8800" and "#FF8800" read
    // alike.
    return (hex.starts_with('#') ? "" : "#") + std::string(hex);
}

} // namespace

void SetName(Ref<SceneObject> go, const std::string& name) {
    // An empty name leaves the present one in place.
    if (!name.empty())
        go->SetName(name);
}

void SetName(Ref<Transform> transform, const std::string& name) {
    SetName(transform->Owner(), name);
}

void SetLayer(Ref<SceneObject> go, EngineLayer layer) {
    // The enumerator is not the engine's layer number and has to be translated first.
    go->SetLayer(LayerAux::ObtainLayerIndex(layer));
}

void SetEnable(Ref<Component> component, bool enabled) {
    component->SetEnabled(enabled);
}

void SetPosition(Ref<SceneObject> go, Vec3 position) {
    go->GetTransform().SetPosition(position);
}

void SetWorldPosition(Ref<Transform> transform, Vec3 position) {
    transform->SetPosition(position);
}

void SetLocalPosition(Ref<SceneObject> go, Vec3 position) {
    go->GetTransform().SetLocalPosition(position);
}

void SetLocalPosition(Ref<SceneObject> go, Vec2 position) {
    // Overwrites the local depth with 0; use the Vec3 overload to keep another z.
    SetLocalPosition(go, Vec3(position, 0));
}

void SetLocalPosition(Ref<Transform> transform, Vec3 position) {
    transform->SetLocalPosition(position);
}

void SetLocalScale(Ref<Transform> transform, float scale) {
    transform->SetLocalScale(Vec3(scale));
}

void SetPositionAndRotation(Ref<SceneObject> go, Vec3 position, Vec3 angle) {
    SetPosition(go, position);
    go->GetTransform().SetEulerAngles(angle);
}

void SetAngleX(Ref<SceneObject> go, float angle) {
    // Replaces the whole rotation: the two other axes become 0 instead of keeping their angles.
    // The same holds for SetAngleY, SetAngleZ and SetLocalAngleY.
    go->GetTransform().SetEulerAngles({angle, 0, 0});
}

void SetAngleY(Ref<SceneObject> go, float angle) {
    go->GetTransform().SetEulerAngles({0, angle, 0});
}

void SetAngleZ(Ref<SceneObject> go, float angle) {
    go->GetTransform().SetEulerAngles({0, 0, angle});
}

void SetLocalAngleY(Ref<SceneObject> go, float angle) {
    go->GetTransform().SetLocalEulerAngles({0, angle, 0});
}

void SetAngleWithYAngle(Ref<SceneObject> go, Vec3 angle, float yAngle) {
    // Adds the turn to the given angles, not to the object's present rotation: {10, 80, 0} with 30
    // gives {10, 110, 0}.
    go->GetTransform().SetEulerAngles(angle + Vec3(0, yAngle, 0));
}

void LookAtY(Ref<Transform> transform, Vec3 target) {
    const Vec3 way = target - transform->Position();
    // With x before z, a target along +z gives 0 degrees and one along +x gives 90. A target
    // straight above or below has no heading, so the rotation stays as it is; otherwise SetAngleY
    // also levels the other two axes.
    if (way.x != 0 || way.z != 0)
        SetAngleY(transform->Owner(), glm::degrees(std::atan2(way.x, way.z)));
}

void LookAtY(Ref<Transform> transform, Ref<Transform> target) {
    LookAtY(transform, target->Position());
}

void LookAt2D(Ref<Transform> transform, Vec3 target) {
    // In 2D the up axis does the pointing, so a sprite must be drawn facing upwards to look at its
    // target.
    transform->SetUp(CommonAux::DirectionOrZero(target - transform->Position()));
}

void LookAt2D(Ref<Transform> transform, Ref<Transform> target) {
    LookAt2D(transform, target->Position());
}

void DestroyAllChild(Ref<SceneObject> go) {
    for (const Ref<SceneObject> child : go->ChildRefs())
        child->Destroy();
}

void DestroyAllChild(Ref<Transform> transform) {
    DestroyAllChild(transform->Owner());
}

Ref<SceneObject> TryGetParent(Ref<SceneObject> go) {
    return go->Parent();
}

std::string LOCATION(Ref<SceneObject> go) {
    return CommonAux::GetNodePath(go);
}

std::string LOCATION(Ref<Transform> transform) {
    return CommonAux::GetComponentPath(transform);
}

Ref<Component> FetchComp(Ref<SceneObject> go, const std::type_info& type) {
    const auto& all = go->Components();
    const auto found =
        std::ranges::find_if(all, [&](const auto& each) { return engine::IsOrDerivesFrom(each->Type().info, type); });
    return found != all.end() ? found->get() : nullptr;
}

Ref<Component> FetchComp(Ref<SceneObject> go, std::string_view typeName) {
    const auto& all = go->Components();
    const auto found = std::ranges::find_if(
        all, [&](const auto& each) { return engine::IsOrDerivesFrom(each->Type().info, typeName); });
    return found != all.end() ? found->get() : nullptr;
}

Ref<Component> GetOrAddComponent(Ref<SceneObject> go, const engine::ComponentType& type) {
    const Ref<Component> found = FetchComp(go, type.info);
    // Since derived components count as found, asking for a base class adds nothing when a derived
    // one is present.
    return found ? found : go->AddComponent(type);
}

Ref<Component> GetOrAddComponent(Ref<Transform> transform, const engine::ComponentType& type) {
    return GetOrAddComponent(transform->Owner(), type);
}

Color ToColor(std::string_view hex) {
    // Text that cannot be parsed silently becomes the default colour, unlike in TransformHexToRGB,
    // which logs an error and returns transparent black.
    return Color::Parse(WithHash(hex)).value_or(Color{});
}

Color TransformHexToRGB(std::string_view hex) {
    const std::string text = WithHash(hex);
    // The sizes include the leading sign, so six or eight digits are accepted. A short form such
    // as "#F80" has size 4 and is refused before parsing, while ToColor still passes it to
    // Color::Parse.
    const auto color = text.size() == 7 || text.size() == 9 ? Color::Parse(text) : std::nullopt;
    if (!color)
        Log::Error("Color Hex error");
    return color.value_or(Color{0, 0, 0, 0});
}

} // namespace DiroDA::EngineExtend
