/*
 * Gathers the registrations of the engine, system, UI framework, battle and widgets into one call.
 * The project's layers are defined right after the engine's components and before the game's own.
 */
#include "app/components.h"

#include "battle/battle_components.h"
#include "engine/engine_components.h"
#include "framework/foundation/layers.h"
#include "game/screen_registry.h"
#include "system/system_components.h"
#include "ui/ui_components.h"
#include "widgets/widget_registry.h"

namespace DiroDA {

void RegisterComponents() {
    engine::RegisterEngineComponents();
    EngineLayerAndTags::DefineProjectLayers();
    RegisterSystemComponents();
    RegisterUiFrameworkComponents();
    RegisterBattleComponents();

    RegisterWidgets();
    UiViewCreatorRegisterKit_Game::RegisterContracts();
}

} // namespace DiroDA
