// The equipment of one team slot: a list of every kind, and the selected one's details with the buttons that mount it
// and raise its level and its star. Its argument is the pair of scheme and dock. It learns the outcome of a request
// only from the change of the player's data.
#pragma once

#include "framework/kit/deposit_go_pool.h"
#include "services/equipment/equip_services.h"
#include "ui/screen_bases/screen.h"
#include "widgets/items/attribute_field_handle.h"
#include "widgets/items/cost_field_handle.h"
#include "widgets/team/equipment_sample_handle.h"

namespace DiroDA {

class UIViewContext_EquipDetailsUi : public UiScreen<UIViewContext_EquipDetailsUi> {
    using Cell = OCX_EquipmentSample_Handle<int>;
    using SchemeAndDock = std::pair<TeamSchemeTag, EntryDockPosTag>;

    UI_NODE(OCX_AttributeField_1st);
    UI_NODE(OCX_AttributeField_2nd);
    UI_NODE(OCX_BTN_SwitchEquip, Button);
    UI_NODE(OCX_BTNRankUp, Button);
    UI_NODE(OCX_BTNRankUp_Lock);
    UI_NODE(OCX_BTNUpGrade, Button);
    UI_NODE(OCX_BTNUpgrade_Lock);
    UI_NODE(OCX_CloseBTNClickArea, Button);
    UI_NODE(OCX_Equip_BreakLevel, UiTextKey);
    UI_NODE(OCX_Equip_MaxLevel_Number, UiTextKey);
    UI_NODE(OCX_Equip_Name, UiTextKey);
    UI_NODE(OCX_Equip_RankUpInfo);
    UI_NODE(OCX_Equip_UpgradeInfo);
    UI_NODE(OCX_EquipDocker, LayoutGroup);
    UI_NODE(OCX_EquipEffect_InPossession_Name1, UiTextKey);
    UI_NODE(OCX_EquipEffect_InPossession_Point, UiTextKey);
    UI_NODE(OCX_EquipEffect_InPossession_Skill, UiTextKey);
    UI_NODE(OCX_EquipmentSample);
    UI_NODE(OCX_EquipmentSampleMain);
    UI_NODE(OCX_EquipSelected);
    UI_NODE(OCX_EquipUnSelected);
    UI_NODE(OCX_LevelReachMax);
    UI_NODE(OCX_LevelUnReachMax);
    UI_NODE(OCX_PetUpdateFX1);
    UI_NODE(OCX_RankReachMax);
    UI_NODE(OCX_RankUnReachMax);
    UI_NODE(OCX_Txt_Equip, UiTextKey);
    UI_NODE(OCX_Upgrade_ResCost);
    UI_NODE_ROW(EquipUpAttributeFx, "OCX_UpdateNumFX{0}", 1, 2);

    void TryExtractArgOnOpen(const UiArgs& args) override { OnOpenUiArg = FetchArg<SchemeAndDock>(0, args).value; }
    void InitRunDataOnOpen() override { RebuildUiViewSvr(EquipDetailSvr, OnOpenUiArg); }
    void FetchUiCtlRefOnOpen() override;
    void AddUiCtlEventListenerOnOpen() override;
    void UpdateUiCtlView() override;
    void onUpdate(float deltaTime) override;
    void EraseUiCtlRefOnClose() override;
    void CleanRunDataOnClose() override { TryDisposeUiViewSvr(EquipDetailSvr); }

    // Null while nothing is selected.
    std::shared_ptr<EquipViewDataModel> Selection() const;

    void FillCell(Cell& cell, const EquipViewDataModel& equip);
    void UpdateEquipItemListView();
    void UpdateEquipItemOnSltStateInListView();
    void UpdateEquipTopView();
    void UpdateEquipItemOnSlt(const EquipViewDataModel& equip);
    void UpdateOnSltEquipUpgradeView(const EquipViewDataModel& equip);
    void UpdateOnSltEquipAttributeView(const EquipViewDataModel& equip);
    void UpdateOnSltEquipTexts(const EquipViewDataModel& equip);
    void TryPlayUpFx();

    void RespondEquipItemOnClickSignal(int templateId);
    void ReqMountEquipToTeamOperation();
    void ReqUpLvOperation();
    void ReqUpStarOperation();
    template <class Operation>
    std::shared_ptr<Operation> Request(const EquipViewDataModel& equip);
    void EraseLastOpSvrRef();

    SchemeAndDock OnOpenUiArg;
    std::shared_ptr<EquipDetailViewService> EquipDetailSvr;
    Cell::Ptr OnSltEquipItemHandle;
    DepositGoPool EquipItemGoPool;
    std::vector<Cell::Ptr> EquipItemInListViewSet;
    CtlWidget_ResCostField_Handle::Ptr EquipUpgradeCostHandle;
    std::array<CommonAttributeField_Handle::Ptr, 2> EquipAttributeHandleSet;
    // The last requests since a rebuild or a selection, for the effects that the next rebuild plays.
    std::shared_ptr<ReqEquipUpLvOperationService> LastUpLvOpSvr;
    std::shared_ptr<ReqEquipUpRankOperationService> LastUpStarOpSvr;
};

} // namespace DiroDA
