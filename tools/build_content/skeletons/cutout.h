// Cuts a figure's drawing into the pictures of its bones. Each group directly under <svg> is a part: its `id` names
// the bone, `data-pivot` is the joint, and `data-twin` names a second bone that shows the part mirrored.
#pragma once

#include "engine/core/geometry.h"
#include "engine/render/bitmap.h"

#include <pugixml.hpp>

namespace content {

// Places are in the drawing's units, with y up.
class Cutout {
public:
    struct Part {
        std::string bone;
        std::string twin;
        engine::Vec2 joint;
        engine::Bitmap picture;
        // What the picture covers.
        engine::Rect bounds;
    };

    // Throws for a drawing that is malformed, or has a part that is empty or leaves the viewBox.
    Cutout(const std::string& drawing, float pixelsPerUnit);

    // From back to front.
    const std::vector<Part>& Parts() const { return parts_; }
    // The whole figure without its shadow, filling a square.
    engine::Bitmap Portrait(int side) const;

private:
    Part Cut(pugi::xml_node group, float pixelsPerUnit) const;
    engine::Bitmap Render(const std::vector<pugi::xml_node>& groups, const engine::Rect& view, float pixelsPerUnit,
                          bool withTwins) const;

    pugi::xml_document document_;
    engine::Rect viewBox_;
    std::vector<Part> parts_;
};

} // namespace content
