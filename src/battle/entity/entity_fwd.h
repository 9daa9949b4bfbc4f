// A combatant is three objects with one id: its numbers, its behaviour and its figure. The registries and the actuator
// own them; whoever calls into one keeps a pointer for the length of the call. A lookup that finds nothing gives null.
#pragma once

#include <memory>

namespace DiroDA {

class EntityDatumWidget;
class EntityActuatorWidgetBasal;
class EntityAvatarWidgetBasal;

using EntityDatumPtr = std::shared_ptr<EntityDatumWidget>;
using EntityActuatorPtr = std::shared_ptr<EntityActuatorWidgetBasal>;
using EntityAvatarPtr = std::shared_ptr<EntityAvatarWidgetBasal>;

} // namespace DiroDA
