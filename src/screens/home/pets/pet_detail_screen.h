// One pet, owned or not, with the buttons that raise its level and its star. Its argument is the pet's id. It learns
// the outcome of an upgrade only from the change of the player's data.
#pragma once

#include "services/pets/pet_services.h"
#include "ui/screen_bases/screen.h"
#include "widgets/items/attribute_field_handle.h"
#include "widgets/items/cost_field_handle.h"

namespace DiroDA {

// Everything here hangs on OpTgtPetInstId: it selects the pet for the view service, for each
// rebuild and for the upgrade operations. The handles and the service are made on opening and
// given back on closing.
class UIViewContext_PetDetailView : public UiScreen<UIViewContext_PetDetailView> {
    // The row of ascend effects starts at this star, and TryRankUpSltPet subtracts it to get an
    // index, so both must use the same value.
    static constexpr int FirstStarWithEffect = 2;

    UI_NODE(OCX_AtkField);
    UI_NODE(OCX_BTNRankUp, Button);
    UI_NODE(OCX_BTNUpGrade, Button);
    UI_NODE(OCX_CloseBTNClickArea, Button);
    UI_NODE(OCX_HpField);
    UI_NODE(OCX_MaxLevel_Number, UiTextKey);
    UI_NODE(OCX_Pet_LevelReachMax);
    UI_NODE(OCX_Pet_LevelUnReachMax);
    UI_NODE(OCX_Pet_RankReachMax);
    UI_NODE(OCX_Pet_RankUnReachMax);
    UI_NODE(OCX_Pet_RankUpInfo);
    UI_NODE(OCX_Pet_UpgradeInfo);
    UI_NODE(OCX_PetName, UiTextKey);
    UI_NODE(OCX_PetSkeletalSetPoint);
    UI_NODE(OCX_PetSkillIcon, Image);
    UI_NODE(OCX_PetUpdateFX1);
    UI_NODE(OCX_RankUp_ResCost1);
    UI_NODE(OCX_Txt_PetLevelNumber, UiTextKey);
    UI_NODE(OCX_Txt_SkillEffect, UiTextKey);
    UI_NODE(OCX_Txt_SkillEffectAddition, UiTextKey);
    UI_NODE(OCX_Upgrade_ResCost2);
    UI_NODE_ROW(ascendEffects_, "OCX_PetAscendFX{0}", FirstStarWithEffect, 6);
    UI_NODE_ROW(rankBadges_, "OCX_Rank{0}", 1, 3);
    UI_NODE_ROW(stars_, "OCX_Star{0}", 1, 6);
    UI_NODE_ROW(tagMarks_, "OCX_PetTag{0}", 1, 7);

    // Takes the first argument as the id. It must run before the view service is built, which
    // needs the id.
    void TryExtractArgOnOpen(const UiArgs& args) override { OpTgtPetInstId = FetchArg<int>(0, args).value; }
    void FetchUiCtlRefOnOpen() override;
    void AddUiCtlEventListenerOnOpen() override;
    void ReadGameDataAndBuildViewDataOnOpen() override { RebuildUiViewSvr(PetDetailViewSvr, OpTgtPetInstId); }
    void UpdateUiCtlView() override;
    void onUpdate(float deltaTime) override;
    void EraseUiCtlRefOnClose() override;
    void CleanRunDataOnClose() override { TryDisposeUiViewSvr(PetDetailViewSvr); }

    // These four are parts of UpdateUiCtlView and take the service it has already checked.
    void UpdateUpCostAttribute(const PetDetailUiViewService& pet);
    void UpdatePetAttribute(const PetDetailUiViewService& pet);
    void UpdateUpView(const PetDetailUiViewService& pet);
    void UpdatePetTagCtl(const PetDetailUiViewService& pet);

    void TryLvUpSltPet();
    void TryRankUpSltPet();
    // Defined in the source file, so it can be instantiated only there, for the level and the star
    // operation.
    template <class Operation>
    bool ReqUpgrade();

    // Each handle is tested for null before use, so a field without one is simply not filled.
    CommonAttributeField_Handle::Ptr HpAttrHandle;
    CommonAttributeField_Handle::Ptr AtkAttrHandle;
    CtlWidget_ResCostField_Handle::Ptr RankUpCostHandle;
    CtlWidget_ResCostField_Handle::Ptr LvUpCostHandle;
    int OpTgtPetInstId = 0;
    // Null until the game data is read; onUpdate and both upgrade methods return early without it.
    std::shared_ptr<PetDetailUiViewService> PetDetailViewSvr;
};

} // namespace DiroDA
