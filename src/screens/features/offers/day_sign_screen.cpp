/*
 * Shows the state of the sign-in days and signs the one that is open. One handle per day is
 * created with a shared click callback that brings back the day's tag. A tap is checked against
 * the view service, then queued as an operation; the cells are redrawn when the service signals a
 * change, not by the tap itself.
 */
#include "screens/features/offers/day_sign_screen.h"

#include "publisher/mark_event_actuator.h"
#include "ui/screen_bases/feedback.h"

namespace DiroDA {
namespace {

// Indexed by the day's tag, so the order must follow SignDayTag: index 0 reports day 1.
constexpr std::array MarkDayEvents{&VeltroMarkEventActuator::MarkEvent_SignDay1,
                                   &VeltroMarkEventActuator::MarkEvent_SignDay2,
                                   &VeltroMarkEventActuator::MarkEvent_SignDay3};

} // namespace

void UIViewContext_DaySignUi::FetchUiCtlRefOnOpen() {
    const auto onClick = Weakly([this](SignDayTag day) { ReDaySignTask(day); });
    for (int i = 0; i < days_.Count(); ++i)
        DaySignCtlSet[i] = DaySignCtl_Handle::Create(days_[i].Go(), static_cast<SignDayTag>(i), onClick);
}

void UIViewContext_DaySignUi::AddUiCtlEventListenerOnOpen() {
    OCX_CloseBtn.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
}

void UIViewContext_DaySignUi::UpdateUiCtlView() {
    for (int i = 0; i < days_.Count(); ++i) {
        Require(DaySignCtlSet[i]).SetDaySignState(DaySignUiSvr->SignDayInfoSet[i].SignState);
        DaySignCtlSet[i]->SetRootActive(true);
    }
}

void UIViewContext_DaySignUi::onUpdate(float) {
    TryInvokeActionOnUiViewSvrHasModifySignal(DaySignUiSvr, [this](auto&) { UpdateUiCtlView(); });
}

void UIViewContext_DaySignUi::ReDaySignTask(SignDayTag day) {
    if (!DaySignUiSvr)
        return;
    const auto index = static_cast<size_t>(day);
    // MAX is tested first because it is no real day, and its index must not be used to read the
    // set.
    if (day == SignDayTag::MAX || DaySignUiSvr->SignDayInfoSet[index].SignState != DaySignState::SignIsOpen)
        return PlayCancelSound();

    const auto operation = std::make_shared<DaySignOperationService>();
    operation->ConferOpArg(day);
    // The event is marked when the request is accepted, not when the signing has succeeded; the
    // gains wait for the success.
    if (PlayAnswerSound(ReqRegisterPropertyOpTask_OpSvr(operation, ShowGainsOnSuccess<DaySignOperationService>)))
        MarkDayEvents[index]();
}

} // namespace DiroDA
