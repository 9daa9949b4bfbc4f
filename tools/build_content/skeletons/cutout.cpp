/*
 * Splits a drawing into parts, measures each one by drawing it coarsely, and builds new SVG
 * documents that show a part or the whole figure. The constructor cuts the parts in document
 * order; SpriteOf and Portrait then choose a view and leave the SVG to Frame. SVG counts y
 * downwards while Part and Rect count it upwards, so y changes sign on the way in and again in
 * Frame's transform.
 */
#include "build_content/skeletons/cutout.h"

#include "build_content/art/svg.h"
#include "engine/core/format.h"
#include "engine/core/numbers.h"

#include <sstream>

namespace content {

using namespace engine;

namespace {

// Portrait leaves out the part with this id.
constexpr std::string_view ShadowPart = "shadow";
// Parts are only measured here, coarsely. They are drawn with their atlas page, and only when they have changed.
constexpr float MeasuringPixelsPerUnit = 0.5f;

template <size_t Count>
std::array<float, Count> Numbers(pugi::xml_node node, const char* attribute) {
    std::array<float, Count> numbers{};
    // Numbers must be separated by white space, as a comma stops the reading. A missing attribute
    // reads as empty text and is refused too.
    std::istringstream text(node.attribute(attribute).value());
    for (float& number : numbers)
        if (!(text >> number))
            throw DataError(Format("<{0} id=\"{1}\"> needs {2} numbers in {3}", node.name(),
                                   node.attribute("id").value(), Count, attribute));
    return numbers;
}

// The pixels that show anything, and one more on every side; none for a blank picture.
std::optional<Rect> InkedBox(const Bitmap& bitmap) {
    const auto inked = [](Pixel pixel) { return pixel.a != 0; };
    // The box starts inside out, so the first inked row sets it, and a blank picture leaves its
    // width negative.
    Rect box{Vec2(bitmap.width, bitmap.height), Vec2(0)};
    for (int y = 0; y < bitmap.height; ++y) {
        const std::span row(&bitmap.At(0, y), bitmap.width);
        const auto first = std::ranges::find_if(row, inked);
        if (first == row.end())
            continue;
        // The base of the reverse iterator is one past the last inked pixel. A single pixel at
        // column 3, row 5 gives the box from (2, 4) to (5, 7), its far edges exclusive.
        const auto last = std::find_if(row.rbegin(), row.rend(), inked).base();
        box.min = glm::min(box.min, Vec2(first - row.begin() - 1, y - 1));
        box.max = glm::max(box.max, Vec2(last - row.begin() + 1, y + 2));
    }
    return box.Width() > 0 ? std::optional(box) : std::nullopt;
}

} // namespace

Cutout::Cutout(const std::string& drawing) {
    document_.load_string(ExpandSvg(drawing).c_str());
    const auto [left, top, width, height] = Numbers<4>(document_.child("svg"), "viewBox");
    // A viewBox of `-50 -180 100 200` becomes x from -50 to 50 and y from -20 to 180. Cut needs
    // this, so it is set before the loop.
    viewBox_ = {{left, -top - height}, {left + width, -top}};
    for (const pugi::xml_node group : document_.child("svg").children("g"))
        parts_.push_back(Cut(group));
    if (parts_.empty())
        throw DataError("the drawing has no parts");
}

Cutout::Part Cutout::Cut(pugi::xml_node group) const {
    const auto [x, y] = Numbers<2>(group, "data-pivot");
    // The bounds start as the whole viewBox, so that the measuring picture shows everything; they
    // shrink to the ink below.
    Part part{group.attribute("id").value(), group.attribute("data-twin").value(), {x, -y}, viewBox_};
    if (part.bone.empty() || std::ranges::count(parts_, part.bone, &Part::bone) > 0)
        throw DataError(Format("each part needs an id of its own: '{0}'", part.bone));

    const Bitmap whole = RasterizeSvg(SpriteOf(part, MeasuringPixelsPerUnit).svg);
    // The box includes a margin of one pixel, so ink in the outermost pixels already counts as
    // leaving the viewBox.
    const std::optional<Rect> box = InkedBox(whole);
    if (!box || box->min.x < 0 || box->min.y < 0 || box->max.x > whole.width || box->max.y > whole.height)
        throw DataError(Format("the part '{0}' is empty or leaves the viewBox", part.bone));
    // With the viewBox's top left at (-50, 180) and half a pixel per unit, column 5 and row 7 give
    // (-40, 166).
    const auto inUnits = [&](float column, float row) {
        return Vec2(viewBox_.min.x, viewBox_.max.y) + Vec2(column, -row) / MeasuringPixelsPerUnit;
    };
    part.bounds = {inUnits(box->min.x, box->max.y), inUnits(box->max.x, box->min.y)};
    return part;
}

ArtSprite Cutout::Frame(const std::vector<Part>& parts, const Rect& view, float pixelsPerUnit, bool withTwins) const {
    ArtSprite sprite;
    sprite.width = RoundToInt(view.Width() * pixelsPerUnit);
    sprite.height = RoundToInt(view.Height() * pixelsPerUnit);

    const pugi::xml_node source = document_.child("svg");
    pugi::xml_document document;
    pugi::xml_node root = document.append_child("svg");
    root.append_attribute("xmlns") = "http://www.w3.org/2000/svg";
    root.append_attribute("viewBox") = Format("0 0 {0} {1}", sprite.width, sprite.height).c_str();
    root.append_attribute("width") = sprite.width;
    root.append_attribute("height") = sprite.height;
    for (const pugi::xml_node definitions : source.children("defs"))
        root.append_copy(definitions);

    // The group takes over the attributes of the old root, so that the parts still inherit the
    // styles set there.
    pugi::xml_node figure = root.append_child("g");
    for (const pugi::xml_attribute style : source.attributes())
        figure.append_copy(style);
    // The translation applies first and brings the view's top left to the origin. For a view whose
    // top left is (-40, 166), that is `translate(40 166)`, as its top lies at -166 in SVG.
    figure.append_attribute("transform") =
        Format("scale({0}) translate({1} {2})", pixelsPerUnit, -view.min.x, view.max.y).c_str();
    for (const Part& part : parts) {
        const pugi::xml_node group = source.find_child_by_attribute("g", "id", part.bone.c_str());
        figure.append_copy(group);
        // The mirror image turns about x = 0 and lies directly over its own part, below the next
        // one.
        if (withTwins && !part.twin.empty()) {
            pugi::xml_node mirror = figure.append_child("g");
            mirror.append_attribute("transform") = "scale(-1 1)";
            mirror.append_copy(group);
        }
    }
    std::ostringstream text;
    document.save(text, "", pugi::format_raw | pugi::format_no_declaration);
    sprite.svg = text.str();
    return sprite;
}

ArtSprite Cutout::SpriteOf(const Part& part, float pixelsPerUnit) const {
    ArtSprite sprite = Frame({part}, part.bounds, pixelsPerUnit, false);
    // The pivot is a fraction counted from the bottom left. At one pixel per unit, bounds from (0,
    // 0) to (100, 200) and a joint at (50, 150) give (0.5, 0.75). Dividing by the rounded size
    // keeps the joint's distance in pixels exact.
    const Vec2 fromTopLeft = (part.joint - Vec2(part.bounds.min.x, part.bounds.max.y)) * pixelsPerUnit;
    sprite.pivot = Vec2(0, 1) + fromTopLeft / Vec2(sprite.width, sprite.height);
    return sprite;
}

ArtSprite Cutout::Portrait(int side) const {
    std::vector<Part> parts = parts_;
    std::erase_if(parts, [](const Part& part) { return part.bone == ShadowPart; });
    Rect box{viewBox_.max, viewBox_.min};
    for (const Part& part : parts) {
        // Mirroring makes a part's right edge the left edge of its twin: one that reaches x = 30
        // needs a view that reaches -30.
        box = {glm::min(box.min, part.bounds.min), glm::max(box.max, part.bounds.max)};
        if (!part.twin.empty())
            box.min.x = std::min(box.min.x, -part.bounds.max.x);
    }
    // Half the longer side, so the figure fits a square. A box of 60 by 100 gives a reach of 50
    // and, for a side of 160, 1.6 pixels per unit.
    const Vec2 reach(std::max(box.Width(), box.Height()) / 2);
    return Frame(parts, {box.Center() - reach, box.Center() + reach}, side / (2 * reach.x), true);
}

} // namespace content
