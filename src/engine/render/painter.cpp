/*
 * Turns sprites, rectangles and quads into triangles in picture pixels and adds them to the draw
 * list. The shape functions build vertices and indices and all end in `DrawTriangles`, which
 * places the corners, applies the tint, drops what cannot be seen and clips what crosses the edge
 * of `clip`. The working buffers are shared by all painters and overwritten by later calls, so
 * drawing must stay on one thread.
 */
#include "engine/render/painter.h"

#include "engine/render/images/sprite.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// Two triangles over the corner order of `Quad`, sharing the diagonal from bottom left to top
// right.
constexpr int QuadIndices[] = {0, 1, 2, 2, 3, 0};

// Kept between calls so that drawing allocates nothing.
struct Scratch {
    std::vector<int> quadIndices;
    std::vector<Vertex> vertices;
    std::vector<ScreenVertex> placed, clipped, polygon, cut;
    std::vector<int> clippedIndices;

    static Scratch& Shared() {
        static Scratch scratch;
        return scratch;
    }

    // The table only grows, and a smaller count gets the front of it. Two quads read 0 1 2 2 3 0
    // and 4 5 6 6 7 4. A later, larger request may move the table, so use the span before asking
    // again.
    std::span<const int> IndicesOfQuads(std::size_t count) {
        for (int quad = static_cast<int>(quadIndices.size() / 6); quadIndices.size() < count * 6; ++quad)
            for (const int corner : QuadIndices)
                quadIndices.push_back(quad * 4 + corner);
        return {quadIndices.data(), count * 6};
    }
};

// Colours are multiplied by alpha here, so blending is source plus what alpha leaves of the
// picture. Additive colours carry alpha 0, which leaves all of the picture and simply adds to it.
// Half transparent red becomes red 128 with alpha 128, or with alpha 0 when additive.
Pixel Premultiplied(Color color, BlendMode blend) {
    const auto byte = [](float value) { return static_cast<std::uint8_t>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); };
    const float alpha = std::clamp(color.a, 0.0f, 1.0f);
    return {byte(color.r * alpha), byte(color.g * alpha), byte(color.b * alpha),
            byte(blend == BlendMode::Additive ? 0 : alpha)};
}

// The clamp keeps rounding from pushing a cut corner's texture position just past the edge of the
// texture.
ScreenVertex Between(const ScreenVertex& a, const ScreenVertex& b, float share) {
    const auto mix = [share](float from, float to) { return from + (to - from) * share; };
    const auto channel = [&](std::uint8_t Pixel::* c) { return std::uint8_t(mix(a.color.*c, b.color.*c) + 0.5f); };
    const Pixel color{channel(&Pixel::r), channel(&Pixel::g), channel(&Pixel::b), channel(&Pixel::a)};
    return {mix(a.x, b.x), mix(a.y, b.y), color, std::clamp(mix(a.u, b.u), 0.0f, 1.0f),
            std::clamp(mix(a.v, b.v), 0.0f, 1.0f)};
}

// Keeps the part of the polygon on the `side` (1 or -1) of a line across one axis.
void CutPolygon(Scratch& scratch, float ScreenVertex::* axis, float limit, float side) {
    scratch.cut.clear();
    for (std::size_t i = 0; i < scratch.polygon.size(); ++i) {
        const ScreenVertex& from = scratch.polygon[i];
        const ScreenVertex& to = scratch.polygon[(i + 1) % scratch.polygon.size()];
        // Depth is positive inside and 0 on the line, and 0 counts as inside. With a limit of 10
        // and side 1, an edge from 14 to 6 has depths 4 and -4, so it is cut at share 4 / 8, which
        // is 10.
        const float fromDepth = (from.*axis - limit) * side;
        const float toDepth = (to.*axis - limit) * side;
        if (fromDepth >= 0)
            scratch.cut.push_back(from);
        // Only an edge that crosses the line gets a new corner. Since its two depths then differ,
        // the divisions below cannot be by zero.
        if ((fromDepth >= 0) == (toDepth >= 0))
            continue;
        // Always from the inside out, so that two triangles cut their common edge at the very same point.
        scratch.cut.push_back(fromDepth >= 0 ? Between(from, to, fromDepth / (fromDepth - toDepth))
                                             : Between(to, from, toDepth / (toDepth - fromDepth)));
    }
    scratch.polygon.swap(scratch.cut);
}

// Clipping the geometry itself, and not the back end's output, lets clipped and unclipped shapes share a draw call.
void ClipTriangles(Scratch& scratch, std::span<const int> indices, const Rect& box) {
    scratch.clipped.clear();
    scratch.clippedIndices.clear();
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
        // Each of the four cuts works on what the one before left and adds at most one corner, so
        // a triangle ends with no more than 7. Once nothing is left, the remaining cuts do
        // nothing.
        scratch.polygon = {scratch.placed[indices[i]], scratch.placed[indices[i + 1]], scratch.placed[indices[i + 2]]};
        CutPolygon(scratch, &ScreenVertex::x, box.min.x, 1);
        CutPolygon(scratch, &ScreenVertex::x, box.max.x, -1);
        CutPolygon(scratch, &ScreenVertex::y, box.min.y, 1);
        CutPolygon(scratch, &ScreenVertex::y, box.max.y, -1);
        const int first = static_cast<int>(scratch.clipped.size());
        scratch.clipped.insert(scratch.clipped.end(), scratch.polygon.begin(), scratch.polygon.end());
        // Splits the polygon into a fan around its first corner, which works because a cut
        // triangle stays convex. Five corners give 0 1 2, 0 2 3 and 0 3 4, counted from `first`;
        // an empty polygon gives none.
        for (int corner = 2; corner < std::ssize(scratch.polygon); ++corner)
            scratch.clippedIndices.insert(scratch.clippedIndices.end(), {first, first + corner - 1, first + corner});
    }
}

} // namespace

Quad MakeQuad(const Rect& rect, const Rect& uv, Color color) {
    return {Vertex{rect.min, {uv.min.x, uv.max.y}, color}, Vertex{{rect.min.x, rect.max.y}, uv.min, color},
            Vertex{rect.max, {uv.max.x, uv.min.y}, color}, Vertex{{rect.max.x, rect.min.y}, uv.max, color}};
}

Painter Painter::Within(const Affine& placement) const {
    Painter inner = *this;
    inner.toPicture = toPicture * placement;
    return inner;
}

void Painter::DrawSprite(const Sprite& sprite, const Affine& placement, Color color) const {
    // Puts the pivot on the origin: a width of 100 with a pivot of 0.5 runs from -50 to 50.
    const Rect rect{-sprite.pivot * sprite.size, (1.0f - sprite.pivot) * sprite.size};
    Within(placement).DrawTriangles(sprite.texture, MakeQuad(rect, sprite.uv, color), QuadIndices);
}

void Painter::DrawSliced(const Sprite& sprite, const Rect& rect, Color color, float borderScale) const {
    if (rect.Width() <= 0 || rect.Height() <= 0)
        return;
    if (!sprite.HasBorder())
        return DrawTriangles(sprite.texture, MakeQuad(rect, sprite.uv, color), QuadIndices);

    // In a rectangle too small for them the borders shrink on both axes alike, which keeps corners round.
    const Vec2 low(sprite.border.x, sprite.border.y);
    const Vec2 high(sprite.border.z, sprite.border.w);
    // How often the borders fit on each axis: 40 pixels of border in a width of 30 give 0.75. The
    // lower bound avoids a division by zero on an axis without borders.
    const Vec2 room = rect.Size() / glm::max(low + high, Vec2(1e-3f));
    const float scale = std::min({borderScale, room.x, room.y});
    const Vec2 lines[] = {rect.min, rect.min + low * scale, rect.max - high * scale, rect.max};
    // The texture cuts ignore `scale`, so a shrunken border still shows all of its drawing.
    const Vec2 uvs[] = {sprite.Uv({0, 0}), sprite.Uv(low / sprite.size), sprite.Uv(1.0f - high / sprite.size),
                        sprite.Uv({1, 1})};

    std::array<Vertex, 16> grid;
    // Four columns by four rows of corners, counted from the bottom left, row by row.
    for (int i = 0; i < 16; ++i)
        grid[i] = {{lines[i % 4].x, lines[i / 4].y}, {uvs[i % 4].x, uvs[i / 4].y}, color};
    static constexpr auto GridIndices = [] {
        std::array<int, 54> indices{};
        constexpr int CellCorners[] = {0, 4, 5, 5, 1, 0};
        // Nine cells of six indices: `i / 18` is the cell's row and `i / 6 % 3` its column. The
        // middle cell starts at i = 24 with corner 4 + 1 = 5 and reads 5 9 10 10 6 5.
        for (int i = 0; i < 54; ++i)
            indices[i] = i / 18 * 4 + i / 6 % 3 + CellCorners[i % 6];
        return indices;
    }();
    DrawTriangles(sprite.texture, grid, GridIndices);
}

void Painter::DrawRect(const Rect& rect, Color color) const {
    DrawTriangles(Texture::White(), MakeQuad(rect, {{0, 0}, {1, 1}}, color), QuadIndices);
}

void Painter::DrawQuads(const TexturePtr& texture, std::span<const Quad> quads) const {
    Scratch& scratch = Scratch::Shared();
    scratch.vertices.clear();
    for (const Quad& quad : quads)
        scratch.vertices.insert(scratch.vertices.end(), quad.begin(), quad.end());
    DrawTriangles(texture, scratch.vertices, scratch.IndicesOfQuads(quads.size()));
}

void Painter::DrawTriangles(const TexturePtr& texture, std::span<const Vertex> vertices,
                            std::span<const int> indices) const {
    if (!texture || vertices.empty() || tint.a <= 0)
        return;
    Scratch& scratch = Scratch::Shared();
    // Kept apart from `vertices`, because the span from `DrawQuads` points into that buffer while
    // this one is filled.
    scratch.placed.resize(vertices.size());
    ScreenVertex* placed = scratch.placed.data();
    Color lastColor = vertices[0].color;
    Pixel color = Premultiplied(lastColor * tint, blend);
    bool visible = color != Pixel{};
    float left = INFINITY, right = -INFINITY, top = INFINITY, bottom = -INFINITY;
    for (const Vertex& vertex : vertices) {
        // Neighbours mostly share a colour in the shapes built here, so the conversion is repeated
        // only when it changes.
        if (vertex.color != lastColor) {
            lastColor = vertex.color;
            color = Premultiplied(lastColor * tint, blend);
            visible |= color != Pixel{};
        }
        const Vec2 point = toPicture(vertex.position);
        // One corner that is infinite or not a number drops the whole call, before anything has
        // reached the list. The sum is enough, as either value carries through it.
        if (!std::isfinite(point.x + point.y))
            return;
        *placed = {point.x, PictureHeight - point.y, color, vertex.uv.x, vertex.uv.y};
        left = std::min(left, placed->x);
        right = std::max(right, placed->x);
        top = std::min(top, placed->y);
        bottom = std::max(bottom, placed->y);
        ++placed;
    }

    // `clip` counts from the bottom and the placed corners from the top, so its upper edge becomes
    // the smaller y.
    const Rect box{{clip.min.x, PictureHeight - clip.max.y}, {clip.max.x, PictureHeight - clip.min.y}};
    if (!visible || right <= box.min.x || left >= box.max.x || bottom <= box.min.y || top >= box.max.y)
        return;
    // A shape wholly inside keeps its shared corners. A clipped one gets separate corners for each
    // triangle, so it costs more vertices.
    if (left >= box.min.x && right <= box.max.x && top >= box.min.y && bottom <= box.max.y)
        return list_->Add(texture, scratch.placed, indices);
    ClipTriangles(scratch, indices, box);
    list_->Add(texture, scratch.clipped, scratch.clippedIndices);
}

} // namespace engine
