// The component on the root of every screen template, and the screen's face towards the view manager. It declares the
// screen's name and kind, owns its timers and its logic, and runs the logic's steps in their fixed order.
#pragma once

#include "framework/logic/timer_events.h"
#include "ui/nodes/ocx_proxy.h"

namespace engine {
class Canvas;
class Raycaster;
} // namespace engine

namespace DiroDA {

class UIViewContextInterface;

// From back to front: the stack of full screens, resident overlays, dialogs of another view, and top-most views.
ENGINE_ENUM(UIViewType, int32_t, Normal, TSR, Popup, Block, UVT_MAX);

// Timers that live and die with a screen and run only while it is active.
class UITimerPartialWidget : public UiDomainWidgetBasal {
public:
    struct UiTimerEventMsgBase : TimerEventMsgBase {};
    using UiTimerEventDepot = TimerEventBaseWidget<UiTimerEventMsgBase>;
    static constexpr int InvalidTimerTokenVal = 0;

    // 0 for a missing callback or a negative length.
    int AddUiTimeEvent(UiTimerEventDepot::Callback callback, UiTimerEventDepot::Message message, TimerLength length,
                       bool loop = false) {
        return timers_.AddTimeEvent(std::move(callback), std::move(message), length, loop);
    }
    void EraseTgtTimerEvent(int token) { timers_.EraseTgtTimerEvent(token); }
    void EraseUiTimerWidget() { timers_.EraseTimerWidget(); }
    void TickUiTimerPerFrame() { timers_.TickPerFrame(); }

private:
    UiTimerEventDepot timers_;
};

class UIViewContextAdapter : public UITimerPartialWidget {
public:
    ENGINE_MEMBER_ENUM(UiModuleToken, int32_t, GameModule, UpdateModule);

    Ref<UIViewContextAdapter> PopupUIMaster;
    // Such a screen wakes the UI sound manager when its root is activated.
    bool IsSwitchedWindow = false;

    // In a template it defaults to the template's name without "UIView_".
    const std::string& UIViewName() const { return viewName_; }
    std::string UiRootToken() const override { return viewName_; }
    UIViewType UIType() const { return viewType_; }
    UiModuleToken ModuleToken() const { return module_; }

    Ref<SceneObject> ViewRoot() const { return Owner(); }
    Ref<RectTransform> RectTran() const { return Owner().GetRectTransform(); }
    Ref<engine::Canvas> ViewCanvas() const;
    Ref<engine::Raycaster> ViewRaycaster() const;
    bool IsSortingOrderCanvas() const;
    int ViewCanvasSortOrder() const;
    void SetViewCanvasSortOrder(int order);

    // Null before the open, after the close, and when no logic could be made.
    const std::shared_ptr<UIViewContextInterface>& OwnView() const { return logic_; }

    // Throws when no logic can be made for the screen's name.
    void onOpen(const std::vector<Arg>& args);
    void onClose();
    void onPopTop() { Tell(Notice::PopTop); }
    void onPushBack() { Tell(Notice::PushBack); }
    void onHide() { Tell(Notice::Hide); }
    void onShow() { Tell(Notice::Show); }
    void CloseWindow();

    void NotifyDisposeGoAssetReqParcel();
    void NotifyDisposeTextureAssetReqParcel();

    void Describe(FieldList& fields) override;
    void OnTemplateRead() override;
    void OnFrame() override;
    void OnLateFrame() override { Tell(Notice::LateUpdate); }
    void OnDestroy() override;

private:
    enum class Notice { PopTop, PushBack, Hide, Show, Update, LateUpdate };

    void Tell(Notice notice);

    std::string viewName_;
    UIViewType viewType_ = UIViewType::Normal;
    UiModuleToken module_ = UiModuleToken::GameModule;
    std::shared_ptr<UIViewContextInterface> logic_;
    std::shared_ptr<UIViewContextInterface> closedLogic_;
};

// Makes the logic of a screen from the screen's name.
class UiViewCreator {
public:
    using Factory = std::function<std::shared_ptr<UIViewContextInterface>()>;

    // A second factory for one token is logged and replaces the first.
    static void RegisterCsUiViewInstGenFunc(const std::string& token, Factory factory);
    // These log why and give null.
    static Factory ObtainCsUiViewInstGenFunc(const std::string& token);
    static std::shared_ptr<UIViewContextInterface> TryGenCsUiViewContextInst(const std::string& token);
    static std::shared_ptr<UIViewContextInterface> CreateUIViewContext(const std::string& name);
};

} // namespace DiroDA
