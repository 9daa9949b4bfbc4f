#include "ui/widgets/selectors/gacha_switch_handle.h"

namespace DiroDA {

Gacha_SwitchCtl_Handle::SlotNodes Gacha_SwitchCtl_Handle::NodesOf(int index) {
    const std::array locks{&WidgetCtl_Gacha_PetPoolLock, &WidgetCtl_Gacha_EquipPoolLock, &WidgetCtl_Gacha_SkinPoolLock};
    return {buttons_[index], *locks.at(index), docks_[index]};
}

void Gacha_SwitchCtl_Handle::OnSlideBegin(int from, int to) {
    TweenButtonScale(from, OnBackScaleFactor);
    TweenButtonScale(to, OnSltScaleFactor);
}

void Gacha_SwitchCtl_Handle::OnSlotApplied(int index) {
    for (int i = 0; i < SelectSlotAmount; ++i) {
        if (const Ref<Transform> button = buttons_[i].Tran())
            button->SetLocalScale(Vec3(i == index ? OnSltScaleFactor : OnBackScaleFactor));
    }
}

void Gacha_SwitchCtl_Handle::OnDispose() {
    std::ranges::for_each(scaleTweens_, &engine::Tween::Kill);
    SlotSelector::OnDispose();
}

void Gacha_SwitchCtl_Handle::TweenButtonScale(int index, float scale) {
    scaleTweens_[index].Kill();
    if (const Ref<Transform> button = buttons_[index].Tran())
        scaleTweens_[index] = engine::Tween::Scale(*button, Vec3(scale), MotionDuration);
}

} // namespace DiroDA
