/*
 * Expands the shorthand of a drawing into plain SVG and turns such SVG into pixels. `ExpandSvg`
 * parses the text and lets an `Expander` walk its nodes, replacing colour names, adding outlines
 * and mirrored copies, and noting which paints are used. After the walk, the noted paints that the
 * drawing does not define become gradients made from the palette. `RasterizeSvg` is a separate,
 * later step and expects text that has already been expanded.
 */
#include "build_content/art/svg.h"

#include "build_content/source/words.h"

#include <SDL.h>
#include <SDL_image.h>
#include <fmt/format.h>
#include <pugixml.hpp>

#include <cctype>
#include <set>
#include <sstream>
#include <stdexcept>

namespace content {
namespace {

struct Shades {
    std::string_view name, light, base, dark;
};

constexpr const char* InkHex = "#2a1b3d";
// The list "all" stands for these eight, in this order, so a colour added here gives every such
// drawing one more sprite.
constexpr Shades Palette[] = {
    {"red", "#ffa08a", "#f2543d", "#b8302f"},    {"green", "#b4f08a", "#55c04b", "#2b8746"},
    {"blue", "#9fe0ff", "#3d9bf2", "#2a5fc0"},   {"yellow", "#fff0a0", "#ffc531", "#d98a1a"},
    {"violet", "#d9b0ff", "#9a5cf0", "#5f35ad"}, {"slate", "#5d5390", "#43396f", "#2e2652"},
    {"cream", "#fffaf0", "#ffeccb", "#e6c79a"},  {"grey", "#d3d0e0", "#9691b0", "#645e82"},
};
// For figures and scenery; "all" leaves these out.
constexpr Shades Materials[] = {
    {"orange", "#ffc56b", "#f58a1f", "#c25a14"}, {"gold", "#ffe066", "#ffa826", "#c9741a"},
    {"flame", "#ffe860", "#ff7a29", "#d63a22"},  {"ember", "#ff7d66", "#d9303f", "#7d1a40"},
    {"pink", "#ffd0e6", "#ff86bd", "#e0569a"},   {"peach", "#ffe9d2", "#ffcfa6", "#d99a70"},
    {"lime", "#eaffc2", "#a8e070", "#6fae45"},   {"teal", "#a6ffdf", "#2fd0b8", "#149a8c"},
    {"ice", "#f0fdff", "#a0e4ff", "#45b4f5"},    {"snow", "#ffffff", "#d8e6fa", "#9fb4dc"},
    {"wood", "#d0925a", "#96572f", "#6b3d2a"},
};

// The result refers to one of the constant tables, so it stays valid. An unknown name throws,
// which is how misspelt colours come to light.
const Shades& ShadesOf(std::string_view name) {
    for (const auto table : {std::span<const Shades>(Palette), std::span<const Shades>(Materials)})
        for (const Shades& shades : table)
            if (shades.name == name)
                return shades;
    throw std::runtime_error(fmt::format("'{}' is neither a palette colour nor defined in the drawing", name));
}

class Expander {
public:
    Expander(pugi::xml_node root, const std::string& mainColor) : root_(root), mainColor_(mainColor) {}

    // The walk has to come first, since it fills `paints_`. An id that the drawing defines itself
    // is left alone, even if it is also the name of a colour.
    void Run() {
        Visit(root_);
        pugi::xml_node definitions = root_.prepend_child("defs");
        for (const std::string& id : paints_)
            if (!root_.find_node([&](pugi::xml_node node) { return id == node.attribute("id").value(); }))
                AddGradient(definitions, id);
    }

private:
    // Without a main colour "main" is looked up like any other name and throws, so a drawing that
    // uses it must list its colours in data-colors.
    const Shades& Named(std::string_view name) const {
        return ShadesOf(name == "main" && !mainColor_.empty() ? mainColor_ : name);
    }

    std::string_view ColorOf(std::string_view name) const {
        if (name == "ink")
            return InkHex;
        // The suffix is cut at the last hyphen: with blue as the main colour, "main-light" becomes
        // "main", then blue, and gives "#9fe0ff".
        if (name.ends_with("-light"))
            return Named(name.substr(0, name.rfind('-'))).light;
        if (name.ends_with("-dark"))
            return Named(name.substr(0, name.rfind('-'))).dark;
        return Named(name).base;
    }

    // Runs from light at the top to base, or from base to dark for an id with "-dark": "red" goes
    // from #ffa08a to #f2543d, "red-dark" from there to #b8302f. There is no "-light" form; such
    // an id is looked up whole and throws.
    void AddGradient(pugi::xml_node definitions, const std::string& id) const {
        const bool deep = id.ends_with("-dark");
        const Shades& shades = Named(deep ? id.substr(0, id.rfind('-')) : id);
        const std::string text = fmt::format(
            R"(<linearGradient id="{}" x1="0%" y1="0%" x2="0%" y2="100%"><stop offset="0" stop-color="{}"/>)"
            R"(<stop offset="1" stop-color="{}"/></linearGradient>)",
            id, deep ? shades.base : shades.light, deep ? shades.dark : shades.base);
        definitions.append_buffer(text.data(), text.size());
    }

    void Visit(pugi::xml_node node) {
        static const std::set<std::string_view> unreadable = {"text", "use", "filter", "mask", "clipPath", "image"};
        // Throws instead of letting an element go missing from the picture unnoticed.
        if (unreadable.contains(node.name()))
            throw std::runtime_error(fmt::format("<{}> cannot be drawn", node.name()));
        for (pugi::xml_attribute attribute : node.attributes())
            ExpandValue(attribute);
        // `Mirror` inserts siblings while this loop runs. Going over a copy of the list keeps the
        // walk to the nodes that the drawing had.
        for (pugi::xml_node child : std::vector<pugi::xml_node>(node.begin(), node.end()))
            Visit(child);

        const std::vector<std::string> classes = Words(node.attribute("class").value());
        // Has to go before `Mirror` copies the node, or the copy would carry the class into the
        // output. The outline is also added before that, so both halves have it.
        node.remove_attribute("class");
        if (std::ranges::count(classes, "ink"))
            Outline(node);
        if (std::ranges::count(classes, "mirror"))
            Mirror(node);
    }

    // Only the start of a value counts: "@red-dark" becomes "#b8302f", but a colour inside a
    // longer style text is not replaced. For "url(#red)" the bracket is at 8 and the prefix is 5
    // long, so the 3 characters "red" are noted.
    void ExpandValue(pugi::xml_attribute attribute) {
        constexpr std::string_view Paint = "url(#";
        const std::string value = attribute.value();
        if (value.starts_with('@'))
            attribute = std::string(ColorOf(value.substr(1))).c_str();
        else if (value.starts_with(Paint))
            paints_.insert(value.substr(Paint.size(), value.find(')') - Paint.size()));
    }

    static void Outline(pugi::xml_node node) {
        const std::pair<const char*, const char*> style[] = {
            {"stroke", InkHex}, {"stroke-width", "5"}, {"stroke-linejoin", "round"}, {"stroke-linecap", "round"}};
        // What the drawing sets itself on the node is kept, so a single stroke can be given
        // another width or colour.
        for (const auto& [name, value] : style)
            if (!node.attribute(name))
                node.append_attribute(name) = value;
    }

    // Flips about x = 0 of the parent's coordinates, so a point at 10 appears at -10 as well, and
    // the half that is drawn has to be placed relative to that axis. The group round the copy
    // leaves the node's own transform in force. The copy comes after the original and so lies over
    // it.
    static void Mirror(pugi::xml_node node) {
        pugi::xml_node flipped = node.parent().insert_child_after("g", node);
        flipped.append_attribute("transform") = "scale(-1 1)";
        flipped.append_copy(node);
    }

    pugi::xml_node root_;
    std::string mainColor_;
    std::set<std::string> paints_;
};

} // namespace

std::vector<std::string> PaletteColors(const std::string& list) {
    std::vector<std::string> names;
    if (list == "all") {
        for (const Shades& shades : Palette)
            names.emplace_back(shades.name);
        return names;
    }
    // Materials are accepted here when named one by one. An empty list gives an empty result,
    // which the caller has to deal with.
    for (const std::string& word : Words(list))
        names.emplace_back(ShadesOf(word).name);
    return names;
}

std::string ExpandSvg(const std::string& drawing, const std::string& mainColor) {
    pugi::xml_document document;
    if (const pugi::xml_parse_result result = document.load_string(drawing.c_str()); !result) {
        // The line is the number of line breaks before the error plus one. The offset is held to
        // the length of the text, so the iterator cannot pass its end.
        const auto end = drawing.begin() + std::min<std::size_t>(result.offset, drawing.size());
        throw std::runtime_error(
            fmt::format("line {}: {}", std::count(drawing.begin(), end, '\n') + 1, result.description()));
    }
    if (!document.child("svg"))
        throw std::runtime_error("the root element is not <svg>");
    Expander(document.child("svg"), mainColor).Run();
    std::ostringstream text;
    // The parser drops comments and blank text between elements, and the raw format adds none.
    // Since this text is part of a page's cache key, editing only those in a drawing does not
    // cause a new drawing of the page.
    document.save(text, "", pugi::format_raw | pugi::format_no_declaration);
    return text.str();
}

engine::Bitmap RasterizeSvg(const std::string& svg) {
    // Reads straight from `svg` without a copy, so the text must live until the stream is closed.
    SDL_RWops* source = SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size()));
    SDL_Surface* surface = IMG_LoadSVG_RW(source);
    SDL_RWclose(source);
    engine::Bitmap bitmap = engine::Bitmap::FromSurface(surface);
    for (engine::Pixel& pixel : bitmap.pixels) {
        // Opaque pixels would come out unchanged.
        if (pixel.a == 255)
            continue;
        // Multiplies the colour by its alpha, and 127 rounds to the nearest: 200 at alpha 128
        // gives 25727 / 255, which is 100. The product is computed as an int, so it does not
        // overflow the channel.
        pixel.r = (pixel.r * pixel.a + 127) / 255;
        pixel.g = (pixel.g * pixel.a + 127) / 255;
        pixel.b = (pixel.b * pixel.a + 127) / 255;
    }
    return bitmap;
}

} // namespace content
