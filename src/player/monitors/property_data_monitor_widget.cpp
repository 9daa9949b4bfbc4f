/*
 * Keeps one monitor widget for each watched member of the player data, in an array indexed by
 * property token. A widget is created when first acquired and dropped when its last monitor is
 * removed. Notifying clears the modify signal and passes the parcel to the table of callbacks.
 */
#include "player/monitors/property_data_monitor_widget.h"

#include "framework/foundation/token.h"

namespace DiroDA {
namespace {

using WidgetPtr = std::shared_ptr<PropertyDataMonitorWidget>;

// Gives the address of the slot, so callers can fill or reset it. Null means that the token names
// no member; a slot that holds null means that the member has no widget.
WidgetPtr* FindSlot(PlayerPropertyToken propertyToken) {
    // Never destroyed, so that an assistant may still unregister while the process exits.
    static auto& slots = *new std::array<WidgetPtr, PropertyConst::PropertyMax>;
    const int index = static_cast<int>(propertyToken);
    return PropertyConst::NamesMember(index) ? &slots[index] : nullptr;
}

} // namespace

// One generator for all tables, so a token also differs between members.
int PropertyDataMonitorTokenGenKit::GenToken() {
    return TokenSingletonGenKitWidget<PropertyDataMonitorTokenGenKit>::GenToken();
}

// Two monitors with the tokens 5 and 9 give "[Monitor: 2 ][Id: 5 ][Id: 9 ]".
std::string PropertyDataMonitorWidget::QueryMonitorMsg() const {
    if (!HasDataMonitor())
        return "NULL";
    std::string message = Format("[Monitor: {0} ]", QueryMonitorCount());
    for (const int token : monitors_.Tokens())
        message += Format("[Id: {0} ]", token);
    return message;
}

void PropertyDataMonitorWidget::DoNotifyMonitor(const MonitoredPropertyParcel& parcel) {
    // Cleared before the calls, so a signal that a callback sets during the pass is still there
    // afterwards.
    modifySignal_ = false;
    const auto reportFailure = [&parcel](int token) {
        Log::Error(
            "[Notify Property Data Monitor Has Exception][MonitorToken: {0} ][PropertyToken: {1} ][PropertyT: {2} ]",
            token, parcel.PropertyToken(), parcel.ValueTypeName());
    };
    monitors_.Notify(reportFailure, parcel);
}

WidgetPtr PropertyDataMonitorWidgetRepo::GetDataMonitorWidget(PlayerPropertyToken propertyToken) {
    const WidgetPtr* slot = FindSlot(propertyToken);
    return slot ? *slot : nullptr;
}

WidgetPtr PropertyDataMonitorWidgetRepo::AcquireDataMonitorWidget(PlayerPropertyToken propertyToken) {
    WidgetPtr* slot = FindSlot(propertyToken);
    if (slot && !*slot)
        *slot = std::make_shared<PropertyDataMonitorWidget>();
    return slot ? *slot : nullptr;
}

void PropertyDataMonitorWidgetRepo::RemoveDataMonitor(PlayerPropertyToken propertyToken, int monitorToken) {
    // This reference keeps the widget alive during the removal, even if the destruction of a
    // callback removes further monitors and empties the slot.
    const WidgetPtr widget = GetDataMonitorWidget(propertyToken);
    if (!widget)
        return;
    widget->RemoveDataMonitor(monitorToken);
    if (!widget->HasDataMonitor())
        FindSlot(propertyToken)->reset();
}

} // namespace DiroDA
