/*
 * Keeps one process-wide pointer to the live player data and, beside it, two independent sets of
 * observers. Queries and per-member notifications go from the pointer to the live object and on to
 * its parcels. Replacing the data first detaches and empties the old object, then installs the new
 * one; telling the observers is a separate call that the caller must make. Nothing here takes a
 * lock, so the calls rely on their callers for any ordering between threads.
 */
#include "player/data/local_player_property_data_widget.h"

#include <algorithm>

#include "framework/core/ent_monitor.h"
#include "player/monitors/monitor_table.h"
#include "player/queue/property_data_operation_actuator.h"

namespace DiroDA {
namespace {

using DataPtr = std::shared_ptr<LocalPlayerPropertyData>;

// The observers sit next to the data pointer and not inside the data, which is why a transfer or
// `Dispose` leaves their registrations in place.
struct HolderState {
    DataPtr current;
    EntMonitorBaseWidgetT1<DataPtr> dataMonitors;
    MonitorTable<> modifySignalMonitors;
};

// Never destroyed, so that an assistant may still unregister while the process exits.
HolderState& State() {
    // The reference is bound to a heap object on the first call, and no destructor runs for it at
    // exit.
    static auto& state = *new HolderState;
    return state;
}

} // namespace

DataPtr LocalPlayerPropertyDataWidget::Property() {
    return State().current;
}

LocalPlayerPropertyData& LocalPlayerPropertyDataWidget::RequireProperty() {
    // The reference does not share ownership: after the next transfer or `Dispose` it may dangle.
    // Hold the pointer from `Property` where the object must outlive such a call.
    return Require(State().current.get());
}

void LocalPlayerPropertyDataWidget::ReqTransferLocalPlayerPropertyToAdmin(DataPtr propertyData) {
    // Handing in the object that is already live must do nothing; otherwise `Dispose` would empty
    // the very data that is about to be installed.
    if (propertyData != State().current) {
        Dispose();
        State().current = std::move(propertyData);
    }
}

void LocalPlayerPropertyDataWidget::Dispose() {
    // The shared pointer is cleared before the values are released, so code that asks for the live
    // data meanwhile gets null and not a half-emptied object. `previous` keeps the object alive
    // until the release is done; other holders still own it afterwards, but see its emptied
    // values.
    const DataPtr previous = std::exchange(State().current, nullptr);
    InvokeDataDispose(previous.get());
}

void LocalPlayerPropertyDataWidget::InvokeDataDispose(LocalPlayerPropertyData* propertyData) {
    if (propertyData)
        propertyData->Dispose();
}

void LocalPlayerPropertyDataWidget::ReqTryNotify() {
    // The local copy keeps this object alive for the whole round, even if a monitor called from it
    // transfers in new data.
    if (const DataPtr data = Property())
        data->ReqTryNotify();
}

void LocalPlayerPropertyDataWidget::ReqEnforceNotify() {
    if (const DataPtr data = Property())
        data->ReqEnforceNotify();
}

bool LocalPlayerPropertyDataWidget::HasModifySignal() {
    return State().current && State().current->HasModifySignal();
}

bool LocalPlayerPropertyDataWidget::HasModifySignal(PlayerPropertyToken token) {
    return State().current && State().current->HasModifySignal(token);
}

bool LocalPlayerPropertyDataWidget::HasModifySignal(const PropertyTokenSet& tokenSet) {
    // An empty set answers false. The lambda's argument is a single token, so the call picks the
    // token overload and does not recurse.
    return std::ranges::any_of(tokenSet, [](PlayerPropertyToken token) { return HasModifySignal(token); });
}

int LocalPlayerPropertyDataWidget::QueryMonitorCount(PlayerPropertyToken propertyToken) {
    return State().current ? State().current->QueryMonitorCount(propertyToken) : 0;
}

std::string LocalPlayerPropertyDataWidget::QueryMonitorMsg(PlayerPropertyToken propertyToken) {
    return State().current ? State().current->QueryMonitorMsg(propertyToken) : std::string();
}

void LocalPlayerPropertyDataWidget::SnapShotMonitorAndWarningLeak() {
    // The counts are asked through the live object, so without one they are all 0 and nothing is
    // logged, even if monitors are still registered.
    for (const PlayerPropertyToken token : PropertyConst::PropertyTokenRepo)
        if (const int count = QueryMonitorCount(token); count > 0)
            Log::Error("[Property Data Monitor NOT NULL][ {0} ][ {1} ]", token, count);
}

bool LocalPlayerPropertyDataWidget::PropertyTaskActuatorIsIdle() {
    using Actuator = PropertyDataOperationActuator;
    // All three conditions are needed: the stage may already be idle while a queued task or a
    // save-signal monitor still waits for the next cycle.
    return Actuator::StageToken() == PropertyOpStageTag::IdleForNextOpTask && !Actuator::HasPropertyOperationTask() &&
           !Actuator::HasSaveArchiveSignalMonitorTask();
}

int LocalPlayerPropertyDataWidget::AddPropertyMonitor(std::function<void(DataPtr)> monitor) {
    // An empty callback is turned away with `InvalidToken` and, unlike in
    // `AddPropertyModifySignalMonitor`, without a log line.
    return monitor ? State().dataMonitors.AddEventMonitor(std::move(monitor)) : InvalidToken;
}

void LocalPlayerPropertyDataWidget::RemovePropertyMonitor(int monitorToken) {
    State().dataMonitors.RemoveEventMonitor(monitorToken);
}

void LocalPlayerPropertyDataWidget::ReqTryNotifyPlayerPropertyMonitor() {
    // Observers receive null when there is no live object, so each must be ready for that.
    State().dataMonitors.Notify(Property());
}

int LocalPlayerPropertyDataWidget::AddPropertyModifySignalMonitor(std::function<void()> monitorAction) {
    if (!monitorAction) {
        Log::Error("[Notify Property Data Add Monitor Has Error][Monitor Action Is NULL]");
        return InvalidToken;
    }
    return State().modifySignalMonitors.Add(std::move(monitorAction));
}

void LocalPlayerPropertyDataWidget::RemovePropertyModifySignalMonitor(int monitorToken) {
    State().modifySignalMonitors.Remove(monitorToken);
}

bool LocalPlayerPropertyDataWidget::HasPropertyModifySignalMonitor() {
    return State().modifySignalMonitors.Count() > 0;
}

void LocalPlayerPropertyDataWidget::ReqTryNotifyPropertyModifySignal() {
    State().modifySignalMonitors.Notify(
        [](int token) { Log::Error("[Notify Property Data Monitor Has Exception][MonitorToken: {0} ]", token); });
}

void LocalPlayerPropertyDataWidget::DisposePropertyModifySignalMonitorRepo() {
    State().modifySignalMonitors = {};
}

int LocalPlayerPropertyDataWidget::GenPropertyModifySignalToken() {
    // This only draws a number from the generator; it registers no monitor.
    return PropertyDataMonitorTokenGenKit::GenToken();
}

} // namespace DiroDA
