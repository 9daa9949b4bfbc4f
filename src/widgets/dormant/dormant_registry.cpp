#include "widgets/dormant/dormant_registry.h"

#include "ui/nodes/contracts.h"
#include "widgets/dormant/item_ui_view.h"
#include "widgets/dormant/materials_list_handle.h"
#include "widgets/dormant/ui_avatar_actuator.h"
#include "widgets/dormant/ui_click_fx_handler.h"

namespace DiroDA {

void RegisterDormantWidgetComponents() {
    UiContracts::Add<OCX_MaterialsListBG_Handle>();
    ComponentRegistry::Add<ItemUIView, UiAvatarActuator, UIClickFxHandler>();
}

} // namespace DiroDA
