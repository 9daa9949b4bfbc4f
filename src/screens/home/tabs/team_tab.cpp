/*
 * Turns taps on slots, pets, equipment and the scheme selector into a selection or an edit of the
 * working copy. OnPopTop builds the view services that the refresh methods read, so handlers that
 * may run earlier test HasViewServices first. An edit does not redraw the pets itself: it
 * registers a save whose completion marks the team service as modified, and OnUpdate then rebuilds
 * both list and team services and redraws from them. The view services are shared state, and a
 * reference into them must not outlive a rebuild.
 */
#include "screens/home/tabs/team_tab.h"

#include "data/rows/character_data.h"
#include "data/tables/db_basal_func.h"
#include "player/queue/property_data_operation_actuator.h"
#include "ui/screen_bases/feedback.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {

using TeamTab = HomeMainUiV2_DomainView_TeamBuild;
using Queue = PropertyDataOperationActuator;

void TeamTab::OnLordUiOnOpen(const UiArgs&) {
    PetItemGoPool.InitPool(OCX_Pet_ListDocker_Go(), OCX_PetSample_Go());
    // The number in the callback counts from 1 and the schemes from 0, so 1 becomes scheme 0.
    // SetSltSlot, in contrast, is given the scheme id unshifted.
    SltGroupHandle = SelectGroup_5_Handle::Create(OCX_Pet_TeamGroupSelectBG_Go(),
                                                  Weakly([this](int number) { TrySwitchToSltTeam(number - 1); }));
    if (SltGroupHandle)
        SltGroupHandle->ConferHoldSignalAction([this] { return RefuseEdit(); });
    CreateTeamField(Dock::eSL_Red, OCX_Pet_TeamFieldRed);
    CreateTeamField(Dock::eSL_Green, OCX_Pet_TeamFieldGreen);
    CreateTeamField(Dock::eSR_Blue, OCX_Pet_TeamFieldBlue);
    CreateTeamField(Dock::eSR_Yellow, OCX_Pet_TeamFieldYellow);
}

void TeamTab::CreateTeamField(Dock dock, TaggedNode& node) {
    const auto onSlot = Weakly([this](Dock tapped) { TrySltPetSlot(tapped); });
    const auto onEquipment = Weakly([this](Dock tapped) { TryOpenEquipDetailUi(tapped); });
    // Both of the field's last two callbacks open the equipment window. A field that cannot be
    // created is left out, so loops go over TeamMemberViewHandle and do not count on four entries.
    if (const auto field = TeamField::Create(node.Go(), dock, onSlot, onEquipment, onEquipment))
        TeamMemberViewHandle.emplace_back(dock, field);
}

void TeamTab::OnLordUiOnClose() {
    // The cells stand on objects obtained from the pool, so they are disposed of before the pool
    // is erased.
    PetCell::DisposeEach(PetItemsSet);
    PetItemsSet.clear();
    PetItemGoPool.ErasePool(false);
    SelectGroup_5_Handle::Dispose(SltGroupHandle);
    for (auto& [dock, field] : TeamMemberViewHandle)
        TeamField::Dispose(field);
    TeamMemberViewHandle.clear();
    TryDisposeUiViewSvr(PetDataListViewSvr);
    TryDisposeUiViewSvr(OnSltTeamViewSvr);
    TryDisposeUiViewSvr(PlayerQuestSvr);
}

// The services must be rebuilt before the refreshes that dereference them. The scheme locks are
// renewed only here, not by the rebuild in OnUpdate.
void TeamTab::OnPopTop(const UiArgs&) {
    RebuildViewServices();
    RebuildUiViewSvr(PlayerQuestSvr);
    RefreshTeamAndPets();
    UpdateTeamSltHandleLockFlag();
    UpdateUiQuestSignal(*PlayerQuestSvr);
}

void TeamTab::OnPushBack() {
    if (HasViewServices())
        SelectSlot(Dock::eBlank);
}

// What is selected stays so across a rebuild.
void TeamTab::OnUpdate(float) {
    // Changes that arrive while the tab is in the back can wait, since OnPopTop rebuilds all three
    // services anyway.
    if (DomainBePushBack())
        return;
    TryInvokeActionOnUiViewSvrHasModifySignal(PlayerQuestSvr,
                                              [this](const auto& quest) { UpdateUiQuestSignal(quest); });
    if (!HasViewServices() || !(PetDataListViewSvr->HasModifySignal() || OnSltTeamViewSvr->HasModifySignal()))
        return;
    // Both choices are taken as plain values before the rebuild, because they live in the objects
    // that it replaces. They have to be marked again before the refresh, which draws the
    // highlights from them.
    const int selectedPet = PetDataListViewSvr->GetOnSltPetInstId();
    const Dock selectedSlot = OnSltTeamScheme().OnSltDock;
    RebuildViewServices();
    PetDataListViewSvr->MarkToSlt(selectedPet);
    OnSltTeamScheme().MarkSltDock(selectedSlot);
    RefreshTeamAndPets();
}

// The two are rebuilt together because the in-use flags match the pets of one against the scheme
// of the other.
void TeamTab::RebuildViewServices() {
    RebuildUiViewSvr(PetDataListViewSvr);
    RebuildUiViewSvr(OnSltTeamViewSvr);
}

void TeamTab::RefreshTeamAndPets() {
    // Also after a save: the tab may have been left and opened again while a choice was waiting for it.
    Require(SltGroupHandle).SetSltSlot(OnSltTeamScheme().TeamSchemeId);
    RefreshPetItemCtlSetAtDeep();
    for (const auto& [dock, field] : TeamMemberViewHandle)
        RefreshTeamFieldView(dock, *field);
    OCX_Pet_TotalTeamHpPoint.SetText(GenNumberText(OnSltTeamScheme().QueryTeamHpPoint()));
    RefreshTeamFiledViewSltFlag();
}

void TeamTab::RefreshPetItemCtlSetAtDeep() {
    const auto onClick = Weakly([this](int petInstId) { TryClickPetItem(petInstId); });
    const auto newCell = [&] { return PetCell::Create(PetItemGoPool.Obtain(), 0, onClick); };
    TryAllocateMember(PetItemsSet, newCell, PetDataListViewSvr->Count());
    // A cell for which the list has no pet is hidden and its click argument set to 0, the id that
    // stands for no pet. With 12 cells and 10 pets, cells 10 and 11 would be hidden.
    TryInvokeFuncOnMember(PetItemsSet, [this](const PetCell::Ptr& cell, int i) {
        const auto pet = TryGetValue(PetDataListViewSvr->DataSet, i).value;
        Require(cell).SetRootActive(pet != nullptr);
        if (!pet)
            return cell->ConferClickArg(0);
        cell->SetPet(CharacterData::RequireData(pet->PetTemplateId).Rank, pet->Star, pet->Level,
                     TryObtainSprite(pet->GetSpriteDesc()), pet->PetInstanceId);
        cell->SetLock(!pet->IsAcquired);
        cell->SetSlt(pet->OnSlted);
        cell->SetRedDot(pet->ShowRedDot());
    });
    RefreshPetItemCtlSetIsUseFlag();
}

// Cells and pets are paired by position, so the cells must already be allocated for the current
// list; `at` throws if there are too few.
void TeamTab::RefreshPetItemCtlSetIsUseFlag() {
    TryInvokeFuncOnMember(PetDataListViewSvr->DataSet, [this](const auto& pet, int i) {
        Require(PetItemsSet.at(i)).SetInUse(OnSltTeamScheme().PetInTeamScheme(pet->PetInstanceId));
    });
}

void TeamTab::RefreshTeamFieldView(Dock dock, TeamField& field) {
    // The stats are queried with the dock, so they belong to the pet in this slot and must be read
    // again when it moves.
    if (const auto pet = OnSltTeamScheme().QueryPetInstDataModel(dock)) {
        field.SetPetInfo(pet->QueryHp(dock), pet->QueryAtk(dock), pet->QuerySpd(dock));
        field.SetPetLv(pet->Level);
        if (const UIAvatarData* avatar = UIAvatarData::GetData(pet->PetTemplateId))
            field.SetUiAvatar(avatar->Key, DbBasalFunc::Scale(avatar->TeamBuildScale),
                              EntityConstValue::IsFlipXDockPos(dock));
    } else {
        // The field is reused, so an empty slot has to be reset or it would go on showing the pet
        // that has left.
        field.SetPetInfo(0, 0, 0);
        field.SetPetLv(0);
        field.EraseUiAvatar();
    }

    const EquipInstData equip = OnSltTeamScheme().QueryEquipInstData(dock);
    field.ShowEquipItem(equip.Found);
    if (equip.Found) {
        field.SetEquipBreakLv(equip.Star);
        field.SetEquipItem(equip.Rank, equip.Level, TryObtainSprite(equip.Icon));
    }
}

void TeamTab::RefreshTeamFiledViewSltFlag() {
    for (const auto& [dock, field] : TeamMemberViewHandle)
        field->SetSlt(dock == OnSltTeamScheme().OnSltDock);
}

void TeamTab::UpdateTeamSltHandleLockFlag() {
    std::vector<int> locked;
    for (const TeamSchemeTag scheme : OnSltTeamViewSvr->TeamOpAssistant.GetLockTeamIdx())
        locked.push_back(ToUnderlying(scheme));
    SltGroupHandle->SetLock(locked);
}

void TeamTab::UpdateUiQuestSignal(const PlayerQuestDataViewService& quest) {
    OCX_TeamBuild_Equip_Arrow.SetActive(quest.UiQuestSignalIsOpen(OCX_TeamBuild_Equip_Arrow.Tag()));
}

bool TeamTab::IgnoreImpOpTask() const {
    return !Queue::SaveIsFailing() && (LordUi().HasOpTaskOnImp() || PropertyTaskActuatorIsOnWork());
}

bool TeamTab::RefuseEdit() const {
    // A failing save is refused with the cancel sound, one under way silently. IgnoreImpOpTask
    // alone would let an edit through here, as it answers false while saving fails.
    if (!Queue::RefuseWhileSaveIsFailing())
        return IgnoreImpOpTask();
    PlayCancelSound();
    return true;
}

void TeamTab::SelectPet(int petInstId) {
    PetDataListViewSvr->MarkToSlt(petInstId);
    // The flag goes to the cell of each pet and not just the chosen one, so the cell that loses
    // the mark is redrawn too.
    TryInvokeFuncOnMember(PetDataListViewSvr->DataSet,
                          [this](const auto& pet, int i) { Require(PetItemsSet.at(i)).SetSlt(pet->OnSlted); });
}

// The fields are created for the four real docks, so eBlank matches none of them and the redraw
// turns every highlight off.
void TeamTab::SelectSlot(Dock dock) {
    OnSltTeamScheme().EraseSltDock();
    OnSltTeamScheme().MarkSltDock(dock);
    RefreshTeamFiledViewSltFlag();
}

// This is open during a save as well: choosing a slot registers no task, and OnUpdate carries the
// choice over to the rebuilt scheme.
void TeamTab::TrySltPetSlot(Dock sltTag) {
    if (!HasViewServices() || IsSwitchingTeam())
        return;
    SelectPet(0);
    // A second tap on a slot releases it: with eSL_Red selected, eSL_Red gives eBlank, while
    // eSR_Blue moves the selection there.
    SelectSlot(sltTag == OnSltTeamScheme().OnSltDock ? Dock::eBlank : sltTag);
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::pet_select);
}

void TeamTab::TryClickPetItem(int petInstId) {
    if (!HasViewServices() || !PetDataListViewSvr->HasPetInst(petInstId) || IgnoreImpOpTask() || IsSwitchingTeam())
        return;
    // With a slot waiting, an acquired pet goes into it. A pet not yet acquired falls through to
    // the detail window and the slot is released.
    if (OnSltTeamScheme().HasSltDockPos() && PetDataListViewSvr->IsPetAcquired(petInstId))
        return PutPetOnSltDock(petInstId);
    SelectPet(petInstId);
    SelectSlot(Dock::eBlank);
    UiViewAuxTool::OpenNormalUIView_PetDetailView(petInstId);
}

// Take eSL_Red as the selected slot. A pet already there changes nothing and starts no save, a pet
// in eSR_Blue trades places with the content of eSL_Red, and a pet outside the team is put into
// eSL_Red.
void TeamTab::PutPetOnSltDock(int petInstId) {
    PetTeamInfoEx& team = OnSltTeamScheme();
    const Dock from = team.QueryPetDockPso(petInstId);
    if (from != team.OnSltDock) {
        // The caller has already turned away a save under way, so this mainly catches a failing
        // one. The slot stays selected, and the tap can be repeated later.
        if (RefuseEdit())
            return;
        if (from == Dock::eBlank)
            team.SetPetInstIdToSltDock(petInstId);
        else
            team.SwitchPetDockPos(team.OnSltDock, from);
        ReqRegisterPropertyOpTask_TeamBuild_SaveTeamScheme();
    }
    SelectSlot(Dock::eBlank);
}

void TeamTab::TrySwitchToSltTeam(int teamId) {
    if (!HasViewServices())
        return;
    // A task may have come up while the marker was sliding.
    if (RefuseEdit())
        return SltGroupHandle->SetSltSlot(OnSltTeamScheme().TeamSchemeId);
    // The slot is released while OnSltTeamScheme still means the scheme being left; the selection
    // is stored in the scheme itself.
    SelectSlot(Dock::eBlank);
    // The id is forced into the valid range before the cast: -1 becomes 0, and TeamSchemeCount
    // becomes the last scheme.
    const auto scheme = static_cast<TeamSchemeTag>(std::clamp(teamId, 0, TeamSchemeCount - 1));
    OnSltTeamViewSvr->TeamOpAssistant.MarkStlTeamAsCombatTeam(scheme);
    ReqRegisterPropertyOpTask_TeamBuild_SaveTeamScheme();
}

void TeamTab::TryOpenEquipDetailUi(Dock sltTag) {
    if (!HasViewServices() || IgnoreImpOpTask() || IsSwitchingTeam())
        return;
    // Else the slot would still be selected after the window, and take the next pet that is tapped.
    SelectSlot(Dock::eBlank);
    UiViewAuxTool::OpenNormalUIView_EquipDetailsUi(std::pair(OnSltTeamScheme().QueryTeamTag(), sltTag));
    PlayConfirmSound();
}

void TeamTab::ReqRegisterPropertyOpTask_TeamBuild_SaveTeamScheme() {
    // The public ReqSaveTeamSchemeOnPushBackSignal also leads here and may be called before the
    // tab has first come to the front.
    if (!HasViewServices())
        return;
    const auto save = std::make_shared<SaveTeamSchemeOpService>();
    save->ConferOpArg(OnSltTeamViewSvr->TeamOpAssistant.AcquireTeamDataSet());
    // The monitors speak only after the save, which may fail.
    LordUi().ReqRegisterPropertyOpTask_OpSvr(
        save, [this](auto&&) { OnSltTeamViewSvr->MarkModifySignal(); }, OpTaskGuard::None);
}

} // namespace DiroDA
