// Builds the ticket for a battle from the player's progress, team and equipment. The hero always fights with the first
// row of his attribute tables: his upgrades act on the pets.
#pragma once

#include "battle/flow/combat_request_ticket.h"

namespace DiroDA {

struct CombatTicketBuilder {
    // Who stands on one dock: the hero's skin or a pet.
    struct EntryInfo {
        int Id = 0;
        int Level = 1;
    };

    // The next main stage for MAX, or that level of the gold dungeon. Null when there is no such battle, and, after an
    // error line, when the tables lack a row.
    static CombatTicketPtr GenRequestTicket(DungeonSchemeTag scheme, int stageLevel);
    // Throws when the tables lack a row.
    static CombatEntryInfo GenCombatEntryInfo(EntryInfo entry, EntryDockPosTag dock);
};

} // namespace DiroDA
