// One of the hero's attributes: its level, its value and the price of the next level. T is what a tap on the upgrade
// button reports. Name and icon are part of the template, the piece `hero_upgrade`.
#pragma once

#include "ui/nodes/route.h"

namespace DiroDA {

template <class T>
class Hero_UpgradeEntry_Ctl_Handle : public UiClickHandle<Hero_UpgradeEntry_Ctl_Handle<T>, T> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "Hero_UpgradeEntry_Ctl";

    void SetArg(int lv, int point, int cost, bool isMax, bool asPercent) {
        SetCostVal(cost);
        SetLv(lv);
        SetAttributePoint(point, asPercent);
        SetMaxMode(isMax);
    }

    void SetCostVal(int val) { WidgetCtlLayer1_ResUpgradeCost.SetText(GenNumberText(val)); }
    void SetLv(int lv) { WidgetCtlLayer1_Txt_LvNumber.SetText(GenNumberText(lv)); }

    // A percentage is given in ten-thousandths.
    void SetAttributePoint(int val, bool asPercent) {
        WidgetCtlLayer1_Txt_AttributePoint.SetText(asPercent ? this->GenPercentText(static_cast<float>(val) * 0.01f)
                                                             : GenNumberText(val));
    }

    void SetMaxMode(bool isMax) {
        WidgetCtlLayer1_Level_Max.SetActive(isMax);
        WidgetCtlLayer1_Level_UnMax.SetActive(!isMax);
    }

    // The button still reports its taps.
    void SetLock(bool isLock) { WidgetCtlLayer1_Btn_UpgradeLock.SetActive(isLock); }

private:
    UI_NODE(WidgetCtlLayer1_Btn_Upgrade, Button);
    UI_NODE(WidgetCtlLayer1_Btn_UpgradeLock);
    UI_NODE(WidgetCtlLayer1_Level_Max);
    UI_NODE(WidgetCtlLayer1_Level_UnMax);
    UI_NODE(WidgetCtlLayer1_ResUpgradeCost, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Txt_AttributePoint, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Txt_LvNumber, UiTextKey);

    void Init() override {
        WidgetCtlLayer1_Btn_Upgrade.OnClick([this] { this->CtlOnClick(); });
    }
};

} // namespace DiroDA
