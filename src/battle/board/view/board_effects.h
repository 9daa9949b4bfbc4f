// The short effects of spending blocks: a burst where the block was, a trail from there to its pet, and a flash on the
// pet. Trails destroy themselves; the other two hand themselves back to their pool.
#pragma once

#include "battle/board/view/board_parts.h"
#include "engine/animation/effects/particle_system.h"

namespace DiroDA {

class SandTablePooledEffect : public Component {
public:
    using Refund = std::function<void(SandTablePooledEffect&)>;

    int32_t TimeMilliSec;
    Ref<engine::SkeletonRenderer> Anim;

    void Stop();

    void Describe(FieldList& fields) override { fields("TimeMilliSec", TimeMilliSec)("Anim", Anim); }
    void OnFrame() override;
    void OnDestroy() override { RefundAction = nullptr; }

protected:
    explicit SandTablePooledEffect(int32_t timeMilliSec) : TimeMilliSec(timeMilliSec) {}

    void Start(BlockColor color, const std::string& animation, Refund refundAction);

private:
    float TimeLeft = 0;
    Refund RefundAction;
};

class SandTableCastEffectScript : public SandTablePooledEffect {
public:
    std::string Lv1UseAnimName = "Idle_01a";
    std::string Lv2UseAnimName = "Idle_02a";
    std::string Lv3UseAnimName = "Idle_03a";

    SandTableCastEffectScript() : SandTablePooledEffect(300) {}

    void Play(BlockColor color, int32_t level, Refund refundAction);
    void Describe(FieldList& fields) override;
};

class SandTableDropEffectScript : public SandTablePooledEffect {
public:
    std::string AnimStr = "normal";

    SandTableDropEffectScript() : SandTablePooledEffect(133) {}

    // It has no yellow skin, and keeps the one that it had.
    void Play(BlockColor color, Refund refundAction);
    void Describe(FieldList& fields) override;
};

class SandTableTrailEffectScript : public Component {
public:
    float Lifetime = 0.3f;
    std::vector<Ref<engine::ParticleSystem>> particle;

    void Play();
    void Stop();

    void Describe(FieldList& fields) override { fields("Lifetime", Lifetime)("particle", particle); }
    void OnFrame() override;

private:
    float Ticker = 0;
};

} // namespace DiroDA
