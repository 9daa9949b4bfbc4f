/*
 * Passes the lord's open, front changes and close on to the hooks of a tab, and keeps the flag
 * that tells whether the tab is in front. Bind must come first, as it sets the lord and the widget
 * that timers, sprites and node lookups go through. After NotifyLordUiOnClose both are gone:
 * sprite requests give null and erasing a timer does nothing.
 */
#include "ui/screen_bases/domain.h"

#include "system/sound/sound_actuator.h"

namespace DiroDA {

void UiViewDomainStub::Bind(UiScreenBasal& lord, Ref<SceneObject> root, std::string_view domainTag) {
    lord_ = &lord;
    widget_ = root ? root->GetComponent<UiDomainWidgetBasal>() : nullptr;
    if (!widget_)
        Log::Error("[UiDomainWidgetBasal Is Null][{0}][{1}]", TypeName(typeid(*this)), domainTag);
    else if (widget_->UiDomainTag() != domainTag)
        Log::Error("[UiDomainTag Verify Has Exception][{0}][{1}]-[{2}][{3}]", TypeName(typeid(*this)), domainTag,
                   widget_->UiDomainTag(), root->Name());
}

void UiViewDomainStub::NotifyLordUiOnOpen(const UiArgs& args) {
    onTop_ = false;
    OnLordUiOnOpen(args);
}

void UiViewDomainStub::NotifyLordUiOnClose() {
    // The hook runs first, while the lord and the nodes can still be reached.
    OnLordUiOnClose();
    onTop_ = false;
    DisposeMonitorAssistant();
    lord_ = nullptr;
    widget_ = nullptr;
    EraseCtlRoute();
}

void UiViewDomainStub::NotifyOnPopTop(const UiArgs& args) {
    // Set before the hook, so OnPopTop already sees the tab in front; NotifyOnPushBack clears it
    // only after its hook.
    onTop_ = true;
    OnPopTop(args);
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::manu_open);
}

void UiViewDomainStub::NotifyOnPushBack() {
    OnPushBack();
    onTop_ = false;
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::manu_close);
}

void UiViewDomainStub::DisposeMonitorAssistant() {
    monitor_.Dispose();
    monitor_.UnMarkModifySignal();
}

int UiViewDomainStub::AddUiTimeEvent(std::function<void()> timerEvent, TimerLength length) {
    // An empty function is passed on as it is, since the wrapper around it would look callable and
    // throw when run.
    if (timerEvent)
        timerEvent = Weakly(std::move(timerEvent));
    return Require(lord_).AddUiTimeEvent(std::move(timerEvent), length);
}

void UiViewDomainStub::EraseTgtTimerEvent(int token) {
    if (lord_)
        lord_->EraseTgtTimerEvent(token);
}

SpritePtr UiViewDomainStub::TryObtainSprite(const std::string& spriteDesc) const {
    return lord_ ? lord_->TryObtainSprite(spriteDesc) : nullptr;
}

std::shared_ptr<engine::SpriteAtlas> UiViewDomainStub::TryObtainSpriteAtlas(const std::string& atlasTag) const {
    return lord_ ? lord_->TryObtainSpriteAtlas(atlasTag) : nullptr;
}

} // namespace DiroDA
