#pragma once

#include <optional>
#include <vector>

namespace engine {

// Finds room for rectangles on a page, in rows of similar height. It places the glyphs at run time.
class ShelfPacker {
public:
    struct Place {
        int x, y;
    };

    ShelfPacker(int width, int height) : width_(width), height_(height) {}

    // None when the page is full.
    std::optional<Place> Insert(int width, int height);
    int UsedHeight() const { return shelves_.empty() ? 0 : shelves_.back().y + shelves_.back().height; }

private:
    struct Shelf {
        int y, height, used;
    };

    int width_;
    int height_;
    std::vector<Shelf> shelves_;
};

} // namespace engine
