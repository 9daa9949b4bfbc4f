// The team tab of the home: the four slots of the combat scheme, the selector that makes another scheme the combat
// one, and the list of every pet. An edit goes into the team service's working copy of the schemes, which is then saved
// whole; the tab shows it when the save has come back as a change of the player's data.
#pragma once

#include "framework/kit/deposit_go_pool.h"
#include "screens/home/hub/hub_screen.h"
#include "services/guide/quest_services.h"
#include "services/pets/team_services.h"
#include "ui/screen_bases/domain.h"
#include "widgets/selectors/select_groups.h"
#include "widgets/team/pet_sample_handle.h"
#include "widgets/team/team_field_handle.h"

namespace DiroDA {

class HomeMainUiV2_DomainView_TeamBuild
    : public UiViewDomainBasal<HomeMainUiV2_DomainView_TeamBuild, UIViewContext_HomeMainUiV2> {
public:
    static constexpr const char* UiDomainTagVal = "TeamBuild";

    void ReqSaveTeamSchemeOnPushBackSignal() { ReqRegisterPropertyOpTask_TeamBuild_SaveTeamScheme(); }

private:
    using Dock = EntryDockPosTag;
    using PetCell = WidgetCtl_PetSample_Handle<int>;
    using TeamField = OCX_TeamField_Handle<Dock>;

    UI_NODE(OCX_Pet_ListDocker, LayoutGroup);
    UI_NODE(OCX_Pet_TeamFieldBlue);
    UI_NODE(OCX_Pet_TeamFieldGreen);
    UI_NODE(OCX_Pet_TeamFieldRed);
    UI_NODE(OCX_Pet_TeamFieldYellow);
    UI_NODE(OCX_Pet_TeamGroupSelectBG);
    UI_NODE(OCX_Pet_TotalTeamHpPoint, UiTextKey);
    UI_NODE(OCX_PetSample);
    UI_NODE(OCX_TeamBuild_Equip_Arrow);

    void OnLordUiOnOpen(const UiArgs& args) override;
    void OnPopTop(const UiArgs& args) override;
    void OnUpdate(float deltaTime) override;
    void OnPushBack() override;
    void OnLordUiOnClose() override;

    // The combat scheme, inside the working copy. Every rebuild replaces it.
    PetTeamInfoEx& OnSltTeamScheme() const { return Require(Require(OnSltTeamViewSvr).OnMarkData()); }
    // There are none before the tab has first come to the front.
    bool HasViewServices() const { return PetDataListViewSvr && OnSltTeamViewSvr; }
    // During a save. While it fails, which can last, the player may still look at his pets and equipment.
    bool IgnoreImpOpTask() const;
    // A second edit must not be made on a working copy whose save is still under way.
    bool RefuseEdit() const;
    // A tap must not reach the scheme that the marker is leaving.
    bool IsSwitchingTeam() const { return Require(SltGroupHandle).IsSliding(); }

    void CreateTeamField(Dock dock, TaggedNode& node);
    void RebuildViewServices();
    void RefreshTeamAndPets();
    void RefreshPetItemCtlSetAtDeep();
    void RefreshPetItemCtlSetIsUseFlag();
    void RefreshTeamFieldView(Dock dock, TeamField& field);
    void RefreshTeamFiledViewSltFlag();
    void UpdateTeamSltHandleLockFlag();
    void UpdateUiQuestSignal(const PlayerQuestDataViewService& quest);

    // 0 and eBlank select nothing.
    void SelectPet(int petInstId);
    void SelectSlot(Dock dock);

    void TrySltPetSlot(Dock sltTag);
    void TryClickPetItem(int petInstId);
    void PutPetOnSltDock(int petInstId);
    void TrySwitchToSltTeam(int teamId);
    void TryOpenEquipDetailUi(Dock sltTag);
    void ReqRegisterPropertyOpTask_TeamBuild_SaveTeamScheme();

    std::shared_ptr<TeamBuildPetDataListViewService> PetDataListViewSvr;
    std::shared_ptr<TeamBuildOnSltTeamViewService> OnSltTeamViewSvr;
    std::shared_ptr<PlayerQuestDataViewService> PlayerQuestSvr;
    std::vector<PetCell::Ptr> PetItemsSet;
    DepositGoPool PetItemGoPool;
    SelectGroup_5_Handle::Ptr SltGroupHandle;
    std::vector<std::pair<Dock, TeamField::Ptr>> TeamMemberViewHandle;
};

} // namespace DiroDA
