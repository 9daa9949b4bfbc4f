/*
 * Adds both dormant component types to the component registry with a single call at registration.
 */
#include "services/dormant/dormant_registry.h"

#include "services/dormant/difficulty_slt_item.h"
#include "services/dormant/notice/red_dot_system.h"

namespace DiroDA {

void RegisterDormantServiceComponents() {
    ComponentRegistry::Add<DifficultySltItem, RedDotBehaviour>();
}

} // namespace DiroDA
