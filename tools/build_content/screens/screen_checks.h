// Holds every template against the classes that drive it, and against the texts.
#pragma once

#include "build_content/build.h"

namespace content {

// Refuses a screen or tab that is missing, a screen, tab or widget that lacks a node or control that its class
// declares, and a text key without a text.
void CheckScreens(Build& build);

} // namespace content
