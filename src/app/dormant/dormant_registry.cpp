/*
 * Calls the dormant registries of the framework, system, UI, battle, services and widgets in turn.
 * It calls no regular registry, so a caller that needs those components registers them separately.
 */
#include "app/dormant/dormant_registry.h"

#include "battle/dormant/dormant_registry.h"
#include "framework/dormant/dormant_registry.h"
#include "services/dormant/dormant_registry.h"
#include "system/dormant/dormant_registry.h"
#include "ui/dormant/dormant_registry.h"
#include "widgets/dormant/dormant_registry.h"

namespace DiroDA {

void RegisterDormantComponents() {
    RegisterDormantFrameworkComponents();
    RegisterDormantSystemComponents();
    RegisterDormantUiComponents();
    RegisterDormantBattleComponents();
    RegisterDormantServiceComponents();
    RegisterDormantWidgetComponents();
}

} // namespace DiroDA
