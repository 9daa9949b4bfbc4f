#pragma once

#include "engine/render/images/sprite.h"
#include "engine/render/painter.h"
#include "engine/scene/scene_object.h"

namespace engine {

// A component that has a say in the picture while it is enabled. None of these functions may change the scene tree,
// and none is called in a run without a display, so they must not advance any state.
class Visual : public Component {
public:
    // Changes how its own node and everything below it is drawn.
    virtual void Affect(Painter&) {}
    // The painter is set to the node's local space.
    virtual void Draw(const Painter&) {}
    // Changes how everything below its node is drawn.
    virtual void AffectChildren(Painter&) {}
};

// A component that draws. Under a `Canvas` it is drawn in hierarchy order; anywhere else the camera shows it, by
// sorting layer, then sorting order, then the larger z first, then hierarchy order.
class Drawable : public Visual {
public:
    // A name given to `Layers::DefineSorting`.
    std::string sortingLayer = "Default";
    int sortingOrder = 0;
    Color color;

    void Describe(FieldList& fields) override;
};

// A sprite in the world or in a canvas, at the size of its drawing, with its pivot on the node.
class SpriteRenderer : public Drawable {
public:
    SpritePtr sprite;
    BlendMode blend = BlendMode::Normal;

    void Describe(FieldList& fields) override;
    void Draw(const Painter& painter) override;
};

} // namespace engine
