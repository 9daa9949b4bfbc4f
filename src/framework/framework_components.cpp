#include "framework/framework_components.h"

#include "framework/foundation/layers.h"
#include "framework/kit/scene/small_components.h"

namespace DiroDA {

void RegisterFrameworkComponents() {
    EngineLayerAndTags::DefineProjectLayers();
    ComponentRegistry::Add<AutoDeActiveDelayTime, MessengerHelper, ParticleScaleComp, ParticleSystemClipper,
                           RunByRealTimeForParticale>();
}

} // namespace DiroDA
