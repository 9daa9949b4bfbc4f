// Shapes that follow their object's transform and report when they begin to overlap. Nothing is ever pushed apart.
// A collider takes part while it is enabled on an active object, and starts afresh each time it comes back.
#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/component.h"

namespace engine {

// In the world: a convex outline of up to four corners, grown by a radius.
struct ColliderShape {
    std::array<Vec2, 4> corners;
    int cornerCount = 0;
    float radius = 0;
    Vec2 center;
};

class Collider2D : public Component {
public:
    // An overlap is reported when at least one of the two is a trigger.
    bool isTrigger = true;
    Vec2 offset;

    void Describe(FieldList& fields) override;

    virtual ColliderShape WorldShape() const = 0;
    Rect WorldBounds() const;

    void OnEnable() override;
    void OnDisable() override;

protected:
    Vec2 ToWorld(Vec2 fromOffset) const;
};

class BoxCollider2D : public Collider2D {
public:
    Vec2 size{1, 1};

    void Describe(FieldList& fields) override;
    ColliderShape WorldShape() const override;
};

class CircleCollider2D : public Collider2D {
public:
    float radius = 0.5f;

    void Describe(FieldList& fields) override;
    ColliderShape WorldShape() const override;
};

// A component that also derives from this hears of the overlaps of the colliders on its own object.
class TriggerListener {
public:
    virtual void OnTriggerEnter(Ref<Collider2D> other) = 0;

protected:
    ~TriggerListener() = default;
};

} // namespace engine
