/*
 * Keeps an owner's tasks and save-signal monitors in `pending_`, keyed by the token the
 * process-wide queue gave, and hands the queue only a forwarder bound to the delegation. When the
 * queue calls the forwarder, it takes the callback out of the map by its token and runs it under a
 * guard. Cancelling and disposing take the entry out of the map first and then withdraw the
 * forwarder from the queue. The forwarder holds a plain pointer to the delegation, so none may
 * stay queued once the delegation is gone.
 */
#include "player/queue/property_op_delegations.h"

#include "player/queue/property_data_operation_actuator.h"

namespace DiroDA {
namespace {

using Actuator = PropertyDataOperationActuator;
using TaskDelegation = PropertyDataOperationTaskDelegation;
using MonitorDelegation = PropertyDataOperationSaveArchiveSignalMonitorTaskDelegation;

// Callers pass `__func__` as the operation, so a line begins, for example,
// `[PropertyDataOperationTaskDelegation.ReqCancelPropertyOperationTask Error]`.
void TaskError(std::string_view operation, std::string_view details) {
    Log::Error("[PropertyDataOperationTaskDelegation.{0} Error]{1}", operation, details);
}

void MonitorError(std::string_view operation, std::string_view details) {
    Log::Error("[PropertyDataOperationSaveArchiveSignalMonitorTaskDelegation.{0} Error]{1}", operation, details);
}

} // namespace

int TaskDelegation::ReqRegisterPlayerPropertyOperationTask(PropertyOpTask opTask, Arg opTaskArg,
                                                           OpResultAction opTaskResultAction, std::string opTaskNote) {
    // Must be caught here: the queue gets the bound forwarder, which is never null, so its own
    // null check would let an empty task through.
    if (!opTask) {
        TaskError(__func__, "[OpAction Is Null]");
        return InvalidToken;
    }
    // The argument and the note are copied, not moved, because the error line below still needs
    // them.
    const int token = Actuator::ReqRegisterPlayerPropertyOperationTask(
        std::bind_front(&TaskDelegation::PropertyOpTaskForwarder, this), opTaskArg, std::move(opTaskResultAction),
        opTaskNote);
    if (token == InvalidToken) {
        TaskError(__func__, Format("[PropertyDataOperationActuator Report Error][OpArg: {0} ][OpNote: {1} ]",
                                   OpArgText(opTaskArg), opTaskNote));
        return InvalidToken;
    }
    // Registering only queues the forwarder and never runs it inside the call above, so the entry
    // is in place before the forwarder looks for it.
    pending_.emplace(token, std::move(opTask));
    return token;
}

// Reaches the queue only for a token that still waits here. A task's entry leaves the map as it
// starts, so a token cancelled during or after its run ends in the last branch.
void TaskDelegation::ReqCancelPropertyOperationTask(int opTaskToken) {
    if (opTaskToken == InvalidToken)
        TaskError(__func__, Format("[OpTaskToken Invalid][OpTaskToken: {0} ]", opTaskToken));
    else if (const auto entry = pending_.extract(opTaskToken))
        Actuator::ReqCancelPropertyOperationTask(opTaskToken);
    else
        TaskError(__func__, Format("[OpTaskToken NOT In Repo][OpTaskToken: {0} ]", opTaskToken));
}

void TaskDelegation::Dispose() {
    // The map is emptied before the first cancel. Cancelling destroys callbacks, and one that
    // calls back into this delegation then works on an empty `pending_`, not on the map being
    // walked.
    for (const auto& [token, task] : std::exchange(pending_, {}))
        Actuator::ReqCancelPropertyOperationTask(token);
}

void TaskDelegation::PropertyOpTaskForwarder(LocalPlayerPropertyData& propertyData, int opTaskToken,
                                             const Arg& opTaskArg, const OpResultAction& opTaskResultAction,
                                             const std::string& opTaskNote) {
    // The task may destroy this delegation: no member is touched after it.
    const auto entry = pending_.extract(opTaskToken);
    if (!entry) {
        TaskError(__func__, Format("[OpTaskToken NOT In Repo][OpTaskToken: {0} ][OpArg: {1} ][OpNote: {2} ]",
                                   opTaskToken, OpArgText(opTaskArg), opTaskNote));
    } else if (!Guard([&] { entry.mapped()(propertyData, opTaskToken, opTaskArg, opTaskResultAction, opTaskNote); })) {
        // Built from the parameters alone, which belong to the queue's parcel and outlive a
        // delegation destroyed by its own task.
        Log::Error("[PropertyOpTaskDelegation Invoke Property Operation Action Has Exception]"
                   "[OpTaskToken: {0} ][OpTaskArg: {1} ][OpNote: {2} ]",
                   opTaskToken, OpArgText(opTaskArg), opTaskNote);
    }
}

int MonitorDelegation::ReqRegisterOpSaveArchiveSignalMonitorTask(int opTaskTokenBeMonitor,
                                                                 OpSaveArchiveSignalMonitorTask monitorTask,
                                                                 Arg monitorTaskArg, OpResultAction taskResultAction) {
    // As with tasks, the bound forwarder would hide a null monitor from the queue's check.
    if (!monitorTask) {
        MonitorError(__func__, "[MonitorTask Is Null]");
        return InvalidToken;
    }
    const int token = Actuator::ReqRegisterOpSaveArchiveSignalMonitorTask(
        opTaskTokenBeMonitor, std::bind_front(&MonitorDelegation::OpSaveArchiveSignalMonitorTaskForwarder, this),
        monitorTaskArg, std::move(taskResultAction));
    // Besides a bad token, the queue refuses a watched task that neither waits nor has run in the
    // current cycle. Nothing has been added to `pending_` by then, so there is nothing to undo.
    if (token == InvalidToken) {
        MonitorError(__func__,
                     Format("[PropertyDataOperationActuator Report Error][OpTaskBeMonitor: {0} ][TaskArg: {1} ]",
                            opTaskTokenBeMonitor, OpArgText(monitorTaskArg)));
        return InvalidToken;
    }
    pending_.emplace(token, std::move(monitorTask));
    return token;
}

void MonitorDelegation::ReqCancelOpSaveArchiveSignalMonitorTask(int monitorToken) {
    if (monitorToken == InvalidToken)
        MonitorError(__func__, Format("[TaskToken Invalid][TaskToken: {0} ]", monitorToken));
    else if (const auto entry = pending_.extract(monitorToken))
        Actuator::ReqCancelOpSaveArchiveSignalMonitorTask(monitorToken);
    else
        MonitorError(__func__, Format("[TaskToken NOT In Repo][TaskToken: {0} ]", monitorToken));
}

void MonitorDelegation::Dispose() {
    // Emptied first for the same reason as the tasks' map: destroying a monitor may lead back
    // here.
    for (const auto& [token, task] : std::exchange(pending_, {}))
        Actuator::ReqCancelOpSaveArchiveSignalMonitorTask(token);
}

void MonitorDelegation::OpSaveArchiveSignalMonitorTaskForwarder(int monitorToken, int opTaskTokenBeMonitor,
                                                                LocalPlayerPropertyData& propertyData,
                                                                const Arg& monitorTaskArg,
                                                                const OpResultAction& taskResultAction) {
    // Taken out before the run, so the monitor no longer counts as waiting while it runs, and its
    // callback lives on in this local even if the monitor destroys the delegation.
    const auto entry = pending_.extract(monitorToken);
    if (!entry) {
        const std::string tokenField = Format("[MonitorTaskToken: {0} ]", monitorToken);
        MonitorError(__func__, Format("[MonitorTaskToken NOT In Repo]{0}{1}[OpTaskTokenBeMonitor: {2} ][TaskArg: {3} ]",
                                      tokenField, pending_.empty() ? std::string() : tokenField, opTaskTokenBeMonitor,
                                      OpArgText(monitorTaskArg)));
    } else if (!Guard([&] {
                   entry.mapped()(monitorToken, opTaskTokenBeMonitor, propertyData, monitorTaskArg, taskResultAction);
               })) {
        Log::Error("[OpSaveArchiveSignalMonitorTaskDelegation Invoke Op Save Archive Signal MonitorTask Has Exception]"
                   "[MonitorTaskToken: {0} ][OpTaskTokenBeMonitor: {1} ][MonitorTaskArg: {2} ]",
                   monitorToken, opTaskTokenBeMonitor, OpArgText(monitorTaskArg));
    }
}

} // namespace DiroDA
