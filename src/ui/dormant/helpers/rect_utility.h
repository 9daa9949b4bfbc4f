// Where a control is on screen, which anchored position puts it at a screen point, and how two controls lie to each
// other. Nothing here moves anything but SetScreenPos.
#pragma once

#include "engine/render/camera.h"
#include "engine/render/text/text_block.h"
#include "engine/ui/canvas.h"

namespace Hollowmere::Nivo {

class RTUtility {
public:
    using RectRef = engine::Ref<engine::RectTransform>;
    using Vec2 = engine::Vec2;

    // The root canvas above the rectangle, or of any active canvas without one, is remembered until Clear.
    static void Init(RectRef rt);
    static engine::Ref<engine::Canvas> TryGetRootCanvas(RectRef rt, bool force);
    static void Clear() { s_RootCanvas = nullptr; }
    // Remembered until it is set. No routine needs it, since a canvas's world units are screen pixels.
    static engine::Ref<engine::Camera> GetUICamera(RectRef rt);
    static void SetUICamera(engine::Ref<engine::Camera> camera) { s_UICamera = camera; }
    static Vec2 RootCanvasScaledSize(RectRef rt);

    // A missing rectangle gives zeros, or for GetScreenRect the root canvas.
    static Vec2 GetScreenPos(RectRef rt);
    static engine::Rect GetScreenRect(RectRef rt);
    static Vec2 ScreenPosToAnchoredPos(RectRef rt, Vec2 screenPos);
    static void SetScreenPos(RectRef rt, Vec2 screenPos);
    static Vec2 GetLocalAnchoredPos(RectRef source, RectRef target);
    static Vec2 ToLocalPoint(RectRef source, RectRef target);

    static Vec2 TextAnchorToVector(engine::Alignment anchor);
    // The anchored position that puts a point of one rectangle on a point of another, each a fraction of its size.
    static Vec2 PinRectTransformAnchors(RectRef self, Vec2 selfAnchor, Vec2 refAnchor, RectRef reference, bool keepX,
                                        bool keepY);
    static Vec2 PinRectTransformAnchors(RectRef self, engine::Alignment selfAnchor, engine::Alignment refAnchor,
                                        RectRef reference, bool keepX, bool keepY);
    // For a caller that has measured `self` already.
    static Vec2 PinRectTransformAnchors(RectRef self, Vec2 selfAnchoredPos, engine::Rect selfScreenRect,
                                        Vec2 selfScreenPos, Vec2 selfAnchor, Vec2 refAnchor, RectRef reference,
                                        bool keepX, bool keepY);

    // The smallest and the largest dot product.
    static Vec2 GetProjectionSection(std::span<const engine::Vec3> points, engine::Vec3 direction);
    // The ends may come in any order, and touching counts.
    static bool IsSectionCross(Vec2 a, Vec2 b);
    // An edge is inside and a corner is not.
    static bool IsPointInSquare(engine::Vec3 point, const std::array<engine::Vec3, 4>& corners);

    enum Relation { Apart, Overlapping, Containing };
    static Relation GetRelation(const engine::RectTransform& a, const engine::RectTransform& b);

private:
    static inline engine::Ref<engine::Camera> s_UICamera;
    static inline engine::Ref<engine::Canvas> s_RootCanvas;
};

} // namespace Hollowmere::Nivo
