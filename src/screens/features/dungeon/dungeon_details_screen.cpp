/*
 * Shows a dungeon's level, reward and ticket costs from a view service, and turns button presses
 * into changes of that service, a queued sweep or a battle. The step buttons change the level or
 * the sweep count in the service and then redraw the parts that depend on it. When the service
 * signals a change, onUpdate rebuilds it, puts the player's two choices back and redraws
 * everything. A sweep runs later as a property operation, whose callback raises that same signal.
 * Entering builds a combat ticket, closes the open views and moves the game flow to battle
 * loading.
 */
#include "screens/features/dungeon/dungeon_details_screen.h"

#include "battle/flow/combat_dispatcher.h"
#include "battle/flow/combat_ticket_builder.h"
#include "player/queue/property_data_operation_actuator.h"
#include "publisher/mark_event_actuator.h"
#include "ui/screen_bases/feedback.h"
#include "ui/screen_bases/game_flow.h"

namespace DiroDA {
namespace {

void SwitchPanel(TaggedNode& panel, bool shown) {
    panel.SetActive(shown);
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::button_click);
}

} // namespace

void UIViewContext_DungeonDetailUi::TryExtractArgOnOpen(const UiArgs& args) {
    // Without a scheme in the arguments the field keeps its default, the gold dungeon.
    if (const auto scheme = FetchArg<DungeonSchemeTag>(0, args); scheme.found)
        OnSltDungeonScheme = scheme.value;
}

void UIViewContext_DungeonDetailUi::FetchUiCtlRefOnOpen() {
    DungeonEnterOpCostHandle = CtlWidget_ResCostField_Handle::Create(OCX_ResCostField_Go());
    DungeonWipeOutOpCostHandle = CtlWidget_ResCostField_Handle::Create(OCX_WipeOut_ResCostField_Go());
    RewardItemHandle = OCX_ItemSample_Handle<int>::Create(OCX_ItemSample_Go());
}

void UIViewContext_DungeonDetailUi::AddUiCtlEventListenerOnOpen() {
    OCX_CloseBTNClickArea.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
    // Passing the opposite of the present state makes one button both open and close its tips.
    OCX_Btn_DungeonTips_Gold.OnClick([this] { SwitchPanel(OCX_TipsBG_Gold, !OCX_TipsBG_Gold.IsActive()); });
    OCX_Btn_DungeonTips_Pet.OnClick([this] { SwitchPanel(OCX_TipsBG_Pet, !OCX_TipsBG_Pet.IsActive()); });
    OCX_BTN_WipeOut.OnClick([this] { RespondBtnOnClickEvent_OpenWipeOutUi(); });
    OCX_BTN_Entry.OnClick([this] { TeqTryEnterDungeonStage(); });
    OCX_CloseBtn.OnClick([this] { SwitchPanel(OCX_Ui_WipeOutTime, false); });
    OCX_BTN_WipeOutConfirm.OnClick([this] { ReqWipeOutTask(); });
    OCX_BTN_WipeTimeReduce.OnClick([this] { StepWipeOutAmount(&Service::DecreaseWipeOutAmount); });
    OCX_BTN_WipeTimeAdd.OnClick([this] { StepWipeOutAmount(&Service::IncreaseWipeOutAmount); });
    OCX_BTN_DiffuciltyAdd.OnClick([this] { StepDifficulty(&Service::IncreaseDifficulty); });
    OCX_BTN_DifficultyReduce.OnClick([this] { StepDifficulty(&Service::DecreaseDifficulty); });
}

void UIViewContext_DungeonDetailUi::EraseUiCtlRefOnClose() {
    CtlWidget_ResCostField_Handle::Dispose(DungeonEnterOpCostHandle);
    CtlWidget_ResCostField_Handle::Dispose(DungeonWipeOutOpCostHandle);
    OCX_ItemSample_Handle<int>::Dispose(RewardItemHandle);
}

void UIViewContext_DungeonDetailUi::onUpdate(float) {
    if (!DungeonDetailUiSvr || !DungeonDetailUiSvr->HasModifySignal())
        return;
    // Level and sweep count live in the service that the rebuild is about to replace. They are
    // read first and set again afterwards; otherwise a player on level 7 with 3 sweeps chosen
    // would lose both whenever the data changes.
    const int level = ChosenLevel();
    const int sweeps = Dungeon().WipeOutAmount;
    RebuildUiViewSvr(DungeonDetailUiSvr, OnSltDungeonScheme);
    Dungeon().SetDifficulty(level);
    Dungeon().SetWipeOutAmount(sweeps);
    // Has to follow the two setters, because the redraw reads level and count from the new
    // service.
    UpdateUiCtlView();
}

void UIViewContext_DungeonDetailUi::UpdateUiCtlView() {
    OCX_Dungeon_Gold_Info.SetActive(OnSltDungeonScheme == DungeonSchemeTag::Gold);
    OCX_Dungeon_Pet_Info.SetActive(OnSltDungeonScheme == DungeonSchemeTag::Pet);
    ShowCost(DungeonEnterOpCostHandle, 1);
    UpdateDungeonReward();
    UpdateDungeonOpBtn();
    // A full redraw closes both tips. The sweep panel is not touched here, so it stays open when a
    // finished sweep triggers a rebuild.
    OCX_TipsBG_Gold.SetActive(false);
    OCX_TipsBG_Pet.SetActive(false);
    UpdateDifficultCtl();
    UpdateWipeOutCtl();
}

void UIViewContext_DungeonDetailUi::ShowCost(const CtlWidget_ResCostField_Handle::Ptr& field, int tickets) {
    // An empty icon name gives a null sprite without a lookup.
    const auto [icon, need, held] = Dungeon().QueryDungeonOpCost(tickets);
    Require(field).SetCostArg(icon.empty() ? nullptr : TryObtainSprite(icon), need, held);
}

void UIViewContext_DungeonDetailUi::UpdateDungeonReward() {
    auto& cell = Require(RewardItemHandle);
    const auto& reward = Dungeon().SoloData;
    if (reward) {
        cell.SetShowedItemType(reward->ShowedType);
        cell.SetItem(reward->Rank, reward->Amount, TryObtainSprite(reward->Icon));
    }
    // With no reward the cell keeps its old content, so it must be hidden.
    cell.SetRootActive(reward.has_value());
}

void UIViewContext_DungeonDetailUi::UpdateDungeonOpBtn() {
    // Tests the same condition as the press in RespondBtnOnClickEvent_OpenWipeOutUi, so lock and
    // refusal agree. The entry lock asks for one ticket, whatever the sweep count is.
    OCX_BTN_WipeOut_Lock.SetActive(!CanOpenWipeOutUi());
    OCX_BTN_Entry_Lock.SetActive(!Dungeon().DungeonOpCostIsEnough(1));
}

void UIViewContext_DungeonDetailUi::UpdateDifficultCtl() {
    // Both labels get the number, and the flag decides which of the two is visible.
    const auto [level, isOn] = Dungeon().DifficultyTag;
    OCX_Difficulty_Number_Off.SetText(std::to_string(level));
    OCX_Difficulty_Number_On.SetText(std::to_string(level));
    OCX_Difficulty_Number_On.SetActive(isOn);
    OCX_Difficulty_Number_Off.SetActive(!isOn);
}

void UIViewContext_DungeonDetailUi::UpdateWipeOutCtl() {
    // Cost and lock follow the whole count: with 3 sweeps chosen, the field shows the price of 3
    // and the lock appears if the tickets do not cover 3.
    const int sweeps = Dungeon().WipeOutAmount;
    OCX_WipeOutTime_Number.SetText(std::to_string(sweeps));
    ShowCost(DungeonWipeOutOpCostHandle, sweeps);
    OCX_BTN_WipeOutConfirm_Lock.SetActive(!Dungeon().DungeonOpCostIsEnough(sweeps));
}

void UIViewContext_DungeonDetailUi::StepDifficulty(void (Service::*step)()) {
    // The step comes first because the updates below read the level that it leaves behind.
    std::invoke(step, Dungeon());
    UpdateDifficultCtl();
    UpdateDungeonReward();
    UpdateDungeonOpBtn();
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::button_click);
}

void UIViewContext_DungeonDetailUi::StepWipeOutAmount(void (Service::*step)()) {
    std::invoke(step, Dungeon());
    // The sweep count appears in the sweep panel alone, so the rest of the screen needs no redraw.
    UpdateWipeOutCtl();
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::button_click);
}

void UIViewContext_DungeonDetailUi::RespondBtnOnClickEvent_OpenWipeOutUi() {
    if (!CanOpenWipeOutUi())
        return PlayCancelSound();
    SwitchPanel(OCX_Ui_WipeOutTime, true);
}

// The operation checks the tickets again when it runs, and the level too.
void UIViewContext_DungeonDetailUi::ReqWipeOutTask() {
    if (!DungeonDetailUiSvr)
        return;
    // Read once, so that the check, the operation and the reported event use the same count.
    const int sweeps = Dungeon().WipeOutAmount;
    if (!Dungeon().DungeonOpCostIsEnough(sweeps))
        return PlayCancelSound();

    const auto operation = std::make_shared<DungeonWipeOutOperationService>();
    operation->ConferOpArg({OnSltDungeonScheme, ChosenLevel(), sweeps});
    // The sweep may finish after this screen has closed, so the callback captures no this and asks
    // UiBridge for the screen. The gains are shown either way.
    const bool accepted = ReqRegisterPropertyOpTask_OpSvr(operation, [](const auto& sweep) {
        // The monitors speak only after the save, which may be failing.
        if (const auto screen = UiBridge(); screen && sweep->OpIsSuccess())
            screen->Dungeon().MarkModifySignal();
        ShowGainsOnSuccess(sweep);
    });
    // Accepted means queued, not done: the event counts requests that the queue took.
    if (PlayAnswerSound(accepted))
        VeltroMarkEventActuator::MarkEvent_WipeOutDungeon(ChosenLevel(), sweeps);
}

// Entering needs a ticket, but only a win spends it. Sweeps that still wait end with this screen, and spend none.
void UIViewContext_DungeonDetailUi::TeqTryEnterDungeonStage() {
    if (!DungeonDetailUiSvr)
        return;
    if (PropertyDataOperationActuator::RefuseWhileSaveIsFailing() || !Dungeon().DungeonOpCostIsEnough(1))
        return PlayCancelSound();
    // Kept in a local because the event below is sent after the views, this one included, have
    // been closed.
    const int level = ChosenLevel();
    const CombatTicketPtr request = CombatTicketBuilder::GenRequestTicket(OnSltDungeonScheme, level);
    // Nothing has been closed yet, so without a ticket the player simply stays on this screen.
    if (!request)
        return;

    UIManager::CloseAllNormalUIView();
    // The ticket is handed over before the switch, so it is in place when battle loading begins.
    // From here on the method works with its locals alone.
    ProactiveCombatDispatcherActuator::MarkCombatTicket(request);
    GameFlow::Hooks().SwitchLogicNodeToBattleStageLoadProcess();
    PlayConfirmSound();
    VeltroMarkEventActuator::MarkEvent_EnterDungeon(level);
}

} // namespace DiroDA
