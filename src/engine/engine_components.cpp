#include "engine/engine_components.h"

#include "engine/animation/camera_shaker.h"

#include "engine/graph/graph.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/component.h"

namespace engine {

void RegisterEngineComponents() {
    // Drawing

    // Controls

    // Animation
    ComponentRegistry::Add<CameraShaker>();

    // Physics and graphs
    ComponentRegistry::Add<BoxCollider2D, CircleCollider2D, Rigidbody2D, Graph>();
}

} // namespace engine
