// A panel of floating tips that a screen carries in its own template, unlike those of the tip screen. It shows the
// newest first, lets the oldest make way when it is full, and hides itself when the last one has run out.
#pragma once

#include "framework/kit/deposit_go_pool.h"
#include "ui/nodes/route.h"

#include <deque>

namespace DiroDA {

class OCX_UI_PaenlFlutteringTipsNormal_Handle
    : public UiControlHandle<OCX_UI_PaenlFlutteringTipsNormal_Handle, UiWidgetProxy> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "OCX_UI_PaenlFlutteringTipsNormal";
    static constexpr int MaxTipAmountVal = 5;
    // In seconds of game time.
    static constexpr float TipAliveTimeDftVal = 1.5f;

    // Text keys and strings, as for a UiTextKey. An empty list shows nothing.
    void ReqShowTipEft(const std::vector<Arg>& textArgs);
    void SetActive(bool isActive) { SetRootActive(isActive); }

private:
    struct TipEntry {
        Ref<SceneObject> Root;
        float AliveTimeRemain = 0;
    };

    // The prototype of an entry. Its first child carries the text.
    UI_NODE(WidgetCtl_FlutteringTips);
    UI_NODE(WidgetCtl_FlutteringTips_Content, LayoutGroup);

    void Init() override;
    void OnDispose() override;
    void OnUpdate();
    void HideOldest();
    Ref<SceneObject> TakeEntryObject();

    DepositGoPool EntryGoInstPool;
    // Both have their newest at the front.
    std::deque<TipEntry> OnShowEntrySet;
    std::deque<Ref<SceneObject>> FreeShowEntrySet;
    engine::ListenerId updateListener_ = 0;
};

} // namespace DiroDA
