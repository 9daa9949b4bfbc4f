/*
 * Keeps one card for each of two dungeon schemes in step with the dungeon view service. The cards
 * are created when the home opens, and the service is rebuilt each time the tab comes to the
 * front. A change signal redraws the cards only while the tab is in front. A tap comes back with
 * the scheme of its card and either opens the details of that dungeon or plays the cancel sound.
 */
#include "screens/home/tabs/dungeon_tab.h"

#include "ui/screen_bases/feedback.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {

using DungeonTab = HomeMainUiV2_DomainView_Dungeon_Main;

void DungeonTab::OnLordUiOnOpen(const UiArgs&) {
    // The order matters: UpdateDungeonEntryCtl pairs card i with SoloData[i], so Gold must stay at
    // 0 and Pet at 1.
    DungeonEntrySet = {CreateEntry(OCX_Dungeon_Protype_Gold, DungeonSchemeTag::Gold),
                       CreateEntry(OCX_Dungeon_Protype_Pet, DungeonSchemeTag::Pet)};
}

void DungeonTab::OnPopTop(const UiArgs&) {
    RebuildUiViewSvr(DungeonMainViewSvr);
    UpdateDungeonEntryCtl();
}

void DungeonTab::OnUpdate(float) {
    if (DomainBePopTop())
        TryInvokeActionOnUiViewSvrHasModifySignal(DungeonMainViewSvr, [this](auto&) { UpdateDungeonEntryCtl(); });
}

void DungeonTab::OnLordUiOnClose() {
    DungeonEntry_Handle::DisposeEach(DungeonEntrySet);
    TryDisposeUiViewSvr(DungeonMainViewSvr);
}

DungeonEntry_Handle::Ptr DungeonTab::CreateEntry(TaggedNode& card, DungeonSchemeTag scheme) {
    const auto onClick = Weakly([this](DungeonSchemeTag tapped) { RespondDungeonEntryOnClickSignal(tapped); });
    const auto entry = DungeonEntry_Handle::Create(card.Go(), scheme, onClick);
    Require(entry).SetScheme(scheme);
    return entry;
}

void DungeonTab::UpdateDungeonEntryCtl() {
    for (size_t i = 0; i < DungeonEntrySet.size(); ++i) {
        const DungeonSchemeEntry& dungeon = DungeonMainViewSvr->SoloData[i];
        DungeonEntry_Handle& card = Require(DungeonEntrySet[i]);
        if (!dungeon.IsOpen) {
            card.SetRootActive(false);
            continue;
        }
        card.SetLock(dungeon.IsLock);
        card.SetCostArg(dungeon.CostArg.first, dungeon.CostArg.second);
        // A cost that cannot be paid only turns red; the lock follows IsLock alone.
        card.SetCostArgColor(dungeon.CostIsEnough() ? WhiteColor : RedColor);
        card.SetUnLockArg(dungeon.UnLockArg.first, dungeon.UnLockArg.second);
    }
}

void DungeonTab::RespondDungeonEntryOnClickSignal(DungeonSchemeTag scheme) {
    if (!DungeonMainViewSvr)
        return;
    if (DungeonMainViewSvr->CanEnterDungeonDifficultyUi(scheme))
        UiViewAuxTool::OpenNormalUIView_DungeonDetailUi(scheme);
    else
        PlayCancelSound();
}

} // namespace DiroDA
