/*
 * Clones scene objects under a parent, changes layers and active states, removes children and
 * adjusts placement. The cloning functions go through the AddSceneObj that takes a source, which
 * attaches the clone and then resets its placement. AddChildObject and SnapExtension::Clone copy
 * the source's values back afterwards, so those steps must stay behind that call.
 */
#include "framework/dormant/snap_tools/snap_tools.h"

#include "framework/dormant/helpers/engine_assistant.h"

namespace DiroDA {
namespace {

// Copies local values, so both objects share a place only under the same parent. Scale is left out
// because `isPreSize` governs it.
void CopyPlace(const SceneObject& from, const SceneObject& to) {
    to.GetTransform().SetLocalPosition(from.GetTransform().LocalPosition());
    to.GetTransform().SetLocalRotation(from.GetTransform().LocalRotation());
}

} // namespace

// A source without a parent gives a clone without one; the two flags then have no effect.
Ref<SceneObject> SnapExtension::Clone(Ref<SceneObject> source, bool isChangeLayer, bool isPreSize) {
    const Ref<SceneObject> clone = AddSceneObject(source->Parent(), source, isChangeLayer, isPreSize);
    CopyPlace(*source, *clone);
    return clone;
}

namespace SnapTools {

// The parent may be null; the object then keeps the layer it was created with.
Ref<SceneObject> AddSceneObj(Ref<SceneObject> parent) {
    const Ref<SceneObject> child = SceneObject::Create("SceneObject", parent);
    if (parent)
        child->SetLayer(parent->Layer());
    return child;
}

Ref<SceneObject> AddSceneObj(Ref<SceneObject> parent, Ref<SceneObject> source, bool isChangeLayer, bool isPreSize) {
    const Ref<SceneObject> clone = SceneObject::Instantiate(source);
    if (!parent)
        return clone;
    clone->SetParent(parent, clone->GetRectTransform() ? Keep::LocalPlacement : Keep::WorldPlacement);
    // The clone is a copy, so it has a RectTransform whenever the source has one.
    if (const RectTransform* model = source->GetRectTransform())
        clone->GetRectTransform()->SetOffsets(model->OffsetMin(), model->OffsetMax());
    // These values are relative to the parent, so they must be set after the clone is attached.
    Transform& transform = clone->GetTransform();
    transform.SetLocalPosition(Vec3(0));
    transform.SetLocalEulerAngles(Vec3(0));
    if (!isPreSize)
        transform.SetLocalScale(Vec3(1));
    if (isChangeLayer)
        SetLayer(clone, parent->Layer());
    return clone;
}

Ref<SceneObject> AddChildObject(Ref<SceneObject> parent, Ref<SceneObject> source, bool isChangeLayer, bool isPreSize,
                                bool isPosAndRot) {
    const Ref<SceneObject> clone = AddSceneObj(parent, source, isChangeLayer, isPreSize);
    // AddSceneObj merely skips the reset to 1, which leaves the scale as attaching made it. This
    // restores the source's own local scale.
    if (isPreSize)
        clone->GetTransform().SetLocalScale(source->GetTransform().LocalScale());
    if (isPosAndRot)
        CopyPlace(*source, *clone);
    return clone;
}

void SetLayer(Ref<SceneObject> go, int layer) {
    EngineAssisstant::SeLayerRecursively(go, layer);
}

// Null on either side gives false, and an object is not its own child.
bool IsChild(Ref<Transform> parent, Ref<Transform> child) {
    return parent && child && parent != child && child->Owner().IsUnder(parent->Owner());
}

void Activate(Ref<Transform> transform) {
    SetActive(transform->Owner(), true);
}

void Deactivate(Ref<Transform> transform) {
    SetActive(transform->Owner(), false);
}

// Activating also switches on descendants that had been switched off individually, and a later
// deactivation does not restore their former state.
void SetActive(Ref<SceneObject> go, bool state) {
    if (state)
        EngineAssisstant::SetActiveRecursive(go, true);
    else
        go->SetActive(false);
}

void SetActiveChildren(Ref<SceneObject> go, bool state) {
    for (const Ref<SceneObject> child : go->ChildRefs())
        SetActive(child, state);
}

void SetActiveSelf(Ref<SceneObject> go, bool state) {
    go->SetActive(state);
}

// False for null, and also for an object that is itself on but has an inactive ancestor.
bool GetActive(Ref<SceneObject> go) {
    return go && go->IsActiveInHierarchy();
}

void DestroyChildren(Ref<Transform> parent) {
    if (!parent) {
        Log::Error("--------parent is null");
        return;
    }
    // The loop detaches children as it walks, so it relies on ChildRefs giving a list that
    // SetParent does not alter. Detaching before Destroy empties the parent without depending on
    // when the destruction takes effect.
    for (const Ref<SceneObject> child : parent->Owner().ChildRefs()) {
        child->SetActive(false);
        child->SetParent(nullptr);
        child->Destroy();
    }
}

void RoundLocalPosition(Ref<SceneObject> go) {
    go->GetTransform().SetLocalPosition(glm::roundEven(go->GetTransform().LocalPosition()));
}

void RoundLocalEulerAngles(Ref<SceneObject> go) {
    go->GetTransform().SetLocalEulerAngles(glm::roundEven(go->GetTransform().LocalEulerAngles()));
}

// A scale from 0 to 0.5 becomes 0, which flattens the object on that axis.
void RoundLocalScale(Ref<SceneObject> go) {
    go->GetTransform().SetLocalScale(glm::roundEven(go->GetTransform().LocalScale()));
}

void RoundToDecByObj(Ref<SceneObject> go) {
    RoundLocalPosition(go);
    RoundLocalEulerAngles(go);
    RoundLocalScale(go);
}

void ChangeZOfLocalPosition(Ref<Transform> transform, float z) {
    transform->SetLocalPosition({Vec2(transform->LocalPosition()), z});
}

void ChangeScaleInWorld(Ref<SceneObject> go, Vec3 size) {
    const Ref<SceneObject> parent = go->Parent();
    // Without a parent the local scale is the world scale, so `size` has to be set while the
    // object is detached.
    go->SetParent(nullptr);
    go->GetTransform().SetLocalScale(size);
    go->SetParent(parent);
}

float GetDisForPointToTrans(Vec3 point, Ref<Transform> transform) {
    return glm::distance(point, transform->Position());
}

} // namespace SnapTools
} // namespace DiroDA
