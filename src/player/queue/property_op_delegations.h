#pragma once

#include <map>

#include "player/queue/property_op_task.h"

namespace DiroDA {

// One owner's view of the process-wide queue: it knows whether any of the owner's tasks still waits, and withdraws them
// when the owner closes. The owner may dispose or destroy it from inside one of its own tasks.
class PropertyDataOperationTaskDelegation {
public:
    static constexpr int InvalidToken = 0;

    PropertyDataOperationTaskDelegation() = default;
    PropertyDataOperationTaskDelegation(const PropertyDataOperationTaskDelegation&) = delete;
    PropertyDataOperationTaskDelegation& operator=(const PropertyDataOperationTaskDelegation&) = delete;
    ~PropertyDataOperationTaskDelegation() { Dispose(); }

    int ReqRegisterPlayerPropertyOperationTask(PropertyOpTask opTask, Arg opTaskArg = {},
                                               OpResultAction opTaskResultAction = nullptr,
                                               std::string opTaskNote = {});
    void ReqCancelPropertyOperationTask(int opTaskToken);
    // A task no longer counts once it has started to run.
    bool HasOpTaskWaitImp() const { return !pending_.empty(); }
    // The delegation may be used again afterwards.
    void Dispose();

private:
    void PropertyOpTaskForwarder(LocalPlayerPropertyData& propertyData, int opTaskToken, const Arg& opTaskArg,
                                 const OpResultAction& opTaskResultAction, const std::string& opTaskNote);

    std::map<int, PropertyOpTask> pending_;
};

// The same for save-signal monitors.
class PropertyDataOperationSaveArchiveSignalMonitorTaskDelegation {
public:
    using Self = PropertyDataOperationSaveArchiveSignalMonitorTaskDelegation;
    static constexpr int InvalidToken = 0;

    PropertyDataOperationSaveArchiveSignalMonitorTaskDelegation() = default;
    PropertyDataOperationSaveArchiveSignalMonitorTaskDelegation(const Self&) = delete;
    Self& operator=(const Self&) = delete;
    ~PropertyDataOperationSaveArchiveSignalMonitorTaskDelegation() { Dispose(); }

    int ReqRegisterOpSaveArchiveSignalMonitorTask(int opTaskTokenBeMonitor, OpSaveArchiveSignalMonitorTask monitorTask,
                                                  Arg monitorTaskArg = {}, OpResultAction taskResultAction = nullptr);
    void ReqCancelOpSaveArchiveSignalMonitorTask(int monitorToken);
    bool HasMonitorTaskWaitImp() const { return !pending_.empty(); }
    void Dispose();

private:
    void OpSaveArchiveSignalMonitorTaskForwarder(int monitorToken, int opTaskTokenBeMonitor,
                                                 LocalPlayerPropertyData& propertyData, const Arg& monitorTaskArg,
                                                 const OpResultAction& taskResultAction);

    std::map<int, OpSaveArchiveSignalMonitorTask> pending_;
};

} // namespace DiroDA
