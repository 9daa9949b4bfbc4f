#pragma once

#include "engine/render/images/bitmap.h"

#include <memory>

namespace engine {

// A picture that geometry is filled with. One from the pack holds no pixels: they are read when something shows
// them, so a run without a display never pays for them.
class Texture {
public:
    // Hands out at least the rows from `top` to before `bottom`.
    using Source = std::function<void(int top, int bottom, const RowSink& take)>;

    Texture(int width, int height, Source read);
    // Keeps the pixels.
    explicit Texture(std::shared_ptr<const Bitmap> pixels);

    int Width() const { return width_; }
    int Height() const { return height_; }
    // Never used twice, unlike the address.
    std::uint64_t Id() const { return id_; }

    // Tells those who keep a copy of the pixels to read these rows again.
    void MarkChanged(int top, int rows);
    // Hands out the rows that a copy lacks, and makes `version` that of the copy. A new one has `NoVersion`.
    static constexpr int NoVersion = -1;
    void Update(int& version, const RowSink& take) const;
    // The whole picture, read anew.
    Bitmap Pixels() const;

    // One white pixel, for plain coloured shapes.
    static const std::shared_ptr<const Texture>& White();

private:
    int width_;
    int height_;
    std::uint64_t id_;
    Source read_;
    int version_ = 0;
    // The version in which each row last changed.
    std::vector<int> rowVersions_;
};

using TexturePtr = std::shared_ptr<const Texture>;

} // namespace engine
