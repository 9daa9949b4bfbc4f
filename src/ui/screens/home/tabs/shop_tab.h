// The shop tab of the home: the goods by category, each of which opens the purchase screen.
#pragma once

#include "ui/framework/screens/domain.h"
#include "ui/screens/home/hub/hub_screen.h"

namespace DiroDA {

class HomeMainUiV2_DomainView_Shop_Details
    : public UiViewDomainBasal<HomeMainUiV2_DomainView_Shop_Details, UIViewContext_HomeMainUiV2> {
public:
    static constexpr const char* UiDomainTagVal = "Shop_Details";
};

} // namespace DiroDA
