/*
 * Keeps a weak reference to the registered tip screen and passes posts, withdrawals and ended tips
 * on to it. The reference is locked for each call, which keeps the screen alive until the call
 * returns; with no screen the call does nothing.
 */
#include "ui/screen_bases/tip_bridge.h"

namespace DiroDA {
namespace {

std::weak_ptr<TsrContextBridge::TipScreen>& Instance() {
    static std::weak_ptr<TsrContextBridge::TipScreen> instance;
    return instance;
}

} // namespace

void FlutteringTipsComponent::SetContent(int32_t contentKey) {
    ContentKey = contentKey;
    if (KeyComp)
        KeyComp->SetTextArgs({contentKey});
}

void FlutteringTipsComponent::OnPhysicsStep() {
    // TimeLeft is not reset here, so a tip that goes on stepping reports its end again until it
    // gets new time.
    TimeLeft -= Time::PhysicsStep;
    if (TimeLeft <= 0)
        TsrContextBridge::OnTipEnd(*this);
}

void TsrContextBridge::PostTipEvent(int32_t key) {
    if (const auto screen = Instance().lock())
        screen->PostEvent(key);
}

void TsrContextBridge::WithdrawTipEvent(int32_t key) {
    if (const auto screen = Instance().lock())
        screen->WithdrawEvent(key);
}

void TsrContextBridge::OnTipEnd(FlutteringTipsComponent& tip) {
    if (const auto screen = Instance().lock())
        screen->RefundTip(tip);
}

void TsrContextBridge::RegistInstance(std::weak_ptr<TipScreen> instance) {
    Instance() = std::move(instance);
}

} // namespace DiroDA
