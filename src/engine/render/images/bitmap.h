#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <span>
#include <string_view>
#include <vector>

struct SDL_Surface;

namespace engine {

struct Pixel {
    std::uint8_t r = 0, g = 0, b = 0, a = 0;
    bool operator==(const Pixel&) const = default;
};

// Takes some whole rows of a picture: the number of the first, and the pixels of them all, which last for the call.
using RowSink = std::function<void(int top, std::span<const Pixel> rows)>;
// Large pictures are handed out in bands of so many rows, so that they need not be in memory twice.
constexpr int BandHeight = 64;

// A picture in memory, top row first. Its colours are already multiplied by their alpha, which keeps filtered edges
// free of dark fringes; the atlas pages of the pack are stored that way too.
struct Bitmap {
    int width = 0;
    int height = 0;
    std::vector<Pixel> pixels;

    Bitmap() = default;
    Bitmap(int width, int height, Pixel fill = {});

    Pixel& At(int x, int y) { return pixels[y * width + x]; }
    const Pixel& At(int x, int y) const { return pixels[y * width + x]; }

    // Copies `source`, which must fit, with its top left corner at (x, y).
    void Paste(const Bitmap& source, int x, int y);
    void PasteRows(int top, std::span<const Pixel> rows);
    Bitmap Cropped(int x, int y, int width, int height) const;

    // These throw when the data is no picture or the file cannot be written.
    static Bitmap FromPng(std::string_view bytes);
    std::string ToPng() const;
    void SavePng(const std::filesystem::path& file) const;
    // Run-length coded: larger than a PNG, but read many times faster, which the start and the battles need.
    // `RunReader` reads it.
    std::string ToRuns() const;
    // Copies the channels as they are and frees the surface; a null one throws with the library's last error.
    static Bitmap FromSurface(SDL_Surface* surface);
};

// What `Bitmap::ToRuns` wrote. It throws when the bytes, which must outlast it, are damaged.
class RunReader {
public:
    explicit RunReader(std::string_view bytes);

    int Width() const { return width_; }
    int Height() const { return height_; }
    // Hands out the whole picture in bands, once.
    void Read(const RowSink& take);

private:
    std::string_view rest_;
    int width_ = 0;
    int height_ = 0;
};

} // namespace engine
