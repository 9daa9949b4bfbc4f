/*
 * Finds the nodes under a screen point, foremost first. RaycastAll walks the canvases from front
 * to back and collects hits down each tree, leaving out branches that let taps through or are
 * masked at that point; Raycast takes the first hit.
 */
#include "engine/ui/event_system.h"
#include "engine/ui/graphic.h"

#include <ranges>

namespace engine {
namespace {

bool IsHit(const SceneObject& node, Vec2 point) {
    const RectTransform* rect = node.GetRectTransform();
    const std::optional<Vec2> local = rect ? ScreenToLocalPoint(*rect, point) : std::nullopt;
    if (!local)
        return false;
    // One matching component is enough. A handler answers with its own hit area, which may differ
    // from the rectangle, while a graphic counts only as a raycast target.
    return std::ranges::any_of(node.Components(), [&](const auto& component) {
        if (!component->IsEnabled())
            return false;
        if (const auto* handler = dynamic_cast<const UiHandler*>(component.get()))
            return handler->HitArea(rect->GetRect()).Contains(*local);
        const auto* graphic = dynamic_cast<const Graphic*>(component.get());
        return graphic && graphic->raycastTarget && rect->GetRect().Contains(*local);
    });
}

bool LetsTapsThrough(const SceneObject& node) {
    const auto group = node.GetComponent<CanvasGroup>();
    const auto raycaster = node.GetComponent<Raycaster>();
    return (group && group->IsEnabled() && !group->blocksRaycasts) || (raycaster && !raycaster->IsEnabled());
}

bool MasksOut(const SceneObject& node, Vec2 point) {
    const auto mask = node.GetComponent<RectMask>();
    return mask && mask->IsEnabled() && node.GetRectTransform() && !ContainsScreenPoint(RectOf(*mask), point);
}

void CollectHits(SceneObject& node, Vec2 point, std::vector<Ref<SceneObject>>& hits) {
    // Either case drops the whole branch, not just this node.
    if (LetsTapsThrough(node) || MasksOut(node, point))
        return;
    // Later siblings come first and children come before their parent, which gives the front to
    // back order.
    for (SceneObject* child : node.Children() | std::views::reverse) {
        if (!child->IsActive())
            continue;
        // RaycastAll visits the canvases itself, so one that stands apart from its parent is not
        // entered here.
        if (const auto canvas = child->GetComponent<Canvas>(); !canvas || canvas->IsPartOfParent())
            CollectHits(*child, point, hits);
    }
    if (IsHit(node, point))
        hits.emplace_back(node);
}

} // namespace

std::vector<Ref<SceneObject>> EventSystem::RaycastAll(Vec2 point) {
    std::vector<Ref<SceneObject>> hits;
    // The bars beside a letterboxed picture hit nothing, though nodes may lie there.
    if (!Rect{{0, 0}, {PictureWidth + 1, PictureHeight + 1}}.Contains(point))
        return hits;
    const std::vector<Canvas*> canvases = Canvas::BackToFront();
    for (const Canvas* canvas : canvases | std::views::reverse) {
        // The walk starts at the canvas, so its ancestors are checked here; a single one that lets
        // taps through rules the canvas out.
        Ref<SceneObject> above = canvas->Owner().Parent();
        while (above && !LetsTapsThrough(*above))
            above = above->Parent();
        if (!above)
            CollectHits(canvas->Owner(), point, hits);
    }
    return hits;
}

Ref<SceneObject> EventSystem::Raycast(Vec2 point) {
    const std::vector<Ref<SceneObject>> hits = RaycastAll(point);
    return hits.empty() ? Ref<SceneObject>() : hits.front();
}

} // namespace engine
