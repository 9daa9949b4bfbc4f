/*
 * Draws a sprite on its node, tinted and blended as its fields say, or nothing without a sprite.
 */
#include "engine/render/drawable.h"

namespace engine {

void Drawable::Describe(FieldList& fields) {
    fields("sortingLayer", sortingLayer)("sortingOrder", sortingOrder)("color", color);
}

void SpriteRenderer::Describe(FieldList& fields) {
    Drawable::Describe(fields);
    fields("sprite", sprite)("blend", blend);
}

void SpriteRenderer::Draw(const Painter& painter) {
    if (!sprite)
        return;
    // The given painter is const, so the blend mode is set on a separate one.
    Painter inPixels = painter.InPixels();
    inPixels.blend = blend;
    inPixels.DrawSprite(*sprite, {}, color);
}

} // namespace engine
