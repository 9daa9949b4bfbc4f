#pragma once

#include "engine/render/images/bitmap.h"

#include <functional>
#include <memory>

namespace engine {

// A picture that geometry is filled with. One from the pack holds no pixels: they are read when something shows
// them, so a run without a display never pays for them.
class Texture {
public:
    Texture(int width, int height, std::function<Bitmap()> read);
    // Keeps the pixels.
    explicit Texture(std::shared_ptr<const Bitmap> pixels);

    int Width() const { return width_; }
    int Height() const { return height_; }
    // Never used twice, unlike the address.
    std::uint64_t Id() const { return id_; }
    int Version() const { return version_; }
    // Tells those who keep a copy of the pixels to read them again.
    void MarkChanged() { ++version_; }
    std::shared_ptr<const Bitmap> Pixels() const;

    // One white pixel, for plain coloured shapes.
    static const std::shared_ptr<const Texture>& White();

private:
    int width_;
    int height_;
    std::uint64_t id_;
    int version_ = 0;
    std::function<Bitmap()> read_;
    std::shared_ptr<const Bitmap> pixels_;
};

using TexturePtr = std::shared_ptr<const Texture>;

} // namespace engine
