#pragma once

#include <memory>
#include <string>

#include "player/data/property_data_parcel.h"
#include "player/monitors/monitor_table.h"

namespace DiroDA {

// The change monitors and the modify signal of one member of the player data. A widget exists only while the member
// has a monitor.
class PropertyDataMonitorWidget {
public:
    int AddDataMonitor(MonitoredPropertyParcel::Monitor monitorAction) {
        return monitors_.Add(std::move(monitorAction));
    }
    void RemoveDataMonitor(int monitorToken) { monitors_.Remove(monitorToken); }
    bool HasDataMonitor() const { return monitors_.Count() > 0; }
    int QueryMonitorCount() const { return monitors_.Count(); }
    std::string QueryMonitorMsg() const;

    void MarkModSignal() { modifySignal_ = true; }
    bool HasModifySignal() const { return modifySignal_; }
    // Clears the signal, then calls every monitor.
    void DoNotifyMonitor(const MonitoredPropertyParcel& parcel);

private:
    MonitorTable<const MonitoredPropertyParcel&> monitors_;
    bool modifySignal_ = false;
};

// The widgets by token, for the whole process. A token that names no member has none.
class PropertyDataMonitorWidgetRepo {
public:
    static std::shared_ptr<PropertyDataMonitorWidget> GetDataMonitorWidget(PlayerPropertyToken propertyToken);
    static std::shared_ptr<PropertyDataMonitorWidget> AcquireDataMonitorWidget(PlayerPropertyToken propertyToken);
    // The last monitor takes the widget, and any pending signal, with it.
    static void RemoveDataMonitor(PlayerPropertyToken propertyToken, int monitorToken);
};

} // namespace DiroDA
