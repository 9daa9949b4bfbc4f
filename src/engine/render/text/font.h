#pragma once

#include "engine/render/images/shelf_packer.h"
#include "engine/render/images/texture.h"

#include <array>
#include <map>
#include <unordered_map>

namespace engine {

// A type face, with a fallback for the characters it lacks. Measures are in units of the text size and the
// same at every size; glyphs are drawn onto one shared page when first shown.
class Font {
public:
    static constexpr float LineHeight = 1.25f;
    // From the top of a line to its baseline; it puts capitals and digits in the middle of the line.
    static constexpr float Baseline = 0.99f;
    static constexpr std::array FileKeys = {"Fonts/Main", "Fonts/Fallback"};

    struct Glyph {
        // The box around the pen position, y up, in units of the text size. Empty for a blank.
        float left = 0, bottom = 0, right = 0, top = 0;
        float u0 = 0, v0 = 0, u1 = 0, v1 = 0;
    };

    // The game's own.
    static Font& Shared();
    // From two font files of the pack, by their keys.
    Font(std::string mainKey, std::string fallbackKey);

    float Advance(char32_t character);
    // The character for text of `size` pixels, swollen by `grow` pixels all round, which makes outlines and bold.
    Glyph Find(char32_t character, float size, float grow);
    // The page that `Find` refers to. A full page is replaced by an empty one, which voids the glyphs found before.
    const TexturePtr& Page();

private:
    struct Face;

    void StartPage();
    Face& FaceAt(std::size_t index);
    Face& FaceFor(char32_t character, int size);
    Glyph Bake(char32_t character, int size, float grow);

    std::array<std::string, FileKeys.size()> keys_;
    std::array<std::shared_ptr<Face>, FileKeys.size()> faces_;
    std::unordered_map<char32_t, float> advances_;
    std::map<std::tuple<char32_t, int, int>, Glyph> glyphs_;
    ShelfPacker packer_{0, 0};
    // Glyphs are white, so one byte a pixel is enough to keep.
    std::shared_ptr<std::vector<std::uint8_t>> coverage_;
    std::shared_ptr<Texture> texture_;
    TexturePtr page_;
};

} // namespace engine
