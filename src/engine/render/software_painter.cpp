/*
 * Draws the batches of a draw list into a bitmap, in list order, over the clear colour. `Paint`
 * brings its copy of each batch's texture up to date and passes the triangles to `FillTriangle`,
 * which finds the covered pixels, samples the texture and blends. Positions are whole subpixels,
 * while texture places and colours are floats that change evenly across the triangle. Texels and
 * tints are both taken as already multiplied by alpha.
 */
#include "engine/render/software_painter.h"

#include "engine/render/draw_list.h"

#include <algorithm>
#include <bit>
#include <cmath>

namespace engine {
namespace {

// The values that vary over a triangle: texel column and row, then the four colour channels.
constexpr int Varyings = 6;
// Corners are snapped to this fraction of a pixel, so that neighbours agree exactly on who owns an edge.
constexpr std::int64_t Subpixels = 256;

struct Corner {
    std::int64_t x, y;
    float values[Varyings];
};

Corner ToCorner(const ScreenVertex& vertex, const Bitmap& texture) {
    const Pixel& color = vertex.color;
    // Half a texel is taken off so that whole numbers mean texel centres: on a texture 4 wide, u =
    // 0.125 gives column 0 exactly.
    return {std::llround(vertex.x * Subpixels),
            std::llround(vertex.y * Subpixels),
            {vertex.u * texture.width - 0.5f, vertex.v * texture.height - 0.5f, float(color.r), float(color.g),
             float(color.b), float(color.a)}};
}

// The first pixel whose centre is not before a position given in subpixels.
int FirstPixelFrom(double position) {
    // Position 128 is the centre of pixel 0 and gives 0, while 129 gives 1.
    return static_cast<int>(std::ceil(position / Subpixels - 0.5));
}

// Where an edge crosses the row centre `y`. Triangles that share an edge pass the same two corners
// in the same order, so one ends exactly where the other begins. `y` must lie from `upper.y` to
// before `lower.y`, which also rules out level edges and a division by zero.
int FirstColumnFrom(const Corner& upper, const Corner& lower, std::int64_t y) {
    return FirstPixelFrom(upper.x + double((lower.x - upper.x) * (y - upper.y)) / double(lower.y - upper.y));
}

// Mixes all four channels of two pixels, two at a time; `share` of 256 is all of `b`.
std::uint32_t Mix(std::uint32_t a, std::uint32_t b, std::uint32_t share) {
    constexpr std::uint32_t Even = 0x00ff00ff;
    // Each channel has 16 bits of room, and 255 * 256 still fits, so none spills into its
    // neighbour. The odd channels skip the shift because their result already sits in the upper
    // byte.
    const std::uint32_t even = ((a & Even) * (256 - share) + (b & Even) * share) >> 8;
    const std::uint32_t odd = ((a >> 8) & Even) * (256 - share) + ((b >> 8) & Even) * share;
    return (even & Even) | (odd & ~Even);
}

Pixel Sample(const Bitmap& texture, float column, float row) {
    // Fixed point with 8 bits of fraction: column 2.25 becomes 576, which is texel 2 with a share
    // of 64.
    const int x = std::clamp(static_cast<int>(column * 256 + 0.5f), 0, (texture.width - 1) * 256);
    const int y = std::clamp(static_cast<int>(row * 256 + 0.5f), 0, (texture.height - 1) * 256);
    const auto texel = [&](int right, int down) {
        return std::bit_cast<std::uint32_t>(texture.At((x >> 8) + right, (y >> 8) + down));
    };
    // The clamp leaves the last column and row with a fraction of 0, so this test also keeps the
    // reads inside the texture.
    const auto line = [&](int down) { return x & 255 ? Mix(texel(0, down), texel(1, down), x & 255) : texel(0, down); };
    return std::bit_cast<Pixel>(y & 255 ? Mix(line(0), line(1), y & 255) : line(0));
}

void Blend(Pixel& target, Pixel texel, const float* tint) {
    // What shows through, in units of 255 * 255. Texel alpha 128 under a tint of 255 leaves 32385,
    // so a channel of 200 falls to 100 before the new colour is added. Additive tints have alpha 0
    // and keep everything, hence the limit of 255 below.
    const int keep = 255 * 255 - static_cast<int>(texel.a * tint[3] + 0.5f);
    const auto channel = [keep](int below, int above, float factor) {
        const int sum = static_cast<int>(above * factor) + below * keep / 255;
        return static_cast<std::uint8_t>(std::min((sum + 127) / 255, 255));
    };
    target = {channel(target.r, texel.r, tint[0]), channel(target.g, texel.g, tint[1]),
              channel(target.b, texel.b, tint[2]), 255};
}

void FillTriangle(Bitmap& picture, const Bitmap& texture, Corner a, Corner b, Corner c) {
    // Sorts the corners from top to bottom, so the order in which they were given does not matter.
    if (b.y < a.y)
        std::swap(a, b);
    if (c.y < a.y)
        std::swap(a, c);
    if (c.y < b.y)
        std::swap(b, c);
    const double area = double((b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y));
    if (area == 0)
        return;

    float perColumn[Varyings];
    float perRow[Varyings];
    for (int i = 0; i < Varyings; ++i) {
        const double toB = b.values[i] - a.values[i];
        const double toC = c.values[i] - a.values[i];
        // The slopes of a plane through the three corner values. `Subpixels` turns them from steps
        // per subpixel into steps per pixel.
        perColumn[i] = float((toB * (c.y - a.y) - toC * (b.y - a.y)) * Subpixels / area);
        perRow[i] = float((toC * (b.x - a.x) - toB * (c.x - a.x)) * Subpixels / area);
    }

    const int endRow = std::min(FirstPixelFrom(c.y), picture.height);
    for (int row = std::max(FirstPixelFrom(a.y), 0); row < endRow; ++row) {
        const std::int64_t y = row * Subpixels + Subpixels / 2;
        const int longSide = FirstColumnFrom(a, c, y);
        // The side from `a` to `c` spans all rows; the other side changes edge at `b`. Which of
        // them is on the left is settled by the minimum and maximum below.
        const int shortSide = y < b.y ? FirstColumnFrom(a, b, y) : FirstColumnFrom(b, c, y);
        const int end = std::min(std::max(longSide, shortSide), picture.width);
        const float down = float(y - a.y) / Subpixels;
        for (int column = std::max(std::min(longSide, shortSide), 0); column < end; ++column) {
            const float across = column + 0.5f - float(a.x) / Subpixels;
            const auto value = [&](int i) { return a.values[i] + perRow[i] * down + perColumn[i] * across; };
            const Pixel texel = Sample(texture, value(0), value(1));
            if (texel.a == 0)
                continue;
            const float tint[] = {value(2), value(3), value(4), value(5)};
            Blend(picture.At(column, row), texel, tint);
        }
    }
}

} // namespace

Bitmap SoftwarePainter::Paint(const DrawList& list) {
    Bitmap picture(PictureWidth, PictureHeight, ClearColor);
    decltype(copies_) used;
    for (const DrawList::Batch& batch : list.Batches()) {
        // Moves the copy over from the last picture. For a texture used by an earlier batch
        // nothing is left to extract, and the entry already in `used` serves again.
        used.insert(copies_.extract(batch.texture->Id()));
        Copy& copy = used[batch.texture->Id()];
        if (copy.version == Texture::NoVersion)
            copy.pixels = Bitmap(batch.texture->Width(), batch.texture->Height());
        batch.texture->Update(copy.version, [&copy](int top, auto rows) { copy.pixels.PasteRows(top, rows); });
        const Bitmap& texture = copy.pixels;
        const auto corner = [&](std::size_t i) { return ToCorner(batch.vertices[batch.indices[i]], texture); };
        for (std::size_t i = 0; i + 2 < batch.indices.size(); i += 3)
            FillTriangle(picture, texture, corner(i), corner(i + 1), corner(i + 2));
    }
    // Copies that this picture did not use are dropped here, so memory follows what is shown.
    copies_ = std::move(used);
    return picture;
}

} // namespace engine
