// What can only be measured in a real window: start-up, memory, pacing. Each run is a process of its own, a probe,
// which plays the game as the `nivo` program does and says on its standard output how far it has come.
#pragma once

#include <filesystem>

namespace budgets {

class Report;

inline constexpr const char* EmptyProbeOption = "--probe-empty";
inline constexpr const char* GameProbeOption = "--probe-game";

// Needs an X display, and xdotool to put the window away.
void MeasureInWindow(Report& report);

// Both run until they are killed.
void ProbeEmptyWindow();
void ProbeGame(const std::filesystem::path& dataFolder);

} // namespace budgets
