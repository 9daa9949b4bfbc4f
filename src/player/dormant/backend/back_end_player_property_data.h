#pragma once

#include "player/archive/archive_document.h"

// A player's data as a server would hold it. The game itself has no server and never makes one.

namespace DiroDA {

// Unlike a live parcel it keeps its own modify signal, which nothing clears, and has no monitors.
class BackEndParcelSignal : public PropertyDataParcelBasal {
public:
    using PropertyDataParcelBasal::PropertyDataParcelBasal;

    bool PropertyModSignalTag = false;

    void MarkModSignal() { PropertyModSignalTag = true; }
    bool HasModifySignal() const { return PropertyModSignalTag; }
};

template <class DataT>
class BackEndPropertyDataParcel : public BackEndParcelSignal {
public:
    using BackEndParcelSignal::BackEndParcelSignal;

    DataT Value{};

    void ImplicitMod(DataT value) { Value = std::move(value); }

    void Mod(DataT value) {
        ImplicitMod(std::move(value));
        MarkModSignal();
    }
};

class BackEndPlayerPropertyData {
public:
#define X(name, type) BackEndPropertyDataParcel<type> name{PlayerPropertyToken::name};
    PLAYER_PROPERTIES(X)
#undef X
    int PROPERTYVERSION = 0;

    bool HasModifySignal() const;
    // A token or index that names no member has no signal.
    bool HasModifySignal(int propertyIdx) const;
    bool HasModifySignal(PlayerPropertyToken propertyToken) const {
        return HasModifySignal(ToUnderlying(propertyToken));
    }
    void MarkModifySignal(int propertyIdx);
    void MarkModifySignal(PlayerPropertyToken propertyToken) { MarkModifySignal(ToUnderlying(propertyToken)); }
    void Dispose();
};

} // namespace DiroDA
