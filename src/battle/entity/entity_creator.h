// Makes a combatant from its entry record: the data object, then the actuator, then the avatar. What is refused is
// logged and gives null.
#pragma once

#include "battle/entity/entity_fwd.h"
#include "data/rows/combat_entry_info.h"

namespace DiroDA {

struct EntityWidgetInstCreator {
    static void ReqCreateEntityWidgetInst(const CombatEntryInfo& entry);
};

// For an id that is taken, these two log it and give the object that has it.
struct EntityDatumWidgetCreator {
    static EntityDatumPtr CreateEntityDatumInst(const CombatEntryInfo& entry);
};

struct EntityActuatorWidgetCreator {
    static EntityActuatorPtr ReqCreateEntityActuatorInst(int instId);
};

} // namespace DiroDA
