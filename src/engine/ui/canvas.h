#pragma once

#include "engine/render/drawable.h"

namespace engine {

class Camera;

ENGINE_ENUM(RenderMode, uint8_t, ScreenSpaceOverlay, ScreenSpaceCamera, WorldSpace);

// The root of a tree of UI nodes, drawn over the world in hierarchy order. Canvases are drawn by sorting order and
// take taps in the opposite order. One with no canvas above it always fills the picture, so that world units inside it
// are picture pixels with the origin at the bottom left. Disabling it hides its tree.
class Canvas final : public Visual {
public:
    int sortingOrder = 0;
    // When false, a canvas inside another is drawn in its place in the hierarchy.
    bool overrideSorting = true;
    // Stored only: every canvas is drawn the same way.
    RenderMode renderMode = RenderMode::ScreenSpaceCamera;
    Ref<Camera> worldCamera;

    Ref<Canvas> RootCanvas();
    bool IsPartOfParent() const;
    // The enabled canvases that sort by themselves.
    static std::vector<Canvas*> BackToFront();
    void FitToPicture();

    void Describe(FieldList& fields) override;
    void OnTemplateRead() override { FitToPicture(); }
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<Canvas> ParentCanvas() const;
};

// Switches taps on its canvas on and off, by being enabled or not. A canvas without one takes taps.
class Raycaster : public Component {};

// The size that a canvas was laid out for. The window scales the whole picture, so there is nothing for it to do.
class CanvasScaler : public Component {
public:
    Vec2 ReferenceResolution() const { return {PictureWidth, PictureHeight}; }
};

// Fades its node and everything below, and can stop them taking taps.
class CanvasGroup : public Visual {
public:
    float alpha = 1;
    // When false the controls below still stop taps but do not react.
    bool interactable = true;
    // When false taps pass through.
    bool blocksRaycasts = true;

    void Describe(FieldList& fields) override;
    void Affect(Painter& painter) override { painter.tint.a *= alpha; }
};

// Cuts what is below its node, and the taps on it, to the node's rectangle.
class RectMask : public Visual {
public:
    void AffectChildren(Painter& painter) override;
};

// The component's rect transform; throws when its node has a plain one.
RectTransform& RectOf(const Component& component);

// A screen point in the rectangle's own space; none when the rectangle is scaled to nothing.
std::optional<Vec2> ScreenToLocalPoint(const RectTransform& rect, Vec2 screen);
bool ContainsScreenPoint(const RectTransform& rect, Vec2 screen);

} // namespace engine
