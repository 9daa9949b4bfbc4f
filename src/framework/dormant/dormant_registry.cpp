/*
 * Hands five component types to ComponentRegistry, which happens when
 * RegisterDormantFrameworkComponents is called and not during static initialisation.
 */
#include "framework/dormant/dormant_registry.h"

#include "framework/dormant/components/object_lifetime.h"
#include "framework/dormant/components/particle_controls.h"

namespace DiroDA {

void RegisterDormantFrameworkComponents() {
    ComponentRegistry::Add<AutoDeActiveDelayTime, MessengerHelper>();
    ComponentRegistry::Add<ParticleScaleComp, ParticleSystemClipper, RunByRealTimeForParticale>();
}

} // namespace DiroDA
