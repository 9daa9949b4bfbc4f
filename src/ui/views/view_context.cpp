/*
 * Carries requests from a screen's logic to the adapter on the root of its template. The link is
 * ViewAdapter, which the base class's onClose empties. The timer, close and disposal calls test it
 * first and turn into no-ops, with timers giving the invalid token, while the canvas and root
 * accessors use it directly and so belong between open and close.
 */
#include "ui/views/view_context.h"

#include "ui/helpers/ui_sound_manager.h"

namespace DiroDA {

Ref<engine::Canvas> UIViewContextInterface::ViewCanvas() const {
    return ViewAdapter->ViewCanvas();
}

Ref<engine::Raycaster> UIViewContextInterface::ViewRaycaster() const {
    return ViewAdapter->ViewRaycaster();
}

void UIViewContextInterface::ActiveViewRoot() {
    ViewRoot()->SetActive(true);
    if (ViewAdapter && ViewAdapter->IsSwitchedWindow)
        UISoundManager::Instance();
}

void UIViewContextInterface::SetInteractive(bool interactive) {
    // A template without a raycaster is left as it is.
    if (const auto raycaster = ViewRaycaster())
        raycaster->SetEnabled(interactive);
}

int UIViewContextInterface::AddUiTimeEvent(std::function<void()> timerEvent, TimerLength length) {
    // Tested before the wrapping below: a lambda around an empty function is itself not empty, so
    // it would pass the adapter's check for a missing callback and throw when the timer fires.
    if (!timerEvent)
        return UITimerPartialWidget::InvalidTimerTokenVal;
    return AddUiTimeEvent([timerEvent = std::move(timerEvent)](const auto&) { timerEvent(); }, nullptr, length);
}

int UIViewContextInterface::AddUiTimeEvent(UITimerPartialWidget::UiTimerEventDepot::Callback timerEvent,
                                           UITimerPartialWidget::UiTimerEventDepot::Message timerEventMsg,
                                           TimerLength length) {
    if (!ViewAdapter)
        return UITimerPartialWidget::InvalidTimerTokenVal;
    // The loop argument is left at its default of false.
    return ViewAdapter->AddUiTimeEvent(std::move(timerEvent), std::move(timerEventMsg), length);
}

void UIViewContextInterface::EraseTgtTimerEvent(int token) {
    if (ViewAdapter)
        ViewAdapter->EraseTgtTimerEvent(token);
}

void UIViewContextInterface::CloseSelf() {
    if (ViewAdapter)
        ViewAdapter->CloseWindow();
}

void UIViewContextInterface::NotifyDisposeAssetReqParcel() {
    if (!ViewAdapter)
        return;
    ViewAdapter->NotifyDisposeGoAssetReqParcel();
    ViewAdapter->NotifyDisposeTextureAssetReqParcel();
    ViewAdapter->NotifyDisposeSpriteAssetParcel();
}

} // namespace DiroDA
