#pragma once

#include <array>

#include "player/data/property_data_parcel.h"
#include "player/data/save_records.h"

namespace DiroDA {

// Watches a set of player properties for a screen or service and raises a flag when one of them was reported changed.
// The owner lowers the flag after refreshing. Its callbacks point at it, so it cannot move, and it unregisters itself.
class PropertyMonitorAssistant {
public:
    static constexpr int InvalidToken = 0;

    PropertyMonitorAssistant() = default;
    PropertyMonitorAssistant(const PropertyMonitorAssistant&) = delete;
    PropertyMonitorAssistant& operator=(const PropertyMonitorAssistant&) = delete;
    ~PropertyMonitorAssistant() { Dispose(); }

    void ReqMonitorProperty(const PropertyTokenSet& tokenSet);
    void TryMonitorProperty(PlayerPropertyToken propertyToken) { TryAddMonitorToProperty(propertyToken, nullptr); }

    // `AddMonitorToOwnPets(callback)`, `RemoveMonitorFromOwnPets()` and so on for every property. A callback replaces
    // the raising of the flag for that property.
#define X(name, type)                                                                                                  \
    int AddMonitorTo##name(std::function<void(const type&)> monitorFunc = nullptr);                                    \
    void RemoveMonitorFrom##name() { TryRemoveMonitorFromProperty(PlayerPropertyToken::name); }
    PLAYER_PROPERTIES(X)
#undef X

    // Registers nothing, and gives 0, while there is no live data.
    int TryAddMonitorToProperty(PlayerPropertyToken propertyToken, MonitoredPropertyParcel::Monitor monitorFunc);
    void TryRemoveMonitorFromProperty(PlayerPropertyToken propertyToken);
    void RemoveAllPropertyMonitor();
    // The flag keeps its value, and properties may be named again.
    void Dispose() { RemoveAllPropertyMonitor(); }

    void MarkModifySignal() { modified_ = true; }
    void UnMarkModifySignal() { modified_ = false; }
    bool HasModifySignal() const { return modified_; }
    // True from the moment a task marks a watched property until its monitors are notified.
    bool PropertyActuatorHasModifySignal() const;

    bool IsMonitorTgtProperty(PlayerPropertyToken propertyToken) const {
        return QueryMonitorToken(propertyToken) != InvalidToken;
    }
    int QueryMonitorToken(PlayerPropertyToken propertyToken) const;

private:
    std::array<int, PropertyConst::PropertyMax> monitorTokens_{};
    bool modified_ = false;
};

// Raises its flag at the end of every save cycle, from its construction until it is disposed.
class PropertyModifySignalMonitorAssistant {
public:
    static constexpr int InvalidToken = 0;

    PropertyModifySignalMonitorAssistant() { TryAddMonitorToProperty(); }
    PropertyModifySignalMonitorAssistant(const PropertyModifySignalMonitorAssistant&) = delete;
    PropertyModifySignalMonitorAssistant& operator=(const PropertyModifySignalMonitorAssistant&) = delete;
    ~PropertyModifySignalMonitorAssistant() { Dispose(); }

    int TryAddMonitorToProperty();
    void TryRemoveMonitorFromProperty();
    void Dispose() { TryRemoveMonitorFromProperty(); }

    void MarkModifySignal() { modified_ = true; }
    void UnMarkModifySignal() { modified_ = false; }
    bool HasModifySignal() const { return modified_; }
    int PropertyMonitorTokenVal() const { return monitorToken_; }

private:
    int monitorToken_ = InvalidToken;
    bool modified_ = false;
};

} // namespace DiroDA
