// The root component of a standard effect: particles, trails, sprites and perhaps a skeleton, shown for a while. Lists
// that a template leaves empty are filled with all that the effect has of their kind.
#pragma once

#include "battle/effects/vfx_go_inst_proxy.h"
#include "data/rows/combat_entry_info.h"

namespace engine {
class Drawable;
class ParticleSystem;
class SkeletonRenderer;
class TrailRenderer;
} // namespace engine

namespace DiroDA {

class StdEftInstProxy : public VfxGoInstProxyBasal {
public:
    std::vector<Ref<engine::ParticleSystem>> Serial_PsSet;
    std::vector<Ref<engine::TrailRenderer>> Serial_TrSet;
    // Their sorting layer follows SetVfxLayer.
    std::vector<Ref<engine::Drawable>> Serial_RenderSet;
    Ref<engine::SkeletonRenderer> Serial_SaWidget;

    void Describe(FieldList& fields) override;
    void OnTemplateRead() override;

    // Gives the instance id.
    int PlayEffectOnce(float aliveTime);
    void TryPlaySkeletalEft();
    void Pause();
    void Resume();
    void Stop();
    void StopEmission();
    void ShutOffTrailEffects();
    void ResetEffect();
    // Halves the number of particles at the lowest render quality.
    void Optimize();

    void SetVfxLayer(EngineSortingLayer layer) override;
    virtual void SetEftInstCamp(Faction) {}

protected:
    void OnEventSelfTryStopEmit() override { StopEmission(); }
    void OnEventSelfStartReturnBack() override;
    void OnEventReturnBackObject() override;
};

} // namespace DiroDA
