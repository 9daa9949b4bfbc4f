// Plays a battle as a hand does. It sees the links, but not the moments in which the board drops a tap: it taps a
// little after it has chosen, and again when it notices that the block is still there.
#pragma once

#include "battle/board/sand_table_block.h"
#include "playtest/driver.h"
#include "playtest/nodes.h"

namespace playtest {

struct TapCount {
    int made = 0;
    int lost = 0;
};

// The link to tap on the way to one of that length: that one, or else the shortest when the row is full. Null when
// there is none, between waves, and while the row closes up after a tap.
DiroDA::SandTableBlockLinkPtr LinkTowards(int length);
engine::SceneObject& NodeOf(DiroDA::SandTableBlock& block);
void TapBlock(Driver& driver, DiroDA::SandTableBlock& block);

// Until the result screen opens. Adds its taps to `taps`.
void FightByHand(Driver& driver, int linkLength, double secondsBetweenLinks, TapCount& taps);

} // namespace playtest
