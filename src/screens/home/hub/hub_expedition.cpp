/*
 * Runs the hub's expedition button, its popup and the departure effect. The mission state held by
 * ExpeditionMissionSvr decides what is shown: TickExpedition looks for a change each update,
 * rebuilds the service and redraws, and otherwise only moves the countdown on. The click handlers
 * check the state again and then register an operation or hand it to the advert actuator, without
 * changing the mission themselves. They answer with a confirm or cancel sound.
 */
#include "screens/home/hub/hub_screen.h"

#include "publisher/ads_actuator.h"
#include "services/expedition/expedition_mission_services.h"
#include "system/sound/sound_actuator.h"
#include "ui/screen_bases/feedback.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {
namespace {

using enum MissionStateTag;

// The countdown texts are rewritten on frames whose number divides by 10, so at 60 frames a second
// they change six times a second.
constexpr int FramesBetweenTimerTexts = 10;
// Time from the start of the departure effect until ExpeditionStartEftEndEvent restores the
// button.
constexpr Seconds DepartureDuration{1.9f};

MissionStateTag StateOf(const std::shared_ptr<ExpeditionMissionViewService>& mission) {
    return Require(mission).QueryMissionState();
}

} // namespace

void UIViewContext_HomeMainUiV2::AddExpeditionListeners() {
    OCX_BtnExpedition.OnClick([this] { RespondBtnOnClickEnt_EnterExpedition(); });
    OCX_BTN_FreeADs.OnClick([this] { ReqViewAdsToSkipExpeditionMissionRemainTimeTask(); });
    OCX_BTN_Skip.OnClick([this] { ReqSkipExpeditionMissionRemainTimeTask(); });
    OCX_Btn_Expedition_Completed.OnClick([this] { ReqSubmitCompleteExpeditionTask(); });
    OCX_Expedition_Popup.OnClick([this] { RespondBtnOnClickEnt_CloseExpeditionView(); });
}

void UIViewContext_HomeMainUiV2::TickExpedition(float deltaTime) {
    // The calls below use the pointer directly, so without a service there is nothing to tick.
    if (!ExpeditionMissionSvr)
        return;
    // A change redraws everything, timer texts included, so the countdown step is left out for
    // this update.
    if (ExpeditionMissionSvr->HasModifySignal()) {
        RebuildUiViewSvr(ExpeditionMissionSvr);
        UpdateExpeditionView();
        return;
    }
    // The service is advanced on every update; only the texts are throttled, and they can lag by
    // up to nine frames.
    ExpeditionMissionSvr->NotifyUpdate(deltaTime);
    if (Time::FrameCount() % FramesBetweenTimerTexts == 0) {
        UpdateExpeditionBtnTimer();
        UpdateExpeditionPopUpTimer();
    }
}

void UIViewContext_HomeMainUiV2::UpdateExpeditionView() {
    UpdateExpeditionBtnState();
    UpdateExpeditionBtnTimer();
    UpdateExpeditionPopUpTimer();
    const MissionStateTag state = StateOf(ExpeditionMissionSvr);
    OCX_Expedition_Skip.SetActive(state == MissionOnProgress);
    // This is also switched on without a mission, but the popup around it is then closed just
    // below.
    OCX_Expedition_Completed.SetActive(state != MissionOnProgress);
    if (state == NoMission)
        OCX_Expedition_Popup.SetActive(false);
}

// Each of the three states lights its own node and darkens the other two.
// OCX_BtnExpedition_Uncomplete is not touched here; the departure effect alone switches it.
void UIViewContext_HomeMainUiV2::UpdateExpeditionBtnState() {
    const MissionStateTag state = StateOf(ExpeditionMissionSvr);
    OCX_BtnExpedition_Completed.SetActive(state == MissionComplete);
    OCX_Expedition_Uncomplete.SetActive(state == MissionOnProgress);
    OCX_Btn_EnExpedition.SetActive(state == NoMission);
}

// Outside a running mission the text keeps its last value.
void UIViewContext_HomeMainUiV2::UpdateExpeditionBtnTimer() {
    if (StateOf(ExpeditionMissionSvr) == MissionOnProgress)
        OCX_Txt_ExpeditionTime.SetText(ExpeditionMissionSvr->QueryMissionRemainTimeText());
}

void UIViewContext_HomeMainUiV2::UpdateExpeditionPopUpTimer() {
    const MissionStateTag state = StateOf(ExpeditionMissionSvr);
    if (state == NoMission)
        return;
    const ExpeditionMissionViewService& mission = *ExpeditionMissionSvr;
    // A complete mission is pinned to a full bar instead of relying on the computed share.
    if (const auto progress = OCX_ExpeditionProgress_Image())
        progress->fillAmount = state == MissionComplete ? 1 : mission.MissionPercent();
    OCX_Txt_Time.SetText(mission.QueryMissionRemainTimeText());
    OCX_Txt_SkipCost.SetText(GenNumberText(mission.QuerySkipMissionCost()));
    OCX_Txt_SkipCost.SetTextColor(mission.SkipCurrencyIsEnough() ? WhiteColor : RedColor);
}

void UIViewContext_HomeMainUiV2::RespondBtnOnClickEnt_EnterExpedition() {
    // Without a mission the click opens the expedition view. With one it opens the popup, and if
    // the popup is already open it stays open and only the cancel sound answers.
    if (StateOf(ExpeditionMissionSvr) == NoMission)
        UiViewAuxTool::OpenNormalUIView_ExpeditionMainView();
    else if (OCX_Expedition_Popup.IsActive())
        return PlayCancelSound();
    else
        OCX_Expedition_Popup.SetActive(true);
    PlayConfirmSound();
}

void UIViewContext_HomeMainUiV2::RespondBtnOnClickEnt_CloseExpeditionView() {
    if (!OCX_Expedition_Popup.IsActive())
        return;
    OCX_Expedition_Popup.SetActive(false);
    PlayCancelSound();
}

void UIViewContext_HomeMainUiV2::ReqSkipExpeditionMissionRemainTimeTask() {
    // The skip button is not disabled when the currency is short, only the cost turns red, so the
    // price has to be checked at the click.
    if (StateOf(ExpeditionMissionSvr) != MissionOnProgress || !ExpeditionMissionSvr->SkipCurrencyIsEnough())
        return PlayCancelSound();
    // The sound answers whether the request was accepted; the save comes later.
    PlayAnswerSound(ReqRegisterPropertyOpTask_OpSvr(std::make_shared<ExpeditionMissionSkipOpService>()));
}

void UIViewContext_HomeMainUiV2::ReqViewAdsToSkipExpeditionMissionRemainTimeTask() {
    if (VeltroAdsOpServiceActuator::RefuseToStart())
        return PlayCancelSound();
    // A skip that is not saved yet, or still waits among this screen's tasks, leaves the advert nothing to shorten.
    if (!ExpeditionMissionViewService::MissionIsUnderWay() || HasOpTaskOnImp())
        return PlayCancelSound();
    // The operation goes to the advert actuator instead of being registered here.
    VeltroAdsOpServiceActuator::ReqAdsOpServiceTask(std::make_shared<ExpeditionMissionFreeAdsSuccessOpService>());
    PlayConfirmSound();
}

void UIViewContext_HomeMainUiV2::ReqSubmitCompleteExpeditionTask() {
    if (StateOf(ExpeditionMissionSvr) != MissionComplete)
        return PlayCancelSound();
    // The gains are shown by the callback passed along with the request, not by this click.
    PlayAnswerSound(ReqRegisterPropertyOpTask_OpSvr(std::make_shared<ExpeditionMissionCompleteSubmitOpService>(),
                                                    ShowGainsOnSuccess<ExpeditionMissionCompleteSubmitOpService>));
}

void UIViewContext_HomeMainUiV2::NotifyReqPlayExpeditionStartEft() {
    if (const auto hub = UiBridge())
        hub->ReqPlayExpeditionStartEft();
}

// Shows the mission as running before the save has confirmed it. The change mark makes the next
// TickExpedition rebuild from the real state, so the early look does not outlast a failed save.
void UIViewContext_HomeMainUiV2::ReqPlayExpeditionStartEft() {
    OCX_BtnExpedition_Uncomplete.SetActive(false);
    OCX_BtnExpedition_Completed.SetActive(false);
    OCX_Expedition_Uncomplete.SetActive(true);
    OCX_Btn_EnExpedition.SetActive(false);
    OCX_UiAvatar_Anabasis.SetActive(true);
    // The monitors speak only after the save, which may fail.
    Require(ExpeditionMissionSvr).MarkModifySignal();
    AddUiTimeEvent([this] { ExpeditionStartEftEndEvent(); }, DepartureDuration);
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::UFO_away);
}

void UIViewContext_HomeMainUiV2::ExpeditionStartEftEndEvent() {
    OCX_BtnExpedition_Uncomplete.SetActive(true);
    OCX_UiAvatar_Anabasis.SetActive(false);
    // The mission may have been skipped to its end in the meantime.
    UpdateExpeditionBtnState();
}

} // namespace DiroDA
