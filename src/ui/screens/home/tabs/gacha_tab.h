// The summoning tab of the home: the pet and equipment pools and the ways to draw from them.
#pragma once

#include "ui/framework/screens/domain.h"
#include "ui/screens/home/hub/hub_screen.h"

namespace DiroDA {

class HomeMainUiV2_DomainView_Gacha_Main
    : public UiViewDomainBasal<HomeMainUiV2_DomainView_Gacha_Main, UIViewContext_HomeMainUiV2> {
public:
    static constexpr const char* UiDomainTagVal = "Gacha_Main";
};

} // namespace DiroDA
