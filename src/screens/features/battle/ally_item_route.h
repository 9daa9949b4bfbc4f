// The binding of a list item for one ally of a battle. No screen shows such a list so far.
#pragma once

#include "ui/nodes/route.h"

namespace DiroDA {

class UIItemOcxMethodAux_Battle_AllyItem : public UiCtlRefRoute<UIItemOcxMethodAux_Battle_AllyItem, UiItemProxy> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "Battle_AllyItem";

    UI_NODE(Root);

    Ref<UiItemProxy> UiItemProxyComp() const { return UiWidgetProxyComp(); }
};

} // namespace DiroDA
