#include "engine/render/images/texture.h"

namespace engine {
namespace {
std::uint64_t NextId() {
    static std::uint64_t last = 0;
    return ++last;
}
} // namespace

Texture::Texture(int width, int height, std::function<Bitmap()> read)
    : width_(width), height_(height), id_(NextId()), read_(std::move(read)) {}

Texture::Texture(std::shared_ptr<const Bitmap> pixels)
    : width_(pixels->width), height_(pixels->height), id_(NextId()), pixels_(std::move(pixels)) {}

std::shared_ptr<const Bitmap> Texture::Pixels() const {
    return pixels_ ? pixels_ : std::make_shared<const Bitmap>(read_());
}

const TexturePtr& Texture::White() {
    static const TexturePtr white =
        std::make_shared<const Texture>(std::make_shared<const Bitmap>(1, 1, Pixel{255, 255, 255, 255}));
    return white;
}

} // namespace engine
