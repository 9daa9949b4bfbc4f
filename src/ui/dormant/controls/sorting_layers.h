// Components that lift a panel or its particles in the order of drawing.
#pragma once

#include "engine/ui/canvas.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

// On start, sorts the canvas of its object above another one.
class PanelLayer : public Component {
public:
    Ref<engine::Canvas> BaseCanvas;
    int LayerIncrement = 0;

    void Describe(FieldList& fields) override { fields("BaseCanvas", BaseCanvas)("LayerIncrement", LayerIncrement); }
    void OnStart() override;
};

// The same for the particles of its object. Inside a canvas only a canvas has an order, so the object gets one.
class ParticleLayer : public PanelLayer {
public:
    void SetCanvasAndLayer(Ref<engine::Canvas> canvas, int layer);
    void OnStart() override;
};

} // namespace DiroDA
