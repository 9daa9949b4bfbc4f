#include "app/components.h"

#include "engine/engine_components.h"

namespace DiroDA {

void RegisterComponents() {
    engine::RegisterEngineComponents();
}

} // namespace DiroDA
