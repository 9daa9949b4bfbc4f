/*
 * Shows short floating tips made from a pool of clones. The screen registers itself with the
 * bridge on opening and withdraws on closing. A tip is taken from the pool, filled by its key and
 * given a lifetime, and goes back through RefundTip.
 */
#include "screens/home/general/tip_screen.h"

namespace DiroDA {

void UIViewContext_TsrTipService::FetchUiCtlRefOnOpen() {
    TsrContextBridge::RegistInstance(SharedFrom(this));
    if (OCX_FlutteringTips_Content_Go() && OCX_FlutteringTips_Go())
        ObjectPool.InitPool(OCX_FlutteringTips_Content_Go(), OCX_FlutteringTips_Go());
}

void UIViewContext_TsrTipService::EraseUiCtlRefOnClose() {
    ObjectPool.ErasePool(false);
    TsrContextBridge::DeregistInstance();
}

void UIViewContext_TsrTipService::PostEvent(int32_t key) {
    const Ref<SceneObject> tipObject = ObjectPool.Obtain();
    // When the pool yields nothing, the tip is dropped.
    if (!tipObject)
        return;
    const auto tip = tipObject->GetComponent<FlutteringTipsComponent>();
    if (!tip) {
        Log::Error("[Error] [Cannot find FlutteringTipsComponent]");
        // Handed back before leaving, or the pool would lose this object for good.
        ObjectPool.Refund(tipObject);
        return;
    }
    tipObject->SetAsLastSibling();
    tipObject->SetActive(true);
    tip->SetContent(key);
    tip->TimeLeft = TsrContextBridge::ConstLifeTime;
}

void UIViewContext_TsrTipService::WithdrawEvent(int32_t key) {
    for (const Ref<SceneObject> tipObject : ObjectPool.TotalCloneGo()) {
        const auto tip = tipObject->GetComponent<FlutteringTipsComponent>();
        // The active test skips clones that lie idle in the pool. The loop does not stop at a
        // match, so every active tip with this key is withdrawn.
        if (tip && tip->ContentKey == key && tipObject->IsActive())
            RefundTip(*tip);
    }
}

void UIViewContext_TsrTipService::RefundTip(FlutteringTipsComponent& tip) {
    ObjectPool.Refund(tip.Owner());
}

} // namespace DiroDA
