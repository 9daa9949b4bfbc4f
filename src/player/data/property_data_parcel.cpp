/*
 * Connects a parcel to the monitors and the modify signal kept for its token in a shared
 * repository. Each call looks the widget up anew, so a parcel in freshly installed data finds the
 * registrations made through its predecessor. A missing widget counts as nobody watching: marks
 * are dropped and queries answer false, 0 or empty text.
 */
#include "player/data/property_data_parcel.h"

#include "player/monitors/property_data_monitor_widget.h"

namespace DiroDA {

using Repo = PropertyDataMonitorWidgetRepo;

void MonitoredPropertyParcel::MarkModSignal() {
    if (const auto widget = Repo::GetDataMonitorWidget(PropertyToken()))
        widget->MarkModSignal();
}

bool MonitoredPropertyParcel::HasModifySignal() const {
    const auto widget = Repo::GetDataMonitorWidget(PropertyToken());
    return widget && widget->HasModifySignal();
}

int MonitoredPropertyParcel::AddParcelMonitor(Monitor monitorAction) {
    if (!monitorAction) {
        Log::Error("[Notify Property Data Add Monitor Has Error][Monitor Action Is NULL]"
                   "[PropertyToken: {0} ][PropertyT: {1} ]",
                   PropertyToken(), ValueTypeName());
        return InvalidToken;
    }
    // Registration uses `AcquireDataMonitorWidget`, where marking and querying use
    // `GetDataMonitorWidget`. It may still yield null, and the caller then gets `InvalidToken`.
    const auto widget = Repo::AcquireDataMonitorWidget(PropertyToken());
    return widget ? widget->AddDataMonitor(std::move(monitorAction)) : InvalidToken;
}

void MonitoredPropertyParcel::RemovePropertyMonitor(int monitorToken) {
    Repo::RemoveDataMonitor(PropertyToken(), monitorToken);
}

int MonitoredPropertyParcel::QueryMonitorCount() const {
    const auto widget = Repo::GetDataMonitorWidget(PropertyToken());
    return widget ? widget->QueryMonitorCount() : 0;
}

std::string MonitoredPropertyParcel::QueryMonitorMsg() const {
    const auto widget = Repo::GetDataMonitorWidget(PropertyToken());
    return widget ? widget->QueryMonitorMsg() : std::string();
}

void MonitoredPropertyParcel::ReqTryNotify() const {
    // Notifying does not clear the signal in this method.
    if (HasModifySignal())
        ReqEnforceNotify();
}

void MonitoredPropertyParcel::ReqEnforceNotify() const {
    // Passing this parcel lets the monitors read the value of the object being notified, not of
    // the one they were registered through.
    if (const auto widget = Repo::GetDataMonitorWidget(PropertyToken()))
        widget->DoNotifyMonitor(*this);
}

} // namespace DiroDA
