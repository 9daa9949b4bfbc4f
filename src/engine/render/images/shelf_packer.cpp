/*
 * Puts each rectangle on the least tall shelf that can take it, or opens a new shelf after the
 * last.
 */
#include "engine/render/images/shelf_packer.h"

namespace engine {

std::optional<ShelfPacker::Place> ShelfPacker::Insert(int width, int height) {
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves_)
        if (shelf.height >= height && shelf.used + width <= width_ && (!best || shelf.height < best->height))
            best = &shelf;

    // For a height of 10, shelves up to 15 are good enough; a taller one serves only when no new
    // shelf fits.
    const bool wasteful = !best || best->height > height * 3 / 2;
    if (wasteful && width <= width_ && UsedHeight() + height <= height_)
        best = &shelves_.emplace_back(Shelf{UsedHeight(), height, 0});
    if (!best)
        return std::nullopt;
    const Place place{best->used, best->y};
    best->used += width;
    return place;
}

} // namespace engine
