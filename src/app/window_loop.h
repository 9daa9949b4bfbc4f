// Plays the game in a window, by the real clock and with the machine's speakers.
#pragma once

namespace DiroDA {

class GameRun;

// Returns when the game has quit and a save in flight has been waited for. A failure, such as there being no display,
// is left in Application::FatalMessage.
void PlayInWindow(GameRun& run);

} // namespace DiroDA
