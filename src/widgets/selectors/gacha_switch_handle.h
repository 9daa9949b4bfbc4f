// The selector of the summoning pools, on which the chosen pool's button stands larger than the others. The template is
// the piece `gacha_switch`.
#pragma once

#include "services/gacha/gacha_pool.h"
#include "widgets/selectors/slot_selector.h"

namespace DiroDA {

class Gacha_SwitchCtl_Handle : public SlotSelector<Gacha_SwitchCtl_Handle, 3, GaChaPoolTag> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "Gacha_SwitchCtl";
    static constexpr float OnSltScaleFactor = 1.0f;
    static constexpr float OnBackScaleFactor = 0.8f;

private:
    UI_NODE_ROW(SlotCtlSet, "WidgetCtl_Gacha_BtnPool{0}", 1, SelectSlotAmount, Button);
    UI_NODE_ROW(SlotDockPointSet, "WidgetCtl_SelectSetPoint{0}", 1, SelectSlotAmount);
    UI_NODE(WidgetCtl_Gacha_PetPoolLock);
    UI_NODE(WidgetCtl_Gacha_EquipPoolLock);
    UI_NODE(WidgetCtl_Gacha_SkinPoolLock);
    UI_NODE(WidgetCtl_Gacha_Selected);

    SlotNodes NodesOf(int index) override;
    TaggedNode& MarkerNode() override { return WidgetCtl_Gacha_Selected; }
    void OnSlideBegin(int from, int to) override;
    void OnSlotApplied(int index) override;
    void OnDispose() override;

    void TweenButtonScale(int index, float scale);

    std::array<engine::Tween, SelectSlotAmount> scaleTweens_;
};

} // namespace DiroDA
