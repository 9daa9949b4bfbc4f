// Victory or defeat, with the rewards that the battle has already saved. It is opened with those rewards as a
// std::vector<CurrencyDataInfo>, and asks the dispatcher for the outcome. The battle closes it on the way home.
#pragma once

#include "battle/flow/battle_records.h"
#include "ui/screen_bases/screen.h"
#include "widgets/items/item_cell_pool.h"

namespace DiroDA {

class UIViewContext_BattleSettleView : public UiScreen<UIViewContext_BattleSettleView> {
    UI_NODE(OCX_UI_PanelVictory);
    UI_NODE(OCX_VictoryBTNBack, Button);
    UI_NODE(OCX_StageInfo);
    UI_NODE(OCX_Victory_MainStage, UiTextKey);
    UI_NODE(OCX_Victory_SubStage, UiTextKey);
    UI_NODE(OCX_Common_RewardDocker, LayoutGroup);
    UI_NODE(OCX_ItemSample);
    UI_NODE(OCX_UI_PanelLose);
    UI_NODE(OCX_BTNCancel, Button);

    void TryExtractArgOnOpen(const UiArgs& args) override;
    void FetchUiCtlRefOnOpen() override { itemCells_.Init(OCX_Common_RewardDocker_Go(), OCX_ItemSample_Go()); }
    void AddUiCtlEventListenerOnOpen() override;
    void UpdateUiCtlView() override;
    void EraseUiCtlRefOnClose() override { itemCells_.Dispose(); }

    void ShowOutcome();
    void ShowRewardListView();
    void UpdateStageInfo();
    static void RespondBtnEvent_ReturnToMainHome();

    std::vector<CurrencyDataInfo> StageRewardSet;
    ItemCellPool itemCells_;
};

struct BattleSettleUiProxy {
    // Null unless it is open.
    static std::shared_ptr<UIViewContext_BattleSettleView> BattleSettleUi() {
        return UIViewContext_BattleSettleView::UiBridge();
    }
    static void MarkSettleResultInfo(BattleLevelSettleResultInfo info) { BattleLevelSettleResult = info; }

    static inline constinit std::optional<BattleLevelSettleResultInfo> BattleLevelSettleResult;
};

} // namespace DiroDA
