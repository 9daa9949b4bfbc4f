// A screen that is kept ready for the update module, which has nothing to show yet and does not register it. It leaves
// its root as the template has it.
#pragma once

#include "ui/screen_bases/screen.h"

namespace DiroDA {

class UIViewContext_Update : public UiScreen<UIViewContext_Update> {
    void onOpen(const UiArgs&) override {}
};

} // namespace DiroDA
