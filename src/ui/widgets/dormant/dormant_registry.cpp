#include "ui/widgets/dormant/dormant_registry.h"

#include "ui/widgets/dormant/item_ui_view.h"
#include "ui/widgets/dormant/ui_avatar_actuator.h"
#include "ui/widgets/dormant/ui_click_fx_handler.h"

namespace DiroDA {

void RegisterDormantWidgetComponents() {
    ComponentRegistry::Add<ItemUIView, UiAvatarActuator, UIClickFxHandler>();
}

} // namespace DiroDA
