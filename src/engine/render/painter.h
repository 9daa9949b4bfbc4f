#pragma once

#include "engine/render/affine.h"
#include "engine/render/draw_list.h"

namespace engine {

struct Sprite;

ENGINE_ENUM(BlendMode, uint8_t, Normal, Additive);

struct Vertex {
    Vec2 position{0};
    // On the texture, from its top left; see `Sprite::Uv`.
    Vec2 uv{0};
    Color color;
};

// Bottom left, top left, top right, bottom right.
using Quad = std::array<Vertex, 4>;
// `uv.min` is the top left on the texture.
Quad MakeQuad(const Rect& rect, const Rect& uv, Color color);

// World art is shown pixel for pixel by the usual camera, whose size is 9.63.
constexpr float WorldPixelsPerUnit = PictureHeight / (2 * 9.63f);

// What a `Drawable` draws with. It arrives set to the node's local space and carries the clipping and the group alpha
// of the nodes above, so the same code draws in the world and inside a canvas. Copy it to change it for a while.
class Painter {
public:
    explicit Painter(DrawList& list) : list_(&list) {}

    // From the positions given to the functions below, to picture pixels (origin bottom left).
    Affine toPicture;
    // From world positions to picture pixels: assign it to `toPicture` to draw in world space, as trails do.
    Affine worldToPicture;
    // The length of one pixel of art: 1 inside a canvas, 1 / WorldPixelsPerUnit in the world.
    float unitsPerPixel = 1;
    // In picture pixels.
    Rect clip{{0, 0}, {PictureWidth, PictureHeight}};
    Color tint;
    BlendMode blend = BlendMode::Normal;

    // A painter for a space that lies inside this one.
    Painter Within(const Affine& placement) const;
    // The same origin, measured in pixels of art.
    Painter InPixels() const { return Within(Affine::Scale(Vec2(unitsPerPixel))); }

    // One unit for each pixel of the sprite, its pivot on the origin of `placement`.
    void DrawSprite(const Sprite& sprite, const Affine& placement = {}, Color color = {}) const;
    // Fills the rectangle; the sprite's border, if it has one, keeps its size times `borderScale`.
    void DrawSliced(const Sprite& sprite, const Rect& rect, Color color = {}, float borderScale = 1) const;
    void DrawRect(const Rect& rect, Color color) const;
    void DrawQuads(const TexturePtr& texture, std::span<const Quad> quads) const;
    void DrawTriangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices) const;

private:
    DrawList* list_;
};

} // namespace engine
