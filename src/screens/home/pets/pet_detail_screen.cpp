/*
 * Shows one pet's details and sends its level and star upgrades. The open steps create the field
 * handles and the view service, and UpdateUiCtlView fills the nodes from that service. An upgrade
 * only registers an operation; when the service signals a change, onUpdate rebuilds it for the
 * same pet and redraws the whole screen.
 */
#include "screens/home/pets/pet_detail_screen.h"

#include "data/tables/db_basal_func.h"
#include "screens/home/pets/upgrade_refusal.h"
#include "ui/screen_bases/feedback.h"

namespace DiroDA {

void UIViewContext_PetDetailView::FetchUiCtlRefOnOpen() {
    HpAttrHandle = CommonAttributeField_Handle::Create(OCX_HpField_Go());
    AtkAttrHandle = CommonAttributeField_Handle::Create(OCX_AtkField_Go());
    RankUpCostHandle = CtlWidget_ResCostField_Handle::Create(OCX_RankUp_ResCost1_Go());
    LvUpCostHandle = CtlWidget_ResCostField_Handle::Create(OCX_Upgrade_ResCost2_Go());
}

void UIViewContext_PetDetailView::AddUiCtlEventListenerOnOpen() {
    OCX_CloseBTNClickArea.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
    OCX_BTNRankUp.OnClick([this] { TryRankUpSltPet(); });
    OCX_BTNUpGrade.OnClick([this] { TryLvUpSltPet(); });
}

void UIViewContext_PetDetailView::EraseUiCtlRefOnClose() {
    CommonAttributeField_Handle::Dispose(HpAttrHandle);
    CommonAttributeField_Handle::Dispose(AtkAttrHandle);
    CtlWidget_ResCostField_Handle::Dispose(RankUpCostHandle);
    CtlWidget_ResCostField_Handle::Dispose(LvUpCostHandle);
}

void UIViewContext_PetDetailView::onUpdate(float) {
    if (!PetDetailViewSvr || !PetDetailViewSvr->HasModifySignal())
        return;
    RebuildUiViewSvr(PetDetailViewSvr, OpTgtPetInstId);
    UpdateUiCtlView();
}

void UIViewContext_PetDetailView::UpdateUiCtlView() {
    const PetDetailUiViewService& pet = Require(PetDetailViewSvr);
    OCX_PetName.SetTextArgs({Arg(pet.GetPetNameKey())});
    OCX_PetSkillIcon.SetSprite(pet.GetSkillIcon());
    // Ranks count from 1 and the row from 0, so rank 1 shows index 0, which is OCX_Rank1.
    rankBadges_.ShowOnly(pet.GetRank() - 1);
    stars_.ShowFirst(pet.GetStar());
    OCX_Txt_PetLevelNumber.SetText(std::to_string(pet.GetLv()));
    OCX_Txt_SkillEffect.SetTextArgs(pet.GetSkillEftArgs());
    OCX_Txt_SkillEffectAddition.SetTextArgs(pet.GetSkillAdditionEftArgs());
    OCX_MaxLevel_Number.SetText(std::to_string(pet.GetCurrenctMaxLv()));
    UpdateUpCostAttribute(pet);
    UpdatePetAttribute(pet);
    UpdateUpView(pet);
    // Without avatar data the set point is left as it is.
    if (const UIAvatarData* avatar = pet.GetUiAvatarData())
        OCX_PetSkeletalSetPoint.ShowUiAvatar(avatar->Key, DbBasalFunc::ItF(avatar->PetDetailsScale));
    UpdatePetTagCtl(pet);
}

void UIViewContext_PetDetailView::UpdateUpCostAttribute(const PetDetailUiViewService& pet) {
    // The cost is read in the initialiser and the handle tested after it, so a missing handle only
    // skips the display.
    if (const auto [need, hold] = pet.GetRankUpCost(); RankUpCostHandle)
        RankUpCostHandle->SetCostArg(TryObtainSprite(pet.GetRankUpCostIcon()), need, hold);
    if (const auto [need, hold] = pet.GetLvUpCost(); LvUpCostHandle)
        LvUpCostHandle->SetCostArg(need, hold);
}

void UIViewContext_PetDetailView::UpdatePetAttribute(const PetDetailUiViewService& pet) {
    if (HpAttrHandle)
        HpAttrHandle->SetAttrVal(pet.GetHpVal());
    if (AtkAttrHandle)
        AtkAttrHandle->SetAttrVal(pet.GetAtkVal());
}

// Reaching the maximum and owning the pet are separate questions: a pet that is not acquired hides
// both upgrade blocks, whatever its star or level.
void UIViewContext_PetDetailView::UpdateUpView(const PetDetailUiViewService& pet) {
    OCX_Pet_RankUnReachMax.SetActive(!pet.IsFullStar());
    OCX_Pet_RankReachMax.SetActive(pet.IsFullStar());
    OCX_Pet_LevelUnReachMax.SetActive(!pet.IsFullLv());
    OCX_Pet_LevelReachMax.SetActive(pet.IsFullLv());
    OCX_Pet_RankUpInfo.SetActive(pet.IsAcquired());
    OCX_Pet_UpgradeInfo.SetActive(pet.IsAcquired());
}

void UIViewContext_PetDetailView::UpdatePetTagCtl(const PetDetailUiViewService& pet) {
    // Tags count from 1: a pet with tags 2 and 5 lights the marks at index 1 and 4.
    for (int i = 0; i < tagMarks_.Count(); ++i)
        tagMarks_[i].SetActive(std::ranges::count(pet.PetTag, i + 1) > 0);
}

// Returns whether the request was accepted. No callback is passed, so the result shows only
// through the view service's change signal.
template <class Operation>
bool UIViewContext_PetDetailView::ReqUpgrade() {
    const auto operation = std::make_shared<Operation>();
    operation->ConferOpArg(OpTgtPetInstId);
    return PlayAnswerSound(ReqRegisterPropertyOpTask_OpSvr(operation, nullptr, OpTaskGuard::None));
}

void UIViewContext_PetDetailView::TryLvUpSltPet() {
    if (!PetDetailViewSvr)
        return;
    // Tested before the general check, so that the level cap gets its own refusal instead of the
    // plain cancel sound.
    if (PetDetailViewSvr->LvReachMaxLv())
        return RefuseUpgradeAtLevelCap();
    if (!PetDetailViewSvr->CanImpUpLvOperation())
        return PlayCancelSound();
    // The effect starts on acceptance and does not wait for the save.
    if (ReqUpgrade<PetLvUpOperationService>())
        OCX_PetUpdateFX1.Restart();
}

void UIViewContext_PetDetailView::TryRankUpSltPet() {
    if (!PetDetailViewSvr)
        return;
    if (!PetDetailViewSvr->CanImpUpRankOperation())
        return PlayCancelSound();
    // The service still holds the old star here, so 1 is added to get the star being reached.
    // Going from star 3 to 4 gives 3 + 1 - 2 = 2, the third effect of the row, OCX_PetAscendFX4.
    if (ReqUpgrade<PetStarUpOperationService>())
        ascendEffects_.ShowOnly(PetDetailViewSvr->GetStar() + 1 - FirstStarWithEffect);
}

} // namespace DiroDA
