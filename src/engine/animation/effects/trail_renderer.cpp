/*
 * Records where the node has been and draws a ribbon through those points. OnLateFrame ages the
 * points, adds the present position and drops the expired ones. Draw gives each point two edge
 * vertices and joins neighbours with quads. The points stay ordered from newest to oldest, on
 * which both the trimming and the shape rely.
 */
#include "engine/animation/effects/trail_renderer.h"

#include "engine/core/time.h"
#include "engine/scene/transform.h"

namespace engine {

void TrailRenderer::Describe(FieldList& fields) {
    Drawable::Describe(fields);
    fields("time", time)("width", width)("endColor", endColor)("sprite", sprite)("blend", blend);
}

void TrailRenderer::OnDisable() {
    Clear();
}

void TrailRenderer::OnLateFrame() {
    for (Point& point : points_)
        point.age += Time::Delta();
    const Vec2 position = GetTransform().Position();
    // A resting node adds nothing, so its ribbon runs out by age.
    if (points_.empty() || points_.front().position != position)
        points_.push_front({position});
    while (!points_.empty() && points_.back().age >= time)
        points_.pop_back();
}

void TrailRenderer::Draw(const Painter& painter) {
    if (points_.size() < 2)
        return;
    const float halfWidth = width / 2 * glm::length(painter.InPixels().toPicture.x);
    const Vec2 leftUv = sprite ? sprite->Uv({0.5f, 0}) : Vec2(0.5f);
    const Vec2 rightUv = sprite ? sprite->Uv({0.5f, 1}) : Vec2(0.5f);
    const auto edgeAt = [&](size_t i) {
        // The direction at a point comes from its neighbours on both sides; an end point stands in
        // for the neighbour it lacks.
        const Vec2 ahead = points_[i > 0 ? i - 1 : i].position;
        const Vec2 behind = points_[std::min(i + 1, points_.size() - 1)].position;
        const Vec2 along = painter.worldToPicture.Direction(ahead - behind);
        const float spent = points_[i].age / time;
        // Normalizing a zero vector would give NaN, so where the way turns straight back the
        // ribbon has no width. At age 0.05 of a time of 0.2, three quarters of the width remain.
        const Vec2 side = along == Vec2(0) ? along : glm::normalize(Vec2(-along.y, along.x)) * halfWidth * (1 - spent);
        const Vec2 centre = painter.worldToPicture(points_[i].position);
        const Color tint = Mix(color, color * endColor, spent);
        return std::pair(Vertex{centre + side, leftUv, tint}, Vertex{centre - side, rightUv, tint});
    };

    std::vector<Quad> quads;
    auto front = edgeAt(0);
    for (size_t i = 1; i < points_.size(); ++i) {
        const auto back = edgeAt(i);
        // Neighbouring quads share an edge, which leaves no gaps at bends.
        quads.push_back({back.first, front.first, front.second, back.second});
        front = back;
    }
    Painter picture = painter;
    // The vertices are already in picture coordinates, so the placement must not be applied again.
    picture.toPicture = {};
    picture.blend = blend;
    picture.DrawQuads(sprite ? sprite->texture : Texture::White(), quads);
}

} // namespace engine
