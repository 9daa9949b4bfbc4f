#include "app/components.h"

#include "battle/battle_components.h"
#include "engine/engine_components.h"
#include "framework/framework_components.h"
#include "game/screen_registry.h"
#include "services/service_components.h"
#include "system/system_components.h"
#include "ui/framework/ui_components.h"
#include "ui/widgets/widget_registry.h"

namespace DiroDA {

void RegisterComponents() {
    engine::RegisterEngineComponents();
    RegisterFrameworkComponents();
    RegisterSystemComponents();
    RegisterUiFrameworkComponents();
    RegisterBattleComponents();
    RegisterServiceComponents();

    RegisterWidgets();
    UiViewCreatorRegisterKit_Game::RegisterContracts();
}

} // namespace DiroDA
