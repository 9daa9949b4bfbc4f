/*
 * Shows tips by moving entry objects between two queues, one of shown entries and one of free
 * ones. ReqShowTipEft takes a free object, or one from the pool, and puts it at the front of the
 * shown queue. OnUpdate counts the times down, and HideOldest moves what has run out from the back
 * to the free queue. Objects return to the pool only in OnDispose.
 */
#include "widgets/tips/tip_panel_handle.h"

#include "ui/text/ui_text_key.h"

namespace DiroDA {

using TipPanel = OCX_UI_PaenlFlutteringTipsNormal_Handle;

void TipPanel::Init() {
    if (const auto proxy = UiWidgetProxyComp())
        updateListener_ = proxy->UpdateAction().Add(Weakly([this] { OnUpdate(); }));
    if (const Ref<SceneObject> prototype = WidgetCtl_FlutteringTips_Go())
        EntryGoInstPool.InitPool(WidgetCtl_FlutteringTips_Content_Go(), prototype);
}

void TipPanel::OnDispose() {
    if (const auto proxy = UiWidgetProxyComp())
        proxy->UpdateAction().Remove(updateListener_);
    // Has to come before the refund: hiding moves the shown entries into the free queue, which the
    // next loop empties into the pool.
    while (!OnShowEntrySet.empty())
        HideOldest();
    for (const Ref<SceneObject> entry : std::exchange(FreeShowEntrySet, {}))
        EntryGoInstPool.Refund(entry);
    EntryGoInstPool.ErasePool(false);
}

void TipPanel::ReqShowTipEft(const std::vector<Arg>& textArgs) {
    if (textArgs.empty())
        return;
    // Room is made before an object is taken, so with five tips showing and none free, the sixth
    // reuses the object of the first.
    if (std::ssize(OnShowEntrySet) >= MaxTipAmountVal)
        HideOldest();
    const Ref<SceneObject> entry = TakeEntryObject();
    if (!entry)
        return;

    OnShowEntrySet.push_front({entry, TipAliveTimeDftVal});
    SetActive(true);
    if (const auto text = entry->ChildCount() > 0 ? entry->Child(0)->GetComponent<UiTextKey>() : nullptr)
        text->SetTextArgs(textArgs);
    // A reused object still has its old place among its siblings; index 0 puts the newest tip
    // first, as in the queue.
    entry->SetSiblingIndex(0);
    entry->SetActive(true);
}

// The one that has been free the longest, or a new one.
Ref<SceneObject> TipPanel::TakeEntryObject() {
    if (FreeShowEntrySet.empty())
        return EntryGoInstPool.Obtain();
    const Ref<SceneObject> entry = FreeShowEntrySet.back();
    FreeShowEntrySet.pop_back();
    return entry;
}

// Needs a shown entry, since back() on an empty deque is undefined; each caller checks first.
void TipPanel::HideOldest() {
    const Ref<SceneObject> entry = OnShowEntrySet.back().Root;
    OnShowEntrySet.pop_back();
    if (entry) {
        entry->SetActive(false);
        FreeShowEntrySet.push_front(entry);
    }
}

void TipPanel::OnUpdate() {
    if (OnShowEntrySet.empty())
        return;
    // Tips shown at 0 and 1 second leave at about 1.5 and 2.5 seconds, and the panel hides with
    // the second.
    for (TipEntry& entry : OnShowEntrySet)
        entry.AliveTimeRemain -= Time::Delta();
    // All live equally long, so they run out oldest first.
    while (!OnShowEntrySet.empty() && OnShowEntrySet.back().AliveTimeRemain <= 0)
        HideOldest();
    if (OnShowEntrySet.empty())
        SetActive(false);
}

} // namespace DiroDA
