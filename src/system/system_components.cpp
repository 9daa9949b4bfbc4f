/*
 * Enters the system library's component types in the component registry and two further types in
 * the engine's separate registry of graph actions. Both lists are template arguments, fixed at
 * compile time.
 */
#include "system/system_components.h"

#include "system/boot/game_boot_up.h"
#include "system/objects/object_links.h"
#include "system/shell/shell_components.h"
#include "system/sound/sound_event_assistant.h"

namespace DiroDA {

void RegisterSystemComponents() {
    ComponentRegistry::Add<GameBootUp, BootUpSceneBgAssistant, SoundEventAssistant, LinkToDummyObject,
                           LinkByDummyObject, NodeLinkMaster, NodeLinkSlave>();
    ComponentRegistry::Add<CameraShake, destroyMe>();
    engine::GraphActions::Register<CameraShakeByLocalAnimation>();
    engine::GraphActions::Register<MoveObjectToPosition>();
}

} // namespace DiroDA
