/*
 * Decides which canvases are drawn by themselves and in what order, and keeps the outermost ones
 * matched to the picture. Enabling a canvas puts it on the live list and, the first time,
 * registers the input and layout systems. The rest narrows the clip for masks and turns screen
 * points into a rectangle's own space for hit tests.
 */
#include "engine/ui/canvas.h"

#include "engine/render/camera.h"
#include "engine/render/live_list.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/event_system.h"
#include "engine/ui/layout.h"

#include <algorithm>

namespace engine {
namespace {

void StartUiSystems() {
    static bool started = false;
    // Later canvases must not register the systems again, or input and layout would run twice a
    // frame.
    if (std::exchange(started, true))
        return;
    FrameLoop::AddSystem(Phase::Input, EventSystem::DispatchInput);
    FrameLoop::AddSystem(Phase::Layout, [] {
        // Fitting comes before UpdateLayout, so that layout works with the final canvas sizes.
        for (Canvas* canvas : LiveList<Canvas>())
            canvas->FitToPicture();
        UpdateLayout();
    });
}

} // namespace

Ref<Canvas> Canvas::ParentCanvas() const {
    // Starts one level up, so a canvas does not find itself.
    const Ref<SceneObject> parent = Owner().Parent();
    return parent ? parent->GetComponentInParent<Canvas>() : Ref<Canvas>();
}

Ref<Canvas> Canvas::RootCanvas() {
    const Ref<Canvas> parent = ParentCanvas();
    return parent ? parent->RootCanvas() : Ref<Canvas>(this);
}

bool Canvas::IsPartOfParent() const {
    return IsEnabled() && !overrideSorting && ParentCanvas();
}

std::vector<Canvas*> Canvas::BackToFront() {
    // A copy, since the filtering and sorting below must not touch the live list.
    std::vector<Canvas*> canvases = LiveList<Canvas>();
    std::erase_if(canvases, [](const Canvas* canvas) { return canvas->IsPartOfParent(); });
    // The instance id breaks ties, so canvases of equal order do not swap places between calls.
    std::ranges::sort(canvases, {},
                      [](const Canvas* canvas) { return std::pair(canvas->sortingOrder, canvas->InstanceId()); });
    return canvases;
}

void Canvas::FitToPicture() {
    RectTransform* rect = Owner().GetRectTransform();
    if (!rect || ParentCanvas())
        return;
    const Vec2 picture(PictureWidth, PictureHeight);
    // Equal anchors make the size independent of any parent rectangle. They are set before the
    // position, because SetPosition subtracts the anchor point. With pivot 0.5 the transform lands
    // in the picture's middle and its bottom left corner at the origin.
    rect->SetAnchors({0, 0}, {0, 0});
    rect->SetSizeDelta(picture);
    rect->SetPosition({picture * rect->Pivot(), 0});
}

void Canvas::Describe(FieldList& fields) {
    fields("sortingOrder", sortingOrder)("overrideSorting", overrideSorting);
    fields("renderMode", renderMode)("worldCamera", worldCamera);
}

void Canvas::OnEnable() {
    StartUiSystems();
    LiveList<Canvas>().push_back(this);
    FitToPicture();
}

void Canvas::OnDisable() {
    std::erase(LiveList<Canvas>(), this);
}

void CanvasGroup::Describe(FieldList& fields) {
    fields("alpha", alpha)("interactable", interactable)("blocksRaycasts", blocksRaycasts);
}

void RectMask::AffectChildren(Painter& painter) {
    if (const RectTransform* rect = Owner().GetRectTransform()) {
        const Rect box = painter.toPicture.Bounds(rect->GetRect());
        // Intersects with the clip so far, so nested masks add up: 0 to 100 cut by 50 to 150
        // leaves 50 to 100.
        painter.clip = {glm::max(painter.clip.min, box.min), glm::min(painter.clip.max, box.max)};
    }
}

RectTransform& RectOf(const Component& component) {
    return Require(component.Owner().GetRectTransform());
}

std::optional<Vec2> ScreenToLocalPoint(const RectTransform& rect, Vec2 screen) {
    return Affine::From(rect.LocalToWorld()).Undo(screen);
}

bool ContainsScreenPoint(const RectTransform& rect, Vec2 screen) {
    const std::optional<Vec2> local = ScreenToLocalPoint(rect, screen);
    return local && rect.GetRect().Contains(*local);
}

} // namespace engine
