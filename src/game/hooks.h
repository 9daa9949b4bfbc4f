// A few calls point from a lower library to a higher one. Each goes through a hook that the lower one declares, and
// this is the one place that fills them.
#pragma once

namespace DiroDA {

// Before the first scene is loaded.
void InstallGameHooks();

} // namespace DiroDA
