/*
 * Shows the hero with his upgrade entries and queues an upgrade when an entry is tapped. The entry
 * handles are made when the home opens and are filled from the detail service, which is rebuilt
 * each time the tab comes to the front. A tap is tested against that model and then sent as a task
 * of the home.
 */
#include "screens/home/tabs/hero_tab.h"

#include "data/tables/db_basal_func.h"
#include "ui/screen_bases/feedback.h"

namespace DiroDA {

using HeroTab = HomeMainUiV2_DomainView_HeroDetails;

void HeroTab::OnLordUiOnOpen(const UiArgs&) {
    HeroViewSltHandle = SelectGroup_2_Handle::Create(OCX_SelectGroup_2_Go());
    if (HeroViewSltHandle) {
        // Slots count from 0, so this locks the second of the two.
        HeroViewSltHandle->SetLock({1});
        TryInvokeFuncOnMember(SelectCtlTextKeySet,
                              [this](int key, int slot) { HeroViewSltHandle->SetTextKey(slot, key); });
    }
    const auto onUpgrade = Weakly([this](Tag tapped) { HeroEntryUpgrade_Signal(tapped); });
    // Taken by reference, so that the handle is stored in the set itself and not in a copy.
    for (Entry& entry : HeroUpdateEntryHandleSet)
        entry.handle = EntryHandle::Create(entry.field.Go(), entry.tag, onUpgrade);
}

void HeroTab::OnLordUiOnClose() {
    for (Entry& entry : HeroUpdateEntryHandleSet)
        if (entry.handle)
            EntryHandle::Dispose(entry.handle);
    SelectGroup_2_Handle::Dispose(HeroViewSltHandle);
    TryDisposeUiViewSvr(HeroDetailSvrHandle);
}

void HeroTab::OnPopTop(const UiArgs&) {
    RebuildUiViewSvr(HeroDetailSvrHandle);
    OCX_Txt_HeroName.SetText(HeroDetailSvrHandle->GetPlayerName());
    UpdateHeroUpgradeEntryCtl();
    UpdateHeroSkeletal();
}

// Turns off the upgrade effects that TryPlayUpFx may have started.
void HeroTab::OnPushBack() {
    for (const Entry& entry : HeroUpdateEntryHandleSet)
        entry.effect.SetActive(false);
}

void HeroTab::OnUpdate(float) {
    // A change redraws the entries alone; name and avatar are set only when the tab comes to the
    // front.
    if (DomainBePopTop())
        TryInvokeActionOnUiViewSvrHasModifySignal(HeroDetailSvrHandle, [this](auto&) { UpdateHeroUpgradeEntryCtl(); });
}

void HeroTab::UpdateHeroUpgradeEntryCtl() {
    for (const Entry& entry : HeroUpdateEntryHandleSet) {
        if (!entry.handle)
            continue;
        // The model is found by the value of the tag, not by the position in the handle set, so
        // the set may be reordered freely.
        const HeroUpgradeEntry& model = HeroDetailSvrHandle->SoloData.at(ToUnderlying(entry.tag));
        if (model.Show) {
            entry.handle->SetArg(model.Lv, model.Value, model.Cost, model.IsMax, model.ShowAsPercentage);
            entry.handle->SetLock(!model.HasEnoughCurrency);
        }
        // Set in both cases, so an entry that was hidden returns once its model is shown again.
        entry.handle->SetRootActive(model.Show);
    }
}

void HeroTab::UpdateHeroSkeletal() {
    if (const UIAvatarData* avatar = HeroDetailSvrHandle->GetUiAvatarId())
        OCX_Hero_SkeletalSetPoint.ShowUiAvatar(avatar->Key, DbBasalFunc::Scale(avatar->RankUpScale));
}

// The model may be a few frames old, so the operation checks the price again.
void HeroTab::HeroEntryUpgrade_Signal(Tag entryTag) {
    if (!HeroDetailSvrHandle)
        return;
    if (!HeroDetailSvrHandle->CanUpgradeHeroEntry(entryTag))
        return PlayCancelSound();
    const auto upgrade = std::make_shared<HeroEntryUpgradeOperationService>();
    upgrade->ConferOpArg({HeroDetailSvrHandle->ProviderArg, entryTag});
    // There is no result action: the new values arrive through the change signal. The effect
    // therefore answers a queued upgrade, not a finished one.
    if (PlayAnswerSound(LordUi().ReqRegisterPropertyOpTask_OpSvr(upgrade, nullptr, OpTaskGuard::None)))
        TryPlayUpFx(entryTag);
}

void HeroTab::TryPlayUpFx(Tag entryTag) {
    // A tag without an entry plays no effect.
    if (const auto entry = std::ranges::find(HeroUpdateEntryHandleSet, entryTag, &Entry::tag);
        entry != HeroUpdateEntryHandleSet.end())
        entry->effect.Restart();
}

} // namespace DiroDA
