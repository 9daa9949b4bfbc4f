// The game starts only once in a process, so its benchmark runs this program again for every sample.
#pragma once

#include <string_view>

namespace DiroDA {

inline constexpr std::string_view OneStartOption = "--time-one-start";

// Starts the game on an empty data folder and prints the seconds from its first frame to the open login screen.
int PrintTimeOfOneStart();

} // namespace DiroDA
