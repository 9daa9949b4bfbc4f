/*
 * Measures characters and bakes their pictures into a shared texture page. `Find` rounds the size
 * and the swelling to a few steps, and on a miss `Bake` renders the shape, swells it, packs it and
 * marks the changed rows. Measures are fractions of the text size, so one baked glyph serves many
 * sizes. A full page is replaced by a new one and all glyphs are forgotten, so a glyph belongs to
 * the page that was current when it was found.
 */
#include "engine/render/text/font.h"

#include "engine/assets/catalog.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr int PageSize = 1024;
constexpr int MeasuringSize = 256;
// Text is drawn from the next of these sizes up, so that labels of many sizes share their glyphs.
constexpr int BakedSizes[] = {20, 24, 28, 32, 40, 48, 64, 96};
constexpr int GrowStepsPerPixel = 2;
constexpr int LargestGrow = 24;
// The fallback face is thin; this share of the size brings it near the weight of the main one.
constexpr float FallbackGrow = 0.022f;

int BakedSize(float size) {
    // The search stops before the last entry, which then serves all larger text: 30 takes 32, and
    // 120 takes 96.
    return *std::find_if(std::begin(BakedSizes), std::end(BakedSizes) - 1, [&](int baked) { return baked >= size; });
}

Bitmap Trimmed(const Bitmap& bitmap) {
    int left = bitmap.width, right = -1, top = bitmap.height, bottom = -1;
    for (int y = 0; y < bitmap.height; ++y) {
        for (int x = 0; x < bitmap.width; ++x) {
            if (bitmap.At(x, y).a == 0)
                continue;
            left = std::min(left, x);
            right = std::max(right, x);
            top = std::min(top, y);
            bottom = y;
        }
    }
    // `right` is still -1 when no pixel had any coverage, as for a blank shape.
    return right < 0 ? Bitmap() : bitmap.Cropped(left, top, right - left + 1, bottom - top + 1);
}

// The shape in white inside a margin, swollen by `grow`. A pixel's coverage tells how far the edge lies from its
// centre, which keeps the swollen edge smooth.
Bitmap Swollen(const Bitmap& shape, float grow, int margin) {
    struct Tap {
        int offset, bonus;
    };
    Bitmap result(shape.width + 2 * margin, shape.height + 2 * margin);
    std::vector<Tap> brush;
    // The brush reaches `margin - 1` pixels each way, so stamping it on any pixel of the shape
    // stays inside the result. With `grow` 2.5, a tap 3 pixels away has reach -0.5 and bonus -127,
    // so full coverage leaves 128 there.
    for (int y = 1 - margin; y < margin; ++y)
        for (int x = 1 - margin; x < margin; ++x)
            if (const float reach = grow - std::hypot(x, y); reach > -1)
                brush.push_back({y * result.width + x, static_cast<int>(reach * 255)});

    for (int y = 0; y < shape.height; ++y) {
        for (int x = 0; x < shape.width; ++x) {
            const int coverage = shape.At(x, y).a;
            if (coverage == 0)
                continue;
            Pixel* centre = &result.At(x + margin, y + margin);
            for (const Tap& tap : brush) {
                const auto value = static_cast<std::uint8_t>(std::clamp(coverage + tap.bonus, 0, 255));
                // Keeps the strongest of the overlapping stamps, so the order of the pixels does
                // not matter and overlaps do not add up.
                if (value > centre[tap.offset].a)
                    centre[tap.offset] = {value, value, value, value};
            }
        }
    }
    return result;
}

} // namespace

// The library's own type for this has no public name that a header could declare.
struct Font::Face {
    std::unique_ptr<TTF_Font, decltype(&TTF_CloseFont)> font;
};

Font& Font::Shared() {
    static Font font(FileKeys[0], FileKeys[1]);
    return font;
}

// Opens no face yet: `FaceAt` does so on first use, so the fallback file is needed only when the
// main face lacks a character.
Font::Font(std::string mainKey, std::string fallbackKey) : keys_{std::move(mainKey), std::move(fallbackKey)} {
    if (TTF_Init() != 0)
        throw std::runtime_error(std::string("cannot start the font library: ") + TTF_GetError());
}

void Font::StartPage() {
    // The known glyphs point at places on the old page, so they must go with it.
    glyphs_.clear();
    packer_ = ShelfPacker(PageSize, PageSize);
    // A new buffer, not the old one wiped: the old texture's source shares ownership of its bytes,
    // so whoever still holds that texture reads the right pixels.
    coverage_ = std::make_shared<std::vector<std::uint8_t>>(PageSize * PageSize);
    const auto read = [coverage = coverage_](int top, int bottom, const RowSink& take) {
        std::vector<Pixel> band;
        // Expands the bytes a band at a time, so the buffer never has to hold the whole page as
        // pixels.
        for (; top < bottom; top += BandHeight) {
            const int rows = std::min(BandHeight, bottom - top);
            band.resize(rows * PageSize);
            std::transform(coverage->begin() + top * PageSize, coverage->begin() + (top + rows) * PageSize,
                           band.begin(), [](std::uint8_t v) { return Pixel{v, v, v, v}; });
            take(top, band);
        }
    };
    texture_ = std::make_shared<Texture>(PageSize, PageSize, read);
    page_ = texture_;
}

// The reference follows the current page and names another texture after a change. Copy the
// pointer to keep it with glyphs already found, and ask again after `Find`.
const TexturePtr& Font::Page() {
    if (!page_)
        StartPage();
    return page_;
}

Font::Face& Font::FaceAt(std::size_t index) {
    if (!faces_[index]) {
        const std::filesystem::path file = Catalog::FileOf(keys_[index]);
        TTF_Font* font = TTF_OpenFont(file.c_str(), MeasuringSize);
        if (!font)
            throw std::runtime_error("cannot read the font " + file.string() + ": " + TTF_GetError());
        // Hinting would fit the outlines to the pixel grid of one size, and widths measured at
        // `MeasuringSize` would not scale evenly.
        TTF_SetFontHinting(font, TTF_HINTING_NONE);
        faces_[index] = std::make_shared<Face>(Face{{font, TTF_CloseFont}});
    }
    return *faces_[index];
}

Font::Face& Font::FaceFor(char32_t character, int size) {
    // A character that neither face has also goes to the fallback.
    Face& face = FaceAt(TTF_GlyphIsProvided32(FaceAt(0).font.get(), character) ? 0 : 1);
    // Set on every call, since measuring and baking share the face. The size holds only until the
    // next call for the same face.
    TTF_SetFontSize(face.font.get(), size);
    return face;
}

float Font::Advance(char32_t character) {
    if (character < U' ')
        return 0;
    if (const auto known = advances_.find(character); known != advances_.end())
        return known->second;
    int advance = 0;
    TTF_GlyphMetrics32(FaceFor(character, MeasuringSize).font.get(), character, nullptr, nullptr, nullptr, nullptr,
                       &advance);
    // Kept as a share of the size: 128 pixels at 256 give 0.5, which is 20 at size 40.
    return advances_[character] = static_cast<float>(advance) / MeasuringSize;
}

Font::Glyph Font::Find(char32_t character, float size, float grow) {
    // Makes sure that there is a page to bake on, even when the glyph turns out empty.
    Page();
    if (character <= U' ' || size <= 0)
        return {};
    const int baked = BakedSize(size);
    // Scales the swelling to the baked size, caps it and rounds it to half pixels. Size 30 with
    // `grow` 1.5 bakes at 32, where 1.6 pixels become 3 steps, or 1.5 pixels.
    const int steps = std::lround(std::min<float>(grow * baked / size, LargestGrow) * GrowStepsPerPixel);
    const std::tuple key(character, baked, steps);
    if (const auto known = glyphs_.find(key); known != glyphs_.end())
        return known->second;
    // Bake first and store afterwards: baking may start a new page, which clears `glyphs_`.
    const Glyph glyph = Bake(character, baked, static_cast<float>(steps) / GrowStepsPerPixel);
    return glyphs_[key] = glyph;
}

Font::Glyph Font::Bake(char32_t character, int size, float grow) {
    const Face& face = FaceFor(character, size);
    SDL_Surface* surface = TTF_RenderGlyph32_Blended(face.font.get(), character, {255, 255, 255, 255});
    const Bitmap shape = surface ? Trimmed(Bitmap::FromSurface(surface)) : Bitmap();
    // `Find` stores this empty glyph too, so a character without a picture is not rendered again
    // on the same page.
    if (shape.pixels.empty())
        return {};
    int left = 0;
    int top = 0;
    TTF_GlyphMetrics32(face.font.get(), character, &left, nullptr, nullptr, &top, nullptr);

    if (&face != &FaceAt(0))
        grow += FallbackGrow * size;
    // One pixel more than the swelling, which is the room `Swollen` needs for its brush and its
    // soft edge.
    const int margin = static_cast<int>(std::ceil(grow)) + 1;
    const Bitmap picture = Swollen(shape, grow, margin);
    auto place = packer_.Insert(picture.width, picture.height);
    if (!place) {
        StartPage();
        place = packer_.Insert(picture.width, picture.height);
    }
    // `Swollen` gives all four channels the same value, so alpha alone is kept.
    for (int row = 0; row < picture.height; ++row) {
        std::ranges::transform(std::span(&picture.At(0, row), picture.width),
                               coverage_->begin() + (place.value().y + row) * PageSize + place->x, &Pixel::a);
    }
    texture_->MarkChanged(place->y, picture.height);

    const auto inSizes = [size](int pixels) { return static_cast<float>(pixels) / size; };
    const auto onPage = [](int pixels) { return static_cast<float>(pixels) / PageSize; };
    // The edges include the margin and are measured from the pen position on the baseline. With
    // `top` 20, a margin of 1 and a picture 22 high, they run from -1 to 21 pixels before the
    // division by the size.
    return {.left = inSizes(left - margin),
            .bottom = inSizes(top + margin - picture.height),
            .right = inSizes(left - margin + picture.width),
            .top = inSizes(top + margin),
            .u0 = onPage(place->x),
            .v0 = onPage(place->y),
            .u1 = onPage(place->x + picture.width),
            .v1 = onPage(place->y + picture.height)};
}

} // namespace engine
