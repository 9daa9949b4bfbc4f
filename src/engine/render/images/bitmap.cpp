/*
 * Moves pixels between bitmaps, SDL surfaces and PNG data. Copies go row by row, because the rows
 * of the two sides can differ in length. Reading ends in FromSurface, which brings the surface to
 * the channel order of Pixel; writing encodes in memory first, and SavePng then stores the result.
 */
#include "engine/render/images/bitmap.h"

#include "engine/core/files.h"

#include <SDL.h>
#include <SDL_image.h>

#include <cstring>
#include <memory>
#include <stdexcept>
#include <string>

namespace engine {
namespace {
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
}

Bitmap::Bitmap(int width, int height, Pixel fill) : width(width), height(height), pixels(width * height, fill) {}

void Bitmap::Paste(const Bitmap& source, int x, int y) {
    // The check of the width keeps At from being asked for a pixel of an empty row.
    for (int row = 0; row < source.height && source.width > 0; ++row)
        std::memcpy(&At(x, y + row), &source.At(0, row), source.width * sizeof(Pixel));
}

void Bitmap::PasteRows(int top, std::span<const Pixel> rows) {
    // Expects whole rows that end within the picture; with a width of 100, row 64 starts at pixel
    // 6400.
    std::ranges::copy(rows, pixels.begin() + top * width);
}

Bitmap Bitmap::Cropped(int x, int y, int width, int height) const {
    Bitmap part(width, height);
    // Nothing is clipped, so the rectangle must lie inside the picture.
    for (int row = 0; row < height && width > 0; ++row)
        std::memcpy(&part.At(0, row), &At(x, y + row), width * sizeof(Pixel));
    return part;
}

Bitmap Bitmap::FromSurface(SDL_Surface* owned) {
    Surface surface(owned, SDL_FreeSurface);
    // The old surface is freed only after the conversion has read it. A failed conversion leaves
    // null, which throws below.
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(owned, SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface)
        throw std::runtime_error(std::string("cannot read the picture: ") + SDL_GetError());
    Bitmap bitmap(surface->w, surface->h);
    const auto* rows = static_cast<const char*>(surface->pixels);
    // A surface's rows are pitch bytes apart, which may be more than their pixels fill.
    for (int y = 0; y < bitmap.height && bitmap.width > 0; ++y)
        std::memcpy(&bitmap.At(0, y), rows + y * surface->pitch, bitmap.width * sizeof(Pixel));
    return bitmap;
}

Bitmap Bitmap::FromPng(std::string_view bytes) {
    // The 1 has SDL_image close the stream.
    return FromSurface(IMG_LoadTyped_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, "PNG"));
}

std::string Bitmap::ToPng() const {
    // The surface borrows the pixels, so freeing it leaves them alone.
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<Pixel*>(pixels.data()), width, height, 32,
                                                             width * sizeof(Pixel), SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    // Room for a picture that does not compress at all.
    std::string bytes(pixels.size() * (sizeof(Pixel) + 2) + 1024, '\0');
    const std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> stream(
        SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size())), SDL_RWclose);
    // The 0 keeps the stream open, since its position is still needed for the length of the PNG.
    if (!surface || IMG_SavePNG_RW(surface.get(), stream.get(), 0) != 0)
        throw std::runtime_error(std::string("cannot encode the picture: ") + SDL_GetError());
    return bytes.substr(0, SDL_RWtell(stream.get()));
}

void Bitmap::SavePng(const std::filesystem::path& file) const {
    WriteFile(std::filesystem::absolute(file), ToPng());
}

} // namespace engine
