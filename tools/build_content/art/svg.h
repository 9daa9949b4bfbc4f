#pragma once

#include "engine/render/images/bitmap.h"

#include <string>
#include <vector>

// Turns the drawings of content/ into pixels. A drawing is SVG plus a few shorthands for the game's look (palette
// colours and gradients, the ink outline, mirroring), which docs/content.md lists. Bad input throws.
namespace content {

// The colours that a `data-colors` attribute names; "all" is the whole palette.
std::vector<std::string> PaletteColors(const std::string& list);

// Writes the shorthands out, giving plain SVG. `mainColor` is the palette colour that `@main` and `url(#main)` mean.
std::string ExpandSvg(const std::string& drawing, const std::string& mainColor = "");

// Draws plain SVG at its own width and height.
engine::Bitmap RasterizeSvg(const std::string& svg);

} // namespace content
