/*
 * Looks up a parcel of the live data by token; a name is first turned into its token by a scan of
 * the token list, and the type query reads the class of the parcel found.
 */
#include "player/dormant/local_player_property_data_kit.h"

#include "player/data/local_player_property_data_widget.h"

namespace DiroDA {

PropertyDataParcelBasal*
LocalPlayerPropertyDataKit::ObtainLocalPlayerPropertyDataMember(PlayerPropertyToken propertyToken) {
    const auto data = LocalPlayerPropertyDataWidget::Property();
    return data ? data->FindMember(static_cast<int>(propertyToken)) : nullptr;
}

PropertyDataParcelBasal* LocalPlayerPropertyDataKit::ObtainLocalPlayerPropertyDataMember(std::string_view propertyTag) {
    for (const PlayerPropertyToken token : PropertyConst::PropertyTokenRepo)
        if (EnumName(token) == propertyTag)
            return ObtainLocalPlayerPropertyDataMember(token);
    return nullptr;
}

const std::type_info*
LocalPlayerPropertyDataKit::ObtainLocalPlayerPropertyDataMemberType(PlayerPropertyToken propertyToken) {
    const PropertyDataParcelBasal* member = ObtainLocalPlayerPropertyDataMember(propertyToken);
    // The dereference gives the parcel's actual class, not the base. The type_info itself outlives
    // the frame.
    return member ? &typeid(*member) : nullptr;
}

} // namespace DiroDA
