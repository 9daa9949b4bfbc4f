#include "ui/widgets/widget_registry.h"

#include "ui/framework/nodes/contracts.h"

namespace DiroDA {

void RegisterWidgets() {
    // Items and rewards

    // Pets, equipment and teams

    // Shop and selectors

    // Entries and upgrades
}

} // namespace DiroDA
