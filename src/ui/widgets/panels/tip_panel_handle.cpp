#include "ui/widgets/panels/tip_panel_handle.h"

namespace DiroDA {

using TipPanel = OCX_UI_PaenlFlutteringTipsNormal_Handle;

void TipPanel::TipEntry::ShowTip(float length, std::vector<Arg> textArgs) {
    if (TextKeyCtl)
        TextKeyCtl->SetTextArgs(std::move(textArgs));
    MarkTime(length);
    if (Root)
        Root->SetSiblingIndex(0);
    SetActive(true);
}

void TipPanel::TipEntry::SetActive(bool isActive) {
    if (Root)
        Root->SetActive(isActive);
}

void TipPanel::Init() {
    if (const auto proxy = UiWidgetProxyComp())
        updateListener_ = proxy->UpdateAction().Add(Weakly([this] { OnUpdate(); }));
    WidgetCtl_FlutteringTips.SetActive(false);
}

void TipPanel::OnDispose() {
    if (const auto proxy = UiWidgetProxyComp())
        proxy->UpdateAction().Remove(updateListener_);
    while (!OnShowEntrySet.empty())
        RetireOldest();
    for (const TipEntry& entry : std::exchange(FreeShowEntrySet, {}))
        EntryGoInstPool->Refund(entry.Root);
    EntryGoInstPool.reset();
}

void TipPanel::ReqShowTipEft(std::vector<Arg> textArgs) {
    if (textArgs.empty())
        return;
    if (std::ssize(OnShowEntrySet) >= MaxTipAmountVal)
        RetireOldest();
    if (FreeShowEntrySet.empty())
        FreeShowEntrySet.push_front(GenTipEntry());
    OnShowEntrySet.push_front(FreeShowEntrySet.back());
    FreeShowEntrySet.pop_back();
    SetActive(true);
    OnShowEntrySet.front().ShowTip(TipAliveTimeDftVal, std::move(textArgs));
}

// Every tip lasts equally long, so they end in the order in which they came.
void TipPanel::OnUpdate() {
    if (OnShowEntrySet.empty())
        return;
    for (TipEntry& entry : OnShowEntrySet)
        entry.Tick(Time::Delta());
    while (!OnShowEntrySet.empty() && OnShowEntrySet.back().IsTimeOut())
        RetireOldest();
    if (OnShowEntrySet.empty())
        SetActive(false);
}

TipPanel::TipEntry TipPanel::GenTipEntry() {
    if (!EntryGoInstPool)
        EntryGoInstPool.emplace(WidgetCtl_FlutteringTips_Content_Go(), WidgetCtl_FlutteringTips_Go());
    TipEntry entry;
    entry.Root = EntryGoInstPool->Obtain();
    if (entry.Root && entry.Root->ChildCount() > 0)
        entry.TextKeyCtl = entry.Root->Child(0)->GetComponent<UiTextKey>();
    return entry;
}

void TipPanel::RetireOldest() {
    OnShowEntrySet.back().SetActive(false);
    FreeShowEntrySet.push_front(OnShowEntrySet.back());
    OnShowEntrySet.pop_back();
}

} // namespace DiroDA
