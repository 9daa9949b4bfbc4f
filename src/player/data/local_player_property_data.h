#pragma once

#include <string>

#include "player/data/property_data_parcel.h"
#include "player/data/save_records.h"

namespace DiroDA {

// The whole progress of the player, one parcel per property: `data.OwnPets.Value`, `data.Quest.Value->QuestId`.
// The live object is replaced in every save cycle, so keep no pointer into it across frames.
class LocalPlayerPropertyData {
public:
#define X(name, type) FrontEndPropertyDataParcel<type> name{PlayerPropertyToken::name};
    PLAYER_PROPERTIES(X)
#undef X
    int PROPERTYVERSION = 0;

    // Null for a token or index that names no member; the queries below then answer false, 0 or the empty text.
    MonitoredPropertyParcel* FindMember(int propertyIdx);
    const MonitoredPropertyParcel* FindMember(int propertyIdx) const;

    // Both go through the members in token order; the first calls only the monitors of marked members.
    void ReqTryNotify() const;
    void ReqEnforceNotify() const;

    bool HasModifySignal() const;
    bool HasModifySignal(int propertyIdx) const;
    bool HasModifySignal(PlayerPropertyToken propertyToken) const {
        return HasModifySignal(static_cast<int>(propertyToken));
    }
    void MarkModifySignal(int propertyIdx);
    void MarkModifySignal(PlayerPropertyToken propertyToken) { MarkModifySignal(static_cast<int>(propertyToken)); }
    int QueryMonitorCount(PlayerPropertyToken propertyToken) const;
    std::string QueryMonitorMsg(PlayerPropertyToken propertyToken) const;

    // Empties every text, list and record, so that a stale holder fails instead of reading old progress.
    void Dispose();
};

// For any class with one parcel per property. Numbers keep their values.
template <class PlayerT>
void ReleasePropertyValues(PlayerT& player) {
    const auto release = []<class DataT>(DataT& value) {
        if constexpr (!std::is_arithmetic_v<DataT>)
            value = DataT{};
    };
#define X(name, type) release(player.name.Value);
    PLAYER_PROPERTIES(X)
#undef X
}

} // namespace DiroDA
