/*
 * Shows the expedition's level, rewards, upgrade entries and remaining missions, and queues
 * upgrades and departures. What it displays comes from the view service, and a change signalled
 * there redraws the whole view from onUpdate. Presses are checked against the service first and
 * then become property operations that run later. A successful departure closes this view and has
 * the home screen play its start effect.
 */
#include "screens/features/expedition/expedition_screen.h"

#include "screens/home/hub/hub_screen.h"
#include "services/expedition/expedition_mission_services.h"
#include "ui/screen_bases/feedback.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {
namespace {

// Runs when the queued departure has ended, not at the press. It is a free function that closes
// the view by name, so it does not depend on a screen object. After a failure the view stays open.
void PropertyOpTaskResultAction_ExpeditionMainView_SetOpOperationTaskEndSignal(
    const std::shared_ptr<ExpeditionMissionSetOutOpService>& setOut) {
    if (!setOut->OpIsSuccess())
        return;
    UiViewAuxTool::CloseTgtNormalUIViewWithName_ExpeditionMainView();
    UIViewContext_HomeMainUiV2::NotifyReqPlayExpeditionStartEft();
}

} // namespace

void UIViewContext_ExpeditionMainView::FetchUiCtlRefOnOpen() {
    // The index becomes the entry tag, so the order here must match ExpeditionUpEntryTag. The row
    // at index 2, Weapon, gets tag 2, and the same index later picks its data from SoloData.
    const std::array rows{&OCX_ExpeditionUpgrade_Gold, &OCX_ExpeditionUpgrade_Diamond, &OCX_ExpeditionUpgrade_Weapon,
                          &OCX_ExpeditionUpgrade_Pet};
    // One callback serves the four rows; the tag given to a row at creation tells which of them
    // was pressed.
    const auto onClick = Weakly([this](ExpeditionUpEntryTag entry) { ReqUpgradeExpeditionEntry(entry); });
    for (size_t i = 0; i < rows.size(); ++i) {
        const auto entry = static_cast<ExpeditionUpEntryTag>(i);
        ExpeditionUpEntrySet[i] = ExpeditionUpgrade_Handle::Create(rows[i]->Go(), entry, onClick);
    }
    ExpeditionRewardHandle = Common_RewardList_Handle::Create(OCX_RewardPreview_Go());
}

void UIViewContext_ExpeditionMainView::AddUiCtlEventListenerOnOpen() {
    OCX_CloseBTNClickArea.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
    OCX_BTN_SetOut.OnClick([this] { ReqSetOutExpeditionMission(); });
}

void UIViewContext_ExpeditionMainView::EraseUiCtlRefOnClose() {
    Common_RewardList_Handle::Dispose(ExpeditionRewardHandle);
    ExpeditionUpgrade_Handle::DisposeEach(ExpeditionUpEntrySet);
}

void UIViewContext_ExpeditionMainView::onUpdate(float deltaTime) {
    // The reward list needs its time step every frame, whether or not the data has changed.
    if (ExpeditionRewardHandle)
        ExpeditionRewardHandle->OnUpdate(deltaTime);
    TryInvokeActionOnUiViewSvrHasModifySignal(ExpeditionViewSvr, [this](auto&) { UpdateUiCtlView(); });
}

void UIViewContext_ExpeditionMainView::UpdateUiCtlView() {
    UpdateLvView();
    OCX_Txt_Time.SetText(ExpeditionViewService::ExpeditionMissionTime());
    if (ExpeditionRewardHandle)
        ExpeditionRewardHandle->ReqShowItemSet(ExpeditionViewSvr->RewardPreview, true, true);
    UpdateUpgradeEntryCtl();
    UpdateMissionRemainView();
}

void UIViewContext_ExpeditionMainView::UpdateLvView() {
    const auto [experience, needed] = ExpeditionViewSvr->ExpeditionExpInfo();
    OCX_HoldAmount.SetText(GenNumberText(ExpeditionViewSvr->CurrencyHold));
    OCX_Txt_UFO_LevelNumber.SetText(std::to_string(ExpeditionViewSvr->ExpeditionLv()));
    OCX_Txt_UFO_EXPNow.SetText(GenNumberText(experience));
    OCX_Txt_UFO_EXPNextLevel.SetText(GenNumberText(needed));
    // fillAmount runs from 0 to 1, so the bar takes the experience as a share of what the next
    // level needs.
    OCX_UFO_EXPBarProgress_Image()->fillAmount = CalcPercentFactor(experience, needed);
    OCX_UFO_LevelReachMax.SetActive(ExpeditionViewSvr->LvIsMax());
    OCX_UFO_LevelUnReachMax.SetActive(!ExpeditionViewSvr->LvIsMax());
}

void UIViewContext_ExpeditionMainView::UpdateUpgradeEntryCtl() {
    for (size_t i = 0; i < ExpeditionUpEntrySet.size(); ++i) {
        const ExpeditionUpgradeEntry& entry = ExpeditionViewSvr->SoloData[i];
        ExpeditionUpgrade_Handle& row = Require(ExpeditionUpEntrySet[i]);
        // An entry that is not open is hidden and skipped, so whatever its row held before stays
        // out of sight.
        row.SetRootActive(entry.IsOpen);
        if (!entry.IsOpen)
            continue;
        row.SetMaxTag(entry.LvIsMax);
        row.SetLv(entry.EntryLv);
        row.SetAttrArg(entry.EntryAttributeVag);
        row.SetCost(entry.UpCostVal);
        // Colour and lock follow the same flag: an upgrade that the player cannot pay for has a
        // red cost and a lock.
        row.SetCostColor(entry.CostIsEnough ? WhiteColor : RedColor);
        row.SetLock(!entry.CostIsEnough);
    }
}

void UIViewContext_ExpeditionMainView::UpdateMissionRemainView() {
    // With 0 missions left, the number turns red and the lock covers the departure, matching the
    // refusal in ReqSetOutExpeditionMission.
    const auto [left, total] = ExpeditionViewService::RemainTimePair();
    OCX_Txt_ExpeditionRemainNumber_Now.SetText(std::to_string(left));
    OCX_Txt_ExpeditionRemainNumber_Now.SetTextColor(left > 0 ? WhiteColor : RedColor);
    OCX_Txt_ExpeditionRemainNumber_Total.SetText(std::to_string(total));
    OCX_BTNLock.SetActive(left <= 0);
}

// The effect answers the tap at once; the numbers follow when the queue has run the task.
void UIViewContext_ExpeditionMainView::ReqUpgradeExpeditionEntry(ExpeditionUpEntryTag entry) {
    if (!ExpeditionViewSvr)
        return;
    if (!ExpeditionViewSvr->EntryCanOpUpgrade(entry))
        return PlayCancelSound();

    const auto operation = std::make_shared<ExpeditionEntryUpgradeOpService>();
    operation->ConferOpArg(entry);
    // The effect needs the queue's acceptance; a refused request gives the answer sound alone. The
    // tag's number selects the effect, so ExpeditionUpFxSet must keep the order of the rows.
    if (PlayAnswerSound(ReqRegisterPropertyOpTask_OpSvr(operation, nullptr, OpTaskGuard::None)))
        ExpeditionUpFxSet.at(ToUnderlying(entry))->Restart();
}

void UIViewContext_ExpeditionMainView::ReqSetOutExpeditionMission() {
    if (!ExpeditionViewSvr)
        return;
    if (ExpeditionViewService::RemainTimePair().first <= 0)
        return PlayCancelSound();

    // The sound answers for the queueing alone. Closing the view and starting the home effect wait
    // for the callback, which checks that the departure succeeded.
    PlayAnswerSound(ReqRegisterPropertyOpTask_OpSvr(
        std::make_shared<ExpeditionMissionSetOutOpService>(),
        PropertyOpTaskResultAction_ExpeditionMainView_SetOpOperationTaskEndSignal, OpTaskGuard::None));
}

} // namespace DiroDA
