// A panel of short-lived tips for a screen that wants them inside its own template, newest first. It shows itself with
// the first tip and hides when the last has gone. The game's own tips go through TsrContextBridge instead.
#pragma once

#include "framework/kit/deposit_go_pool.h"
#include "ui/framework/nodes/route.h"

#include <deque>

namespace DiroDA {

class OCX_UI_PaenlFlutteringTipsNormal_Handle
    : public UiControlHandle<OCX_UI_PaenlFlutteringTipsNormal_Handle, UiWidgetProxy> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "OCX_UI_PaenlFlutteringTipsNormal";
    static constexpr int MaxTipAmountVal = 5;
    static constexpr float TipAliveTimeDftVal = 1.5f;

    // The arguments are text keys and plain texts. One tip too many pushes the oldest out.
    void ReqShowTipEft(std::vector<Arg> textArgs);
    void SetActive(bool isActive) { SetRootActive(isActive); }

private:
    struct TipEntry {
        Ref<SceneObject> Root;
        Ref<UiTextKey> TextKeyCtl;
        float AliveTimeRemain = 0;

        void ShowTip(float length, std::vector<Arg> textArgs);
        void MarkTime(float length) { AliveTimeRemain = length; }
        void Tick(float delta) { AliveTimeRemain -= delta; }
        bool IsTimeOut() const { return AliveTimeRemain <= 0; }
        void SetActive(bool isActive);
    };

    // The prototype of an entry, whose first child is its text.
    UI_NODE(WidgetCtl_FlutteringTips);
    UI_NODE(WidgetCtl_FlutteringTips_Content, LayoutGroup);

    void Init() override;
    void OnDispose() override;
    void OnUpdate();

    TipEntry GenTipEntry();
    void RetireOldest();

    std::optional<DepositGoPool> EntryGoInstPool;
    // Both are filled at the front and emptied at the back.
    std::deque<TipEntry> OnShowEntrySet;
    std::deque<TipEntry> FreeShowEntrySet;
    engine::ListenerId updateListener_ = 0;
};

} // namespace DiroDA
