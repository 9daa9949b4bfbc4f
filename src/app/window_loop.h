// Plays the game in a window, by the real clock and with the machine's speakers.
#pragma once

namespace DiroDA {

class GameRun;

// Returns when the game has quit. Throws, with a message for the user, when there is no display.
void PlayInWindow(GameRun& run);

} // namespace DiroDA
