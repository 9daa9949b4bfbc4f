#pragma once

#include "engine/core/geometry.h"
#include "engine/render/images/texture.h"

namespace engine {

// A named picture on a texture page. Holding it keeps its page, so a sprite on screen outlives the release of its
// atlas. In a template a `SpritePtr` is written "Atlas[Name]", and one that does not exist is refused.
struct Sprite {
    std::string name;
    TexturePtr texture;
    // On the texture; `min` is the top left.
    Rect uv{{0, 0}, {1, 1}};
    // In pixels.
    Vec2 size{0};
    // A fraction of the size, from the bottom left.
    Vec2 pivot{0.5f};
    // The pixels that do not stretch: left, bottom, right, top.
    Vec4 border{0};

    bool HasBorder() const { return border != Vec4(0); }
    // Where a fraction of the size, from the bottom left, lies on the texture.
    Vec2 Uv(Vec2 at) const { return {uv.min.x + uv.Width() * at.x, uv.max.y - uv.Height() * at.y}; }
};

using SpritePtr = std::shared_ptr<const Sprite>;

// "Atlas[Name]"; none when the atlas or the sprite does not exist.
SpritePtr FindSprite(std::string_view descriptor);

// Null and "" read as no sprite.
template <>
struct FieldTraits<SpritePtr> {
    static void Read(SpritePtr& field, const Value& value, const ReadContext&);
};

} // namespace engine
