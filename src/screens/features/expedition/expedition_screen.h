// The expedition while it is at home: its level, what it would bring back, its four upgrades, and the button that sends
// it out. A mission under way is the hub's affair.
#pragma once

#include "ui/screen_bases/screen.h"
#include "widgets/entries/expedition_upgrade_handle.h"
#include "widgets/items/reward_list_handle.h"

namespace DiroDA {

// Ties the nodes of the expedition page to a view service that is built on opening and given up on
// closing, so nothing may read the service outside that span. The drawing is divided into separate
// updates for the level, the upgrade entries and the remaining missions, and two request methods
// stand for the player's actions. The four upgrades live in two parallel arrays, one of handles
// and one of effect nodes, so that a single tag finds both parts of an entry.
class UIViewContext_ExpeditionMainView : public UiScreen<UIViewContext_ExpeditionMainView> {
    UI_NODE(OCX_BTN_SetOut, Button);
    UI_NODE(OCX_BTNLock);
    UI_NODE(OCX_CloseBTNClickArea, Button);
    UI_NODE(OCX_ExpeditionUpgrade_Diamond);
    UI_NODE(OCX_ExpeditionUpgrade_Gold);
    UI_NODE(OCX_ExpeditionUpgrade_Pet);
    UI_NODE(OCX_ExpeditionUpgrade_Weapon);
    UI_NODE(OCX_HeroUpdateFX_Diamond);
    UI_NODE(OCX_HeroUpdateFX_Gold);
    UI_NODE(OCX_HeroUpdateFX_Pet);
    UI_NODE(OCX_HeroUpdateFX_Weapon);
    UI_NODE(OCX_HoldAmount, UiTextKey);
    UI_NODE(OCX_RewardPreview);
    UI_NODE(OCX_Txt_ExpeditionRemainNumber_Now, UiTextKey);
    UI_NODE(OCX_Txt_ExpeditionRemainNumber_Total, UiTextKey);
    UI_NODE(OCX_Txt_Time, UiTextKey);
    UI_NODE(OCX_Txt_UFO_EXPNextLevel, UiTextKey);
    UI_NODE(OCX_Txt_UFO_EXPNow, UiTextKey);
    UI_NODE(OCX_Txt_UFO_LevelNumber, UiTextKey);
    UI_NODE(OCX_UFO_EXPBarProgress, Image);
    UI_NODE(OCX_UFO_LevelReachMax);
    UI_NODE(OCX_UFO_LevelUnReachMax);

    void InitRunDataOnOpen() override { RebuildUiViewSvr(ExpeditionViewSvr); }
    void FetchUiCtlRefOnOpen() override;
    void AddUiCtlEventListenerOnOpen() override;
    void UpdateUiCtlView() override;
    void onUpdate(float deltaTime) override;
    void EraseUiCtlRefOnClose() override;
    void CleanRunDataOnClose() override { TryDisposeUiViewSvr(ExpeditionViewSvr); }

    void UpdateLvView();
    void UpdateUpgradeEntryCtl();
    void UpdateMissionRemainView();

    void ReqUpgradeExpeditionEntry(ExpeditionUpEntryTag entry);
    void ReqSetOutExpeditionMission();

    std::shared_ptr<ExpeditionViewService> ExpeditionViewSvr;
    Common_RewardList_Handle::Ptr ExpeditionRewardHandle;
    // Both are indexed by entry tag.
    std::array<ExpeditionUpgrade_Handle::Ptr, 4> ExpeditionUpEntrySet;
    // The order here is that of the tag's values, not the alphabetical one of the nodes above:
    // index 0 is Gold and index 1 is Diamond. The pointers lead to members of this same object, so
    // a copied screen would still drive the nodes of the first.
    const std::array<TaggedNode*, 4> ExpeditionUpFxSet{&OCX_HeroUpdateFX_Gold, &OCX_HeroUpdateFX_Diamond,
                                                       &OCX_HeroUpdateFX_Weapon, &OCX_HeroUpdateFX_Pet};
};

} // namespace DiroDA
