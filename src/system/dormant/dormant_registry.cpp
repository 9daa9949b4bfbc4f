/*
 * Makes the dormant types known by class: those based on Component go to ComponentRegistry, and
 * the two graph actions go to GraphActions. The abstract DummyObjectLink is not registered, only
 * its two concrete forms.
 */
#include "system/dormant/dormant_registry.h"

#include "system/dormant/components/camera_shake.h"
#include "system/dormant/components/destroy_me.h"
#include "system/dormant/components/move_object_to_position.h"
#include "system/dormant/components/object_links.h"

namespace DiroDA {

void RegisterDormantSystemComponents() {
    ComponentRegistry::Add<LinkToDummyObject, LinkByDummyObject, NodeLinkMaster, NodeLinkSlave>();
    ComponentRegistry::Add<CameraShake, destroyMe>();
    engine::GraphActions::Register<CameraShakeByLocalAnimation>();
    engine::GraphActions::Register<MoveObjectToPosition>();
}

} // namespace DiroDA
