/*
 * Turns colliders into shapes in world space and enters them in Physics while they are enabled. A
 * shape is some corners with a radius around them: a box has four corners, a circle has one.
 * WorldBounds therefore works for both.
 */
#include "engine/physics/collider.h"

#include "engine/physics/physics.h"
#include "engine/scene/transform.h"

namespace engine {

void Collider2D::Describe(FieldList& fields) {
    fields("isTrigger", isTrigger)("offset", offset);
}

// Only the first `cornerCount` corners count. A circle at (2, 3) with radius 1 gives (1, 2) to (3,
// 4).
Rect Collider2D::WorldBounds() const {
    const ColliderShape shape = WorldShape();
    Rect bounds{shape.center, shape.center};
    for (const Vec2& corner : std::span(shape.corners).first(static_cast<size_t>(shape.cornerCount)))
        bounds = {glm::min(bounds.min, corner - shape.radius), glm::max(bounds.max, corner + shape.radius)};
    return bounds;
}

void Collider2D::OnEnable() {
    Physics::Add(this);
}

void Collider2D::OnDisable() {
    Physics::Remove(*this);
}

// The offset is added before the transform, so it turns and scales with the object.
Vec2 Collider2D::ToWorld(Vec2 fromOffset) const {
    return GetTransform().TransformPoint(Vec3(offset + fromOffset, 0));
}

void BoxCollider2D::Describe(FieldList& fields) {
    Collider2D::Describe(fields);
    fields("size", size);
}

ColliderShape BoxCollider2D::WorldShape() const {
    const Vec2 half = size * 0.5f;
    // The corners go round the box in order, so neighbours in the list share an edge.
    return {.corners = {ToWorld(-half), ToWorld({half.x, -half.y}), ToWorld(half), ToWorld({-half.x, half.y})},
            .cornerCount = 4,
            .center = ToWorld({})};
}

void CircleCollider2D::Describe(FieldList& fields) {
    Collider2D::Describe(fields);
    fields("radius", radius);
}

ColliderShape CircleCollider2D::WorldShape() const {
    // Mirroring must not make the radius negative. The larger axis counts, so radius 3 at scale
    // (-2, 1) becomes 6.
    const Vec3 scale = glm::abs(GetTransform().WorldScale());
    const Vec2 center = ToWorld({});
    return {.corners = {center}, .cornerCount = 1, .radius = radius * std::max(scale.x, scale.y), .center = center};
}

} // namespace engine
