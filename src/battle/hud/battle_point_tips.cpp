/*
 * Runs a stack of short-lived tips. A request takes an idle entry or clones one, fills it and puts
 * it at the front of the shown queue; the frame update ages the shown entries and moves those that
 * have run out to the free queue for reuse. The area shows itself on a request and hides when its
 * last tip ends.
 */
#include "battle/hud/battle_point_tips.h"

#include "data/rows/number_text.h"

namespace DiroDA {
namespace {

void ShowNumber(TaggedNode& node, int64_t number) {
    if (const Ref<engine::RichLabel> label = node.Get<engine::RichLabel>())
        label->text = GenNumberText(number);
}

} // namespace

void BattlePointFlutteringTipsEntry_Handle::ShowBattlePointTips(int32_t oldPoint, int32_t newPoint, float length) {
    // Widened before subtracting, since two far-apart totals overflow 32 bits: from -2000000000 to
    // 2000000000 is a change of 4000000000.
    const int64_t change = int64_t{newPoint} - oldPoint;
    if (change < 0) {
        ShowNumber(WidgetCtl_Txt_BattlePointTotalDown, newPoint);
        ShowNumber(WidgetCtl_Txt_BattlePointDown, -change);
    } else {
        ShowNumber(WidgetCtl_Txt_BattlePointTotalUp, newPoint);
        ShowNumber(WidgetCtl_Txt_BattlePointUp, std::max<int64_t>(1, change));
    }
    WidgetCtl_PowerUp.SetActive(change >= 0);
    WidgetCtl_PowerDown.SetActive(change < 0);
    MarkTime(length);
    SetActive(true);
}

void BattlePointFlutteringTipsArea_Handle::Init() {
    if (const Ref<UiWidgetProxy> proxy = UiWidgetProxyComp())
        updateListener_ = proxy->UpdateAction().Add(Weakly([this] { OnUpdate(); }));
    WidgetCtl_BattlePointFlutteringTips.SetActive(false);
    SetActive(false);
}

void BattlePointFlutteringTipsArea_Handle::OnDispose() {
    if (const Ref<UiWidgetProxy> proxy = UiWidgetProxyComp())
        proxy->UpdateAction().Remove(updateListener_);
    // Each queue is emptied into a temporary first, so the members hold no entry that is being
    // disposed of.
    for (auto* entries : {&OnShowEntrySet, &FreeShowEntrySet})
        for (Entry::Ptr& entry : std::exchange(*entries, {}))
            Entry::Dispose(entry);
    EntryGoInstPool.reset();
}

void BattlePointFlutteringTipsArea_Handle::ReqShowBattlePointEft(int32_t oldPoint, int32_t newPoint) {
    const Entry::Ptr entry = TakeFreeEntry();
    if (!entry)
        return;
    OnShowEntrySet.push_front(entry);
    SetActive(true);
    entry->ShowBattlePointTips(oldPoint, newPoint, BattlePointEntryShowTimeDftVal);
}

BattlePointFlutteringTipsEntry_Handle::Ptr BattlePointFlutteringTipsArea_Handle::TakeFreeEntry() {
    if (!FreeShowEntrySet.empty()) {
        const Entry::Ptr entry = FreeShowEntrySet.back();
        FreeShowEntrySet.pop_back();
        return entry;
    }
    // Built at the first request that finds no idle entry, so an area that never shows a tip makes
    // no clones.
    if (!EntryGoInstPool)
        EntryGoInstPool.emplace(ROOT_Go(), WidgetCtl_BattlePointFlutteringTips_Go());
    const Ref<SceneObject> clone = EntryGoInstPool->Obtain();
    return clone ? Entry::Create(clone) : nullptr;
}

void BattlePointFlutteringTipsArea_Handle::OnUpdate() {
    if (OnShowEntrySet.empty())
        return;
    for (const Entry::Ptr& entry : OnShowEntrySet)
        entry->Tick(Time::Delta());
    // Every tip gets the same length, so the oldest, at the back, runs out first and the loop may
    // stop at the first live one. With 0.1 and 0.5 seconds left, a frame of 0.2 retires only the
    // back one.
    while (!OnShowEntrySet.empty() && OnShowEntrySet.back()->IsTimeOut()) {
        OnShowEntrySet.back()->SetActive(false);
        FreeShowEntrySet.push_front(OnShowEntrySet.back());
        OnShowEntrySet.pop_back();
    }
    if (OnShowEntrySet.empty())
        SetActive(false);
}

} // namespace DiroDA
