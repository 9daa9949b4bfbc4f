#pragma once

namespace DiroDA {

// Everything of the battle that templates may name: the field, the avatars, the skills and the board.
void RegisterBattleComponents();

} // namespace DiroDA
