// One of the expedition's four upgrades: its level, its cost and its button. The template is the piece
// `expedition_upgrade`.
#pragma once

#include "services/expedition/expedition_services.h"
#include "ui/nodes/route.h"

namespace DiroDA {

// Keeps no copy of level, cost or state and compares nothing itself. The caller must therefore set
// the cost colour, the lock and the maximum again whenever the values behind them change.
class ExpeditionUpgrade_Handle : public UiClickHandle<ExpeditionUpgrade_Handle, ExpeditionUpEntryTag> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "OCX_ExpeditionUpgrade";

    void SetLv(int lv) { WidgetCtlLayer1_Txt_LvNumber.SetText(std::to_string(lv)); }
    void SetAttrArg(std::string text) { WidgetCtlLayer1_Attribute_Numbet.SetText(std::move(text)); }
    // The joined text is a std::string, so the call lands in the overload above and not in this
    // one again.
    void SetAttrArg(float percent) { SetAttrArg("+" + GenPercentText(percent)); }
    void SetCost(int cost) { WidgetCtlLayer1_UpgradeCost_Amount.SetText(GenNumberText(cost)); }
    void SetCostColor(Color color) { WidgetCtlLayer1_UpgradeCost_Amount.SetTextColor(color); }
    // Switches only the lock's node; the click handler set in Init stays attached.
    void SetLock(bool isLock) { WidgetCtlLayer1_BtnUpgradeLock.SetActive(isLock); }
    // Sets both nodes each time, so an entry that is no longer at its maximum gets its normal part
    // back.
    void SetMaxTag(bool isMax) {
        WidgetCtlLayer1_LevelMax_Outline.SetActive(isMax);
        WidgetCtlLayer1_LevelUnMax.SetActive(!isMax);
    }

private:
    UI_NODE(WidgetCtlLayer1_Attribute_Numbet, UiTextKey);
    UI_NODE(WidgetCtlLayer1_BtnUpgrade, Button);
    UI_NODE(WidgetCtlLayer1_BtnUpgradeLock);
    UI_NODE(WidgetCtlLayer1_LevelMax_Outline);
    UI_NODE(WidgetCtlLayer1_LevelUnMax);
    UI_NODE(WidgetCtlLayer1_Txt_LvNumber, UiTextKey);
    UI_NODE(WidgetCtlLayer1_UpgradeCost_Amount, UiTextKey);

    void Init() override {
        WidgetCtlLayer1_BtnUpgrade.OnClick([this] { CtlOnClick(); });
    }
};

} // namespace DiroDA
