/*
 * Shows the chances of one pool at one level and lets two buttons step through the levels. The
 * opening argument gives the pool and the level; from it the view service is built and set to its
 * starting entry. Each redraw hides the rows of both pools, then fills those of the pool in
 * question from the service's marked entry. Without an argument there is no service, and the
 * screen stays empty but can still be closed.
 */
#include "screens/features/gacha/gacha_chances_screen.h"

#include "ui/screen_bases/feedback.h"

namespace DiroDA {
namespace {

// Rows, texts and chances share one index, so the entry needs at least as many chances as there
// are rows; at() throws if it has fewer. A chance of 12.5 reads "12.5%". A hidden row keeps its
// old text, which is replaced before it shows again.
void ShowChances(const GachaProbabilityEntry& entry, TaggedNodeRow& rows, TaggedNodeRow& texts) {
    for (int i = 0; i < rows.Count(); ++i) {
        const GachaProbabilityEntry::Chance& chance = entry.ProbabilityEntrySet.at(i);
        if (chance.Show)
            texts[i].SetText(engine::ToText(chance.Percent, "0.##") + "%");
        rows[i].SetActive(chance.Show);
    }
}

} // namespace

using ChancesScreen = UIViewContext_GachaPoolIntroduction;

void ChancesScreen::TryExtractArgOnOpen(const UiArgs& args) {
    if (const auto arg = FetchArg<PoolAndLevel>(0, args); arg.found)
        OnOpenUiGaChaPoolArg = arg.value;
}

void ChancesScreen::AddUiCtlEventListenerOnOpen() {
    OCX_Gacha_BGClose.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
    OCX_Btn_NextLevel.OnClick([this] { StepLevel(&GachaProbabilityViewService::MoveEntryToNext); });
    OCX_Btn_LastLevel.OnClick([this] { StepLevel(&GachaProbabilityViewService::MoveEntryToPrev); });
}

void ChancesScreen::ReadGameDataAndBuildViewDataOnOpen() {
    if (!OnOpenUiGaChaPoolArg)
        return;
    RebuildUiViewSvr(GachaProbabilityViewSvr, *OnOpenUiGaChaPoolArg);
    GachaProbabilityViewSvr->SetEntryToSltLv(OnOpenUiGaChaPoolArg->second);
}

void ChancesScreen::UpdateUiCtlView() {
    PetPoolEntrySet.ShowFirst(0);
    EquipPoolEntrySet.ShowFirst(0);
    if (!GachaProbabilityViewSvr || !GachaProbabilityViewSvr->OnMarkData)
        return;
    UpdateLvTitle(*GachaProbabilityViewSvr->OnMarkData);
    UpdateEntrySet(*GachaProbabilityViewSvr->OnMarkData);
}

void ChancesScreen::UpdateLvTitle(const GachaProbabilityEntry& entry) {
    OCX_Txt_Gacha_LevelNumber_Shadow.SetText(std::to_string(entry.Lv));
}

void ChancesScreen::UpdateEntrySet(const GachaProbabilityEntry& entry) {
    // The argument is certain to be set here, because the service that supplies the entry is built
    // only when there is one.
    const GaChaPoolTag pool = OnOpenUiGaChaPoolArg->first;
    if (pool == GaChaPoolTag::Pet)
        ShowChances(entry, PetPoolEntrySet, petChances_);
    else if (pool == GaChaPoolTag::Weapon)
        ShowChances(entry, EquipPoolEntrySet, equipChances_);
}

// Both buttons pass the service's own move as a member pointer, so the guard, the redraw and the
// sound are written once. The move must come before the redraw, which reads the marked entry.
void ChancesScreen::StepLevel(void (GachaProbabilityViewService::*move)()) {
    if (!GachaProbabilityViewSvr)
        return;
    std::invoke(move, *GachaProbabilityViewSvr);
    UpdateUiCtlView();
    PlayConfirmSound();
}

} // namespace DiroDA
