/*
 * Gathers shapes into batches by texture without changing what covers what. Add measures a shape's
 * Footprint, lets BatchFor choose or open a batch, and records the shape's box and cells there for
 * the shapes that follow. The cheap test of grid cells comes first, and the boxes are compared
 * only where cells are shared. Clear keeps the emptied batches, so used_ and not the size of the
 * vector tells how many are in use.
 */
#include "engine/render/draw_list.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// Of the stretch that the positions span, the share between 0 and `extent`.
float ShareInside(std::initializer_list<float> positions, float extent) {
    const auto [low, high] = std::minmax(positions);
    // From -360 to 720 with an extent of 720, the share is 720 / 1080, or two thirds. Positions
    // that all coincide give 0 instead of a division by zero.
    return low < high ? (std::clamp(high, 0.0f, extent) - std::clamp(low, 0.0f, extent)) / (high - low) : 0;
}

} // namespace

// A shape's bounding box and the grid cells under it.
struct DrawList::Footprint {
    Box box;
    int firstRow, lastRow;
    std::uint64_t columns;

    // Needs at least one vertex.
    explicit Footprint(std::span<const ScreenVertex> vertices) {
        float left = vertices[0].x, right = left, top = vertices[0].y, bottom = top;
        for (const ScreenVertex& vertex : vertices) {
            left = std::min(left, vertex.x);
            right = std::max(right, vertex.x);
            top = std::min(top, vertex.y);
            bottom = std::max(bottom, vertex.y);
        }
        box = {left, top, right, bottom};
        firstRow = Cell(top, PictureHeight);
        lastRow = Cell(bottom, PictureHeight);
        // Sets the bits from the left cell to the right one, both included: 90 to 180 pixels of
        // 720 gives bits 8 to 16.
        columns = (~0ull << Cell(left, PictureWidth)) & (~0ull >> (GridCells - 1 - Cell(right, PictureWidth)));
    }

    static int Cell(float position, int extent) {
        // Whatever lies outside the picture counts towards the cells at its edge, which also keeps
        // the shifts above within 0 to 63.
        return std::clamp(static_cast<int>(position * GridCells / extent), 0, GridCells - 1);
    }

    bool Overlaps(const Batch& batch) const {
        // The latest shapes are the likeliest to lie under this one.
        return std::any_of(batch.boxes.rbegin(), batch.boxes.rend(), [this](const Box& other) {
            // Boxes that merely share an edge do not overlap.
            return other.left < box.right && box.left < other.right && other.top < box.bottom && box.top < other.bottom;
        });
    }

    bool IsNear(const Batch& batch) const {
        for (int row = firstRow; row <= lastRow; ++row)
            if (batch.covered[row] & columns)
                return true;
        return false;
    }
};

void DrawList::Clear() {
    for (Batch& batch : batches_) {
        batch.texture.reset();
        batch.vertices.clear();
        batch.indices.clear();
        batch.boxes.clear();
        batch.covered.fill(0);
    }
    used_ = 0;
}

DrawList::Batch& DrawList::BatchFor(const TexturePtr& texture, const Footprint& footprint) {
    // The earliest possible batch leaves the most room for whatever is drawn over this shape later.
    Batch* earliest = nullptr;
    // Goes from the newest batch back, and stops at one that this shape must not be drawn before.
    // A near batch of the same texture ends the search without comparing boxes, as joining it
    // keeps the order anyway. With no match by then, a new batch goes at the end.
    for (std::size_t i = used_; i-- > 0;) {
        if (batches_[i].texture == texture)
            earliest = &batches_[i];
        if (footprint.IsNear(batches_[i]) && (earliest == &batches_[i] || footprint.Overlaps(batches_[i])))
            break;
    }
    if (earliest)
        return *earliest;
    if (used_ == batches_.size())
        batches_.emplace_back();
    batches_[used_].texture = texture;
    return batches_[used_++];
}

void DrawList::Add(const TexturePtr& texture, std::span<const ScreenVertex> vertices, std::span<const int> indices) {
    if (indices.empty())
        return;
    const Footprint footprint(vertices);
    Batch& batch = BatchFor(texture, footprint);
    batch.boxes.push_back(footprint.box);
    for (int row = footprint.firstRow; row <= footprint.lastRow; ++row)
        batch.covered[row] |= footprint.columns;

    // Taken before the vertices are added: a shape's indices count from 0, so after 4 earlier
    // vertices 0, 1, 2 become 4, 5, 6.
    const int base = static_cast<int>(batch.vertices.size());
    const std::size_t firstIndex = batch.indices.size();
    batch.vertices.insert(batch.vertices.end(), vertices.begin(), vertices.end());
    batch.indices.insert(batch.indices.end(), indices.begin(), indices.end());
    for (int& index : std::span(batch.indices).subspan(firstIndex))
        index += base;
}

std::int64_t DrawList::FilledPixels() const {
    double area = 0;
    for (const Batch& batch : Batches()) {
        for (std::size_t i = 0; i + 2 < batch.indices.size(); i += 3) {
            const ScreenVertex& a = batch.vertices[batch.indices[i]];
            const ScreenVertex& b = batch.vertices[batch.indices[i + 1]];
            const ScreenVertex& c = batch.vertices[batch.indices[i + 2]];
            // Half the cross product of two sides is the triangle's area, and its sign depends
            // only on the winding. The shares then take off what lies outside.
            area += std::abs((b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y)) / 2 *
                    ShareInside({a.x, b.x, c.x}, PictureWidth) * ShareInside({a.y, b.y, c.y}, PictureHeight);
        }
    }
    return std::llround(area);
}

} // namespace engine
