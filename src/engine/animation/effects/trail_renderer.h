// A ribbon along the way that its node has come, narrowing and fading towards its end, in the world or inside a
// canvas. It starts empty whenever it becomes active.
#pragma once

#include "engine/render/drawable.h"
#include "engine/render/images/sprite.h"

#include <deque>

namespace engine {

class TrailRenderer : public Drawable {
public:
    // How long a piece of it lasts, in seconds.
    float time = 0.2f;
    // At the node, in pixels of art.
    float width = 24;
    // Multiplies the colour at the far end.
    Color endColor{1, 1, 1, 0};
    // Its middle column is the ribbon's cross-section; without one the ribbon is plain.
    SpritePtr sprite;
    BlendMode blend = BlendMode::Normal;

    void Clear() { points_.clear(); }
    int PointCount() const { return static_cast<int>(points_.size()); }

    void Describe(FieldList& fields) override;
    void OnDisable() override;
    void OnLateFrame() override;
    void Draw(const Painter& painter) override;

private:
    struct Point {
        Vec2 position;
        float age = 0;
    };

    // In world space, the newest first.
    std::deque<Point> points_;
};

} // namespace engine
