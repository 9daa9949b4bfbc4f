/*
 * Acquires, plays and refunds standard effects on top of VfxGoInstDepot. ReqPlayStdEftOnce does a
 * whole showing: it acquires an effect, places it, activates it and starts it with a lifetime. The
 * refund clears the playback state, rotation and scale before the pool takes the object, so that
 * they do not carry over to its next use.
 */
#include "battle/effects/std_eft_inst_depot.h"

#include "data/pools/go_inst_common_dock.h"

namespace DiroDA {
namespace {

constexpr float AliveTimeInPlaceOfNegative = 1;

// The name is checked first, so AssetExists is not asked about an illegal one.
bool Exists(std::string_view eftTag, AssetCategoryTag category) {
    return !AssetAuxKit::AssetStrArgIsIllegal(eftTag) && AssetSignatureDepot::AssetExists(category, eftTag);
}

} // namespace

int StdEftInstDepot::ReqPlayStdEftOnce(Faction camp, std::string_view eftName, Vec3 eftPos, Quat eftRot, float eftScale,
                                       float eftAliveTime) {
    const Ref<StdEftInstProxy> effect = AcquireStdEftInst(eftName, AssetCategoryTag::ACT_StdEft, camp);
    if (!effect) {
        Log::Error("[StdEft 错误][无法创建特效实例][EffectName : {0} ]", eftName);
        return NullVfxIdVal;
    }
    effect->ApplyScaleFactor(eftScale);
    effect->SetPosition(eftPos);
    effect->RootTran()->SetRotation(eftRot);
    // Shown only now, with its scale, position and rotation in place.
    effect->SetActive(true);
    // Zero is logged but kept, while a negative time is logged and replaced: -3 plays for 1
    // second, 0 is passed on as 0.
    if (eftAliveTime <= 0)
        Log::Error("[StdEft 错误]特效生命期设定非法][EffectName : {0} ]", eftName);
    return effect->PlayEffectOnce(eftAliveTime < 0 ? AliveTimeInPlaceOfNegative : eftAliveTime);
}

bool StdEftInstDepot::StdEftIsExist(std::string_view eftTag) {
    return Exists(eftTag, AssetCategoryTag::ACT_StdEft);
}

bool StdEftInstDepot::AtkEftIsExist(std::string_view eftTag) {
    return Exists(eftTag, AssetCategoryTag::ACT_AtkEft);
}

Ref<StdEftInstProxy> StdEftInstDepot::AcquireStdEftInst(std::string_view eftName, AssetCategoryTag assetType,
                                                        Faction camp) {
    // T cannot be deduced from the arguments, so without the explicit type this function would
    // call itself without end.
    const Ref<StdEftInstProxy> effect = AcquireStdEftInst<StdEftInstProxy>(eftName, assetType, camp);
    if (effect)
        GoInstCommonDock::DockStdEft(effect->Root());
    else
        Log::Error("[StdEft Inst错误][特效创建失败][AssetName : {0} ][AssetType :{1} ]", eftName, assetType);
    return effect;
}

void StdEftInstDepot::RefundStdEftInst(Ref<StdEftInstProxy> eftProxy) {
    if (!eftProxy) {
        Log::Error("[StdEft Inst 错误][Return Instance 为 null]");
        return;
    }
    eftProxy->SetActive(false);
    eftProxy->ResetEffect();
    eftProxy->RootTran()->SetRotation(NoRotation);
    eftProxy->ApplyScaleFactor(1);
    // Comes last, because from here on the object belongs to the pool.
    VfxGoInstDepot::RefundVfxGoInst(eftProxy);
}

} // namespace DiroDA
