/*
 * Enters three component types, the sound event sender among them, in the component registry.
 */
#include "system/system_registry.h"

#include "system/boot/game_boot_up.h"
#include "system/sound/sound_event_assistant.h"

namespace DiroDA {

void RegisterSystemComponents() {
    ComponentRegistry::Add<GameBootUp, BootUpSceneBgAssistant, SoundEventAssistant>();
}

} // namespace DiroDA
