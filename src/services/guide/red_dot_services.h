// The dots on the home screen's hero and team tabs, lit while an upgrade there can be paid for. They watch the
// currencies only.
#pragma once

#include "player/services/business_view_service.h"

namespace DiroDA {

class MainHomeUiRedDotService : public BusinessSoloDataViewProviderServiceBasal<int, int> {
public:
    bool RedDotIsLight = false;

protected:
    MainHomeUiRedDotService() { ReqMonitorProperty({PlayerPropertyToken::OwnCurrencySet}); }
};

class MainHomeUiHeroRedDotService : public MainHomeUiRedDotService {
    void OnReqBuildDataViewModel() override;
};

class MainHomeUiTeamRedDotService : public MainHomeUiRedDotService {
    void OnReqBuildDataViewModel() override;
};

} // namespace DiroDA
