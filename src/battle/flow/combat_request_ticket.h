// The request for one battle: which stage to fight and who takes part on the player's side. The enemies come from the
// stage's row.
#pragma once

#include "data/rows/combat_entry_info.h"

#include <memory>

namespace DiroDA {

// MAX stands for the main line. There is no battle for the pet dungeon.
ENGINE_ENUM(DungeonSchemeTag, int32_t, Gold, Pet, MAX);

struct CombatRequestTicket {
    DungeonSchemeTag DungeonScheme = DungeonSchemeTag::MAX;
    int CombatStageMainTag = 1;
    // In the gold dungeon, the level.
    int CombatStageSubTag = 1;
    int CombatDifficultyTag = 1;
    // Created in this order.
    std::vector<CombatEntryInfo> CombatEntryInfoSet;
};

using CombatTicketPtr = std::shared_ptr<CombatRequestTicket>;

} // namespace DiroDA
