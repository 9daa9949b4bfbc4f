// One contact of an attack effect with a hit box, kept by the skill that fired the effect for its graphs to read.
#pragma once

#include "battle/avatar/avatar_components.h"

namespace DiroDA {

struct ContactDmgWdtMsg {
    int MsgId = 0;
    int TgtEntryId = 0;
    Faction TgtEntryCamp = Faction::Unkown;
    // The touched entity is on the caster's side.
    bool IsAlly = false;
    EntityDmgTag TgtEntryDmgTag = EntityDmgTag::Normal;
    Vec3 TgtEntryRootPos{0};
    Vec3 TgtDmgWdtPos{0};
    int AtkEftInstId = 0;
};

} // namespace DiroDA
