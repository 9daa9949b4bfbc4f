/*
 * Keeps a pool of head bars for entities to borrow. Acquiring gives back a refunded proxy or wraps
 * a new clone; the holder then updates its health, name and screen position, and refunds it when
 * done. Ready must supply the dock and the template before clones can be made, and Erase cuts the
 * proxies off from their widgets.
 */
#include "battle/hud/head_bars.h"

#include "battle/field/battle_camera.h"
#include "engine/render/camera.h"
#include "framework/kit/deposit_go_pool.h"

namespace DiroDA {
namespace {

// `all` lists the bars on loan as well as the unused ones, so that Erase can reach those which
// entities still hold.
struct HeadBars {
    DepositGoPool clones;
    std::vector<EntityHeadBarProxyPtr> all;
    std::vector<EntityHeadBarProxyPtr> unused;
};

HeadBars& Bars() {
    static HeadBars bars;
    return bars;
}

} // namespace

EntityHeadBarProxy::EntityHeadBarProxy(Ref<SceneObject> headBarGo, Ref<Transform> dock) : HeadBarGo(headBarGo) {
    if (!headBarGo)
        return;
    CtlRouter = UIWidgetOcxMethodAux_UiWidget_HeadBar::CreateRoute(headBarGo);
    HeadBarRectTran = headBarGo->GetRectTransform();
    headBarGo->SetParent(dock ? &dock->Owner() : nullptr);
    if (const Ref<SceneObject> health = CtlRouter ? CtlRouter->WidgetCtl_HeathCtl_Go() : nullptr)
        BloodBarProxy = health->GetComponent<engine::ProgressBar>();
    headBarGo->SetActive(false);
}

void EntityHeadBarProxy::UpdateHealth(int32_t health, int32_t maxHP) {
    ShowHeadBar();
    // The casts avoid integer division: 30 of 120 gives 0.25, not 0. A maximum of zero or less
    // shows an empty bar instead of dividing by it.
    ShowFraction(maxHP > 0 ? static_cast<float>(health) / static_cast<float>(maxHP) : 0);
    HeadBarShowTimeRemain = HeadBarShowTimeLengthDft;
}

void EntityHeadBarProxy::SetName(const std::string& name) {
    if (name.empty() || !CtlRouter)
        return;
    if (const Ref<engine::RichLabel> label = CtlRouter->WidgetCtl_EntityName_RichText())
        label->text = name;
}

void EntityHeadBarProxy::UpdateHeadBarPos(Vec3 worldPos) {
    const Ref<engine::Camera> camera = BattleFieldMainCamera();
    // The bar lives in screen space, so it has to be projected again whenever the entity or the
    // camera moves.
    if (camera && HeadBarIsOnShow && HeadBarRectTran)
        HeadBarRectTran->SetPosition(Vec3(camera->WorldToScreenPoint(worldPos), 0));
}

Ref<engine::Camera> EntityHeadBarProxy::BattleFieldMainCamera() {
    return BattleCameraWidget::BattleCamera;
}

// Holders may keep the proxy after this. Its methods check for the missing parts and then change
// nothing on screen.
void EntityHeadBarProxy::Erase() {
    HeadBarGo = nullptr;
    CtlRouter = nullptr;
    BloodBarProxy = nullptr;
    HeadBarRectTran = nullptr;
}

void EntityHeadBarProxy::Show(bool nameInPlaceOfHealth) {
    SetOnShow(true);
    if (!CtlRouter)
        return;
    CtlRouter->WidgetCtl_HeathCtl.SetActive(!nameInPlaceOfHealth);
    CtlRouter->WidgetCtl_EntityName.SetActive(nameInPlaceOfHealth);
}

void EntityHeadBarProxy::SetOnShow(bool onShow) {
    HeadBarIsOnShow = onShow;
    if (HeadBarGo)
        HeadBarGo->SetActive(onShow);
}

void EntityHeadBarProxy::ShowFraction(float fraction) {
    if (BloodBarProxy)
        BloodBarProxy->SetValue(fraction);
}

void BattleEntityHeadBarWidget::Ready(Ref<SceneObject> dockGo, Ref<SceneObject> templateGo) {
    Bars().clones = DepositGoPool(dockGo, templateGo);
}

// A reused proxy keeps the name and fill of its last holder, so the new one must set its own
// before showing it.
EntityHeadBarProxyPtr BattleEntityHeadBarWidget::AcquireEntityHeadBarProxy() {
    HeadBars& bars = Bars();
    if (bars.unused.empty())
        return bars.all.emplace_back(
            std::make_shared<EntityHeadBarProxy>(bars.clones.Obtain(), bars.clones.DockRootTran()));
    const EntityHeadBarProxyPtr proxy = bars.unused.back();
    bars.unused.pop_back();
    return proxy;
}

// Refund once for each acquire; a proxy listed twice as unused would be handed to two entities.
void BattleEntityHeadBarWidget::RefundEntityHeadBarProxy(const EntityHeadBarProxyPtr& proxy) {
    if (!proxy)
        return;
    proxy->HideHeadBar();
    Bars().unused.push_back(proxy);
}

void BattleEntityHeadBarWidget::Erase() {
    // The pool is replaced by an empty one before the old proxies are erased, so nothing acquired
    // later comes from the old list.
    for (const EntityHeadBarProxyPtr& proxy : std::exchange(Bars(), {}).all)
        proxy->Erase();
}

} // namespace DiroDA
