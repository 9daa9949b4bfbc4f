/*
 * Shows how a battle ended, reading the result and the stage from the dispatcher and the rewards
 * from the opening argument. The view update picks the panel, fills the reward cells and then
 * writes the stage numbers. The dispatcher must therefore still hold the stage when the screen
 * opens. Both back buttons take the same way home through the dispatcher.
 */
#include "screens/features/battle/battle_result_screen.h"

#include "battle/flow/combat_dispatcher.h"
#include "data/rows/stage_data.h"
#include "publisher/mark_event_actuator.h"
#include "system/sound/sound_actuator.h"
#include "ui/screen_bases/feedback.h"

namespace DiroDA {

using Dispatcher = ProactiveCombatDispatcherActuator;

void UIViewContext_BattleSettleView::TryExtractArgOnOpen(const UiArgs& args) {
    // Without an argument the list stays as it was; an argument of another type empties it.
    if (!args.empty())
        StageRewardSet = args.front().Get<std::vector<CurrencyDataInfo>>().value_or(std::vector<CurrencyDataInfo>());
}

void UIViewContext_BattleSettleView::AddUiCtlEventListenerOnOpen() {
    OCX_BTNCancel.OnClick(RespondBtnEvent_ReturnToMainHome);
    OCX_VictoryBTNBack.OnClick(RespondBtnEvent_ReturnToMainHome);
}

void UIViewContext_BattleSettleView::RespondBtnEvent_ReturnToMainHome() {
    Dispatcher::ReqTranTo_ExitCombatToHome();
    PlayConfirmSound();
}

void UIViewContext_BattleSettleView::UpdateUiCtlView() {
    ShowOutcome();
    ShowRewardListView();
    UpdateStageInfo();
}

// Without a result neither panel is touched, and no music or event follows. Each call with a
// result sends another event, so updating the view twice would report the same battle twice.
void UIViewContext_BattleSettleView::ShowOutcome() {
    if (Dispatcher::BattleResultVal() == BattleResult::None)
        return;
    const bool won = Dispatcher::BattleResultVal() == BattleResult::Win;
    OCX_UI_PanelVictory.SetActive(won);
    OCX_UI_PanelLose.SetActive(!won);
    SoundActuator::ReqPlayMusic(won ? MusicEventTag::Victory : MusicEventTag::Defeat);
    const int stage = Require(Dispatcher::CombatStageData()).Key;
    if (won)
        VeltroMarkEventActuator::MarkEvent_CombatWin(stage);
    else
        VeltroMarkEventActuator::MarkEvent_CombatLose(stage);
}

void UIViewContext_BattleSettleView::ShowRewardListView() {
    // After a loss the list still holds the rewards of the last win.
    if (Dispatcher::BattleResultVal() == BattleResult::Lose || StageRewardSet.empty())
        return;
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::Reward);
    for (const CurrencyDataInfo& reward : StageRewardSet) {
        const CurrencyData& row = Require(reward.TemplateData());
        const ItemCellPool::Cell::Ptr cell = itemCells_.CreateItemHandle();
        // One missing cell ends the whole list, not just this reward.
        if (!cell)
            return;
        cell->SetItem(row.Rarity, GenNumberText(reward.CurrencyAmount), TryObtainSprite(row.CurrencyIcon));
        cell->SetShowedItemType(row.ShowedType());
    }
}

void UIViewContext_BattleSettleView::UpdateStageInfo() {
    // Hidden first, so that a stage of another type shows no numbers.
    OCX_StageInfo.SetActive(false);
    const StageData& stage = Require(Dispatcher::CombatStageData());
    if (stage.EnumType() != StageType::Normal)
        return;
    OCX_Victory_MainStage.SetText(ToText(stage.StageMainFlag));
    OCX_Victory_SubStage.SetText(ToText(stage.StageSubFlag));
    OCX_StageInfo.SetActive(true);
}

} // namespace DiroDA
