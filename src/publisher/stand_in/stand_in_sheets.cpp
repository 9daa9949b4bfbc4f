#include "publisher/stand_in/stand_in_sheets.h"

namespace DiroDA {

void UIViewContext_PlaceholderAdvert::AddUiCtlEventListenerOnOpen() {
    OCX_Close.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
}

void UIViewContext_PlaceholderAdvert::UpdateUiCtlView() {
    OCX_Progress_Image()->fillAmount = secondsShown_ / LengthInSeconds;
    // Rounded up, so 2.5 seconds left reads 3, and 0 is not shown while time remains.
    OCX_SecondsLeft_RichText()->text = ToText(std::ceil(LengthInSeconds - secondsShown_), "0");
}

void UIViewContext_PlaceholderAdvert::onUpdate(float) {
    secondsShown_ += Time::UnscaledDelta();
    if (secondsShown_ < LengthInSeconds)
        UpdateUiCtlView();
    else
        Accept();
}

void UIViewContext_SimulatedPurchase::AddUiCtlEventListenerOnOpen() {
    OCX_Confirm.OnClick([this] { Accept(); });
    OCX_Cancel.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
}

} // namespace DiroDA
