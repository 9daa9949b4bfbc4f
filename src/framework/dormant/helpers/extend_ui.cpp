/*
 * Converts rectangle corners and pivots into world coordinates and scrolls content by the gap
 * between two such points.
 */
#include "framework/dormant/helpers/extend_ui.h"

namespace DiroDA::EngineExtend {
namespace {

// Scales the distance between the two pivots by the size: at width 100 and an own pivot of 0.5, a
// pivot of 1 lies 50 to the right.
Vec3 WorldPointAt(const RectTransform& rect, Vec2 pivot) {
    return rect.TransformPoint({rect.Size() * (pivot - rect.Pivot()), 0});
}

} // namespace

engine::Rect WorldRect(Ref<RectTransform> rect) {
    const auto [bottomLeft, topLeft, topRight, bottomRight] = rect->WorldCorners();
    const Vec2 size = glm::abs(Vec2(bottomRight.x - bottomLeft.x, topLeft.y - bottomLeft.y));
    return {bottomLeft, Vec2(bottomLeft) + size};
}

void MoveToTarget(Ref<engine::ScrollRect> scrollView, Ref<RectTransform> target, Vec2 pivot, bool isLimit) {
    scrollView->StopMovement();
    // Moving the content carries a target inside it by the same vector, so this gap is the whole
    // step.
    const Vec3 way = WorldPointAt(*scrollView->viewport, pivot) - WorldPointAt(*target, pivot);
    // A direction that is switched off becomes 0, which leaves the content where it is along that
    // axis.
    const Vec3 axes(scrollView->horizontal, scrollView->vertical, 1);
    scrollView->content->SetPosition(scrollView->content->Position() + way * axes);
    if (isLimit)
        scrollView->SetNormalizedPosition(glm::clamp(scrollView->NormalizedPosition(), 0.0f, 1.0f));
}

void MoveToTarget(Ref<engine::ScrollRect> scrollView, Ref<RectTransform> target, bool isLimit) {
    MoveToTarget(scrollView, target, Vec2(0.5f), isLimit);
}

void AddTriggerListener(Ref<SceneObject> go, engine::UiEvent event,
                        std::function<void(const engine::UiEventData&)> listener) {
    go->GetOrAddComponent<engine::EventTrigger>()->On(event).Add(std::move(listener));
}

void SetMeshRendererSortingOrder(Ref<engine::Drawable> renderer, int order) {
    if (renderer)
        renderer->sortingOrder = order;
}

} // namespace DiroDA::EngineExtend
