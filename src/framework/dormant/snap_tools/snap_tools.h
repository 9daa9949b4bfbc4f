// Helpers that clone scene objects into a parent, switch them on and off, and tidy their placement.
#pragma once

#include "engine/scene/scene.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

namespace SnapTools {

// An empty object at the parent's origin, on the parent's layer.
Ref<SceneObject> AddSceneObj(Ref<SceneObject> parent);
// A clone at the parent's origin, with scale 1 unless `isPreSize`. Without a parent it is left as it was made.
Ref<SceneObject> AddSceneObj(Ref<SceneObject> parent, Ref<SceneObject> source, bool isChangeLayer = true,
                             bool isPreSize = false);
// The same, but `isPreSize` takes the source's local scale, and `isPosAndRot` its local position and rotation.
Ref<SceneObject> AddChildObject(Ref<SceneObject> parent, Ref<SceneObject> source, bool isChangeLayer, bool isPreSize,
                                bool isPosAndRot);

// Clones the component's object and gives the clone's component.
template <class T>
Ref<T> AddChild(Ref<SceneObject> parent, Ref<T> source, bool isChangeLayer = true, bool isPreSize = false,
                bool isPosAndRot = false) {
    return AddChildObject(parent, source->Owner(), isChangeLayer, isPreSize, isPosAndRot)->template GetComponent<T>();
}
// The clone is a sibling of the source, at the source's place.
template <class T>
Ref<T> AddChildByClone(Ref<T> source, bool isChangeLayer = true, bool isPreSize = false) {
    return AddChild(source->Owner().Parent(), source, isChangeLayer, isPreSize, true);
}

// With every descendant.
void SetLayer(Ref<SceneObject> go, int layer);
bool IsChild(Ref<Transform> parent, Ref<Transform> child);

// Activating reaches every descendant; deactivating only the object itself.
void Activate(Ref<Transform> transform);
void Deactivate(Ref<Transform> transform);
void SetActive(Ref<SceneObject> go, bool state);
void SetActiveChildren(Ref<SceneObject> go, bool state);
void SetActiveSelf(Ref<SceneObject> go, bool state);
bool GetActive(Ref<SceneObject> go);
// The children leave the parent at once.
void DestroyChildren(Ref<Transform> parent);

// Halves go to the even whole value.
void RoundLocalPosition(Ref<SceneObject> go);
void RoundLocalEulerAngles(Ref<SceneObject> go);
void RoundLocalScale(Ref<SceneObject> go);
void RoundToDecByObj(Ref<SceneObject> go);
void ChangeZOfLocalPosition(Ref<Transform> transform, float z);
void ChangeScaleInWorld(Ref<SceneObject> go, Vec3 size);
float GetDisForPointToTrans(Vec3 point, Ref<Transform> transform);

template <class T>
Ref<T> FindInParents(Ref<SceneObject> go) {
    return go ? go->GetComponentInParent<T>() : nullptr;
}

template <class T>
void AddRange(std::vector<T>& list, std::vector<T> more) {
    std::ranges::move(more, std::back_inserter(list));
}

template <class T>
std::vector<Ref<T>> FindActive() {
    std::vector<Ref<T>> found;
    for (const SceneObject* root : engine::Scene::Roots())
        if (root->IsActive())
            AddRange(found, root->GetComponentsInChildren<T>());
    return found;
}

} // namespace SnapTools

namespace SnapExtension {

inline void SetActiveSafe(Ref<SceneObject> go, bool isActive) {
    if (go->IsActive() != isActive)
        go->SetActive(isActive);
}
inline void SetActive(Ref<Component> component, bool active) {
    SetActiveSafe(component->Owner(), active);
}

// Both make a sibling of the source at the source's place.
Ref<SceneObject> Clone(Ref<SceneObject> source, bool isChangeLayer = true, bool isPreSize = false);
template <std::derived_from<Component> T>
Ref<T> Clone(Ref<T> source, bool isChangeLayer = true, bool isTemplateSize = false) {
    return SnapTools::AddChildByClone(source, isChangeLayer, isTemplateSize);
}

inline Ref<SceneObject> AddSceneObject(Ref<SceneObject> parent, Ref<SceneObject> source, bool isChangeLayer = true,
                                       bool isPreSize = false) {
    return SnapTools::AddSceneObj(parent, source, isChangeLayer, isPreSize);
}
using SnapTools::AddChild;
template <class T>
Ref<T> AddChild(Ref<Transform> parent, Ref<T> source, bool isChangeLayer = true, bool isPreSize = false) {
    return SnapTools::AddChild(parent->Owner(), source, isChangeLayer, isPreSize);
}

template <class Map>
void AddSafe(Map& dict, const typename Map::key_type& key, typename Map::mapped_type value) {
    dict[key] = std::move(value);
}

} // namespace SnapExtension

} // namespace DiroDA
