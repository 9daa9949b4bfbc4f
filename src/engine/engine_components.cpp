#include "engine/engine_components.h"

#include "engine/scene/component.h"

namespace engine {

void RegisterEngineComponents() {
    // Drawing

    // Controls

    // Animation

    // Physics and graphs
}

} // namespace engine
