/*
 * Adds the component types for drawing, controls, animation, physics and graphs to
 * ComponentRegistry in a single call. The lists are template arguments, so they are fixed at
 * compile time, and nothing is kept here between calls.
 */
#include "engine/engine_components.h"

#include "engine/animation/camera_shaker.h"

#include "engine/graph/graph.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/camera.h"
#include "engine/scene/component.h"
#include "engine/ui/controls.h"

namespace engine {

// To be registered by this call, a new type needs a place in one of these lists and an included
// header that declares it.
void RegisterEngineComponents() {
    // Drawing
    ComponentRegistry::Add<Camera, SpriteRenderer, Canvas, Raycaster, CanvasScaler, CanvasGroup, RectMask>();
    ComponentRegistry::Add<Image, RawImage, Label, RichLabel>();

    // Controls
    ComponentRegistry::Add<Selectable, Button, Toggle, ToggleGroup, Slider, Scrollbar, ProgressBar, ScrollRect>();
    ComponentRegistry::Add<InputField, RichInput, Dropdown, EventTrigger>();
    ComponentRegistry::Add<HorizontalLayoutGroup, VerticalLayoutGroup, GridLayoutGroup, IgnoreLayout,
                           ContentSizeFitter>();

    // Animation
    ComponentRegistry::Add<CameraShaker>();

    // Physics and graphs
    ComponentRegistry::Add<BoxCollider2D, CircleCollider2D, Rigidbody2D, Graph>();
}

} // namespace engine
