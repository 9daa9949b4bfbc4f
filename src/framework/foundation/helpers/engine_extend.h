// Small conveniences over scene objects, transforms and colours. An absent or destroyed argument throws NullReference
// unless a comment says otherwise. The helpers for plain values, rectangles and routines are in the extend_* headers.
#pragma once

#include "framework/foundation/layers.h"

namespace DiroDA::EngineExtend {

// An empty name does nothing.
void SetName(Ref<SceneObject> go, const std::string& name);
void SetName(Ref<Transform> transform, const std::string& name);
void SetLayer(Ref<SceneObject> go, EngineLayer layer);
void SetEnable(Ref<Component> component, bool enabled);

void SetPosition(Ref<SceneObject> go, Vec3 position);
void SetWorldPosition(Ref<Transform> transform, Vec3 position);
void SetLocalPosition(Ref<SceneObject> go, Vec3 position);
void SetLocalPosition(Ref<SceneObject> go, Vec2 position);
void SetLocalPosition(Ref<Transform> transform, Vec3 position);
void SetLocalScale(Ref<Transform> transform, float scale);

// Angles are in degrees, and those not named become 0.
void SetPositionAndRotation(Ref<SceneObject> go, Vec3 position, Vec3 angle);
void SetAngleX(Ref<SceneObject> go, float angle);
void SetAngleY(Ref<SceneObject> go, float angle);
void SetAngleZ(Ref<SceneObject> go, float angle);
void SetLocalAngleY(Ref<SceneObject> go, float angle);
void SetAngleWithYAngle(Ref<SceneObject> go, Vec3 angle, float yAngle);

// Points the forward axis at the target by a turn about the vertical axis only.
void LookAtY(Ref<Transform> transform, Vec3 target);
void LookAtY(Ref<Transform> transform, Ref<Transform> target);
// Points the up axis at the target.
void LookAt2D(Ref<Transform> transform, Vec3 target);
void LookAt2D(Ref<Transform> transform, Ref<Transform> target);

// The children go at the end of the frame.
void DestroyAllChild(Ref<SceneObject> go);
void DestroyAllChild(Ref<Transform> transform);
// Empty for a root.
Ref<SceneObject> TryGetParent(Ref<SceneObject> go);
// "Root -> Child -> Grandchild"; empty for an absent one.
std::string LOCATION(Ref<SceneObject> go);
std::string LOCATION(Ref<Transform> transform);

// The first component of a class or of one derived from it; a name is the short name of the class.
Ref<Component> FetchComp(Ref<SceneObject> go, const std::type_info& type);
Ref<Component> FetchComp(Ref<SceneObject> go, std::string_view typeName);
template <class T>
Ref<T> FetchComp(Ref<SceneObject> go) {
    return go->GetComponent<T>();
}
template <class T>
Ref<T> FindComp(Ref<SceneObject> go) {
    return FetchComp<T>(go);
}
Ref<Component> FindComp(Ref<SceneObject> go, const auto& typeOrName) {
    return FetchComp(go, typeOrName);
}

Ref<Component> GetOrAddComponent(Ref<SceneObject> go, const engine::ComponentType& type);
Ref<Component> GetOrAddComponent(Ref<Transform> transform, const engine::ComponentType& type);
template <class T>
Ref<T> GetOrAddComponent(Ref<SceneObject> go) {
    return go->GetOrAddComponent<T>();
}

template <class T>
bool IsNull(Ref<T> object) {
    return !object;
}
template <class T>
bool IsDestroyed(Ref<T> object) {
    return !object;
}
template <class T>
bool IsNil(Ref<T> object) {
    return !object;
}
template <class T>
bool nil(Ref<T> object) {
    return !object;
}

// Hexadecimal digits, with or without "#". Text that is no colour gives white.
Color ToColor(std::string_view hex);
// Six or eight digits only; anything else logs an error and gives transparent black.
Color TransformHexToRGB(std::string_view hex);

} // namespace DiroDA::EngineExtend
