// The screen of the start-up, which shows its template and has no logic of its own.
#pragma once

#include "ui/screen_bases/screen.h"

namespace DiroDA {

// Covers the picture while the systems are initialised.
class UIViewContext_SystemStartup : public UiScreen<UIViewContext_SystemStartup> {};

} // namespace DiroDA
