// The hero tab of the home: the hero and the upgrades that gold buys for him.
#pragma once

#include "ui/framework/screens/domain.h"
#include "ui/screens/home/hub/hub_screen.h"

namespace DiroDA {

class HomeMainUiV2_DomainView_HeroDetails
    : public UiViewDomainBasal<HomeMainUiV2_DomainView_HeroDetails, UIViewContext_HomeMainUiV2> {
public:
    static constexpr const char* UiDomainTagVal = "HeroDetails";
};

} // namespace DiroDA
