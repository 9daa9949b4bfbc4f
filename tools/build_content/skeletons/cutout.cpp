#include "build_content/skeletons/cutout.h"

#include "build_content/art/svg.h"
#include "engine/core/format.h"

#include <sstream>

namespace content {

using namespace engine;

namespace {

constexpr std::string_view ShadowPart = "shadow";

template <size_t Count>
std::array<float, Count> Numbers(pugi::xml_node node, const char* attribute) {
    std::array<float, Count> numbers{};
    std::istringstream text(node.attribute(attribute).value());
    for (float& number : numbers) {
        if (!(text >> number))
            throw DataError(Format("<{0} id=\"{1}\"> needs {2} numbers in {3}", node.name(),
                                   node.attribute("id").value(), Count, attribute));
    }
    return numbers;
}

// The pixels that show anything, and one more on every side; none for a blank picture.
std::optional<Rect> InkedBox(const Bitmap& bitmap) {
    const auto inked = [](Pixel pixel) { return pixel.a != 0; };
    Rect box{Vec2(bitmap.width, bitmap.height), Vec2(0)};
    for (int y = 0; y < bitmap.height; ++y) {
        const std::span row(&bitmap.At(0, y), bitmap.width);
        const auto first = std::ranges::find_if(row, inked);
        if (first == row.end())
            continue;
        const auto last = std::find_if(row.rbegin(), row.rend(), inked).base();
        box.min = glm::min(box.min, Vec2(first - row.begin() - 1, y - 1));
        box.max = glm::max(box.max, Vec2(last - row.begin() + 1, y + 2));
    }
    return box.Width() > 0 ? std::optional(box) : std::nullopt;
}

} // namespace

Cutout::Cutout(const std::string& drawing, float pixelsPerUnit) {
    document_.load_string(ExpandSvg(drawing).c_str());
    const auto [left, top, width, height] = Numbers<4>(document_.child("svg"), "viewBox");
    viewBox_ = {{left, -top - height}, {left + width, -top}};
    for (const pugi::xml_node group : document_.child("svg").children("g"))
        parts_.push_back(Cut(group, pixelsPerUnit));
    if (parts_.empty())
        throw DataError("the drawing has no parts");
}

Cutout::Part Cutout::Cut(pugi::xml_node group, float pixelsPerUnit) const {
    const std::string bone = group.attribute("id").value();
    const auto [x, y] = Numbers<2>(group, "data-pivot");
    const Bitmap whole = Render({group}, viewBox_, pixelsPerUnit, false);
    const std::optional<Rect> box = InkedBox(whole);
    if (!box || box->min.x < 0 || box->min.y < 0 || box->max.x > whole.width || box->max.y > whole.height)
        throw DataError(Format("the part '{0}' is empty or leaves the viewBox", bone));

    const auto inUnits = [&](float column, float row) {
        return Vec2(viewBox_.min.x, viewBox_.max.y) + Vec2(column, -row) / pixelsPerUnit;
    };
    return {bone,
            group.attribute("data-twin").value(),
            {x, -y},
            whole.Cropped(box->min.x, box->min.y, box->Width(), box->Height()),
            {inUnits(box->min.x, box->max.y), inUnits(box->max.x, box->min.y)}};
}

Bitmap Cutout::Render(const std::vector<pugi::xml_node>& groups, const Rect& view, float pixelsPerUnit,
                      bool withTwins) const {
    const pugi::xml_node source = document_.child("svg");
    pugi::xml_document document;
    pugi::xml_node root = document.append_child("svg");
    root.append_attribute("width") = std::round(view.Width() * pixelsPerUnit);
    root.append_attribute("height") = std::round(view.Height() * pixelsPerUnit);
    for (const pugi::xml_node definitions : source.children("defs"))
        root.append_copy(definitions);

    pugi::xml_node figure = root.append_child("g");
    for (const pugi::xml_attribute style : source.attributes())
        figure.append_copy(style);
    figure.append_attribute("transform") =
        Format("scale({0}) translate({1} {2})", pixelsPerUnit, -view.min.x, view.max.y).c_str();
    for (const pugi::xml_node group : groups) {
        figure.append_copy(group);
        if (withTwins && group.attribute("data-twin")) {
            pugi::xml_node mirror = figure.append_child("g");
            mirror.append_attribute("transform") = "scale(-1 1)";
            mirror.append_copy(group);
        }
    }
    std::ostringstream text;
    document.save(text, "", pugi::format_raw | pugi::format_no_declaration);
    return RasterizeSvg(text.str());
}

Bitmap Cutout::Portrait(int side) const {
    std::vector<pugi::xml_node> groups;
    Rect box{viewBox_.max, viewBox_.min};
    for (const Part& part : parts_) {
        if (part.bone == ShadowPart)
            continue;
        groups.push_back(document_.child("svg").find_child_by_attribute("g", "id", part.bone.c_str()));
        box = {glm::min(box.min, part.bounds.min), glm::max(box.max, part.bounds.max)};
        if (!part.twin.empty())
            box.min.x = std::min(box.min.x, -part.bounds.max.x);
    }
    const Vec2 reach(std::max(box.Width(), box.Height()) / 2 + 1);
    return Render(groups, {box.Center() - reach, box.Center() + reach}, side / (2 * reach.x), true);
}

} // namespace content
