/*
 * Turns the SVG files in capitalised art folders into sprites and copies the fonts. `ReadDrawings`
 * passes each file to `ReadDrawing`, which adds one sprite for each colour the drawing asks for,
 * or a single one if it asks for none. Only the expanded text and the shape are kept here; the
 * pixels are made later, when the atlas pages are drawn.
 */
#include "build_content/art/atlases.h"
#include "build_content/art/svg.h"
#include "build_content/build.h"
#include "engine/core/files.h"
#include "engine/core/format.h"
#include "engine/render/text/font.h"

#include <pugixml.hpp>

#include <cctype>
#include <sstream>

namespace content {
namespace {

using engine::DataError;
using engine::Format;

// With a rim of 1 px on each side this comes to 2048, the width of a shared page.
constexpr int LargestSide = 2046;

// Reading stops at the first thing that is no number, and then the end has not been reached: "1 2
// x" and "1, 2" are refused, while blanks at the end do no harm. The message names the last of
// `counts`, so that must not be empty.
std::vector<float> Numbers(pugi::xml_attribute attribute, std::initializer_list<std::size_t> counts) {
    std::istringstream text(attribute.value());
    const std::vector<float> numbers{std::istream_iterator<float>(text), {}};
    if (!text.eof() || !std::ranges::count(counts, numbers.size()))
        throw DataError(
            Format("{0} needs {1} numbers: {2}", attribute.name(), *std::rbegin(counts), attribute.value()));
    return numbers;
}

// Everything but the picture, from the attributes of the root element.
ArtSprite ReadShape(pugi::xml_node root) {
    // A missing or unreadable attribute gives 0, which the check below refuses.
    ArtSprite sprite{.width = root.attribute("width").as_int(), .height = root.attribute("height").as_int()};
    if (std::min(sprite.width, sprite.height) < 1 || std::max(sprite.width, sprite.height) > LargestSide)
        throw DataError(Format("<svg> needs a width and a height from 1 to {0}", LargestSide));
    if (const pugi::xml_attribute pivot = root.attribute("data-pivot")) {
        const std::vector<float> point = Numbers(pivot, {2});
        // The drawing counts pixels down from the top, the sprite takes fractions up from the
        // bottom: "25 10" in a drawing of 100 x 50 becomes (0.25, 0.8).
        sprite.pivot = {point[0] / sprite.width, 1 - point[1] / sprite.height};
    }
    if (const pugi::xml_attribute border = root.attribute("data-border")) {
        const std::vector<float> sides = Numbers(border, {1, 4});
        // The second and fourth numbers change places, so "1 2 3 4" becomes (1, 4, 3, 2). The
        // first and third are measured along the width, the other two along the height.
        sprite.border =
            sides.size() == 1 ? engine::Vec4(sides[0]) : engine::Vec4(sides[0], sides[3], sides[2], sides[1]);
        if (sprite.border.x + sprite.border.z >= sprite.width || sprite.border.y + sprite.border.w >= sprite.height)
            throw DataError(Format("data-border leaves nothing to stretch: {0}", border.value()));
    }
    return sprite;
}

void ReadDrawing(Build& build, const std::filesystem::path& file) {
    const std::string drawing = engine::ReadFile(file);
    pugi::xml_document document;
    // The result is not looked at, because `ExpandSvg` parses the text again and reports a syntax
    // error with its line.
    document.load_string(drawing.c_str());
    std::vector<std::string> colors = PaletteColors(document.child("svg").attribute("data-colors").value());
    // One empty name keeps the loop running once, for a drawing without variants.
    if (colors.empty())
        colors.emplace_back();
    for (const std::string& color : colors) {
        std::string svg = ExpandSvg(drawing, color);
        ArtSprite sprite = ReadShape(document.child("svg"));
        sprite.atlas = file.parent_path().filename().string();
        // Star.svg with the colours "red blue" gives Star_red and Star_blue, and without colours
        // just Star.
        sprite.name = file.stem().string() + (color.empty() ? "" : "_" + color);
        sprite.svg = std::move(svg);
        build.sprites.push_back(std::move(sprite));
    }
}

std::filesystem::path FindFont(std::string_view name) {
    for (const char* folder : {"/usr/share/fonts", "/usr/local/share/fonts"})
        for (const std::filesystem::path& file : engine::ListFiles(folder))
            if (file.filename() == name)
                return file;
    throw DataError(Format("the font {0} is not installed (packages fonts-mplus and fonts-wqy-microhei)", name));
}

} // namespace

void ReadDrawings(Build& build) {
    for (const std::filesystem::path& file : build.Sources("art", ".svg")) {
        // Files directly in art/ are skipped too, as that name starts with a small letter.
        // `isupper` is undefined for a negative char, hence the cast.
        if (!std::isupper(static_cast<unsigned char>(file.parent_path().filename().string().front())))
            continue;
        build.Attempt([&] {
            // The errors from below do not know the file, so its path is put in front. Catching
            // `std::exception` covers those from svg.cpp, which are no `DataError`.
            try {
                ReadDrawing(build, file);
            } catch (const std::exception& failure) {
                throw DataError(file.string() + ": " + failure.what());
            }
        });
    }
}

void CopyFonts(Build& build) {
    constexpr std::array Files = {"Mplus2-ExtraBold.otf", "wqy-microhei.ttc"};
    // The key is taken by position, so `Files` must keep the order of `Font::FileKeys`. A font
    // that is not found ends the loop with an exception.
    for (std::size_t i = 0; i < Files.size(); ++i) {
        const std::string file = std::string("fonts/") + Files[i];
        build.Write(file, engine::ReadFile(FindFont(Files[i])));
        build.AddAsset(engine::Font::FileKeys[i], "font", file);
    }
}

} // namespace content
