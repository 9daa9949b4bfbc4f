#pragma once

#include <string_view>
#include <typeinfo>

#include "player/data/property_data_parcel.h"

namespace DiroDA {

// Finds a member of the current live data by token or by its exact name. Every lookup gives null when there is no such
// member or no live data; the result is good for the current frame only.
struct LocalPlayerPropertyDataKit {
    static PropertyDataParcelBasal* ObtainLocalPlayerPropertyDataMember(PlayerPropertyToken propertyToken);
    static PropertyDataParcelBasal* ObtainLocalPlayerPropertyDataMember(std::string_view propertyTag);
    static const std::type_info* ObtainLocalPlayerPropertyDataMemberType(PlayerPropertyToken propertyToken);

    template <class PropertyParcelT, class KeyT>
    static PropertyParcelT* ObtainLocalPlayerPropertyDataMember(const KeyT& tokenOrTag) {
        return dynamic_cast<PropertyParcelT*>(ObtainLocalPlayerPropertyDataMember(tokenOrTag));
    }
};

} // namespace DiroDA
