/*
 * Adds DifficultySltItem and RedDotBehaviour to the component registry in a single call.
 */
#include "services/service_components.h"

#include "services/dungeon/difficulty_slt_item.h"
#include "services/notice/red_dot_system.h"

namespace DiroDA {

void RegisterServiceComponents() {
    ComponentRegistry::Add<DifficultySltItem, RedDotBehaviour>();
}

} // namespace DiroDA
