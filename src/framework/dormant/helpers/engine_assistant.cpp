/*
 * Switches, copies, searches and joins trees of scene objects, keeping no state of its own. Clone
 * finds its source by name and passes it to Instantiate, which switches on the whole copy at the
 * end. Apart from SetScale, the functions use the objects they are given without a check, so these
 * must be present.
 */
#include "framework/dormant/helpers/engine_assistant.h"

#include "engine/scene/scene.h"

namespace DiroDA::EngineAssisstant {

void SetScale(Ref<SceneObject> object, float scale) {
    if (object)
        SetScale(object->GetTransform(), scale);
}

void SetScale(Ref<Transform> transform, float scale) {
    if (transform)
        transform->SetLocalScale(Vec3(scale));
}

void SetActiveRecursive(Ref<SceneObject> object, bool value) {
    object->SetActive(value);
    // The count is asked in each round, so the index stays in range if switching an object changes
    // the children.
    for (int i = 0; i < object->ChildCount(); ++i)
        SetActiveRecursive(object->Child(i), value);
}

void SetStaticRecursively(Ref<SceneObject> object, bool value) {
    object->Visit([value](SceneObject& each) { each.SetStatic(value); });
}

void SeLayerRecursively(Ref<SceneObject> object, int value) {
    object->Visit([value](SceneObject& each) { each.SetLayer(value); });
}

// Objects that are inactive in the source become active in the copy too.
Ref<SceneObject> Instantiate(Ref<SceneObject> source) {
    const Ref<SceneObject> copy = SceneObject::Instantiate(source);
    SetActiveRecursive(copy, true);
    return copy;
}

Ref<SceneObject> Instantiate(Ref<SceneObject> source, Vec3 position, Quat rotation) {
    // Under an inactive parent, so that no callback runs before the copy stands in its place.
    const Ref<SceneObject> holder = SceneObject::Create();
    holder->SetActive(false);
    holder->Destroy(); // at the end of the frame, when the copy has left it
    const Ref<SceneObject> copy = SceneObject::Instantiate(source, holder);
    // Placed while still under the holder, because leaving it can already make the copy active.
    copy->GetTransform().SetPosition(position);
    copy->GetTransform().SetRotation(rotation);
    // The holder was never moved, so the local placement equals the world placement just set.
    copy->SetParent(nullptr, Keep::LocalPlacement);
    SetActiveRecursive(copy, true);
    return copy;
}

Ref<SceneObject> Clone(std::string_view name) {
    const Ref<SceneObject> source = engine::Scene::FindActive(name);
    return source ? Instantiate(source) : nullptr;
}

Ref<Transform> GetChildRecursively(Ref<Transform> root, std::string_view name) {
    // The root is compared here because the search below covers its descendants only.
    if (root->Owner().Name() == name)
        return root;
    const Ref<SceneObject> found = root->Owner().FindDescendant(name);
    return found ? &found->GetTransform() : nullptr;
}

std::vector<Ref<SceneObject>> GetChildren(Ref<SceneObject> parent, std::string_view name) {
    auto children = parent->ChildRefs();
    std::erase_if(children, [name](Ref<SceneObject> child) { return child->Name() != name; });
    return children;
}

Ref<SceneObject> GetChild(Ref<SceneObject> parent, std::string_view name) {
    return parent->FindChild(name);
}

void JionTransform(Ref<SceneObject> parent, Ref<SceneObject> child, Vec3 offset, std::optional<Quat> rotation) {
    Transform& transform = child->GetTransform();
    // Read before the parent changes, as keeping the world placement rewrites the local values.
    // About one axis, a child without a parent turned by 30 degrees would get -60 under a parent
    // turned by 90; the saved 30 is put back. The scale is not put back, which keeps its world
    // size.
    const Quat localRotation = rotation.value_or(transform.LocalRotation());
    child->SetParent(*parent, Keep::WorldPlacement);
    transform.SetLocalPosition(offset);
    transform.SetLocalRotation(localRotation);
}

void JionTransform(Ref<Transform> parent, Ref<Transform> child, Vec3 offset, std::optional<Quat> rotation) {
    JionTransform(parent->Owner(), child->Owner(), offset, rotation);
}

} // namespace DiroDA::EngineAssisstant
