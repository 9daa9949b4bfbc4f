/*
 * Lists the equipment for one team slot, shows the selected piece in detail and queues requests to
 * mount it, level it up or raise its star. The view service owns the data and the selection, and
 * both the list and the detail view are drawn from it. A click on a cell moves the selection and
 * redraws just what depends on it. An accepted upgrade is remembered until the service signals
 * changed data; onUpdate then rebuilds the service, restores the selection, redraws and plays the
 * matching effects.
 */
#include "screens/features/equipment/equip_details_screen.h"

#include "data/tables/db_basal_func.h"
#include "screens/home/pets/upgrade_refusal.h"
#include "ui/screen_bases/feedback.h"

namespace DiroDA {
namespace {

constexpr int EquipText = 10000066;
constexpr int UnequipText = 10000199;

} // namespace

void UIViewContext_EquipDetailsUi::FetchUiCtlRefOnOpen() {
    // The list's cells are built later on objects from this pool, while the large cell below wraps
    // a node of its own.
    EquipItemGoPool.InitPool(OCX_EquipDocker_Go(), OCX_EquipmentSample_Go());
    OnSltEquipItemHandle = Cell::Create(OCX_EquipmentSampleMain_Go());
    EquipUpgradeCostHandle = CtlWidget_ResCostField_Handle::Create(OCX_Upgrade_ResCost_Go());
    EquipAttributeHandleSet = {CommonAttributeField_Handle::Create(OCX_AttributeField_1st_Go()),
                               CommonAttributeField_Handle::Create(OCX_AttributeField_2nd_Go())};
}

void UIViewContext_EquipDetailsUi::AddUiCtlEventListenerOnOpen() {
    OCX_CloseBTNClickArea.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
    OCX_BTN_SwitchEquip.OnClick([this] { ReqMountEquipToTeamOperation(); });
    OCX_BTNUpGrade.OnClick([this] { ReqUpLvOperation(); });
    OCX_BTNRankUp.OnClick([this] { ReqUpStarOperation(); });
}

void UIViewContext_EquipDetailsUi::EraseUiCtlRefOnClose() {
    CtlWidget_ResCostField_Handle::Dispose(EquipUpgradeCostHandle);
    Cell::Dispose(OnSltEquipItemHandle);
    CommonAttributeField_Handle::DisposeEach(EquipAttributeHandleSet);
    // The cells go before the pool, because they sit on objects that the pool handed out.
    Cell::DisposeEach(EquipItemInListViewSet);
    EquipItemInListViewSet.clear();
    EquipItemGoPool.ErasePool(false);
}

void UIViewContext_EquipDetailsUi::onUpdate(float) {
    if (!EquipDetailSvr || !EquipDetailSvr->HasModifySignal())
        return;
    // The rebuild replaces the data models, so the selection is carried over by template id, with
    // 0 for no selection.
    const int selectedId = Selection() ? Selection()->TemplateId : 0;
    RebuildUiViewSvr(EquipDetailSvr, OnOpenUiArg);
    EquipDetailSvr->ReqSltEquip(selectedId);
    UpdateUiCtlView();
    // Effects play after the redraw, when the new numbers are in place. The references are dropped
    // right after, or the next change of data would play them again.
    TryPlayUpFx();
    EraseLastOpSvrRef();
}

std::shared_ptr<EquipViewDataModel> UIViewContext_EquipDetailsUi::Selection() const {
    return EquipDetailSvr ? EquipDetailSvr->OnMarkData : nullptr;
}

void UIViewContext_EquipDetailsUi::UpdateUiCtlView() {
    UpdateEquipItemListView();
    UpdateEquipTopView();
}

// What the list's cells and the large one show alike.
void UIViewContext_EquipDetailsUi::FillCell(Cell& cell, const EquipViewDataModel& equip) {
    cell.SetEquip(equip.Rank, equip.Lv, TryObtainSprite(equip.Icon), equip.TemplateId);
    cell.SetInUse(equip.InUsed);
    cell.SetBreakLv(equip.EquipBreakLv);
    cell.ShowAmountView(true);
    cell.SetAmountMax(equip.IsFullRank);
    // A piece at full rank shows its maximum mark, so it gets no amounts for a next star.
    if (!equip.IsFullRank)
        cell.SetAmount(equip.StarUpCurrencyHoldAmount, equip.StarUpCurrencyCostAmount);
}

void UIViewContext_EquipDetailsUi::UpdateEquipItemListView() {
    const auto onClick = Weakly([this](int templateId) { RespondEquipItemOnClickSignal(templateId); });
    const auto newCell = [&] { return Cell::Create(EquipItemGoPool.Obtain(), 0, onClick); };
    // The set may end up longer than the data, so the loop stops at the shorter of the two. With 5
    // cells and 3 pieces it fills cells 0 to 2, and the selection update at the end hides cells 3
    // and 4.
    TryAllocateMember(EquipItemInListViewSet, newCell, Require(EquipDetailSvr).Count());
    for (int i = 0; i < std::min<int>(EquipDetailSvr->Count(), std::ssize(EquipItemInListViewSet)); ++i) {
        const EquipViewDataModel& equip = *EquipDetailSvr->DataSet[i];
        Cell& cell = Require(EquipItemInListViewSet[i]);
        FillCell(cell, equip);
        cell.ShowBreak(equip.EquipBreakLv > 0);
        cell.ShowLock(!equip.IsAcquired);
        cell.SetRedDot(equip.ShowRedDot());
    }
    UpdateEquipItemOnSltStateInListView();
}

void UIViewContext_EquipDetailsUi::UpdateEquipItemOnSltStateInListView() {
    TryInvokeFuncOnMember(EquipItemInListViewSet, [this](const Cell::Ptr& cell, int i) {
        // A cell beyond the data gets a null model here, which clears its selection mark and hides
        // it.
        const auto equip = TryGetValue(EquipDetailSvr->DataSet, i).value;
        Require(cell).ShowSlt(equip && equip->OnSltTag);
        cell->SetRootActive(equip != nullptr);
    });
}

void UIViewContext_EquipDetailsUi::UpdateEquipTopView() {
    const auto equip = Selection();
    // The empty state appears when there is neither a selection nor any equipment to list.
    const bool showsDetails = equip || !EquipDetailSvr->EquipIsEmpty();
    OCX_EquipSelected.SetActive(showsDetails);
    OCX_EquipUnSelected.SetActive(!showsDetails);
    // Set before the early return, so the caption is also right when nothing is selected.
    OCX_Txt_Equip.SetTextArgs({Arg(EquipDetailSvr->OnSltEquipBeMount() ? UnequipText : EquipText)});
    if (!equip)
        return;
    // A piece that the player has not acquired can be looked at but not mounted.
    OCX_BTN_SwitchEquip.SetActive(equip->IsAcquired);
    UpdateEquipItemOnSlt(*equip);
    UpdateOnSltEquipUpgradeView(*equip);
    UpdateOnSltEquipAttributeView(*equip);
    UpdateOnSltEquipTexts(*equip);
}

void UIViewContext_EquipDetailsUi::UpdateEquipItemOnSlt(const EquipViewDataModel& equip) {
    Cell& cell = Require(OnSltEquipItemHandle);
    FillCell(cell, equip);
    // FillCell leaves these marks alone. The large cell needs none of them, since the break level
    // has its own text in the detail view.
    cell.ShowSlt(false);
    cell.ShowBreak(false);
    cell.ShowLock(false);
    cell.SetRootActive(true);
}

void UIViewContext_EquipDetailsUi::UpdateOnSltEquipUpgradeView(const EquipViewDataModel& equip) {
    // Rank and level sections both disappear for a piece that is not acquired. Within each, the
    // maximum and the upgrade view exclude one another.
    OCX_Equip_RankUpInfo.SetActive(equip.IsAcquired);
    OCX_RankReachMax.SetActive(equip.IsFullRank);
    OCX_RankUnReachMax.SetActive(!equip.IsFullRank);
    OCX_BTNRankUp_Lock.SetActive(!equip.HasEnoughStarUpCots());

    OCX_Equip_UpgradeInfo.SetActive(equip.IsAcquired);
    OCX_LevelReachMax.SetActive(equip.IsFullLv);
    OCX_LevelUnReachMax.SetActive(!equip.IsFullLv);
    OCX_BTNUpgrade_Lock.SetActive(!equip.HasEnoughLvUpCost());
    Require(EquipUpgradeCostHandle).SetCostArg(equip.LvUpCurrencyCostAmount, equip.LvUpCurrencyHoldAmount);
}

void UIViewContext_EquipDetailsUi::UpdateOnSltEquipAttributeView(const EquipViewDataModel& equip) {
    TryInvokeFuncOnMember(EquipAttributeHandleSet, [&](const CommonAttributeField_Handle::Ptr& field, int i) {
        // There are two fields, but a piece may have fewer attributes. With one attribute, field 0
        // is filled and field 1 is hidden.
        const auto [found, attribute, index] = TryGetValue(equip.EquipAttributeSet, i);
        Require(field).SetRootActive(found);
        if (found)
            field->SetAttributeArg(TryObtainSprite(attribute.Icon), attribute.Name, attribute.Value);
    });
}

void UIViewContext_EquipDetailsUi::UpdateOnSltEquipTexts(const EquipViewDataModel& equip) {
    OCX_Equip_Name.SetText(equip.EquipBreakName);
    // A break level of 2 reads "+2", and 0 hides the label.
    OCX_Equip_BreakLevel.SetActive(equip.EquipBreakLv > 0);
    OCX_Equip_BreakLevel.SetText(Format("+{0}", equip.EquipBreakLv));
    OCX_Equip_MaxLevel_Number.SetText(std::to_string(equip.CurrenctMaxLv));

    const auto& [name, value, isPercentage] = equip.EquipHoldEftMsg;
    OCX_EquipEffect_InPossession_Name1.SetText(name);
    // A percentage value is stored in another unit and must be converted before it is formatted; a
    // plain number is shown as it is.
    OCX_EquipEffect_InPossession_Point.SetText(isPercentage ? GenPercentText(DbBasalFunc::WiPerToPer(value))
                                                            : GenNumberText(value));
    OCX_EquipEffect_InPossession_Skill.SetActive(!equip.EquipSkillMsg.empty());
    OCX_EquipEffect_InPossession_Skill.SetText(equip.EquipSkillMsg);
}

// A new star changes no attribute, so only a level-up has number effects.
void UIViewContext_EquipDetailsUi::TryPlayUpFx() {
    if (LastUpLvOpSvr || LastUpStarOpSvr)
        OCX_PetUpdateFX1.Restart();
    if (!LastUpLvOpSvr || !Selection())
        return;
    const size_t attributes = Selection()->EquipAttributeSet.size();
    // Each flag belongs to the attribute at the same position. A result of true and false restarts
    // the first number effect alone, and the count check keeps an effect from playing over a
    // hidden field.
    const auto [firstRose, secondRose] = LastUpLvOpSvr->OpResult;
    if (firstRose && attributes > 0)
        EquipUpAttributeFx[0].Restart();
    if (secondRose && attributes > 1)
        EquipUpAttributeFx[1].Restart();
}

void UIViewContext_EquipDetailsUi::EraseLastOpSvrRef() {
    LastUpLvOpSvr = nullptr;
    LastUpStarOpSvr = nullptr;
}

void UIViewContext_EquipDetailsUi::RespondEquipItemOnClickSignal(int templateId) {
    if (!EquipDetailSvr)
        return;
    EquipDetailSvr->ReqSltEquip(templateId);
    if (!Selection())
        return;
    // An upgrade requested for the previous piece must not play its effects on the one selected
    // now.
    EraseLastOpSvrRef();
    // The data has not changed, so the cells need new selection marks but no refill.
    UpdateEquipItemOnSltStateInListView();
    UpdateEquipTopView();
}

// Queues an operation for the slot and the given piece and plays the sound for the queue's answer.
// It returns the operation if the queue took it and null if not, so storing the result also
// forgets an older request when the new one is refused. A returned operation has been accepted,
// which does not mean that it has succeeded.
template <class Operation>
std::shared_ptr<Operation> UIViewContext_EquipDetailsUi::Request(const EquipViewDataModel& equip) {
    const auto operation = std::make_shared<Operation>();
    operation->ConferOpArg({OnOpenUiArg.first, OnOpenUiArg.second, equip.TemplateId});
    return PlayAnswerSound(ReqRegisterPropertyOpTask_OpSvr(operation)) ? operation : nullptr;
}

void UIViewContext_EquipDetailsUi::ReqMountEquipToTeamOperation() {
    // The result is dropped because mounting has no effect to play later.
    if (const auto equip = Selection())
        Request<ReqMountEquipOperationService>(*equip);
}

void UIViewContext_EquipDetailsUi::ReqUpLvOperation() {
    const auto equip = Selection();
    if (!equip)
        return;
    // The level cap is tested before the cost, so a piece at its cap gets the cap's own refusal
    // even when the currency is short too.
    if (!equip->CanUpgrade() || equip->IsFullLv)
        return RefuseUpgradeAtLevelCap();
    if (!equip->HasEnoughLvUpCost())
        return PlayCancelSound();
    LastUpLvOpSvr = Request<ReqEquipUpLvOperationService>(*equip);
}

void UIViewContext_EquipDetailsUi::ReqUpStarOperation() {
    const auto equip = Selection();
    if (!equip)
        return;
    if (equip->IsFullRank || !equip->HasEnoughStarUpCots())
        return PlayCancelSound();
    LastUpStarOpSvr = Request<ReqEquipUpRankOperationService>(*equip);
}

} // namespace DiroDA
