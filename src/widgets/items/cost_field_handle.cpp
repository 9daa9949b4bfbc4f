/*
 * Fills in need, holding and icon, with the colour worked out anew each time.
 */
#include "widgets/items/cost_field_handle.h"

#include "widgets/replace_sprite.h"

namespace DiroDA {

void CtlWidget_ResCostField_Handle::SetCostArg(int need, int hold) {
    WidgetCtlLayer2_NeedAmount.SetText(GenNumberText(need));
    WidgetCtlLayer2_HoldAmount.SetText(GenNumberText(hold));
    // Holding exactly the need is enough: 5 of 5 is white, 4 of 5 red. White clears an earlier
    // red.
    WidgetCtlLayer2_HoldAmount.SetTextColor(hold < need ? RedColor : WhiteColor);
}

void CtlWidget_ResCostField_Handle::SetCostArg(SpritePtr icon, int need, int hold) {
    SetCostArg(need, hold);
    SetIcon(std::move(icon));
}

void CtlWidget_ResCostField_Handle::SetIcon(SpritePtr icon) {
    ReplaceSprite(WidgetCtlLayer2_Icon_Cost, std::move(icon));
}

} // namespace DiroDA
