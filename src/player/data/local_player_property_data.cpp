/*
 * Turns a property index into its parcel through a switch generated from the property list, and
 * builds the queries, marks and notifications on that one lookup. The parcels pass these calls on
 * to whatever is registered for their token, so this class keeps no signal or monitor of its own.
 * Disposal takes another path and resets the values directly through the same list.
 */
#include "player/data/local_player_property_data.h"

#include <algorithm>

namespace DiroDA {

const MonitoredPropertyParcel* LocalPlayerPropertyData::FindMember(int propertyIdx) const {
    switch (propertyIdx) {
// One case arises for each listed property, so a new entry there is found here without an edit.
// Index 0 (Unknown) and MAX get no case and end in the default.
#define X(name, type)                                                                                                  \
    case static_cast<int>(PlayerPropertyToken::name):                                                                  \
        return &name;
        PLAYER_PROPERTIES(X)
#undef X
    default:
        return nullptr;
    }
}

MonitoredPropertyParcel* LocalPlayerPropertyData::FindMember(int propertyIdx) {
    // `std::as_const` selects the const overload; without it this function would call itself
    // forever. Casting the const away is sound because this object is not const here.
    return const_cast<MonitoredPropertyParcel*>(std::as_const(*this).FindMember(propertyIdx));
}

void LocalPlayerPropertyData::ReqTryNotify() const {
    // The result needs no null check: the index table and the switch cases come from the same
    // list.
    for (const int index : PropertyConst::PropertyTokenIdxRepo)
        FindMember(index)->ReqTryNotify();
}

void LocalPlayerPropertyData::ReqEnforceNotify() const {
    for (const int index : PropertyConst::PropertyTokenIdxRepo)
        FindMember(index)->ReqEnforceNotify();
}

bool LocalPlayerPropertyData::HasModifySignal() const {
    return std::ranges::any_of(PropertyConst::PropertyTokenIdxRepo,
                               [this](int index) { return HasModifySignal(index); });
}

bool LocalPlayerPropertyData::HasModifySignal(int propertyIdx) const {
    const auto* member = FindMember(propertyIdx);
    return member && member->HasModifySignal();
}

void LocalPlayerPropertyData::MarkModifySignal(int propertyIdx) {
    if (auto* member = FindMember(propertyIdx))
        member->MarkModSignal();
}

int LocalPlayerPropertyData::QueryMonitorCount(PlayerPropertyToken propertyToken) const {
    const auto* member = FindMember(static_cast<int>(propertyToken));
    return member ? member->QueryMonitorCount() : 0;
}

std::string LocalPlayerPropertyData::QueryMonitorMsg(PlayerPropertyToken propertyToken) const {
    const auto* member = FindMember(static_cast<int>(propertyToken));
    return member ? member->QueryMonitorMsg() : std::string();
}

void LocalPlayerPropertyData::Dispose() {
    // `PROPERTYVERSION` is not in the property list, so it keeps its number.
    ReleasePropertyValues(*this);
}

} // namespace DiroDA
