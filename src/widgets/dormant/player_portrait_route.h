// The player's portrait and level.
// It only hands out its nodes. A screen that takes it up brings the template and adds it to the widget registry.
#pragma once

#include "ui/nodes/route.h"

namespace DiroDA {

struct PlayerAvator_Route : UiCtlRefRoute<PlayerAvator_Route> {
    static constexpr const char* UiOcxCtlFetchToken = "PlayerAvator";

    UI_NODE(Root, Button, Image);
    UI_NODE(WidgetCtl_AvatarHeadFrame, Image);
    UI_NODE(WidgetCtl_PlayerAvatarHead, Image);
    UI_NODE(WidgetCtl_TxtPlayerLevel, RichText, UiTextKey);
};

} // namespace DiroDA
