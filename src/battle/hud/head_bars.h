// A head bar floats over an entity and shows its health, or in place of that its name. The bars are pooled clones of
// one widget, and exist only while the head-bar screen is open.
#pragma once

#include "ui/nodes/route.h"

namespace engine {
class Camera;
}

namespace DiroDA {

class UIWidgetOcxMethodAux_UiWidget_HeadBar
    : public UiCtlRefRoute<UIWidgetOcxMethodAux_UiWidget_HeadBar, UiWidgetProxy> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "UiWidget_HeadBar";

    UI_NODE(WidgetCtl_EntityName, RichText);
    UI_NODE(WidgetCtl_HeathCtl);
};

class EntityHeadBarProxy {
public:
    static constexpr float HeadBarShowTimeLengthDft = 3;

    Ref<SceneObject> HeadBarGo;
    UIWidgetOcxMethodAux_UiWidget_HeadBar::Ptr CtlRouter;
    Ref<engine::ProgressBar> BloodBarProxy;
    Ref<RectTransform> HeadBarRectTran;
    bool HeadBarIsOnShow = false;
    float HeadBarShowTimeRemain = HeadBarShowTimeLengthDft;

    // Without an object it has no parts, and shows nothing.
    EntityHeadBarProxy(Ref<SceneObject> headBarGo, Ref<Transform> dock);

    void UpdateHealth(int32_t health, int32_t maxHP);
    void Recover() { ShowFraction(1); }
    void ShowHeadBar() { Show(false); }
    void HideHeadBar() { SetOnShow(false); }

    // Ignores an empty name.
    void SetName(const std::string& name);
    void ShowEntryName() { Show(true); }
    void HideEntryName() { SetOnShow(false); }

    // Only while it is shown and there is a battle camera.
    void UpdateHeadBarPos(Vec3 worldPos);
    static Ref<engine::Camera> BattleFieldMainCamera();
    void Erase();

private:
    void Show(bool nameInPlaceOfHealth);
    void SetOnShow(bool onShow);
    void ShowFraction(float fraction);
};

using EntityHeadBarProxyPtr = std::shared_ptr<EntityHeadBarProxy>;

class BattleEntityHeadBarWidget {
public:
    static void Ready(Ref<SceneObject> dockGo, Ref<SceneObject> templateGo);
    // The one refunded last, or a new one; hidden.
    static EntityHeadBarProxyPtr AcquireEntityHeadBarProxy();
    static void RefundEntityHeadBarProxy(const EntityHeadBarProxyPtr& proxy);
    // The clones stay under the dock.
    static void Erase();
};

} // namespace DiroDA
