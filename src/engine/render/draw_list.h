#pragma once

#include "engine/render/images/texture.h"

#include <array>
#include <span>
#include <vector>

namespace engine {

constexpr int PictureWidth = 720;
constexpr int PictureHeight = 1280;
constexpr Pixel ClearColor{0x2a, 0x1b, 0x3d, 255};

// A corner as the back ends take it: pixels from the top left, and a colour multiplied by its alpha. A colour with
// alpha 0 therefore adds light, so glowing and plain geometry share draw calls.
struct ScreenVertex {
    float x, y;
    Pixel color;
    float u, v;
};

// The triangles of one picture, gathered into as few draw calls as their order allows: a shape joins an earlier batch
// of its texture when nothing drawn since overlaps it. Components add to it through a `Painter`.
class DrawList {
public:
    static constexpr int GridCells = 64;

    struct Box {
        float left, top, right, bottom;
    };

    struct Batch {
        TexturePtr texture;
        std::vector<ScreenVertex> vertices;
        std::vector<int> indices;
        // Around each shape, and the cells of a coarse grid over the picture that they touch, one bit a cell.
        std::vector<Box> boxes;
        std::array<std::uint64_t, GridCells> covered{};
    };

    // Empties the list and keeps its memory.
    void Clear();
    void Add(const TexturePtr& texture, std::span<const ScreenVertex> vertices, std::span<const int> indices);

    std::span<const Batch> Batches() const { return {batches_.data(), used_}; }
    int DrawCalls() const { return static_cast<int>(used_); }
    // The area of all triangles inside the picture, exact for upright rectangles: what the picture costs where the
    // processor does the filling.
    std::int64_t FilledPixels() const;

private:
    struct Footprint;
    Batch& BatchFor(const TexturePtr& texture, const Footprint& footprint);

    std::vector<Batch> batches_;
    std::size_t used_ = 0;
};

} // namespace engine
