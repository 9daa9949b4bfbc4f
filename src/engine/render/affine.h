#pragma once

#include "engine/core/geometry.h"

namespace engine {

// A placement in the plane: where the two axes point and where the origin lies. It is what remains of a 3D placement
// when seen along z, so half a turn about y becomes a mirror.
struct Affine {
    Vec2 x{1, 0};
    Vec2 y{0, 1};
    Vec2 origin{0, 0};

    static Affine From(const Mat4& matrix) { return {Vec2(matrix[0]), Vec2(matrix[1]), Vec2(matrix[3])}; }
    static Affine Move(Vec2 offset) { return {{1, 0}, {0, 1}, offset}; }
    static Affine Scale(Vec2 scale) { return {{scale.x, 0}, {0, scale.y}, {0, 0}}; }
    // Scales, turns anticlockwise, then moves.
    static Affine Place(Vec2 position, float degrees, Vec2 scale = {1, 1}) {
        const Vec2 axis(std::cos(glm::radians(degrees)), std::sin(glm::radians(degrees)));
        return {axis * scale.x, Vec2(-axis.y, axis.x) * scale.y, position};
    }

    Vec2 Direction(Vec2 v) const { return {x.x * v.x + y.x * v.y, x.y * v.x + y.y * v.y}; }
    Vec2 operator()(Vec2 point) const { return Direction(point) + origin; }
    // The inner placement first, then this one.
    Affine operator*(const Affine& inner) const {
        return {Direction(inner.x), Direction(inner.y), (*this)(inner.origin)};
    }

    // The point that lands on `point`; none when the placement is flattened to a line.
    std::optional<Vec2> Undo(Vec2 point) const {
        const float area = x.x * y.y - x.y * y.x;
        if (area == 0)
            return std::nullopt;
        const Vec2 v = point - origin;
        return Vec2(v.x * y.y - v.y * y.x, v.y * x.x - v.x * x.y) / area;
    }

    // The upright box around a placed rectangle.
    Rect Bounds(const Rect& rect) const {
        const Vec2 centre = (*this)(rect.Center());
        const Vec2 reach = (glm::abs(x * rect.Width()) + glm::abs(y * rect.Height())) * 0.5f;
        return {centre - reach, centre + reach};
    }
};

} // namespace engine
