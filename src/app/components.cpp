#include "app/components.h"

#include "engine/engine_components.h"
#include "framework/framework_components.h"
#include "system/system_components.h"

namespace DiroDA {

void RegisterComponents() {
    engine::RegisterEngineComponents();
    RegisterFrameworkComponents();
    RegisterSystemComponents();
}

} // namespace DiroDA
