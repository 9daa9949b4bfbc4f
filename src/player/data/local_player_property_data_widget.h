#pragma once

#include <functional>
#include <memory>
#include <string>

#include "player/data/local_player_property_data.h"

namespace DiroDA {

// Holds the live player data and is the one way to reach it. The object is replaced in every save cycle, so fetch it
// anew each time; change it only inside a property-operation task, or the next cycle discards the change.
class LocalPlayerPropertyDataWidget {
public:
    static constexpr int InvalidToken = 0;
    static inline bool ForceSaveToArchiveTag = false;

    // Null before the first login.
    static std::shared_ptr<LocalPlayerPropertyData> Property();
    // Throws before the first login.
    static LocalPlayerPropertyData& RequireProperty();
    // Disposes the previous object. Monitors and pending signals carry over, and nobody is notified.
    static void ReqTransferLocalPlayerPropertyToAdmin(std::shared_ptr<LocalPlayerPropertyData> propertyData);
    static void Dispose();
    static void InvokeDataDispose(LocalPlayerPropertyData* propertyData);
    static void MarkForceSaveToArchiveTag() { ForceSaveToArchiveTag = true; }
    static void UnMarkForceSaveToArchiveTag() { ForceSaveToArchiveTag = false; }

    // These ask the live object; without one they do nothing and answer false, 0 or the empty text.
    static void ReqTryNotify();
    static void ReqEnforceNotify();
    static bool HasModifySignal();
    static bool HasModifySignal(PlayerPropertyToken token);
    static bool HasModifySignal(const PropertyTokenSet& tokenSet);
    static int QueryMonitorCount(PlayerPropertyToken propertyToken);
    static std::string QueryMonitorMsg(PlayerPropertyToken propertyToken);
    // Writes one error line for each member that still has monitors.
    static void SnapShotMonitorAndWarningLeak();

    // Idle: between cycles, with no task and no save-signal monitor waiting.
    static bool PropertyTaskActuatorIsIdle();
    static bool PropertyTaskActuatorIsOnWork() { return !PropertyTaskActuatorIsIdle(); }

    // Observers of the data as a whole; only `ReqTryNotifyPlayerPropertyMonitor` calls them.
    static int AddPropertyMonitor(std::function<void(std::shared_ptr<LocalPlayerPropertyData>)> monitor);
    static void RemovePropertyMonitor(int monitorToken);
    static void ReqTryNotifyPlayerPropertyMonitor();

    // Called at the end of every save cycle, whether or not anything changed.
    static int AddPropertyModifySignalMonitor(std::function<void()> monitorAction);
    static void RemovePropertyModifySignalMonitor(int monitorToken);
    static bool HasPropertyModifySignalMonitor();
    static void ReqTryNotifyPropertyModifySignal();
    static void DisposePropertyModifySignalMonitorRepo();
    static int GenPropertyModifySignalToken();
};

} // namespace DiroDA
