// What something costs beside what the player holds, the latter in red when it falls short. The template is the piece
// `cost_field`.
#pragma once

#include "ui/nodes/route.h"

namespace DiroDA {

class CtlWidget_ResCostField_Handle : public UiControlHandle<CtlWidget_ResCostField_Handle> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "CtlWidget_ResCostField";

    void SetCostArg(int need, int hold);
    void SetCostArg(SpritePtr icon, int need, int hold);
    // Without a sprite the field has no icon.
    void SetIcon(SpritePtr icon);

private:
    UI_NODE(WidgetCtlLayer2_Icon_Cost, Image);
    UI_NODE(WidgetCtlLayer2_NeedAmount, UiTextKey);
    UI_NODE(WidgetCtlLayer2_HoldAmount, UiTextKey);
};

} // namespace DiroDA
