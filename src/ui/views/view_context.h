// The contract of a screen's logic: the steps that its adapter calls, and what the screen may ask of its template.
// Screens derive from UiScreen, which fills these steps in.
#pragma once

#include "ui/nodes/tagged_node.h"
#include "ui/views/view_adapter.h"

namespace DiroDA {

class UIViewContextInterface : public UiNodeHost {
public:
    // Empty after the close.
    Ref<UIViewContextAdapter> ViewAdapter;
    bool UiViewIsOnTop = false;
    bool UiViewIsOnShow = true;

    virtual std::string QueryUiViewContextToken() const { return {}; }

    // The open, in order. All but the last run in a guard of their own.
    virtual void AssemblyCtlAssistant() {}
    virtual void onOpen(const UiArgs&) {}
    virtual void AssemblyUiDomain() {}
    virtual void NotifyLordUiOnOpen(const UiArgs&) {}
    virtual void PopTopDomainViewOnOpen() {}

    // The close, in order, each in its own guard. The object itself lasts until the end of that frame.
    virtual void NotifyLordUiOnClose() {}
    virtual void DisAssemblyUiDomain() {}
    virtual void onClose() { ViewAdapter = nullptr; }
    virtual void DisAssemblyCtlAssistant() {}

    virtual void onPopTop() { UiViewIsOnTop = true; }
    virtual void onPushBack() { UiViewIsOnTop = false; }
    virtual void onHide() { UiViewIsOnShow = false; }
    virtual void onShow() { UiViewIsOnShow = true; }
    // After the screen's timers, also while other screens cover it.
    virtual void onUpdate(float /*deltaTime*/) {}
    virtual void onLateUpdate() {}

    // These throw after the close.
    const std::string& UIViewName() const { return ViewAdapter->UIViewName(); }
    Ref<SceneObject> ViewRoot() const { return ViewAdapter->ViewRoot(); }
    Ref<RectTransform> RectTran() const { return ViewAdapter->RectTran(); }
    Ref<engine::Canvas> ViewCanvas() const;
    Ref<engine::Raycaster> ViewRaycaster() const;
    bool IsSortingOrderCanvas() const { return ViewAdapter->IsSortingOrderCanvas(); }
    int ViewCanvasSortOrder() const { return ViewAdapter->ViewCanvasSortOrder(); }
    void SetViewCanvasSortOrder(int order) { ViewAdapter->SetViewCanvasSortOrder(order); }
    void ActiveViewRoot();
    void DeactiveViewRoot() { ViewRoot()->SetActive(false); }
    // Whether the whole screen takes taps.
    void SetInteractive(bool interactive);

    // These do nothing after the close. A timer fires once, and never after the close.
    int AddUiTimeEvent(std::function<void()> timerEvent, TimerLength length);
    int AddUiTimeEvent(UITimerPartialWidget::UiTimerEventDepot::Callback timerEvent,
                       UITimerPartialWidget::UiTimerEventDepot::Message timerEventMsg, TimerLength length);
    void EraseTgtTimerEvent(int token);
    // The close steps run inside this call.
    void CloseSelf();
    void NotifyDisposeAssetReqParcel();

    Ref<UITokenOcxProxy> OcxProxy() const final { return ViewAdapter; }
};

} // namespace DiroDA
