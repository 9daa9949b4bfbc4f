/*
 * Creates, places, tracks and disposes of the effects that a context shows. A request is checked
 * and corrected, an instance is taken from the depot for its use, and the effect is recorded in
 * AllocateVfxInstDepot before it is placed and played. That record decides ownership: lookups and
 * disposal by id work only for ids found in it. Stopping the context empties the record.
 */
#include "battle/effects/attack/atk_eft_inst_depot.h"
#include "battle/effects/std_eft_inst_depot.h"
#include "battle/skills/battle_exec_context.h"
#include "engine/core/random.h"
#include "engine/core/text.h"

namespace DiroDA {
namespace {

// The words by which error lines name each use of an effect.
struct EffectWords {
    const char* kind;
    const char* argumentTitle;
};

EffectWords WordsFor(EffectUse use) {
    if (use == EffectUse::Shot)
        return {"AtkEft", "[ShootAtkEft错误]"};
    return {"StdEffect", use == EffectUse::Moved ? "[MotionStdEft错误]" : "[播放特效错误]"};
}

EngineSortingLayer SortingLayerFor(SltVfxLayerTag layerTag, Faction lordCamp) {
    // PlayerFront gives SL_VfxLayer and PlayerBack gives SL_TopVfxLayer, whatever the camp. Auto
    // depends on the camp: Local_Hostile gets SL_TopVfxLayer, and the others get SL_VfxLayer.
    const bool isLow = layerTag == SltVfxLayerTag::PlayerFront ||
                       (layerTag != SltVfxLayerTag::PlayerBack && lordCamp != Faction::Local_Hostile);
    return isLow ? EngineSortingLayer::SL_VfxLayer : EngineSortingLayer::SL_TopVfxLayer;
}

} // namespace

int BattleExecContextBasal::PlayStdEffectAtPosition(EffectRequest request, Vec3 location) {
    const auto effect = ImpPlayEffect(std::move(request), location);
    return effect ? effect->VfxInstId() : 0;
}

int BattleExecContextBasal::PlayStdEffectAtPositionAlsoLookAt(EffectRequest request, Vec3 location, Vec3 lookAt) {
    const auto effect = ImpPlayEffect(std::move(request), location, nullptr, lookAt);
    return effect ? effect->VfxInstId() : 0;
}

Ref<StdEftInstProxy> BattleExecContextBasal::ImpPlayEffect(EffectRequest request, Vec3 location, float* motionDuration,
                                                           std::optional<Vec3> lookAt) {
    // The request is a copy, so its corrected scale and time stay in this call. A corrected motion
    // duration does reach the caller, through the pointer.
    if (!VerifyEffectRequest(request, motionDuration))
        return {};
    const Ref<StdEftInstProxy> effect = AcquireEftInst(request);
    if (!effect) {
        const char* kind = WordsFor(request.Use).kind;
        ShowContextErrorMsg(Format("请求{0}物件错误", kind),
                            Format("[{0}物件无法创建][EffectAssetName: {1} ]", kind, request.Name));
        return {};
    }
    ReadyEftContext(effect, request.Use);
    // Scale, position and direction are set while the effect is being prepared, before it is
    // activated and its play time starts.
    effect->ApplyScaleFactor(request.ScaleFactor);
    effect->SetPosition(location);
    if (lookAt)
        effect->LookAt2D(*lookAt);
    effect->SetActive(true);
    effect->PlayEffectOnce(request.AliveTime);
    return effect;
}

bool BattleExecContextBasal::VerifyEffectRequest(EffectRequest& request, float* motionDuration) const {
    const auto [kind, title] = WordsFor(request.Use);
    // A blank name is the only reason to refuse a request. Bad numbers are logged and replaced, so
    // the effect still shows.
    if (engine::IsBlank(request.Name)) {
        ShowContextErrorMsg(Format("请求{0}物件错误", kind), Format("{0}物件名称无效", kind));
        return false;
    }
    if (VerifyArgIsNegative(request.ScaleFactor, title, "缩放系数无效"))
        request.ScaleFactor = 1;
    if (VerifyArgIsNegative(request.AliveTime, title, "AliveTime无效"))
        request.AliveTime = BattleExecContextConst::StdEffectDefaultAliveTime;
    // Must follow the AliveTime check, because it falls back on the corrected value. With an
    // AliveTime of 0 and a duration of -1, both become 3.
    if (motionDuration && VerifyArgIsNegative(*motionDuration, title, "MotionDuration无效"))
        *motionDuration = request.AliveTime;
    return true;
}

Ref<StdEftInstProxy> BattleExecContextBasal::AcquireEftInst(const EffectRequest& request) const {
    // A missing asset and a depot that yields nothing both end in an empty reference, which
    // ImpPlayEffect reports as one error.
    if (!AssetSignatureDepot::AssetExists(request.Name, request.Category()))
        return {};
    Ref<StdEftInstProxy> effect;
    if (request.Use == EffectUse::Shot)
        effect = AtkEftInstDepot::AcquireAtkEftInst(request.Name, HostCamp());
    else
        effect = StdEftInstDepot::AcquireStdEftInst(request.Name, request.Category(), HostCamp());
    // Without a host the camp is Unkown, so an Auto layer is treated as for a caster that is not
    // hostile.
    if (effect)
        effect->SetVfxLayer(SortingLayerFor(request.Layer, HostCamp()));
    return effect;
}

// An effect that fails the check is neither recorded nor given its occupant, so later lookups by
// its id through this context find nothing.
void BattleExecContextBasal::ReadyEftContext(Ref<StdEftInstProxy> effect, EffectUse use) {
    if (VerifyDoIsInvalid(effect, use == EffectUse::Shot ? "ReadyAtkEft错误" : "ReadyStdEffect错误"))
        return;
    // Entries made here are marked DisposeOnTimeOut, so stopping the context forgets these effects
    // but leaves them to play out.
    AllocateVfxInstDepot.emplace_back(effect->VfxInstId(), VfxInstAliveMode::DisposeOnTimeOut);
    ConferDoOccupantInfo(*effect);
}

bool BattleExecContextBasal::VerifyVfxInstOccupantIsSelf(int vfxInstId) const {
    return std::ranges::any_of(AllocateVfxInstDepot, [&](const auto& entry) { return entry.first == vfxInstId; });
}

Ref<VfxGoInstProxyBasal> BattleExecContextBasal::ObtainDoInst(int doInstId) const {
    // An entry can outlast its effect, since running out does not remove it here. Being in the
    // record is therefore not enough, and the depot is asked as well.
    return VerifyVfxInstOccupantIsSelf(doInstId) ? VfxGoInstDepot::QueryAliveVfxGoInst(doInstId) : nullptr;
}

void BattleExecContextBasal::ReqDisposeVfxInst(int vfxInstId) {
    // Zero is what the play methods return on failure, so passing that result on is harmless and
    // logs nothing.
    if (vfxInstId == 0)
        return;
    // The entry is removed before the disposal request, so a second request for the same id ends
    // in the error below.
    if (std::erase_if(AllocateVfxInstDepot, [&](const auto& entry) { return entry.first == vfxInstId; }) > 0)
        VfxGoInstDepot::ReqDisposeVfxGoInst(vfxInstId);
    else
        ShowContextErrorMsg("[Dispose Vfx Inst Error]",
                            Format("[Vfx Inst Occupant NOT Self][InstId: {0} ]", vfxInstId));
}

Vec3 BattleExecContextBasal::RanAdjustZBias(Vec3 srcPos) {
    // Only z changes: a point at z 2 lands between 1.5 and 2.5.
    return srcPos + Vec3(0, 0, engine::Random::Shared().Range(-0.5f, 0.5f));
}

void BattleExecContextBasal::TryDisposeAllocateVfxInstOnExit() {
    for (const auto& [vfxInstId, aliveMode] : AllocateVfxInstDepot)
        if (aliveMode == VfxInstAliveMode::DisposeOnStop)
            VfxGoInstDepot::ReqDisposeVfxGoInst(vfxInstId);
    // The context is pooled, so ids left here would make its next use look like the owner of old
    // effects.
    AllocateVfxInstDepot.clear();
}

} // namespace DiroDA
