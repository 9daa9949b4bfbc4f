// The team tab of the home: the pets, their equipment and the schemes that they fight in.
#pragma once

#include "ui/framework/screens/domain.h"
#include "ui/screens/home/hub/hub_screen.h"

namespace DiroDA {

class HomeMainUiV2_DomainView_TeamBuild
    : public UiViewDomainBasal<HomeMainUiV2_DomainView_TeamBuild, UIViewContext_HomeMainUiV2> {
public:
    static constexpr const char* UiDomainTagVal = "TeamBuild";
};

} // namespace DiroDA
