/*
 * Draws a node's rectangle as a plain colour, a sprite or a raw texture. `Image::Draw` picks the
 * sprite, fits the rectangle to its shape, cuts that to the fill amount and ends in a triangle
 * fan, a sliced sprite or a single quad. The early return for empty rectangles keeps the later
 * divisions by their size sound.
 */
#include "engine/ui/graphic.h"

#include <algorithm>

namespace engine {
namespace {

Rect Fitted(const Rect& rect, Vec2 size) {
    // The smaller ratio wins, so the whole picture fits: a 50 by 50 sprite in a 200 by 100
    // rectangle becomes 100 by 100, centred.
    const Vec2 half = size * std::min(rect.Width() / size.x, rect.Height() / size.y) * 0.5f;
    return {rect.Center() - half, rect.Center() + half};
}

Rect FilledPart(Rect rect, FillFrom from, float amount) {
    // As an index, false is x and true is y.
    const int axis = from == FillFrom::Bottom || from == FillFrom::Top;
    const float missing = rect.Size()[axis] * (1 - amount);
    if (from == FillFrom::Left || from == FillFrom::Bottom)
        rect.max[axis] -= missing;
    else
        rect.min[axis] += missing;
    return rect;
}

void DrawRadial(const Painter& painter, const Sprite& sprite, const Rect& rect, float amount, Color color) {
    constexpr float Wedge = 45;
    const auto at = [&](Vec2 fraction) {
        return Vertex{rect.min + rect.Size() * fraction, sprite.Uv(fraction), color};
    };
    const auto rim = [&](float degrees) {
        const Vec2 way(std::sin(glm::radians(degrees)), std::cos(glm::radians(degrees)));
        // Dividing by the larger part pushes the point from the circle out to the rectangle's
        // edge; 45 degrees lands on the top right corner. Steps of 45 degrees therefore meet each
        // corner, and the straight sides between them follow the edge.
        return at(0.5f + 0.5f * way / std::max(std::abs(way.x), std::abs(way.y)));
    };
    std::vector<Vertex> vertices{at(Vec2(0.5f)), rim(0)};
    std::vector<int> indices;
    // Runs clockwise from the top, with the last wedge cut short: 0.3 is 108 degrees and gives
    // points at 45, 90 and 108.
    for (int wedge = 1; (wedge - 1) * Wedge < amount * 360; ++wedge) {
        vertices.push_back(rim(std::min(wedge * Wedge, amount * 360)));
        indices.insert(indices.end(), {0, wedge, wedge + 1});
    }
    painter.DrawTriangles(sprite.texture, vertices, indices);
}

} // namespace

void Graphic::Describe(FieldList& fields) {
    Drawable::Describe(fields);
    fields("raycastTarget", raycastTarget);
}

void Graphic::OnTemplateRead() {
    if (!Owner().GetRectTransform())
        throw DataError("a graphic needs a node with a rectangle");
}

void Image::Describe(FieldList& fields) {
    Graphic::Describe(fields);
    fields("sprite", sprite)("preserveAspect", preserveAspect)("borderScale", borderScale);
    fields("fillAmount", fillAmount)("fillFrom", fillFrom)("blend", blend);
}

void Image::Draw(const Painter& given) {
    Rect rect = RectOf(*this).GetRect();
    // Written as a negation so that a fill amount that is not a number draws nothing either.
    if (!(fillAmount > 0) || rect.Width() <= 0 || rect.Height() <= 0)
        return;
    Painter painter = given;
    painter.blend = blend;
    const float amount = std::min(fillAmount, 1.0f);
    const Sprite* shown = overrideSprite ? overrideSprite.get() : sprite.get();
    if (!shown) {
        // Without a sprite, an image left at the default colour stays invisible.
        if (color != Color())
            painter.DrawRect(FilledPart(rect, fillFrom, amount), color);
        return;
    }

    if (preserveAspect && !shown->HasBorder())
        rect = Fitted(rect, shown->size);
    if (amount < 1 && fillFrom == FillFrom::Radial)
        return DrawRadial(painter, *shown, rect, amount, color);
    // A sliced bar is drawn shorter and keeps its round end; any other picture is cut off.
    const Rect part = FilledPart(rect, fillFrom, amount);
    if (amount == 1 || shown->HasBorder())
        return painter.DrawSliced(*shown, part, color, borderScale);
    // Fractions are of the whole rectangle, so the picture is cut and not squeezed: a quarter
    // filled from the left takes x from 0 to 0.25.
    const Rect uv{shown->Uv((Vec2(part.min.x, part.max.y) - rect.min) / rect.Size()),
                  shown->Uv((Vec2(part.max.x, part.min.y) - rect.min) / rect.Size())};
    painter.DrawQuads(shown->texture, std::array<Quad, 1>{MakeQuad(part, uv, color)});
}

void RawImage::Draw(const Painter& painter) {
    painter.DrawQuads(texture, std::array<Quad, 1>{MakeQuad(RectOf(*this).GetRect(), uvRect, color)});
}

} // namespace engine
