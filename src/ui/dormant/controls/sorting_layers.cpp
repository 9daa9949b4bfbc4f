/*
 * Gives an object's canvas a sorting order a fixed step above that of a base canvas.
 */
#include "ui/dormant/controls/sorting_layers.h"

#include "engine/animation/effects/particle_system.h"

namespace DiroDA {

void PanelLayer::OnStart() {
    if (const auto canvas = Owner().GetComponent<engine::Canvas>()) {
        // Without the override a nested canvas would keep its parent's order and ignore the number
        // set next.
        canvas->overrideSorting = true;
        canvas->sortingOrder = BaseCanvas->sortingOrder + LayerIncrement;
    }
}

void ParticleLayer::SetCanvasAndLayer(Ref<engine::Canvas> canvas, int layer) {
    BaseCanvas = canvas;
    LayerIncrement = layer;
    OnStart();
}

void ParticleLayer::OnStart() {
    if (!Owner().GetComponent<engine::ParticleSystem>())
        return;
    Owner().GetOrAddComponent<engine::Canvas>();
    PanelLayer::OnStart();
}

} // namespace DiroDA
