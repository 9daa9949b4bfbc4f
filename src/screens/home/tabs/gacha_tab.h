// The summoning tab of the home: one pool at a time with its level and prices, and the ways to draw from it. The tab
// does not wait for a draw: the result opens the reward screen, and the changed record refreshes the tab.
#pragma once

#include "screens/home/hub/hub_screen.h"
#include "screens/home/tabs/gacha_draws.h"
#include "ui/screen_bases/domain.h"
#include "widgets/selectors/gacha_switch_handle.h"
#include "widgets/shop/currency_info_handle.h"

namespace DiroDA {

class HomeMainUiV2_DomainView_Gacha_Main
    : public UiViewDomainBasal<HomeMainUiV2_DomainView_Gacha_Main, UIViewContext_HomeMainUiV2> {
public:
    static constexpr const char* UiDomainTagVal = "Gacha_Main";

private:
    UI_NODE(OCX_Gacha_BG_Pet);
    UI_NODE(OCX_Gacha_BG_Equip);
    UI_NODE(OCX_Gacha_BG_Skin);
    UI_NODE(OCX_Gacha_BTNFreeAds, Button);
    UI_NODE(OCX_Gacha_BTN1TIme, Button);
    UI_NODE(OCX_Gacha_BTN10TImes, Button);
    UI_NODE(OCX_Gacha_BtnChanceTips, Button);
    UI_NODE(OCX_Gacha_CostField_1Time);
    UI_NODE(OCX_Gacha_CostField_10Times);
    UI_NODE(OCX_Gacha_CurrencyInfo_2);
    UI_NODE(OCX_Gacha_LevelNumShadow, UiTextKey);
    UI_NODE(OCX_Gacha_LevelExpNow, UiTextKey);
    UI_NODE(OCX_Gacha_NextLevelExp, UiTextKey);
    UI_NODE(OCX_Gacha_LevelPrograss, Image);
    UI_NODE(OCX_Gacha_SwitchPool);

    void OnLordUiOnOpen(const UiArgs& args) override;
    void OnPopTop(const UiArgs&) override { ShowSelectedPool(); }
    void OnUpdate(float deltaTime) override;
    void OnLordUiOnClose() override;

    // Neither before the tab first comes to the front, nor while the marker is leaving the pool.
    bool PoolTakesTaps() const { return GachaMainUiSvr && !Require(GachaPoolSwitchHandle).IsSliding(); }

    void ShowSelectedPool();
    void UpdateGachaPoolScheme();
    void UpdateCurrencyHoldCtl();
    void UpdateOpCostCtl();
    void UpdatePoolLvCtl();

    void RespondGaChaPoolSwitchSignal(GaChaPoolTag poolTag);
    void RespondOpenPoolIntroductionEvent();
    void ReqGachaOperation(GaChaOpReqTag request);
    void ReqAdsDraw();
    // Static, because the draw for an advert outlives the home.
    static void GachaOperationTaskResultAction(const GachaDraws::Operation& draw);

    // Null until the tab first comes to the front.
    std::shared_ptr<GachaMainUiViewService> GachaMainUiSvr;
    GaChaPoolTag OnSltGaChaPoolTag = GaChaPoolTag::Pet;
    CurrencyInfoCtl_Handle::Ptr HoldCurrencyHandle;
    CtlWidget_ResCostField_Handle::Ptr OpCostCtlOneTimeHandle;
    CtlWidget_ResCostField_Handle::Ptr OpCostCtlTenTimeHandle;
    Gacha_SwitchCtl_Handle::Ptr GachaPoolSwitchHandle;
};

} // namespace DiroDA
