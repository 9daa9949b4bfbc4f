// Where the entities of the running battle are found: data objects and actuators by id, and actuators by the dock on
// which their avatar stands. A beaten enemy keeps both objects, without an avatar, until the battle ends.
#pragma once

#include "battle/entity/entity_const.h"
#include "battle/entity/entity_fwd.h"

namespace DiroDA {

struct EntityDatumWidgetInstRepo {
    static EntityDatumPtr QueryEntityDatumInstInAll(int instId);
    static bool EntityDatumIsExisted(int instId) { return AllEntityEntityDatumInstDict().contains(instId); }
    static void AddEntityDatumInst(const EntityDatumPtr& datumInst);
    static void ReqObsoleteEntryDatumInst(int instId);
    static void Erase();
    static OrderedMap<int, EntityDatumPtr>& AllEntityEntityDatumInstDict();
};

struct EntityActuatorWidgetInstRepo {
    static EntityActuatorPtr ObtainEntityActuatorInst(int instId);
    static void AddEntityActuatorInst(const EntityActuatorPtr& actuator);
    static void ReqObsoleteEntryActuator(int instId);
    // Also sends their avatars back to the depot.
    static void Erase();
    static OrderedMap<int, EntityActuatorPtr>& AllEntityActuatorInstDict();
};

// The docks of the gods are never stored. The enemy's also shows and hides its HP bar.
struct EntityDockRoute {
    static EntityActuatorPtr TryObtainEntryInst(EntryDockPosTag dockTag);
    static void RegisterEntryInstToDock(EntryDockPosTag dockTag, const EntityAvatarPtr& avatarInst);
    static void UnRegisterEntryInstToDock(EntryDockPosTag dockTag, const EntityAvatarPtr& avatarInst);
    static bool IsDepositDockTag(EntryDockPosTag dockTag) { return EntityConstValue::IsCombatDock(dockTag); }
    static void Erase() { EntryDockForwardEntryInstMap().clear(); }
    static OrderedMap<EntryDockPosTag, EntityAvatarPtr>& EntryDockForwardEntryInstMap();
};

} // namespace DiroDA
