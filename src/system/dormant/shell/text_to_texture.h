// Draws a text into a picture of its own by copying glyphs from a font's page, a fixed gap apart.
#pragma once

#include "engine/core/geometry.h"
#include "engine/render/images/texture.h"
#include "engine/render/text/font.h"

namespace DiroDA {

struct TextToTexture {
    static constexpr int TEXT_GAP = 2;
    static constexpr int SPACE_GAP = 5;

    struct Style {
        int fontSize = 28;
        // Below 1 they take the defaults.
        int textGap = 0;
        int spaceGap = 0;
        engine::Color textColor;
        engine::Color backgroundColor{0, 0, 0, 0};
    };

    struct TextSize {
        int width = 0;
        int height = 0;
        int singleLineHeight = 0;
        // How far the lowest glyph reaches below the baseline, as a number of 0 or less.
        int maxMinY = 0;
    };

    // Where a side is 0, the picture is as large as the text and its offset need. What does not fit is cut off.
    struct Frame {
        int width = 0;
        int height = 0;
        int drawOffsetX = 0;
        int drawOffsetY = 0;
    };

    static engine::TexturePtr GetFontTexture(engine::Font& customFont) { return customFont.Page(); }
    static TextSize CalculateTextSize(engine::Font& customFont, std::string_view text, const Style& style);
    // Null for a text without a glyph.
    static engine::TexturePtr GetTextTexture(engine::Font& customFont, std::string_view text, const Style& style,
                                             Frame frame);
    static engine::TexturePtr GetTextTexture(engine::Font& customFont, std::string_view text, const Style& style) {
        return GetTextTexture(customFont, text, style, {});
    }
    static engine::TexturePtr duplicateTexture(const engine::Texture& source);
};

} // namespace DiroDA
