/*
 * Adds the hit widgets to what the standard depot does. An acquired effect moves under the attack
 * dock and has its widgets switched on; a refunded one has them switched off before the standard
 * refund. A failed acquire is logged and gives an empty reference.
 */
#include "battle/effects/attack/atk_eft_inst_depot.h"

#include "battle/effects/std_eft_inst_depot.h"
#include "data/pools/go_inst_common_dock.h"

namespace DiroDA {

Ref<AtkEftInstProxy> AtkEftInstDepot::AcquireAtkEftInst(std::string_view atkEftName, Faction camp) {
    if (AssetAuxKit::AssetStrArgIsIllegal(atkEftName)) {
        Log::Error("[AcquireAtkEftInst Fail][AtkEftName Is Empty]");
        return {};
    }
    constexpr auto category = AssetCategoryTag::ACT_AtkEft;
    // Naming the type picks the template overload, which does not hang the effect under the
    // standard dock.
    const auto effect = StdEftInstDepot::AcquireStdEftInst<AtkEftInstProxy>(atkEftName, category, camp);
    if (!effect) {
        Log::Error("[AcquireAtkEftInst Fail][AtkEft Inst Is Null][AtkEftName: {0} ][AssetT: {1} ][Camp: {2} ]",
                   atkEftName, category, camp);
        return {};
    }
    GoInstCommonDock::DockAtkEft(effect->Root());
    // An instance that was refunded earlier had its widgets switched off.
    effect->ActiveAtkPhyWdt();
    return effect;
}

void AtkEftInstDepot::RefundAtkEftInst(Ref<AtkEftInstProxy> atkEftProxy) {
    if (!atkEftProxy)
        return;
    atkEftProxy->ShutOffAtkPhyWdt();
    StdEftInstDepot::RefundStdEftInst(atkEftProxy);
}

void AtkEftInstDepot::RefundAtkEftInst(Ref<SceneObject> atkEftInst) {
    if (atkEftInst)
        RefundAtkEftInst(atkEftInst->GetComponent<AtkEftInstProxy>());
}

void AtkEftInstDepot::ReqDisposeAtkEft(int vfxInstId) {
    VfxGoInstDepot::ReqDisposeVfxGoInst(vfxInstId);
}

} // namespace DiroDA
