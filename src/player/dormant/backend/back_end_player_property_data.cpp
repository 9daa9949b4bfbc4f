/*
 * Answers and sets the modify signals of the back-end copy of the player data, and converts that
 * copy to and from the JSON document root. Signals are reached by index through a table of member
 * pointers that is rebuilt on each call.
 */
#include "player/dormant/backend/back_end_player_property_data.h"

namespace DiroDA {
namespace {

// In token order, so a member's index is its place plus 1.
template <class DataT>
auto MembersOf(DataT& data) {
    using Signal = std::conditional_t<std::is_const_v<DataT>, const BackEndParcelSignal, BackEndParcelSignal>;
// Members have different value types; the cast to their common signal base gives the array one
// element type.
#define X(name, type) static_cast<Signal*>(&data.name),
    return std::array{PLAYER_PROPERTIES(X)};
#undef X
}

} // namespace

bool BackEndPlayerPropertyData::HasModifySignal() const {
    return std::ranges::any_of(MembersOf(*this), &BackEndParcelSignal::HasModifySignal);
}

bool BackEndPlayerPropertyData::HasModifySignal(int propertyIdx) const {
    // The range test must come first: index 0 would otherwise read place -1. NickName, index 1, is
    // at place 0 and Quest, index 17, at place 16.
    return PropertyConst::NamesMember(propertyIdx) && MembersOf(*this)[propertyIdx - 1]->HasModifySignal();
}

void BackEndPlayerPropertyData::MarkModifySignal(int propertyIdx) {
    if (PropertyConst::NamesMember(propertyIdx))
        MembersOf(*this)[propertyIdx - 1]->MarkModSignal();
}

void BackEndPlayerPropertyData::Dispose() {
    ReleasePropertyValues(*this);
}

PlayerPropertyPackData_Json
PlayerPropertyPackDataJsonKit::PackBackEndPropertyData(const BackEndPlayerPropertyData& data) {
    return Pack(data);
}

std::shared_ptr<BackEndPlayerPropertyData>
PlayerPropertyPackDataJsonKit::UnPackBackEndPropertyData(PlayerPropertyPackData_Json root) {
    // The root is taken by value and moved on, so a caller that still needs its document must pass
    // a copy.
    return UnPack<BackEndPlayerPropertyData>(std::move(root));
}

} // namespace DiroDA
