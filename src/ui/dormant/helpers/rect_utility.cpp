/*
 * Converts between a rectangle's place on screen and its anchored position, and tests how two
 * rectangles lie to each other. GetScreenPos and GetScreenRect run Init first, so even these
 * queries replace the remembered root canvas. SetScreenPos, GetLocalAnchoredPos and the Pin
 * overloads all rely on ScreenPosToAnchoredPos, which converts through the parent. GetRelation
 * builds on the projection and point tests and touches no shared state.
 */
#include "ui/dormant/helpers/rect_utility.h"

#include "engine/scene/scene.h"

namespace Hollowmere::Nivo {

using namespace engine;

void RTUtility::Init(RectRef rt) {
    const Ref<Canvas> any = rt ? rt->Owner().GetComponentInParent<Canvas>() : Scene::FindActiveComponent<Canvas>();
    s_RootCanvas = any ? any->RootCanvas() : nullptr;
}

Ref<Canvas> RTUtility::TryGetRootCanvas(RectRef rt, bool force) {
    if (s_RootCanvas && !force)
        return s_RootCanvas;
    const Ref<Canvas> nearest = rt ? rt->Owner().GetComponentInParent<Canvas>() : nullptr;
    // A failed search leaves the remembered canvas as it was, even when forced, whereas Init
    // overwrites it with null.
    if (!nearest)
        return nullptr;
    s_RootCanvas = nearest->RootCanvas();
    return s_RootCanvas;
}

Ref<Camera> RTUtility::GetUICamera(RectRef rt) {
    if (!s_UICamera) {
        Init(rt);
        if (s_RootCanvas && s_RootCanvas->renderMode != RenderMode::ScreenSpaceOverlay)
            s_UICamera = s_RootCanvas->worldCamera;
    }
    return s_UICamera;
}

Vec2 RTUtility::RootCanvasScaledSize(RectRef rt) {
    return RectOf(*TryGetRootCanvas(rt, false)).Size();
}

Vec2 RTUtility::GetScreenPos(RectRef rt) {
    if (!rt)
        return {};
    Init(rt);
    return rt->Position();
}

Rect RTUtility::GetScreenRect(RectRef rt) {
    Init(rt);
    if (rt)
        return rt->WorldBounds();
    return s_RootCanvas ? RectOf(*s_RootCanvas).WorldBounds() : Rect();
}

Vec2 RTUtility::ScreenPosToAnchoredPos(RectRef rt, Vec2 screenPos) {
    Transform* parent = rt ? rt->Parent() : nullptr;
    if (!parent || !parent->AsRect())
        return {};
    // Both points go into the parent's space before they are subtracted, so its scale and rotation
    // are accounted for. Under a parent scaled by 2, a move of 100 on screen adds 50 to the
    // anchored position.
    const Vec3 move =
        parent->InverseTransformPoint({screenPos, 0}) - parent->InverseTransformPoint({GetScreenPos(rt), 0});
    return rt->AnchoredPosition() + Vec2(move);
}

void RTUtility::SetScreenPos(RectRef rt, Vec2 screenPos) {
    if (rt)
        rt->SetAnchoredPosition(ScreenPosToAnchoredPos(rt, screenPos));
}

Vec2 RTUtility::GetLocalAnchoredPos(RectRef source, RectRef target) {
    return ScreenPosToAnchoredPos(target, GetScreenPos(source));
}

Vec2 RTUtility::ToLocalPoint(RectRef source, RectRef target) {
    return ScreenToLocalPoint(*target, GetScreenPos(source)).value_or(Vec2());
}

Vec2 RTUtility::TextAnchorToVector(Alignment anchor) {
    const int index = ToUnderlying(anchor);
    // The value is read as a cell in rows of three, the first row being the top. Index 0 gives (0,
    // 1) and index 5 gives (1, 0.5).
    return IsDefined(anchor) ? Vec2(index % 3, 2 - index / 3) * 0.5f : Vec2();
}

Vec2 RTUtility::PinRectTransformAnchors(RectRef self, Vec2 selfAnchor, Vec2 refAnchor, RectRef reference, bool keepX,
                                        bool keepY) {
    if (!self)
        return {};
    return PinRectTransformAnchors(self, self->AnchoredPosition(), GetScreenRect(self), GetScreenPos(self), selfAnchor,
                                   refAnchor, reference, keepX, keepY);
}

Vec2 RTUtility::PinRectTransformAnchors(RectRef self, Vec2 selfAnchoredPos, Rect selfScreenRect, Vec2 selfScreenPos,
                                        Vec2 selfAnchor, Vec2 refAnchor, RectRef reference, bool keepX, bool keepY) {
    if (!self)
        return {};
    const auto pointOf = [](Rect rect, Vec2 anchor) { return glm::mix(rect.min, rect.max, anchor); };
    // For a self rectangle from (0, 0) to (100, 50) with anchor (0.5, 0.5), and a reference from
    // (200, 100) to (400, 200) with anchor (0, 1), the move is (200, 200) - (50, 25) = (150, 175).
    // A null reference stands for the root canvas.
    const Vec2 move = pointOf(GetScreenRect(reference), refAnchor) - pointOf(selfScreenRect, selfAnchor);
    const Vec2 pinned = ScreenPosToAnchoredPos(self, selfScreenPos + move);
    return {keepX ? selfAnchoredPos.x : pinned.x, keepY ? selfAnchoredPos.y : pinned.y};
}

Vec2 RTUtility::PinRectTransformAnchors(RectRef self, Alignment selfAnchor, Alignment refAnchor, RectRef reference,
                                        bool keepX, bool keepY) {
    return PinRectTransformAnchors(self, TextAnchorToVector(selfAnchor), TextAnchorToVector(refAnchor), reference,
                                   keepX, keepY);
}

Vec2 RTUtility::GetProjectionSection(std::span<const Vec3> points, Vec3 direction) {
    // Starts inverted so that the first point sets both ends.
    Vec2 section(std::numeric_limits<float>::max(), std::numeric_limits<float>::lowest());
    for (const Vec3& point : points) {
        const float along = glm::dot(point, direction);
        section = {std::min(section.x, along), std::max(section.y, along)};
    }
    return section;
}

bool RTUtility::IsSectionCross(Vec2 a, Vec2 b) {
    return std::max(a.x, a.y) >= std::min(b.x, b.y) && std::min(a.x, a.y) <= std::max(b.x, b.y);
}

// Seen from inside, the sides fill the whole circle.
bool RTUtility::IsPointInSquare(Vec3 point, const std::array<Vec3, 4>& corners) {
    float degrees = 0;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Vec3 from = point - corners[i];
        const Vec3 to = point - corners[(i + 1) % corners.size()];
        if (const float lengths = glm::length(from) * glm::length(to); lengths >= 1e-15f)
            degrees += glm::degrees(std::acos(std::clamp(glm::dot(from, to) / lengths, -1.0f, 1.0f)));
    }
    // Rounding to whole degrees absorbs the floating-point error of the summed angles, so a sum
    // from 359.5 up to just below 360.5 counts as a full circle.
    return std::floor(degrees + 0.5f) == 360;
}

RTUtility::Relation RTUtility::GetRelation(const RectTransform& a, const RectTransform& b) {
    const auto cornersA = a.WorldCorners();
    const auto cornersB = b.WorldCorners();
    for (const Vec3& axis : {Vec3(1, 0, 0), Vec3(0, 1, 0)})
        if (!IsSectionCross(GetProjectionSection(cornersA, axis), GetProjectionSection(cornersB, axis)))
            return Apart;
    const auto inside = [](const auto& inner, const auto& outer) {
        return std::ranges::all_of(inner, [&outer](Vec3 corner) { return IsPointInSquare(corner, outer); });
    };
    // Equal bounds need their own test: a corner that coincides with a corner of the other
    // rectangle is not inside for IsPointInSquare, so two identical rectangles would otherwise
    // come out as Overlapping.
    const bool contains =
        a.WorldBounds() == b.WorldBounds() || inside(cornersA, cornersB) || inside(cornersB, cornersA);
    return contains ? Containing : Overlapping;
}

} // namespace Hollowmere::Nivo
