#pragma once

namespace DiroDA {

// The components of the board and the HUD that templates may name, and the HUD's widget handles.
void RegisterBoardComponents();

} // namespace DiroDA
