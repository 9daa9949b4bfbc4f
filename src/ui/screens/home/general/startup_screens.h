// The screens of the start-up, which show their templates and have no logic of their own.
#pragma once

#include "ui/framework/screens/screen.h"

namespace DiroDA {

// Covers the picture while the systems are initialised.
class UIViewContext_SystemStartup : public UiScreen<UIViewContext_SystemStartup> {};

// Kept ready for the update module, which has nothing to show yet and does not register it. It leaves its root as the
// template has it.
class UIViewContext_Update : public UiScreen<UIViewContext_Update> {
    void onOpen(const UiArgs&) override {}
};

} // namespace DiroDA
