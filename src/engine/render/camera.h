#pragma once

#include "engine/render/affine.h"
#include "engine/scene/component.h"

namespace engine {

// An orthographic view of the world, centred on its node. Screen points are picture pixels with the origin at the
// bottom left, which are also the world units of every canvas.
class Camera : public Component {
public:
    // Half the height of the view, in world units.
    float orthographicSize = 9.63f;
    // Of several enabled cameras the one with the highest depth shows the world.
    float depth = 0;
    // The camera of the canvases shows no world, and its world points are screen points.
    bool forUi = false;
    // Moves the view but not the node, so that a shake does not fight with whatever moves the node.
    Vec2 viewOffset{0};

    // The one that shows the world; without one only the canvases are drawn.
    static Ref<Camera> Main();

    Affine WorldToPicture() const;
    Vec2 WorldToScreenPoint(Vec3 world) const { return WorldToPicture()(world); }
    // On the plane z = 0.
    Vec3 ScreenToWorldPoint(Vec2 screen) const;

    void Describe(FieldList& fields) override;
    void OnEnable() override;
    void OnDisable() override;
};

} // namespace engine
