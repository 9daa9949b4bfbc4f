/*
 * Shows the next stage of the main line and leads from the battle button to the loading of the
 * battle. The stage's numbers and reward preview are drawn from the player's property, while the
 * arrow follows the quest service and is refreshed when that signals a change. Entering a battle
 * takes two steps: the request builds a ticket, asks the hub to close and stores the ticket with
 * the dispatcher; once the hub answers, the ticket is read back and the game switches to loading.
 */
#include "screens/features/portal/portal_screen.h"

#include "battle/flow/combat_dispatcher.h"
#include "battle/flow/combat_ticket_builder.h"
#include "data/rows/stage_data.h"
#include "player/data/local_player_property_data_widget.h"
#include "player/queue/property_data_operation_actuator.h"
#include "publisher/mark_event_actuator.h"
#include "screens/home/hub/hub_screen.h"
#include "services/guide/quest_services.h"
#include "ui/screen_bases/feedback.h"
#include "ui/screen_bases/game_flow.h"
#include "ui/views/view_manager.h"

namespace DiroDA {

using Hub = UIViewContext_HomeMainUiV2;

void UIViewContext_EnterCombatPortal::InitRunDataOnOpen() {
    RebuildUiViewSvr(PlayerQuestSvr);
}

void UIViewContext_EnterCombatPortal::FetchUiCtlRefOnOpen() {
    StageRewardHandle = Common_RewardList_Handle::Create(OCX_RewardPreview_Go());
}

void UIViewContext_EnterCombatPortal::AddUiCtlEventListenerOnOpen() {
    OCX_EnterCombat.OnClick([this] { RequestEnterCombat(); });
    OCX_BTN_LevelPreviewClick.OnClick([this] { ShowRewardPreview(true); });
    OCX_CloseBTN.OnClick([this] { ShowRewardPreview(false); });
}

void UIViewContext_EnterCombatPortal::UpdateUiCtlView() {
    // The player's next stage must be set, as it is dereferenced untested.
    const CombatStageData& stage = *LocalPlayerPropertyDataWidget::RequireProperty().NextPushStage.Value;
    OCX_MainStageNumber_RichText()->text = std::to_string(stage.StageMainTag);
    OCX_SubStageNumber_RichText()->text = std::to_string(stage.StageSubTag);
    UpdateStageRewardPreviewCtl(stage);
    UpdateUiQuestSignal(Require(PlayerQuestSvr));
}

void UIViewContext_EnterCombatPortal::onUpdate(float) {
    TryInvokeActionOnUiViewSvrHasModifySignal(PlayerQuestSvr, [this](auto& quest) { UpdateUiQuestSignal(quest); });
}

void UIViewContext_EnterCombatPortal::CleanRunDataOnClose() {
    TryDisposeUiViewSvr(PlayerQuestSvr);
}

void UIViewContext_EnterCombatPortal::UpdateStageRewardPreviewCtl(const CombatStageData& stage) {
    auto rewards = StageData::GetRewardItemModelList(stage.StageMainTag, stage.StageSubTag, stage.StageDifficultyTag);
    // A stage without a reward list leaves the preview as it was; the rest of the screen is still
    // drawn.
    if (!StageRewardHandle || !rewards)
        return;
    StageRewardHandle->ReqShowItemSet(std::make_shared<std::vector<RewardItemModel>>(std::move(*rewards)), true, true);
    // This is the only update the list gets from this screen, whose own onUpdate serves the quest
    // arrow alone.
    StageRewardHandle->OnUpdate(Time::Delta());
}

// The close button leads here too, with false: it hides the preview and leaves the portal open.
void UIViewContext_EnterCombatPortal::ShowRewardPreview(bool shown) {
    OCX_UI_RewardsPreview.SetActive(shown);
    SoundActuator::ReqPlayGeneralUiSound(shown ? GeneralUiEventTag::Button_confirm : GeneralUiEventTag::Button_cancel);
}

// The arrow's own tag is the key under which the quest service is asked, so the tag in the
// template and the one in the quest data must agree.
void UIViewContext_EnterCombatPortal::UpdateUiQuestSignal(const PlayerQuestDataViewService& quest) {
    OCX_EnterCombat_Battle_Arrow.SetActive(quest.UiQuestSignalIsOpen(OCX_EnterCombat_Battle_Arrow.Tag()));
}

void UIViewContext_EnterCombatPortal::RequestEnterCombat() {
    // The hub answers later, and until then a second tap must not ask it again or replace the
    // stored ticket.
    if (EnterCombatRequestIsEmit) {
        Log::Error("[Enter Combat Request IS EMIT][Ignore This Request]");
        return;
    }
    if (PropertyDataOperationActuator::RefuseWhileSaveIsFailing())
        return PlayCancelSound();
    // The ticket comes first: once the hub has accepted, the battle is loaded whether there is one or not.
    const CombatTicketPtr ticket = CombatTicketBuilder::GenRequestTicket(DungeonSchemeTag::MAX, 0);
    if (!ticket || !Hub::NotifyCloseHomeMainUi(Weakly([this](bool ignored) { HomeMainUiCloseEnd(ignored); })))
        return;
    EnterCombatRequestIsEmit = true;
    // The hub stays because it is still closing, and this screen because it plays the animation
    // and receives the hub's answer.
    UIManager::CloseAllNormalUiViewExclude(std::vector{Hub::TemplateToken(), TemplateToken()});
    ProactiveCombatDispatcherActuator::MarkCombatTicket(ticket);
    OCX_Panel_ClipPlayer()->Play("BlackHolePlay");
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::start_battle);
}

void UIViewContext_EnterCombatPortal::HomeMainUiCloseEnd(bool notifyIsIgnore) {
    // Cleared before the answer is looked at, so that the button works again after the hub has
    // ignored the request.
    EnterCombatRequestIsEmit = false;
    if (notifyIsIgnore)
        return;
    // The pointer is held in a local because the ticket is read once more after the switch to the
    // loading process.
    const CombatTicketPtr request = ProactiveCombatDispatcherActuator::CombatRequest();
    const CombatRequestTicket& ticket = Require(request);
    GameFlow::Hooks().SwitchLogicNodeToBattleStageLoadProcess();
    VeltroMarkEventActuator::MarkEvent_NormalLevel(ticket.CombatStageMainTag, ticket.CombatStageSubTag);
}

} // namespace DiroDA
