#include "ui/dormant/helpers/ui_vfx_deposit.h"

#include "engine/core/text.h"

namespace DiroDA {

void UiVfxDeposit::AssignUiVfxPrototype(const std::string& tag, Ref<SceneObject> prototype) {
    if (prototype && !engine::IsBlank(tag))
        UiVfxGoInstRepo.try_emplace(tag, prototype);
}

void UiVfxDeposit::ReqPlayUiVfx(const std::string& tag, Seconds showTime) {
    const auto pool = UiVfxGoInstRepo.find(tag);
    if (pool == UiVfxGoInstRepo.end() || showTime.value <= 0)
        return;
    if (const Ref<SceneObject> effect = pool->second.Obtain()) {
        showing_.push_back({&pool->second, effect, showTime.value});
        effect->SetActive(true);
    }
}

void UiVfxDeposit::TickUiVfx(float delta) {
    for (UiVfxDurationParcel& parcel : std::exchange(showing_, {})) {
        parcel.remain -= delta;
        if (parcel.remain > 0)
            showing_.push_back(parcel);
        else if (parcel.OnShowVfxInst)
            parcel.VfxGoDepositPool->Refund(parcel.OnShowVfxInst);
    }
}

void UiVfxDeposit::Dispose() {
    TickUiVfx(std::numeric_limits<float>::infinity());
    UiVfxGoInstRepo.clear();
}

} // namespace DiroDA
