/*
 * Supplies the base selector with its nodes and scales the buttons to match the choice. A slide
 * tweens the two buttons involved, whereas applying a slot sets all scales at once.
 */
#include "widgets/selectors/gacha_switch_handle.h"

namespace DiroDA {

Gacha_SwitchCtl_Handle::SlotNodes Gacha_SwitchCtl_Handle::NodesOf(int index) {
    // The order must match the button numbers: index 0 is pets, 1 equipment, 2 skins.
    const std::array locks{&WidgetCtl_Gacha_PetPoolLock, &WidgetCtl_Gacha_EquipPoolLock, &WidgetCtl_Gacha_SkinPoolLock};
    return {SlotCtlSet[index], *locks.at(index), SlotDockPointSet[index]};
}

void Gacha_SwitchCtl_Handle::OnSlideBegin(int from, int to) {
    TweenButtonScale(from, OnBackScaleFactor);
    TweenButtonScale(to, OnSltScaleFactor);
}

void Gacha_SwitchCtl_Handle::OnSlotApplied(int index) {
    // For index 1 the scales become 0.8, 1 and 0.8.
    for (int i = 0; i < SelectSlotAmount; ++i)
        if (const Ref<Transform> button = SlotCtlSet[i].Tran())
            button->SetLocalScale(Vec3(i == index ? OnSltScaleFactor : OnBackScaleFactor));
}

void Gacha_SwitchCtl_Handle::OnDispose() {
    std::ranges::for_each(scaleTweens_, &engine::Tween::Kill);
    SlotSelector::OnDispose();
}

void Gacha_SwitchCtl_Handle::TweenButtonScale(int index, float scale) {
    // Stops the button's earlier tween, or two would compete for its scale.
    scaleTweens_[index].Kill();
    if (const Ref<Transform> button = SlotCtlSet[index].Tran())
        scaleTweens_[index] = engine::Tween::Scale(*button, Vec3(scale), MotionDuration);
}

} // namespace DiroDA
