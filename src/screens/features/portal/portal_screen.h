// The way into the next battle of the main line. It lies under the hub and shows the stage's number, a preview of its
// rewards and the battle button. It is opened anew at every arrival at home, and the battle closes it.
#pragma once

#include "engine/animation/clip_player.h"
#include "ui/screen_bases/screen.h"
#include "widgets/items/reward_list_handle.h"

namespace DiroDA {

class PlayerQuestDataViewService;

class UIViewContext_EnterCombatPortal : public UiScreen<UIViewContext_EnterCombatPortal> {
    UI_NODE(OCX_Panel, ClipPlayer);
    UI_NODE(OCX_MainStageNumber, RichText);
    UI_NODE(OCX_SubStageNumber, RichText);
    UI_NODE(OCX_EnterCombat, Button);
    UI_NODE(OCX_EnterCombat_Battle_Arrow);
    UI_NODE(OCX_BTN_LevelPreviewClick, Button);
    UI_NODE(OCX_UI_RewardsPreview);
    UI_NODE(OCX_RewardPreview, ScrollRect);
    UI_NODE(OCX_CloseBTN, Button);

    void InitRunDataOnOpen() override;
    void FetchUiCtlRefOnOpen() override;
    void AddUiCtlEventListenerOnOpen() override;
    void UpdateUiCtlView() override;
    void onUpdate(float deltaTime) override;
    void EraseUiCtlRefOnClose() override { Common_RewardList_Handle::Dispose(StageRewardHandle); }
    void CleanRunDataOnClose() override;

    void UpdateStageRewardPreviewCtl(const CombatStageData& stage);
    void ShowRewardPreview(bool shown);
    void UpdateUiQuestSignal(const PlayerQuestDataViewService& quest);
    void RequestEnterCombat();
    void HomeMainUiCloseEnd(bool notifyIsIgnore);

    Common_RewardList_Handle::Ptr StageRewardHandle;
    std::shared_ptr<PlayerQuestDataViewService> PlayerQuestSvr;
    // From the tap until the hub has answered.
    bool EnterCombatRequestIsEmit = false;
};

} // namespace DiroDA
