// The screen between battles: the currencies, five tabs of which at most one is open, the guide quest with its arrows,
// the expedition, and the buttons that open the feature screens. The combat portal lies under it and asks it to close
// when a battle starts.
#pragma once

#include "engine/animation/clip_player.h"
#include "ui/screen_bases/domain.h"

namespace DiroDA {

class ExpeditionMissionViewService;
class FirstChargeUiViewService;
class MainHomeUiHeroRedDotService;
class MainHomeUiTeamRedDotService;
class PlayerQuestDataViewService;

ENGINE_ENUM(MainUiSubPanelTag, int8_t, Hero, Pet, Dungeon, Shop, Gacha, MAX);

class UIViewContext_HomeMainUiV2 : public UiScreen<UIViewContext_HomeMainUiV2> {
public:
    using CloseEndAction = std::function<void(bool notifyIsIgnore)>;

    // Closes the open hub after its clip and then calls back with false. While an operation waits or is being saved it
    // refuses, and calls back at once with true. Without an open hub it refuses and does not call back.
    static bool NotifyCloseHomeMainUi(CloseEndAction uiCloseAction);
    static void NotifyReqPlayExpeditionStartEft();

    bool NotifyCloseUi(CloseEndAction closeEndAction);
    void ShowSltPanel(MainUiSubPanelTag sltPanel);

private:
    // Tabs

    struct Tab {
        TaggedNode panel;
        TaggedNode switchOn;
        TaggedNode switchOff;
        std::shared_ptr<UiViewDomainStub> domain;
    };

    Tab DeclareTab(std::string_view panel, std::string_view switchOn, std::string_view switchOff);
    Tab& TabOf(MainUiSubPanelTag tag) { return tabs_.at(static_cast<size_t>(tag)); }
    void ForEachDomain(std::initializer_list<MainUiSubPanelTag> order,
                       const std::function<void(UiViewDomainStub&)>& visit);

    void AssemblyUiDomain() override;
    void NotifyLordUiOnOpen(const UiArgs& args) override;
    void NotifyLordUiOnClose() override;
    void DisAssemblyUiDomain() override;
    void OnUpdateDomainView(float deltaTime);

    void AddTabListeners();
    void ShowPanelGo(MainUiSubPanelTag sltPanel);
    // Not `manual` when another tab is about to take its place.
    void ShutOpenedPanelGo(bool manual);
    void SetPanelCloseBtnState(MainUiSubPanelTag tag);
    // For MAX, no switch is shown as selected.
    void MarkPanelSwitchBtnToOff(MainUiSubPanelTag sltPanel);

    std::array<Tab, 5> tabs_{DeclareTab("OCX_UI_PanelHero", "OCX_BTNHeroOn", "OCX_BTNHeroOff"),
                             DeclareTab("OCX_UI_PanelPet", "OCX_BTNPetOn", "OCX_BTNPetOff"),
                             DeclareTab("OCX_UI_PanelDungeon", "OCX_BTNDungeonOn", "OCX_BTNDungeonOff"),
                             DeclareTab("OCX_UI_PanelShop", "OCX_BTNShopOn", "OCX_BTNShopOff"),
                             DeclareTab("OCX_UI_PanelGacha", "OCX_BTNGachaOn", "OCX_BTNGachaOff")};
    UI_NODE(UiDomain_Hero_Details);
    UI_NODE(UiDomain_TeamBuild);
    UI_NODE(UiDomain_Dungeon_Entry);
    UI_NODE(UiDomain_Shop_Details);
    UI_NODE(UiDomain_Gacha_Details);
    UI_NODE(OCX_BTNPanelClose, Button);
    MainUiSubPanelTag OpenedSubPanel = MainUiSubPanelTag::MAX;

    // The screen itself

    void InitRunDataOnOpen() override;
    void AddUiCtlEventListenerOnOpen() override;
    void AddPropertyDataEventListenerOnOpen() override;
    void UpdateUiCtlView() override;
    void onUpdate(float deltaTime) override;
    void RemovePropertyDataEventListenerOnClose() override { MonitorAssistant.Dispose(); }
    void CleanRunDataOnClose() override;

    // Skipped when the node has no player: a missing clip must not keep a tab or a battle from opening.
    static void PlayClip(TaggedNode& node, const char* clip);
    void CloseEndEvent();
    void OnCurrencyHasChangedSignal(const std::vector<PlayerCurrencyStruct>& currencySet);
    void UpdateFirstChargeBtnCtl();
    void UpdateHeroRedDotCtl();
    void UpdateTeamRedDotCtl();

    UI_NODE(OCX_HomeMainUiNew, ClipPlayer);
    UI_NODE(OCX_TxtGoldAmount, UiTextKey);
    UI_NODE(OCX_TxtDiamondAmount, UiTextKey);
    UI_NODE(OCX_Hero_RedDot);
    UI_NODE(OCX_Pet_RedDot);
    UI_NODE(OCX_BtnBattle, Button);
    UI_NODE(OCX_BtnFirstCharge, Button);
    UI_NODE(OCX_BtnSign, Button);
    UI_NODE(OCX_BtnAnnouncement, Button);
    UI_NODE(OCX_Help, Button);
    PropertyMonitorAssistant MonitorAssistant;
    std::shared_ptr<FirstChargeUiViewService> FirstChargeUiSvr;
    std::shared_ptr<MainHomeUiHeroRedDotService> HeroRedDotSvr;
    std::shared_ptr<MainHomeUiTeamRedDotService> TeamRedDotSvr;
    // Set while the hub is closing for a battle.
    CloseEndAction UiCloseEndAction;

    // Expedition

    void AddExpeditionListeners();
    void TickExpedition(float deltaTime);
    void UpdateExpeditionView();
    void UpdateExpeditionBtnState();
    void UpdateExpeditionBtnTimer();
    void UpdateExpeditionPopUpTimer();
    void RespondBtnOnClickEnt_EnterExpedition();
    void RespondBtnOnClickEnt_CloseExpeditionView();
    void ReqSkipExpeditionMissionRemainTimeTask();
    void ReqViewAdsToSkipExpeditionMissionRemainTimeTask();
    void ReqSubmitCompleteExpeditionTask();
    void ReqPlayExpeditionStartEft();
    void ExpeditionStartEftEndEvent();

    UI_NODE(OCX_BtnExpedition, Button);
    UI_NODE(OCX_Btn_EnExpedition);
    UI_NODE(OCX_Expedition_Uncomplete);
    UI_NODE(OCX_BtnExpedition_Uncomplete);
    UI_NODE(OCX_BtnExpedition_Completed);
    UI_NODE(OCX_UiAvatar_Anabasis);
    UI_NODE(OCX_Txt_ExpeditionTime, UiTextKey);
    UI_NODE(OCX_Expedition_Popup, Button);
    UI_NODE(OCX_ExpeditionProgress, Image);
    UI_NODE(OCX_Txt_Time, UiTextKey);
    UI_NODE(OCX_Expedition_Skip);
    UI_NODE(OCX_Txt_SkipCost, UiTextKey);
    UI_NODE(OCX_BTN_Skip, Button);
    UI_NODE(OCX_BTN_FreeADs, Button);
    UI_NODE(OCX_Expedition_Completed);
    UI_NODE(OCX_Btn_Expedition_Completed, Button);
    std::shared_ptr<ExpeditionMissionViewService> ExpeditionMissionSvr;

    // Guide quest

    void UpdateQuestViewCtl(const PlayerQuestDataViewService& quest);
    void UpdateUiQuestSignal();
    void ReqSubmitPlayerQuestTask();

    UI_NODE(OCX_BtnTask, Button);
    UI_NODE(OCX_TxtTaskGoal, UiTextKey);
    UI_NODE(OCX_TxtAmount, UiTextKey);
    UI_NODE(OCX_Task_RedDot);
    UI_NODE(OCX_MainHome_Hero_Arrow);
    UI_NODE(OCX_MainHome_Pet_Arrow);
    UI_NODE(OCX_MainHome_Dungeon_Arrow);
    UI_NODE(OCX_MainHome_Gacha_Arrow);
    UI_NODE(OCX_MainHome_Expedition_Arrow);
    UI_NODE(OCX_MainHome_Help_Arrow);
    std::shared_ptr<PlayerQuestDataViewService> PlayerQuestSvr;
};

} // namespace DiroDA
