/*
 * Shows the selected summoning pool and starts draws from it. ShowSelectedPool is the one path
 * that redraws the tab: it runs on a pool switch, on coming to the front and on a change signal
 * while in front. Paid draws become tasks of the home screen and advert draws go to the ads
 * actuator. Both end in the same static result action, which opens the reward screen for a draw
 * that succeeded.
 */
#include "screens/home/tabs/gacha_tab.h"

#include "publisher/ads_actuator.h"
#include "publisher/mark_event_actuator.h"
#include "ui/screen_bases/feedback.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {
namespace {

using enum GaChaOpReqTag;

constexpr int TopLevelText = 10007001;

// A request that matches none of the three marks nothing; the advert draw is marked in ReqAdsDraw
// instead.
void MarkPaidDrawEvent(GaChaOpReqTag request) {
    if (request == OpReq1Times)
        VeltroMarkEventActuator::MarkEvent_GaCha1Time();
    else if (request == OpReq10Times)
        VeltroMarkEventActuator::MarkEvent_GaCha10Time();
    else if (request == OpReq30Times)
        VeltroMarkEventActuator::MarkEvent_GaCha30Time();
}

} // namespace

using GachaTab = HomeMainUiV2_DomainView_Gacha_Main;

void GachaTab::OnLordUiOnOpen(const UiArgs&) {
    HoldCurrencyHandle = CurrencyInfoCtl_Handle::Create(OCX_Gacha_CurrencyInfo_2_Go());
    OpCostCtlOneTimeHandle = CtlWidget_ResCostField_Handle::Create(OCX_Gacha_CostField_1Time_Go());
    OpCostCtlTenTimeHandle = CtlWidget_ResCostField_Handle::Create(OCX_Gacha_CostField_10Times_Go());
    GachaPoolSwitchHandle = Gacha_SwitchCtl_Handle::Create(
        OCX_Gacha_SwitchPool_Go(), Weakly([this](GaChaPoolTag pool) { RespondGaChaPoolSwitchSignal(pool); }));
    if (GachaPoolSwitchHandle)
        GachaPoolSwitchHandle->SetLock({GaChaPoolTag::Skin});

    // The three draw buttons differ only in their request and meet in ReqGachaOperation, so the
    // test for a tap at the wrong moment stands there once.
    OCX_Gacha_BTNFreeAds.OnClick([this] { ReqGachaOperation(Ads); });
    OCX_Gacha_BTN1TIme.OnClick([this] { ReqGachaOperation(OpReq1Times); });
    OCX_Gacha_BTN10TImes.OnClick([this] { ReqGachaOperation(OpReq10Times); });
    OCX_Gacha_BtnChanceTips.OnClick([this] { RespondOpenPoolIntroductionEvent(); });
}

void GachaTab::OnUpdate(float) {
    // Behind another tab a change is not drawn; OnPopTop rebuilds everything when the tab returns.
    if (DomainBePopTop() && GachaMainUiSvr && GachaMainUiSvr->HasModifySignal())
        ShowSelectedPool();
}

void GachaTab::OnLordUiOnClose() {
    CurrencyInfoCtl_Handle::Dispose(HoldCurrencyHandle);
    CtlWidget_ResCostField_Handle::Dispose(OpCostCtlOneTimeHandle);
    CtlWidget_ResCostField_Handle::Dispose(OpCostCtlTenTimeHandle);
    Gacha_SwitchCtl_Handle::Dispose(GachaPoolSwitchHandle);
    TryDisposeUiViewSvr(GachaMainUiSvr);
}

void GachaTab::ShowSelectedPool() {
    // Must come first: the updates of holdings, prices and level use the service without a null
    // test, and it is null before the first rebuild.
    RebuildUiViewSvr(GachaMainUiSvr, OnSltGaChaPoolTag);
    UpdateGachaPoolScheme();
    UpdateCurrencyHoldCtl();
    UpdateOpCostCtl();
    UpdatePoolLvCtl();
}

void GachaTab::UpdateGachaPoolScheme() {
    OCX_Gacha_BG_Pet.SetActive(OnSltGaChaPoolTag == GaChaPoolTag::Pet);
    OCX_Gacha_BG_Equip.SetActive(OnSltGaChaPoolTag == GaChaPoolTag::Weapon);
    OCX_Gacha_BG_Skin.SetActive(OnSltGaChaPoolTag == GaChaPoolTag::Skin);
}

void GachaTab::UpdateCurrencyHoldCtl() {
    if (HoldCurrencyHandle)
        HoldCurrencyHandle->SetHoldCurrencyArg(GachaMainUiSvr->GetCurrencyHoldingInfo());
}

void GachaTab::UpdateOpCostCtl() {
    GachaDraws::ShowCost(*this, OpCostCtlOneTimeHandle, GachaMainUiSvr->GetGachaOpCostShowInfo(OpReq1Times));
    GachaDraws::ShowCost(*this, OpCostCtlTenTimeHandle, GachaMainUiSvr->GetGachaOpCostShowInfo(OpReq10Times));
}

void GachaTab::UpdatePoolLvCtl() {
    const int exp = GachaMainUiSvr->GetGachaPoollExpNow();
    // The top level asks for nothing more.
    const int nextExp = std::max(GachaMainUiSvr->GetGachaPoollExpNext(), 0);
    OCX_Gacha_LevelNumShadow.SetText(std::to_string(GachaMainUiSvr->GetGachaPoollLv()));
    OCX_Gacha_LevelExpNow.SetText(GenNumberText(exp));
    // With 30 of 120 points the texts show 30 and 120, and the bar is filled from the same two
    // numbers. A next value of -1 was raised to 0 above, so the top-level text appears and the bar
    // is given 0 instead of a negative number.
    OCX_Gacha_NextLevelExp.SetText(nextExp > 0 ? GenNumberText(nextExp) : GetUiText({Arg(TopLevelText)}));
    if (const auto bar = OCX_Gacha_LevelPrograss_Image())
        bar->fillAmount = CalcPercentFactor(exp, nextExp);
}

void GachaTab::RespondGaChaPoolSwitchSignal(GaChaPoolTag poolTag) {
    // Stored before the redraw, because ShowSelectedPool reads the pool from this field.
    OnSltGaChaPoolTag = poolTag;
    ShowSelectedPool();
}

void GachaTab::RespondOpenPoolIntroductionEvent() {
    if (!PoolTakesTaps())
        return;
    // Pool and level are taken together from what the tab shows now; PoolTakesTaps has made sure
    // that the service exists.
    const std::pair<GaChaPoolTag, int> shown{OnSltGaChaPoolTag, GachaMainUiSvr->GetGachaPoollLv()};
    UiViewAuxTool::OpenNormalUIView_GachaPoolIntroduction(shown);
    PlayConfirmSound();
}

void GachaTab::ReqGachaOperation(GaChaOpReqTag request) {
    // A tap that comes too early or during the slide is dropped without a sound.
    if (!PoolTakesTaps())
        return;
    if (request == Ads)
        ReqAdsDraw();
    else if (GachaDraws::TryQueuePaidDraw(LordUi(), *GachaMainUiSvr, request, GachaOperationTaskResultAction))
        MarkPaidDrawEvent(request);
}

void GachaTab::ReqAdsDraw() {
    if (VeltroAdsOpServiceActuator::RefuseToStart())
        return PlayCancelSound();
    VeltroAdsOpServiceActuator::ReqAdsOpServiceTask(GachaDraws::CreateOperation(*GachaMainUiSvr, Ads),
                                                    GachaOperationTaskResultAction);
    // The sound and the event belong to the start of the advert; whether the draw succeeds is
    // known only in the result action.
    PlayConfirmSound();
    VeltroMarkEventActuator::MarkEvent_GaChaAds();
}

void GachaTab::GachaOperationTaskResultAction(const GachaDraws::Operation& draw) {
    // A missing or failed draw opens no screen.
    if (draw && draw->OpIsSuccess())
        UiViewAuxTool::OpenNormalUIView_GachaRewardShowUi(draw);
}

} // namespace DiroDA
