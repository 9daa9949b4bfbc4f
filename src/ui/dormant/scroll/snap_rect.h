// Splits rectangles along x, for laying out a row. Where a split gives two, they are the left and the right one.
#pragma once

#include "engine/core/geometry.h"

namespace SnapTool::SnapRect {

using engine::Rect;

inline Rect H_Size(Rect rect, float width, float height) {
    return {rect.min, rect.min + engine::Vec2(width, height)};
}

// The index-th small square, counted from the right edge.
inline Rect H_CR(Rect rect, int index, float offectX) {
    constexpr float Side = 16;
    constexpr float Gap = 2;
    rect.min.x = rect.max.x - static_cast<float>(index) * (rect.Height() + Gap) - offectX;
    return H_Size(rect, Side, Side);
}

inline std::pair<Rect, Rect> H_WidthLeft(Rect rect, float width) {
    const float cut = rect.min.x + width;
    return {{rect.min, {cut, rect.max.y}}, {{cut, rect.min.y}, rect.max}};
}

inline std::pair<Rect, Rect> H_WidthRight(Rect rect, float width) {
    return H_WidthLeft(rect, rect.Width() - width);
}

inline std::pair<Rect, Rect> H_Division(Rect rect, float percentLeft) {
    return H_WidthLeft(rect, rect.Width() * percentLeft);
}

inline std::vector<Rect> H_Division(Rect rect, int count) {
    std::vector<Rect> parts;
    for (; count > 0; --count)
        std::tie(parts.emplace_back(), rect) = H_Division(rect, 1 / static_cast<float>(count));
    return parts;
}

} // namespace SnapTool::SnapRect
