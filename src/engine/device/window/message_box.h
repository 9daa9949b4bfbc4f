// A last word for the player who started the game from a desktop and sees no terminal.
#pragma once

#include <string>
#include <string_view>

namespace engine {

// Returns at once: the box belongs to a process of its own and outlives the game, so no script ever waits for a click.
// Without a display nothing happens. Call it when the window has gone and the other threads are at rest.
void LeaveMessageBox(const std::string& title, std::string_view message);

} // namespace engine
