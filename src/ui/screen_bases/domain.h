// A domain is a tab of a screen, with its own root node, tag table and logic. The screen, its lord, creates it when it
// opens, passes its own open, frames and close on to it, and moves the front from one domain to another.
#pragma once

#include "ui/screen_bases/screen.h"

namespace DiroDA {

class UiViewDomainStub : public UiNodeHost {
public:
    UI_NODE(ROOT);

    // None of these is guarded. The two that move the front also play its sound.
    void NotifyLordUiOnOpen(const UiArgs& args);
    void NotifyLordUiOnClose();
    void NotifyOnPopTop(const UiArgs& args = {});
    void NotifyOnPushBack();
    void NotifyUpdate(float deltaTime) { OnUpdate(deltaTime); }
    void NotifyLateUpdate() { OnLateUpdate(); }

    void MarkPopTopFlag() { onTop_ = true; }
    void UnMarkPopTopFlag() { onTop_ = false; }
    bool DomainBePopTop() const { return onTop_; }
    bool DomainBePushBack() const { return !onTop_; }

    PropertyMonitorAssistant& AcquirePropertyMonitor() { return monitor_; }
    bool HasPropertyModifySignal() const { return monitor_.HasModifySignal(); }
    void ErasePropertyModifySignal() { monitor_.UnMarkModifySignal(); }
    void DisposeMonitorAssistant();

    Ref<SceneObject> SelfGo() const { return widget_ ? &widget_->Owner() : nullptr; }
    void ShowUiDomain() { ROOT.SetActive(true); }
    void HideUiDomain() { ROOT.SetActive(false); }

    // Timers, sprites and tasks are the lord's. After the close, adding a timer throws.
    int AddUiTimeEvent(std::function<void()> timerEvent, TimerLength length);
    void EraseTgtTimerEvent(int token);
    SpritePtr TryObtainSprite(const std::string& spriteDesc) const override;
    std::shared_ptr<engine::SpriteAtlas> TryObtainSpriteAtlas(const std::string& atlasTag) const override;

    Ref<UITokenOcxProxy> OcxProxy() const final { return widget_; }

protected:
    virtual void OnLordUiOnOpen(const UiArgs&) {}
    virtual void OnPopTop(const UiArgs&) {}
    virtual void OnPushBack() {}
    // The monitor is disposed of and the listeners are removed afterwards.
    virtual void OnLordUiOnClose() {}
    virtual void OnUpdate(float /*deltaTime*/) {}
    virtual void OnLateUpdate() {}

    // A missing widget, or one of another domain, is logged and used all the same.
    void Bind(UiScreenBasal& lord, Ref<SceneObject> root, std::string_view domainTag);

    // The lord owns its domains, so it is there until the close.
    UiScreenBasal* lord_ = nullptr;

private:
    Ref<UiDomainWidgetBasal> widget_;
    PropertyMonitorAssistant monitor_;
    bool onTop_ = false;
};

// Domain names its tag in a constant UiDomainTagVal.
template <class Domain, class Lord>
class UiViewDomainBasal : public UiViewDomainStub {
public:
    static std::string TemplateToken() { return Domain::UiDomainTagVal; }

    static std::shared_ptr<Domain> Create(Lord& lord, Ref<SceneObject> root) {
        const auto domain = std::make_shared<Domain>();
        domain->Bind(lord, root, Domain::UiDomainTagVal);
        return domain;
    }

    // Throws after the close.
    Lord& LordUi() const { return static_cast<Lord&>(Require(lord_)); }
};

} // namespace DiroDA
