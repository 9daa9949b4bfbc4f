#pragma once

#include "engine/ui/canvas.h"

namespace engine {

// Something that fills the rectangle of a UI node.
class Graphic : public Drawable {
public:
    // Whether it stops taps, as a panel or a backdrop does. Controls take taps without it.
    bool raycastTarget = false;

    void Describe(FieldList& fields) override;
    void OnTemplateRead() override;
};

// The side from which a partly filled image grows; Radial goes clockwise from the top.
ENGINE_ENUM(FillFrom, uint8_t, Left, Right, Bottom, Top, Radial);

// A sprite in a rectangle: nine-sliced when the sprite has a border, else as large as fits without distortion. Without
// a sprite it is a plain rectangle of its colour, or nothing while that colour is white.
class Image : public Graphic {
public:
    SpritePtr sprite;
    // Shown instead while it is set; a pressed button uses it.
    SpritePtr overrideSprite;
    bool preserveAspect = true;
    float borderScale = 1;
    // From 0 to 1.
    float fillAmount = 1;
    FillFrom fillFrom = FillFrom::Left;
    BlendMode blend = BlendMode::Normal;

    void Describe(FieldList& fields) override;
    void Draw(const Painter& painter) override;
};

// A whole texture, or the part `uvRect` of it, stretched over the rectangle.
class RawImage : public Graphic {
public:
    TexturePtr texture;
    // `min` is the top left.
    Rect uvRect{{0, 0}, {1, 1}};

    void Draw(const Painter& painter) override;
};

} // namespace engine
