// Cuts a figure's drawing into the pictures of its bones. Each group directly under <svg> is a part: its `id` names
// the bone, `data-pivot` is the joint, and `data-twin` names a second bone that shows the part mirrored.
#pragma once

#include "build_content/art/atlases.h"

#include <pugixml.hpp>

namespace content {

// Places are in the drawing's units, with y up.
class Cutout {
public:
    struct Part {
        std::string bone;
        std::string twin;
        engine::Vec2 joint;
        // What its sprite covers.
        engine::Rect bounds;
    };

    // Throws for a drawing that is malformed, or has a part that is empty or leaves the viewBox.
    explicit Cutout(const std::string& drawing);

    // From back to front.
    const std::vector<Part>& Parts() const { return parts_; }
    // The sprites have no names yet. That of a part has its pivot on the joint.
    ArtSprite SpriteOf(const Part& part, float pixelsPerUnit) const;
    // The whole figure without its shadow, filling a square.
    ArtSprite Portrait(int side) const;

private:
    Part Cut(pugi::xml_node group) const;
    ArtSprite Frame(const std::vector<Part>& parts, const engine::Rect& view, float pixelsPerUnit,
                    bool withTwins) const;

    pugi::xml_document document_;
    engine::Rect viewBox_;
    std::vector<Part> parts_;
};

} // namespace content
