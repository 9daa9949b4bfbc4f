// For pictures that must not keep their last sprite when there is no new one, such as those of a reused cell.
#pragma once

#include "engine/ui/controls.h"
#include "ui/nodes/tagged_node.h"

namespace DiroDA {

inline void ReplaceSprite(TaggedNode& node, SpritePtr sprite) {
    if (const auto image = node.Get<engine::Image>())
        image->sprite = std::move(sprite);
}

} // namespace DiroDA
