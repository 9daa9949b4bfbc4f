/*
 * Steers the particles, trails, renderers and optional skeleton of one effect. PlayEffectOnce
 * starts the skeleton and sets the lifetime. When the return begins, trails are cut and emission
 * stops; when the object goes back, the depot's refund calls ResetEffect, which turns both on
 * again for the next use. Exceptions from the skeleton and from the reset are logged and not
 * passed on.
 */
#include "battle/effects/std_eft_inst_proxy.h"

#include "battle/effects/skeletal_const.h"
#include "battle/effects/std_eft_inst_depot.h"
#include "engine/animation/effects/particle_system.h"
#include "engine/animation/effects/trail_renderer.h"
#include "engine/animation/skeleton/skeleton_renderer.h"
#include "system/quality/render_quality_manager.h"

namespace DiroDA {
namespace {

constexpr int MostParticlesAtLowQuality = 100;

template <class T>
void FillIfEmpty(std::vector<Ref<T>>& list, const SceneObject& root) {
    // A list with even one entry is not completed, and parts missing from it are passed over by
    // the methods below.
    if (list.empty())
        list = root.GetComponentsInChildren<T>(true);
}

} // namespace

void StdEftInstProxy::Describe(FieldList& fields) {
    VfxGoInstProxyBasal::Describe(fields);
    fields("Serial_PsSet", Serial_PsSet)("Serial_TrSet", Serial_TrSet);
    fields("Serial_RenderSet", Serial_RenderSet)("Serial_SaWidget", Serial_SaWidget);
}

void StdEftInstProxy::OnTemplateRead() {
    FillIfEmpty(Serial_PsSet, Owner());
    FillIfEmpty(Serial_TrSet, Owner());
    FillIfEmpty(Serial_RenderSet, Owner());
}

// Starts only the skeleton; particles and trails are not touched, so the caller activates the
// object itself.
int StdEftInstProxy::PlayEffectOnce(float aliveTime) {
    TryPlaySkeletalEft();
    SetMaxAliveTime(Seconds(aliveTime));
    return VfxInstId();
}

void StdEftInstProxy::TryPlaySkeletalEft() {
    if (!Serial_SaWidget)
        return;
    if (!Serial_SaWidget->Data()) {
        Log::Error("[Eft 资源异常][SkeletalAnimation 上 Skeletal SkeletalData Asset 丢失][Skeletal: {0} ]",
                   Serial_SaWidget->Owner().Name());
        return;
    }
    // The start animation plays once, and the loop is queued behind it to fill the rest of the
    // lifetime.
    const auto play = [this] {
        Serial_SaWidget->SetAnimation(SkeletalConst::SkeletalEftAnimationStart, false);
        Serial_SaWidget->AddAnimation(SkeletalConst::SkeletalEftAnimationLoop, true);
    };
    const auto report = [this](const std::exception&) {
        Log::Error("[Eft Has Error][Skeletal Animation Has Exception]"
                   "[Look Detail Error Msg At Above Line(看上面一行详细错误信息)][ {0} ]",
                   Root()->Name());
    };
    // The exception's own record has to come first, because the report refers the reader to the
    // line above it.
    Guard(play, report, GuardOrder::RecordFirst);
}

void StdEftInstProxy::Pause() {
    for (const auto& particles : Serial_PsSet)
        particles->Pause();
}

void StdEftInstProxy::Resume() {
    for (const auto& particles : Serial_PsSet)
        particles->Play();
}

void StdEftInstProxy::Stop() {
    for (const auto& particles : Serial_PsSet)
        particles->Stop();
}

// Unlike Stop, this only clears the emitting flag, which stays off until ResetEffect sets it.
void StdEftInstProxy::StopEmission() {
    for (const auto& particles : Serial_PsSet)
        if (particles)
            particles->emitting = false;
}

void StdEftInstProxy::ShutOffTrailEffects() {
    for (const auto& trail : Serial_TrSet) {
        if (trail) {
            // Clearing drops the trail drawn so far; disabling prevents a new one until
            // ResetEffect enables the renderer.
            trail->Clear();
            trail->SetEnabled(false);
        }
    }
}

void StdEftInstProxy::ResetEffect() {
    const auto reset = [this] {
        for (const auto& particles : Serial_PsSet) {
            particles->emitting = true;
            particles->Clear();
            particles->Stop();
        }
        for (const auto& trail : Serial_TrSet)
            if (trail)
                trail->SetEnabled(true);
    };
    // With the exception held here, RefundStdEftInst still goes on to give the object back.
    Guard(reset, [this](const std::exception&) {
        Log::Error("[StdEftInstProxy.ResetEffect() 发生异常][预处理数据异常][Effect: {0}]", Owner().Name());
    });
}

void StdEftInstProxy::Optimize() {
    if (!RenderQualityManager::IsLowLevel())
        return;
    for (const auto& particles : Serial_PsSet) {
        int32_t& most = particles->settings.maxParticles;
        // Halved, then held between 1 and 100: 300 becomes 100, 80 becomes 40, and 1 stays 1
        // because 1 / 2 is 0. The cap is changed in place and ResetEffect does not restore it.
        most = std::clamp(most / 2, 1, MostParticlesAtLowQuality);
    }
}

void StdEftInstProxy::SetVfxLayer(EngineSortingLayer layer) {
    // SL_Max changes nothing and is not looked up in the table of names.
    if (layer == EngineSortingLayer::SL_Max)
        return;
    for (const auto& renderer : Serial_RenderSet)
        if (renderer)
            renderer->sortingLayer = EngineLayerAndTags::EngineSortingLayerName.at(ToUnderlying(layer));
}

void StdEftInstProxy::OnEventSelfStartReturnBack() {
    ShutOffTrailEffects();
    StopEmission();
}

void StdEftInstProxy::OnEventReturnBackObject() {
    // AtkEftInstProxy overrides this to pass through its own depot first, which then ends in the
    // same refund.
    StdEftInstDepot::RefundStdEftInst(this);
}

} // namespace DiroDA
