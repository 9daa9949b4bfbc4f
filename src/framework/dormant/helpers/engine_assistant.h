// Operations on whole trees of scene objects: destroying, copying, switching, searching and joining them.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace DiroDA::EngineAssisstant {

// Both ignore an absent object.
void SetScale(Ref<SceneObject> object, float scale);
void SetScale(Ref<Transform> transform, float scale);

void SetActiveRecursive(Ref<SceneObject> object, bool value);
void SetStaticRecursively(Ref<SceneObject> object, bool value);
// Takes the engine's layer index.
void SeLayerRecursively(Ref<SceneObject> object, int value);

// Switches a scene object's whole tree off first, and empties the reference. An absent one is left as it is.
template <class T>
void Destroy(Ref<T>& object) {
    if (!object)
        return;
    if constexpr (std::is_same_v<T, SceneObject>)
        SetActiveRecursive(object, false);
    std::exchange(object, nullptr)->Destroy();
}

// Every object of the copy is active.
Ref<SceneObject> Instantiate(Ref<SceneObject> source);
Ref<SceneObject> Instantiate(Ref<SceneObject> source, Vec3 position, Quat rotation);
// Copies the active object of that name, if there is one.
Ref<SceneObject> Clone(std::string_view name);

// Depth first, beginning with the root itself.
Ref<Transform> GetChildRecursively(Ref<Transform> root, std::string_view name);
// Direct children only.
std::vector<Ref<SceneObject>> GetChildren(Ref<SceneObject> parent, std::string_view name);
// By a child's name or a path such as "Bar/Fill".
Ref<SceneObject> GetChild(Ref<SceneObject> parent, std::string_view name);
template <class T>
Ref<T> GetChildComponent(Ref<SceneObject> parent, std::string_view name) {
    const Ref<SceneObject> child = GetChild(parent, name);
    return child ? child->GetComponent<T>() : nullptr;
}

// Puts the child at the parent's origin, or at an offset, keeping its world scale and by default its local rotation.
void JionTransform(Ref<SceneObject> parent, Ref<SceneObject> child, Vec3 offset = {},
                   std::optional<Quat> rotation = {});
void JionTransform(Ref<Transform> parent, Ref<Transform> child, Vec3 offset = {}, std::optional<Quat> rotation = {});

// The squared distance of two Vec2 or two Vec3.
template <class Vector>
float Distance2(Vector a, Vector b) {
    return glm::dot(a - b, a - b);
}

} // namespace DiroDA::EngineAssisstant
