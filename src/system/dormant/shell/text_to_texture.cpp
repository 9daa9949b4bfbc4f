/*
 * Turns a string into a picture. LayOut walks the text once, cuts each glyph's pixels out of the
 * font's page and gives it a pen position and a line. Measuring returns only the resulting size,
 * while drawing fills a new bitmap with the background colour and stamps the glyphs into it. The
 * page supplies only the coverage of each pixel; the colour comes from the style.
 */
#include "system/dormant/shell/text_to_texture.h"

#include "engine/core/numbers.h"
#include "engine/core/text.h"

namespace DiroDA {

using namespace engine;

namespace {

struct PlacedGlyph {
    Bitmap pixels;
    int x = 0;
    int line = 0;
    int lowest = 0;
};

// Measuring and drawing both go by this, so the text never overruns the size that was measured.
struct Layout {
    std::vector<PlacedGlyph> glyphs;
    TextToTexture::TextSize size;
};

// Leaves x and line for LayOut to fill in. The v coordinates may come in either order, so the
// smaller one is taken as the top row. The bottom is a fraction of the font size: -0.25 at size 28
// gives a lowest of -7.
PlacedGlyph CutGlyph(Font& font, char32_t character, int fontSize) {
    const auto size = static_cast<float>(fontSize);
    const Font::Glyph glyph = font.Find(character, size, 0);
    const Bitmap page = font.Page()->Pixels();
    const auto across = [&](float u) { return RoundToInt(u * static_cast<float>(page.width)); };
    const auto down = [&](float v) { return RoundToInt(v * static_cast<float>(page.height)); };
    const int top = down(std::min(glyph.v0, glyph.v1));
    return {.pixels = page.Cropped(across(glyph.u0), top, across(glyph.u1) - across(glyph.u0),
                                   down(std::max(glyph.v0, glyph.v1)) - top),
            .lowest = RoundToInt(glyph.bottom * size)};
}

// The gap follows every glyph, the last one included, so two glyphs 10 wide with a gap of 2
// measure 24. Both vertical extremes start at 0, so the line height always takes in the baseline.
Layout LayOut(Font& font, std::string_view text, const TextToTexture::Style& style) {
    Layout layout;
    int pen = 0;
    int line = 0;
    int highest = 0;
    for (size_t position = 0; position < text.size();) {
        const char32_t character = NextCharacter(text, position);
        if (character == '\n') {
            pen = 0;
            ++line;
        } else if (character == ' ') {
            pen += style.spaceGap < 1 ? TextToTexture::SPACE_GAP : style.spaceGap;
        } else {
            PlacedGlyph& glyph = layout.glyphs.emplace_back(CutGlyph(font, character, style.fontSize));
            glyph.x = pen;
            glyph.line = line;
            pen += glyph.pixels.width + (style.textGap < 1 ? TextToTexture::TEXT_GAP : style.textGap);
            highest = std::max(highest, glyph.lowest + glyph.pixels.height);
            layout.size.maxMinY = std::min(layout.size.maxMinY, glyph.lowest);
        }
        layout.size.width = std::max(layout.size.width, pen);
    }
    layout.size.singleLineHeight = highest - layout.size.maxMinY;
    layout.size.height = layout.size.singleLineHeight * (line + 1);
    return layout;
}

Pixel Premultiplied(Color color) {
    const auto byte = [&color](float channel) { return RoundToInt<uint8_t>(channel * color.a * 255); };
    return {byte(color.r), byte(color.g), byte(color.b), byte(1)};
}

// The loop bounds clip the glyph on all four sides: a left of -3 starts at its column 3. Pixels
// without coverage keep the background, and covered ones replace it.
void Stamp(Bitmap& picture, const Bitmap& glyph, int left, int top, Color color) {
    for (int y = std::max(0, -top); y < std::min(glyph.height, picture.height - top); ++y) {
        for (int x = std::max(0, -left); x < std::min(glyph.width, picture.width - left); ++x)
            if (const uint8_t coverage = glyph.At(x, y).a)
                picture.At(left + x, top + y) = Premultiplied(color.WithAlpha(coverage / 255.0f));
    }
}

} // namespace

TextToTexture::TextSize TextToTexture::CalculateTextSize(Font& customFont, std::string_view text, const Style& style) {
    return LayOut(customFont, text, style).size;
}

TexturePtr TextToTexture::GetTextTexture(Font& customFont, std::string_view text, const Style& style, Frame frame) {
    const auto [glyphs, size] = LayOut(customFont, text, style);
    const int width = frame.width != 0 ? frame.width : size.width + frame.drawOffsetX;
    const int height = frame.height != 0 ? frame.height : size.height + frame.drawOffsetY;
    // A text of spaces alone has a width but no height, so it ends here too.
    if (std::min({size.width, size.height, width, height}) < 1)
        return nullptr;

    const auto picture = std::make_shared<Bitmap>(width, height, Premultiplied(style.backgroundColor));
    for (const PlacedGlyph& glyph : glyphs) {
        // Rows count downwards, and maxMinY lifts the baseline off the bottom of the line. With a
        // line height of 26 and a maxMinY of -6 the first baseline is row 20, and a glyph 12 high
        // with a lowest of -6 fills rows 14 to 25.
        const int baseline = frame.drawOffsetY + (glyph.line + 1) * size.singleLineHeight + size.maxMinY;
        Stamp(*picture, glyph.pixels, frame.drawOffsetX + glyph.x, baseline - glyph.lowest - glyph.pixels.height,
              style.textColor);
    }
    return std::make_shared<Texture>(picture);
}

TexturePtr TextToTexture::duplicateTexture(const Texture& source) {
    return std::make_shared<Texture>(std::make_shared<Bitmap>(source.Pixels()));
}

} // namespace DiroDA
