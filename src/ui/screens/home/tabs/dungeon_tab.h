// The dungeon tab of the home: one card for each dungeon, which opens its details.
#pragma once

#include "ui/framework/screens/domain.h"
#include "ui/screens/home/hub/hub_screen.h"

namespace DiroDA {

class HomeMainUiV2_DomainView_Dungeon_Main
    : public UiViewDomainBasal<HomeMainUiV2_DomainView_Dungeon_Main, UIViewContext_HomeMainUiV2> {
public:
    static constexpr const char* UiDomainTagVal = "Dungeon_Main";
};

} // namespace DiroDA
