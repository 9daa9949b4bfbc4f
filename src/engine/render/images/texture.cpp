/*
 * Serves the pixels of a picture by rows and lets copies of it catch up cheaply. `MarkChanged`
 * stamps rows with a new version, and `Update` reads the rows stamped later than the copy's
 * version, then brings that number level.
 */
#include "engine/render/images/texture.h"

#include <algorithm>

namespace engine {
namespace {
// Starts at 1, so 0 is never the id of a texture.
std::uint64_t NextId() {
    static std::uint64_t last = 0;
    return ++last;
}
} // namespace

Texture::Texture(int width, int height, Source read)
    : width_(width), height_(height), id_(NextId()), read_(std::move(read)), rowVersions_(height) {}

Texture::Texture(std::shared_ptr<const Bitmap> pixels)
    : Texture(pixels->width, pixels->height, [pixels](int top, int bottom, const RowSink& take) {
          take(top, std::span(pixels->pixels).subspan(top * pixels->width, (bottom - top) * pixels->width));
      }) {}

void Texture::MarkChanged(int top, int rows) {
    std::fill_n(rowVersions_.begin() + top, rows, ++version_);
}

void Texture::Update(int& version, const RowSink& take) const {
    if (version == version_)
        return;
    // Neighbouring changed rows go out as one read: if rows 3 to 5 changed, the source is asked
    // for 3 to 6. All rows start at version 0, so a copy at `NoVersion` gets the whole picture in
    // one run.
    for (int row = 0; row < height_; ++row) {
        const int top = row;
        while (row < height_ && rowVersions_[row] > version)
            ++row;
        if (row > top)
            read_(top, row, take);
    }
    version = version_;
}

Bitmap Texture::Pixels() const {
    Bitmap pixels(width_, height_);
    read_(0, height_, [&pixels](int top, std::span<const Pixel> rows) { pixels.PasteRows(top, rows); });
    return pixels;
}

const TexturePtr& Texture::White() {
    static const TexturePtr white =
        std::make_shared<const Texture>(std::make_shared<const Bitmap>(1, 1, Pixel{255, 255, 255, 255}));
    return white;
}

} // namespace engine
