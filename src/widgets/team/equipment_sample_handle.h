// One piece of equipment: its icon in the frame of its rank, its level, its stars as "+n", a bar of the shards held
// towards the next star, and four state marks. T is what a tap reports. The template is the piece `equipment_cell`.
#pragma once

#include "widgets/cell_handle.h"

namespace DiroDA {

template <class T>
class OCX_EquipmentSample_Handle
    : public UiCellHandle<OCX_EquipmentSample_Handle<T>, T, GeneralUiEventTag::item_select> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "OCX_EquipmentSample";

    void SetEquip(int rank, int lv, SpritePtr icon) {
        SetRank(rank);
        SetLv(lv);
        SetIcon(std::move(icon));
    }
    void SetEquip(int rank, int lv, SpritePtr icon, T arg) {
        SetEquip(rank, lv, std::move(icon));
        this->ConferClickArg(std::move(arg));
    }

    // From 1 to 7; any other rank has no frame.
    void SetRank(int rank) {
        rankMarks_.ShowOnly(rank - 1);
        rankBackgrounds_.ShowOnly(rank - 1);
    }
    void SetLv(int lv) { WidgetCtl_Txt_EquipLevel.SetText(GenNumberText(lv)); }
    void SetBreakLv(int lv) { WidgetCtl_BreakthroughLevelShadow.SetText("+" + GenNumberText(lv)); }
    // Without a sprite the old one stays.
    void SetIcon(SpritePtr icon) { WidgetCtl_EquioIcon.SetSprite(std::move(icon)); }

    // A cost below 1 counts, and shows, as 1.
    void SetAmount(int hold, int cost) {
        cost = std::max(cost, 1);
        SetBar(UiViewLogicBasal::CalcPercentFactor(hold, cost));
        WidgetCtl_Equip_HoldAmount.SetText(GenNumberText(hold));
        WidgetCtl_Equip_CostAmount.SetText(GenNumberText(cost));
    }
    void SetAmountMax(bool isMax) {
        WidgetCtl_EquipAmountProgress_Number_Unmax.SetActive(!isMax);
        WidgetCtl_EquipAmountProgress_Number_Max.SetActive(isMax);
        if (isMax)
            SetBar(1);
    }

    void ShowAmountView(bool show) { WidgetCtl_EquipAmountBar.SetActive(show); }
    void ShowBreak(bool show) { WidgetCtl_BreakthroughLevel_Outline.SetActive(show); }
    void ShowLock(bool isLock) { WidgetCtl_EquipRank_Lock.SetActive(isLock); }
    void ShowSlt(bool show) { WidgetCtl_EquipSelect.SetActive(show); }
    void SetInUse(bool inUse) { WidgetCtl_EquipInUseBG.SetActive(inUse); }
    void SetRedDot(bool show) { WidgetCtl_RedDot.SetActive(show); }

private:
    UI_NODE(WidgetCtl_BreakthroughLevel_Outline);
    UI_NODE(WidgetCtl_BreakthroughLevelShadow, UiTextKey);
    UI_NODE(WidgetCtl_EquioIcon, Image);
    UI_NODE(WidgetCtl_Equip_CostAmount, UiTextKey);
    UI_NODE(WidgetCtl_Equip_HoldAmount, UiTextKey);
    UI_NODE(WidgetCtl_EquipAmountBar, Slider);
    UI_NODE(WidgetCtl_EquipAmountProgress_Number_Max);
    UI_NODE(WidgetCtl_EquipAmountProgress_Number_Unmax);
    UI_NODE(WidgetCtl_EquipInUseBG);
    UI_NODE(WidgetCtl_EquipRank_Lock);
    UI_NODE(WidgetCtl_EquipSelect);
    UI_NODE(WidgetCtl_RedDot);
    UI_NODE(WidgetCtl_Txt_EquipLevel, UiTextKey);
    UI_NODE_ROW(rankMarks_, "WidgetCtl_EquipRank{0}", 1, 7);
    UI_NODE_ROW(rankBackgrounds_, "WidgetCtl_EquipRankBG{0}", 1, 7);

    void SetBar(float value) {
        if (const auto bar = WidgetCtl_EquipAmountBar_Slider())
            bar->SetValue(value);
    }
};

} // namespace DiroDA
