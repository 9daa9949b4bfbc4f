/*
 * Builds the hub's view services, wires its buttons and keeps its parts up to date until it closes
 * for a battle. The services have to be built before the first full draw, because the updates
 * reach them through Require. From then on onUpdate polls them for change signals, while the
 * currencies arrive through a property monitor. Closing is spread over time: NotifyCloseUi stores
 * the caller's action and starts the clip, and CloseEndEvent closes the screen and calls the
 * action.
 */
#include "screens/home/hub/hub_screen.h"

#include "player/data/local_player_property_data_widget.h"
#include "services/expedition/expedition_mission_services.h"
#include "services/guide/first_charge_services.h"
#include "services/guide/quest_services.h"
#include "services/guide/red_dot_services.h"
#include "ui/screen_bases/feedback.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {
namespace {

// Wait between the start of the closing clip and CloseEndEvent.
constexpr Seconds CloseDuration{1.0f};

void OpenOnClick(TaggedNode& button, UIManager::View (*open)()) {
    button.OnClick([open] {
        open();
        PlayConfirmSound();
    });
}

// A currency that is missing from the set counts as 0. Entries are not added up: if the same id
// occurs with 5 and then 7, the result is 7.
int64_t AmountOf(int currencyId, const std::vector<PlayerCurrencyStruct>& currencySet) {
    int64_t amount = 0;
    for (const PlayerCurrencyStruct& currency : currencySet)
        if (currency.CurrencyId == currencyId)
            amount = engine::SaturatingCast<int64_t>(currency.CurrencyAmount);
    return amount;
}

} // namespace

void UIViewContext_HomeMainUiV2::InitRunDataOnOpen() {
    RebuildUiViewSvr(ExpeditionMissionSvr);
    RebuildUiViewSvr(FirstChargeUiSvr);
    RebuildUiViewSvr(HeroRedDotSvr);
    RebuildUiViewSvr(TeamRedDotSvr);
    RebuildUiViewSvr(PlayerQuestSvr);
}

void UIViewContext_HomeMainUiV2::AddUiCtlEventListenerOnOpen() {
    AddTabListeners();
    OCX_BtnBattle.OnClick([] { UiViewAuxTool::OpenNormalUIView_EnterBattleDebugView(); });
    AddExpeditionListeners();
    OpenOnClick(OCX_BtnFirstCharge, UiViewAuxTool::OpenNormalUIView_FirstChargeUi);
    OpenOnClick(OCX_BtnSign, UiViewAuxTool::OpenNormalUIView_DaySignUi);
    OpenOnClick(OCX_BtnAnnouncement, UiViewAuxTool::OpenNormalUIView_AnnouncementUi);
    OpenOnClick(OCX_Help, UiViewAuxTool::OpenNormalUIView_HelpUi);
    OCX_BtnTask.OnClick([this] { ReqSubmitPlayerQuestTask(); });
}

void UIViewContext_HomeMainUiV2::AddPropertyDataEventListenerOnOpen() {
    MonitorAssistant.AddMonitorToOwnCurrencySet([this](const auto& owned) { OnCurrencyHasChangedSignal(owned); });
}

// Draws every part once. The same helpers later redraw single parts when their service reports a
// change.
void UIViewContext_HomeMainUiV2::UpdateUiCtlView() {
    OnCurrencyHasChangedSignal(LocalPlayerPropertyDataWidget::RequireProperty().OwnCurrencySet.Value);
    UpdateExpeditionView();
    UpdateFirstChargeBtnCtl();
    UpdateHeroRedDotCtl();
    UpdateTeamRedDotCtl();
    UpdateUiQuestSignal();
    UpdateQuestViewCtl(Require(PlayerQuestSvr));
}

void UIViewContext_HomeMainUiV2::onUpdate(float deltaTime) {
    OnUpdateDomainView(deltaTime);
    TryInvokeActionOnUiViewSvrHasModifySignal(PlayerQuestSvr, [this](auto& quest) { UpdateQuestViewCtl(quest); });
    // Runs on every update, without waiting for a signal, because the arrows also depend on the
    // open tab and on the closing state, and neither raises one. It follows the quest update so
    // that the arrows use the latest quest.
    UpdateUiQuestSignal();
    TickExpedition(deltaTime);
    TryInvokeActionOnUiViewSvrHasModifySignal(FirstChargeUiSvr, [this](auto&) { UpdateFirstChargeBtnCtl(); });
    TryInvokeActionOnUiViewSvrHasModifySignal(HeroRedDotSvr, [this](auto&) { UpdateHeroRedDotCtl(); });
    TryInvokeActionOnUiViewSvrHasModifySignal(TeamRedDotSvr, [this](auto&) { UpdateTeamRedDotCtl(); });
}

void UIViewContext_HomeMainUiV2::CleanRunDataOnClose() {
    TryDisposeUiViewSvr(ExpeditionMissionSvr);
    TryDisposeUiViewSvr(FirstChargeUiSvr);
    TryDisposeUiViewSvr(HeroRedDotSvr);
    TryDisposeUiViewSvr(TeamRedDotSvr);
    TryDisposeUiViewSvr(PlayerQuestSvr);
}

bool UIViewContext_HomeMainUiV2::NotifyCloseHomeMainUi(CloseEndAction uiCloseAction) {
    const auto hub = UiBridge();
    return hub && hub->NotifyCloseUi(std::move(uiCloseAction));
}

bool UIViewContext_HomeMainUiV2::NotifyCloseUi(CloseEndAction closeEndAction) {
    // Both the tasks waiting on this screen and the property actuator have to be idle, so that no
    // operation is cut off by the close.
    if (HasOpTaskOnImp() || PropertyTaskActuatorIsOnWork()) {
        Log::Error("[Enter Combat Command Is Ignore][{0}][{1}]", HasOpTaskOnImp(), PropertyTaskActuatorIsOnWork());
        // A request that was accepted before keeps its callback, or its battle would never start.
        if (closeEndAction)
            closeEndAction(true);
        return false;
    }
    UiCloseEndAction = std::move(closeEndAction);
    // A manual shut, since no other tab follows: it resets OpenedSubPanel and gives the open tab's
    // domain its push-back call before the hub goes.
    ShutOpenedPanelGo(true);
    PlayClip(OCX_HomeMainUiNew, "CloseHomeMainUI");
    AddUiTimeEvent(Weakly([this] { CloseEndEvent(); }), CloseDuration);
    return true;
}

void UIViewContext_HomeMainUiV2::PlayClip(TaggedNode& node, const char* clip) {
    if (const auto player = node.Get<UiKind::ClipPlayer>())
        player->Play(clip);
}

void UIViewContext_HomeMainUiV2::CloseEndEvent() {
    // The action is moved out first, so the member is already empty when the screen closes and
    // nothing of this object is needed for the call after CloseSelf.
    const CloseEndAction closeEndAction = std::exchange(UiCloseEndAction, nullptr);
    CloseSelf();
    if (closeEndAction)
        closeEndAction(false);
}

void UIViewContext_HomeMainUiV2::OnCurrencyHasChangedSignal(const std::vector<PlayerCurrencyStruct>& currencySet) {
    OCX_TxtDiamondAmount.SetText(GenNumberText(AmountOf(CurrencyData::DiamondID, currencySet)));
    OCX_TxtGoldAmount.SetText(GenNumberText(AmountOf(CurrencyData::GoldID, currencySet)));
}

void UIViewContext_HomeMainUiV2::UpdateFirstChargeBtnCtl() {
    OCX_BtnFirstCharge.SetActive(Require(FirstChargeUiSvr).FirstChargeIsOpen);
}

void UIViewContext_HomeMainUiV2::UpdateHeroRedDotCtl() {
    OCX_Hero_RedDot.SetActive(Require(HeroRedDotSvr).RedDotIsLight);
}

void UIViewContext_HomeMainUiV2::UpdateTeamRedDotCtl() {
    OCX_Pet_RedDot.SetActive(Require(TeamRedDotSvr).RedDotIsLight);
}

} // namespace DiroDA
