/*
 * Lets an object watch members of the live player data and remembers the monitor token of each, at
 * most one per member. Adding goes through the parcel of the member, removal through the widget
 * repository. A monitor without a callback of its own just marks the assistant's modify signal.
 * The second assistant does the same for the one signal monitor of the data as a whole.
 */
#include "player/monitors/property_monitor_assistant.h"

#include "player/data/local_player_property_data_widget.h"
#include "player/monitors/property_data_monitor_widget.h"

namespace DiroDA {

void PropertyMonitorAssistant::ReqMonitorProperty(const PropertyTokenSet& tokenSet) {
    for (const PlayerPropertyToken token : tokenSet)
        TryMonitorProperty(token);
}

// Defines one typed method for each player property. A member called `Foo` gets `AddMonitorToFoo`,
// whose callback takes the value type; `Adapt` turns it into the common callback on parcels.
#define X(name, type)                                                                                                  \
    int PropertyMonitorAssistant::AddMonitorTo##name(std::function<void(const type&)> monitorFunc) {                   \
        return TryAddMonitorToProperty(PlayerPropertyToken::name,                                                      \
                                       FrontEndPropertyDataParcel<type>::Adapt(std::move(monitorFunc)));               \
    }
PLAYER_PROPERTIES(X)
#undef X

int PropertyMonitorAssistant::TryAddMonitorToProperty(PlayerPropertyToken propertyToken,
                                                      MonitoredPropertyParcel::Monitor monitorFunc) {
    // The index may be out of range until `FindMember` has accepted it, so `monitorTokens_` is
    // read only after the parcel check. Without live data nothing is registered and the result is
    // `InvalidToken`.
    const int index = static_cast<int>(propertyToken);
    const auto data = LocalPlayerPropertyDataWidget::Property();
    MonitoredPropertyParcel* parcel = data ? data->FindMember(index) : nullptr;
    if (!parcel)
        return InvalidToken;
    // The first monitor stays: the new callback is dropped and the caller gets the existing token.
    if (monitorTokens_[index] != InvalidToken) {
        Log::Error("[Add Property Monitor Exception][Property Monitor Is Existed][Token: {0} ]", propertyToken);
        return monitorTokens_[index];
    }
    // The callback captures `this`, so the monitor must be removed before the assistant is
    // destroyed.
    if (!monitorFunc)
        monitorFunc = [this](const MonitoredPropertyParcel&) { MarkModifySignal(); };
    monitorTokens_[index] = parcel->AddParcelMonitor(std::move(monitorFunc));
    return monitorTokens_[index];
}

void PropertyMonitorAssistant::TryRemoveMonitorFromProperty(PlayerPropertyToken propertyToken) {
    if (IsMonitorTgtProperty(propertyToken)) {
        // The field is cleared before the repository is called, so a nested removal, set off by
        // the destruction of the callback, finds nothing left to remove here.
        const int monitorToken = std::exchange(monitorTokens_[static_cast<int>(propertyToken)], InvalidToken);
        PropertyDataMonitorWidgetRepo::RemoveDataMonitor(propertyToken, monitorToken);
    }
}

// Goes through the whole token list, as the removal skips members that are not watched.
void PropertyMonitorAssistant::RemoveAllPropertyMonitor() {
    for (const PlayerPropertyToken token : PropertyConst::PropertyTokenRepo)
        TryRemoveMonitorFromProperty(token);
}

// Reads the signals of the watched members, not the assistant's own mark. With no watched member
// the result is false.
bool PropertyMonitorAssistant::PropertyActuatorHasModifySignal() const {
    return std::ranges::any_of(PropertyConst::PropertyTokenRepo, [this](PlayerPropertyToken token) {
        return IsMonitorTgtProperty(token) && LocalPlayerPropertyDataWidget::HasModifySignal(token);
    });
}

int PropertyMonitorAssistant::QueryMonitorToken(PlayerPropertyToken propertyToken) const {
    const int index = static_cast<int>(propertyToken);
    // The range check comes first, so a token that names no member gives `InvalidToken` instead of
    // a read outside the array.
    return PropertyConst::NamesMember(index) ? monitorTokens_[index] : InvalidToken;
}

int PropertyModifySignalMonitorAssistant::TryAddMonitorToProperty() {
    if (monitorToken_ != InvalidToken) {
        Log::Error("[Add PropertyModifySignalMonitor Exception][PropertyModifySignalMonitor Is Existed]");
        return monitorToken_;
    }
    // Here too the callback refers to this object, which must stay alive until the monitor is
    // removed.
    monitorToken_ = LocalPlayerPropertyDataWidget::AddPropertyModifySignalMonitor([this] { MarkModifySignal(); });
    return monitorToken_;
}

void PropertyModifySignalMonitorAssistant::TryRemoveMonitorFromProperty() {
    // Resets the field in the same step, after which `TryAddMonitorToProperty` can register anew.
    LocalPlayerPropertyDataWidget::RemovePropertyModifySignalMonitor(std::exchange(monitorToken_, InvalidToken));
}

} // namespace DiroDA
