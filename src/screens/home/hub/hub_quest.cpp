/*
 * Draws the guide quest and its arrows from PlayerQuestSvr, and turns a click on the task button
 * into a submit request.
 */
#include "screens/home/hub/hub_screen.h"

#include "services/guide/quest_services.h"
#include "ui/screen_bases/feedback.h"

namespace DiroDA {

void UIViewContext_HomeMainUiV2::UpdateQuestViewCtl(const PlayerQuestDataViewService& quest) {
    OCX_TxtAmount.SetText(quest.RewardInfo);
    OCX_TxtTaskGoal.SetText(quest.QuestMissionDescribe);
    OCX_TxtTaskGoal.SetTextColor(quest.CanSubmitQuestMission ? TaskCompleteColor : WhiteColor);
    OCX_Task_RedDot.SetActive(quest.CanSubmitQuestMission);
}

void UIViewContext_HomeMainUiV2::UpdateUiQuestSignal() {
    if (!PlayerQuestSvr)
        return;
    // The arrows go dark while a tab is open or the hub is closing for a battle; MAX means that no
    // tab is open. Otherwise the quest service decides for each arrow by its node tag.
    const bool guiding = !UiCloseEndAction && OpenedSubPanel == MainUiSubPanelTag::MAX;
    for (TaggedNode* arrow : {&OCX_MainHome_Hero_Arrow, &OCX_MainHome_Pet_Arrow, &OCX_MainHome_Dungeon_Arrow,
                              &OCX_MainHome_Gacha_Arrow, &OCX_MainHome_Expedition_Arrow, &OCX_MainHome_Help_Arrow})
        arrow->SetActive(guiding && PlayerQuestSvr->UiQuestSignalIsOpen(arrow->Tag()));
}

void UIViewContext_HomeMainUiV2::ReqSubmitPlayerQuestTask() {
    if (!Require(PlayerQuestSvr).CanSubmitQuestMission) {
        PlayCancelSound();
        return;
    }
    PlayAnswerSound(ReqRegisterPropertyOpTask_OpSvr(std::make_shared<QuestMissionSubmitOpService>()));
}

} // namespace DiroDA
