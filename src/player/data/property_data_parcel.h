#pragma once

#include <functional>
#include <string>
#include <utility>

#include "player/data/player_property_token.h"

namespace DiroDA {

// Holds one member of a player's data and knows which member that is.
class PropertyDataParcelBasal {
public:
    explicit PropertyDataParcelBasal(PlayerPropertyToken propertyToken) : token_(propertyToken) {}
    virtual ~PropertyDataParcelBasal() = default;

    PlayerPropertyToken PropertyToken() const { return token_; }
    int PropertyTokenIdx() const { return static_cast<int>(token_); }

private:
    PlayerPropertyToken token_;
};

// The part of a live parcel that does not depend on its value type. The modify signal and the monitors belong to the
// member's token, not to the parcel, so they outlive every replacement of the live data.
class MonitoredPropertyParcel : public PropertyDataParcelBasal {
public:
    using Monitor = std::function<void(const MonitoredPropertyParcel&)>;
    using PropertyDataParcelBasal::PropertyDataParcelBasal;

    static constexpr int InvalidToken = 0;

    // Leaves no trace while nobody watches the member.
    void MarkModSignal();
    bool HasModifySignal() const;

    int AddParcelMonitor(Monitor monitorAction);
    void RemovePropertyMonitor(int monitorToken);
    int QueryMonitorCount() const;
    // Empty while nobody watches the member.
    std::string QueryMonitorMsg() const;

    void ReqTryNotify() const;
    void ReqEnforceNotify() const;

    virtual std::string ValueTypeName() const = 0;
};

// One member of the live player data. Writing `Value` raises no signal; `Mod` and `MarkModSignal` do.
template <class DataT>
class FrontEndPropertyDataParcel final : public MonitoredPropertyParcel {
public:
    using ValueMonitor = std::function<void(const DataT&)>;
    using MonitoredPropertyParcel::MonitoredPropertyParcel;

    DataT Value{};

    void Mod(DataT newVal) {
        Value = std::move(newVal);
        MarkModSignal();
    }

    void ImplicitMod(DataT newVal) { Value = std::move(newVal); }

    // The write-back of a working copy.
    void Flush(DataT newVal, bool markModSignal) {
        Value = std::move(newVal);
        if (markModSignal)
            MarkModSignal();
    }

    int AddPropertyMonitor(ValueMonitor monitorAction) { return AddParcelMonitor(Adapt(std::move(monitorAction))); }

    // An empty callback stays empty.
    static Monitor Adapt(ValueMonitor monitorAction) {
        if (!monitorAction)
            return nullptr;
        return [action = std::move(monitorAction)](const MonitoredPropertyParcel& parcel) {
            action(dynamic_cast<const FrontEndPropertyDataParcel&>(parcel).Value);
        };
    }

    std::string ValueTypeName() const override { return TypeName<DataT>(); }
};

} // namespace DiroDA
