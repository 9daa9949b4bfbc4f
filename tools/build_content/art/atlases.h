// The steps for pictures. Each folder of content/art/ that starts with a capital is an atlas and each drawing in it a
// sprite. All atlases are packed onto a few shared pages, and only the pages with a changed sprite are drawn again.
#pragma once

#include "engine/core/geometry.h"
#include "engine/render/images/bitmap.h"

namespace content {

class Build;

// A sprite that waits in `Build::sprites` to be packed.
struct ArtSprite {
    std::string atlas;
    std::string name;
    // Either plain SVG of this size, or else `pixels`.
    std::string svg;
    int width = 0;
    int height = 0;
    engine::Bitmap pixels;
    // As in engine::Sprite.
    engine::Vec2 pivot{0.5f};
    engine::Vec4 border{0};
    // Goes on a page of its atlas alone: for what is drawn together and seldom shown, like the parts of one creature.
    bool apart = false;
};

void ReadDrawings(Build& build);
// After every step that adds to `Build::sprites`.
void WriteAtlases(Build& build);
// Copies the type faces from the system's fonts.
void CopyFonts(Build& build);

} // namespace content
