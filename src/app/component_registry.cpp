/*
 * Registers what each layer offers in one fixed order: the engine's components, the project's
 * layers, then system, UI and battle, and last the widgets and the contracts of the views.
 */
#include "app/component_registry.h"

#include "battle/battle_registry.h"
#include "engine/engine_registry.h"
#include "framework/foundation/layers.h"
#include "game/screen_registry.h"
#include "system/system_registry.h"
#include "ui/ui_registry.h"
#include "widgets/widget_registry.h"

namespace DiroDA {

void RegisterComponents() {
    engine::RegisterEngineComponents();
    EngineLayerAndTags::DefineProjectLayers();
    RegisterSystemComponents();
    RegisterUiComponents();
    RegisterBattleComponents();

    RegisterWidgets();
    UiViewCreatorRegisterKit_Game::RegisterContracts();
}

} // namespace DiroDA
