#include "services/dormant/dormant_registry.h"

#include "services/dungeon/difficulty_slt_item.h"
#include "services/notice/red_dot_system.h"

namespace DiroDA {

void RegisterDormantServiceComponents() {
    ComponentRegistry::Add<DifficultySltItem, RedDotBehaviour>();
}

} // namespace DiroDA
