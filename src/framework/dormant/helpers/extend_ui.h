// The EngineExtend helpers for rectangles, scroll views, event triggers and sorting orders.
#pragma once

#include "engine/render/drawable.h"
#include "engine/ui/controls/scroll_rect.h"
#include "engine/ui/event_system.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA::EngineExtend {

inline Vec2 GetRectSize(Ref<RectTransform> rect) {
    return rect->Size();
}
inline void SetRectSize(Ref<RectTransform> rect, Vec2 size) {
    rect->SetSize(size);
}

// The bottom left and top right corners.
inline Vec2 MinLocalPoint(Ref<RectTransform> rect) {
    return rect->GetRect().min;
}
inline Vec2 MaxLocalPoint(Ref<RectTransform> rect) {
    return rect->GetRect().max;
}
inline Vec3 MinWorldPoint(Ref<RectTransform> rect) {
    return rect->TransformPoint({MinLocalPoint(rect), 0});
}
inline Vec3 MaxWorldPoint(Ref<RectTransform> rect) {
    return rect->TransformPoint({MaxLocalPoint(rect), 0});
}

// The centre, wherever the pivot is.
inline Vec3 ClearPivotLocalPositon(Ref<RectTransform> rect, Vec3 point = {}) {
    return point + Vec3(rect->GetRect().Center(), 0);
}
inline Vec3 ClearPivotWorldPosition(Ref<RectTransform> rect) {
    return rect->TransformPoint(ClearPivotLocalPositon(rect));
}

// The left and bottom edges are inside, the right and top ones outside.
inline bool isInRect(Ref<RectTransform> rect, Vec3 worldPosition) {
    return rect->GetRect().Contains(rect->InverseTransformPoint(worldPosition));
}
engine::Rect WorldRect(Ref<RectTransform> rect);

// Scrolls until the target's point at `pivot` lies on the viewport's, by default centre on centre. `isLimit` keeps the
// content within its range. The scroll view must have its viewport set.
void MoveToTarget(Ref<engine::ScrollRect> scrollView, Ref<RectTransform> target, Vec2 pivot, bool isLimit);
void MoveToTarget(Ref<engine::ScrollRect> scrollView, Ref<RectTransform> target, bool isLimit);

void AddTriggerListener(Ref<SceneObject> go, engine::UiEvent event,
                        std::function<void(const engine::UiEventData&)> listener);
// An absent renderer is ignored.
void SetMeshRendererSortingOrder(Ref<engine::Drawable> renderer, int order);

} // namespace DiroDA::EngineExtend
