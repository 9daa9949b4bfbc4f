// One dungeon, named by the argument: its level, what that pays, and the buttons that enter it and sweep it. The pet
// dungeon has no tickets, so both are refused there.
#pragma once

#include "services/dungeon/dungeon_services.h"
#include "ui/screen_bases/screen.h"
#include "widgets/items/cost_field_handle.h"
#include "widgets/items/item_sample_handle.h"

namespace DiroDA {

// Binds the widgets of the dungeon screen to one view service, which holds the chosen level, the
// sweep count, the reward and the ticket cost. The scheme has to be extracted from the arguments
// before InitRunDataOnOpen, since the service is built for it. After that the widgets are filled
// from the service, and the handlers change the service first and redraw second.
class UIViewContext_DungeonDetailUi : public UiScreen<UIViewContext_DungeonDetailUi> {
    using Service = DungeonDetailUiViewService;

    UI_NODE(OCX_BTN_DifficultyReduce, Button);
    UI_NODE(OCX_BTN_DiffuciltyAdd, Button);
    UI_NODE(OCX_Btn_DungeonTips_Gold, Button);
    UI_NODE(OCX_Btn_DungeonTips_Pet, Button);
    UI_NODE(OCX_BTN_Entry, Button);
    UI_NODE(OCX_BTN_Entry_Lock);
    UI_NODE(OCX_BTN_WipeOut, Button);
    UI_NODE(OCX_BTN_WipeOut_Lock);
    UI_NODE(OCX_BTN_WipeOutConfirm, Button);
    UI_NODE(OCX_BTN_WipeOutConfirm_Lock);
    UI_NODE(OCX_BTN_WipeTimeAdd, Button);
    UI_NODE(OCX_BTN_WipeTimeReduce, Button);
    UI_NODE(OCX_CloseBtn, Button); // of the sweep panel
    UI_NODE(OCX_CloseBTNClickArea, Button);
    UI_NODE(OCX_Difficulty_Number_Off, UiTextKey);
    UI_NODE(OCX_Difficulty_Number_On, UiTextKey);
    UI_NODE(OCX_Dungeon_Gold_Info);
    UI_NODE(OCX_Dungeon_Pet_Info);
    UI_NODE(OCX_ItemSample);
    UI_NODE(OCX_ResCostField);
    UI_NODE(OCX_TipsBG_Gold);
    UI_NODE(OCX_TipsBG_Pet);
    UI_NODE(OCX_Ui_WipeOutTime);
    UI_NODE(OCX_WipeOut_ResCostField);
    UI_NODE(OCX_WipeOutTime_Number, UiTextKey);

    void TryExtractArgOnOpen(const UiArgs& args) override;
    void InitRunDataOnOpen() override { RebuildUiViewSvr(DungeonDetailUiSvr, OnSltDungeonScheme); }
    void FetchUiCtlRefOnOpen() override;
    void AddUiCtlEventListenerOnOpen() override;
    void UpdateUiCtlView() override;
    void onUpdate(float deltaTime) override;
    void EraseUiCtlRefOnClose() override;
    void CleanRunDataOnClose() override { TryDisposeUiViewSvr(DungeonDetailUiSvr); }

    // Needs a live service. Code that may run without one, such as onUpdate and the two request
    // methods, tests the pointer before calling this.
    Service& Dungeon() const { return Require(DungeonDetailUiSvr); }
    int ChosenLevel() const { return Dungeon().DifficultyTag.first; }
    // Shared by the lock on the sweep button and by the press itself, so a change here affects
    // both.
    bool CanOpenWipeOutUi() const { return Dungeon().DungeonOpCostIsEnough(1) && Dungeon().CanSweep(); }

    void ShowCost(const CtlWidget_ResCostField_Handle::Ptr& field, int tickets);
    void UpdateDungeonReward();
    void UpdateDungeonOpBtn();
    void UpdateDifficultCtl();
    void UpdateWipeOutCtl();

    // Taking the service's method as a pointer lets one handler serve both the plus and the minus
    // button.
    void StepDifficulty(void (Service::*step)());
    void StepWipeOutAmount(void (Service::*step)());
    void RespondBtnOnClickEvent_OpenWipeOutUi();
    void ReqWipeOutTask();
    void TeqTryEnterDungeonStage();

    DungeonSchemeTag OnSltDungeonScheme = DungeonSchemeTag::Gold;
    std::shared_ptr<Service> DungeonDetailUiSvr;
    // These three handles are created in FetchUiCtlRefOnOpen and must be disposed in
    // EraseUiCtlRefOnClose.
    CtlWidget_ResCostField_Handle::Ptr DungeonEnterOpCostHandle;
    CtlWidget_ResCostField_Handle::Ptr DungeonWipeOutOpCostHandle;
    OCX_ItemSample_Handle<int>::Ptr RewardItemHandle;
};

} // namespace DiroDA
