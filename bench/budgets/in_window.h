// What can only be measured in a real window: start-up, memory, pacing. Each run is a process of its own, a probe,
// which plays the game as the `nivo` program does and says on its standard output how far it has come.
#pragma once

#include <filesystem>

namespace budgets {

class Report;

inline constexpr const char* EmptyProbeOption = "--probe-empty";
inline constexpr const char* NewPlayerProbeOption = "--probe-new-player";
inline constexpr const char* LatePlayerProbeOption = "--probe-late-player";

// Needs an X display without a window manager, for it starts openbox there, and xdotool to minimise the window.
void MeasureInWindow(Report& report);

// All say "ready" when they can be used, and run until they are killed. After that the players say one number a line.
// Of a battle: the longest frame on the way in, the count of frames at its start and at its end, its usual frame, and
// the longest on the way home. Before it the late player says the longest frames in opening each of `Visits` twice.
void ProbeEmptyWindow();
void ProbeNewPlayer(const std::filesystem::path& dataFolder);
void ProbeLatePlayer(const std::filesystem::path& dataFolder);

} // namespace budgets
