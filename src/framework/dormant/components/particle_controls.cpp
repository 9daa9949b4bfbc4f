/*
 * Scales the particle systems below an object and advances an object's own particles by real time.
 * Scaling records the present values, sets the object's scale, then writes the recorded values
 * back multiplied.
 */
#include "framework/dormant/components/particle_controls.h"

#include "engine/animation/effects/particle_system.h"

namespace DiroDA {

using engine::ParticleSystem;

void ParticleScaleComp::InitScale() {
    initialSizes.clear();
    for (const Ref<ParticleSystem> system : Owner().GetComponentsInChildren<ParticleSystem>()) {
        initialSizes.push_back(
            {system, system->sizeScale, system->settings.lengthScale, system->settings.velocityScale});
    }
}

void ParticleScaleComp::SetScaleParam(float scale) {
    InitScale();
    GetTransform().SetLocalScale(Vec3(scale));
    // The factor is the vector's length, not the scale itself: a scale of 2 gives (2, 2, 2) and a
    // factor of about 3.46.
    const float factor = glm::length(GetTransform().LocalScale());
    for (const auto& [system, size, length, velocity] : initialSizes) {
        system->sizeScale = size * factor;
        system->settings.lengthScale = length * factor;
        system->settings.velocityScale = velocity * factor;
    }
}

void ParticleScaleComp::Describe(FieldList& fields) {
    fields("ScaleSize", ScaleSize);
}

void ParticleSystemClipper::Describe(FieldList& fields) {
    fields("FminX", FminX);
    fields("FminY", FminY);
    fields("FmaxX", FmaxX);
    fields("FmaxY", FmaxY);
    fields("V4Area", V4Area);
}

void RunByRealTimeForParticale::OnFrame() {
    const float now = Time::RealSinceStartup();
    // The exchange stores the present time and yields the previous one, so each frame simulates
    // just the time since the last.
    Owner().GetComponent<ParticleSystem>()->Simulate(now - std::exchange(lastTime, now));
}

} // namespace DiroDA
