/*
 * Fills ComponentRegistry with the types for drawing, controls, animation, physics and graphs,
 * with the clip player, the skeleton renderer and the effects among them. The function has no
 * input, no branch and no result, so each call passes on the same types. Templates name components
 * by way of this registry, so the call belongs before the reading of templates that use them.
 */
#include "engine/engine_registry.h"

#include "engine/animation/camera_shaker.h"
#include "engine/animation/clip_player.h"
#include "engine/animation/effects/floating_text_manager.h"
#include "engine/animation/effects/particle_system.h"
#include "engine/animation/effects/trail_renderer.h"
#include "engine/animation/skeleton/skeleton_renderer.h"

#include "engine/graph/graph.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/camera.h"
#include "engine/scene/component.h"
#include "engine/ui/controls.h"

namespace engine {

// Taking a type out of its list still compiles; the type is then just not registered by this call.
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
    ComponentRegistry::Add<CameraShaker, ClipPlayer, SkeletonRenderer, ParticleSystem, TrailRenderer,
                           FloatingTextManager>();

    // Physics and graphs
    ComponentRegistry::Add<BoxCollider2D, CircleCollider2D, Rigidbody2D, Graph>();
}

} // namespace engine
