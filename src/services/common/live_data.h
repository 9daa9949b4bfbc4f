// The short way to the live player data for the bodies of the services. A save cycle replaces that data, so nothing
// taken from it by reference may be kept beyond the call.
#pragma once

#include "player/data/local_player_property_data_widget.h"

namespace DiroDA {

inline LocalPlayerPropertyData& LiveData() {
    return LocalPlayerPropertyDataWidget::RequireProperty();
}

} // namespace DiroDA
