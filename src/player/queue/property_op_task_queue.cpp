// The bookkeeping half of PropertyDataOperationActuator: waiting tasks, save-signal monitors and the passes over them.

#include <algorithm>
#include <list>
#include <optional>

#include "framework/foundation/token.h"
#include "player/queue/property_data_operation_actuator.h"

namespace DiroDA {
namespace {

using OpActuator = PropertyDataOperationActuator;

// Registration fills this by position, so the order of the fields matters.
struct TaskParcel {
    int token;
    PropertyOpTask task;
    Arg arg;
    OpResultAction resultAction;
    std::string note;
};

// Several monitors may watch the same task. They run in the order in which they were registered.
struct MonitorParcel {
    int token;
    int watchedToken;
    OpSaveArchiveSignalMonitorTask task;
    Arg arg;
    OpResultAction resultAction;
};

struct QueueState {
    std::list<TaskParcel> tasks;
    std::list<MonitorParcel> monitors;
    // Filled as tasks start and cleared after the save signals. While it is not empty, the cycle
    // has something to store.
    std::vector<int> executedTokens;
    // A running task has already left `tasks`, and this lets a cancel still recognise it. It is 0
    // between tasks, and also once the running task has been cancelled.
    int runningToken = OpActuator::InvalidToken;
};

// Never destroyed, so that a delegation may still cancel its tasks while the process exits.
QueueState& Queue() {
    static auto& queue = *new QueueState;
    return queue;
}

// A parcel leaves its list before it is run or destroyed, because either may register or cancel others.
template <class ParcelT>
std::optional<ParcelT> TakeFirst(std::list<ParcelT>& parcels, int ParcelT::* key, int value) {
    // The member pointer chooses the field to match, so one function finds a task or monitor by
    // its own token and a monitor by the task it watches.
    const auto found = std::ranges::find(parcels, value, key);
    if (found == parcels.end())
        return std::nullopt;
    // Moved out first, so `erase` destroys only the moved-from parcel. The callbacks die with the
    // caller's copy, when the list is whole again.
    ParcelT parcel = std::move(*found);
    parcels.erase(found);
    return parcel;
}

} // namespace

std::string OpArgText(const Arg& arg) {
    return arg.HasValue() ? arg.ToString() : "NullArg";
}

// Tasks and monitors draw their tokens from the same source.
int OpActuator::GenToken() {
    return TokenSingletonGenKitWidget<OpActuator>::GenToken();
}

int OpActuator::ReqRegisterPlayerPropertyOperationTask(PropertyOpTask opTask, Arg opTaskArg,
                                                       OpResultAction opTaskResultAction, std::string opTaskNote) {
    if (!opTask) {
        Log::Error("[ReqDoOperationPropertyTask Error][OpTask Is Null]");
        return InvalidToken;
    }
    const int token = GenToken();
    // Appending keeps the oldest first. Nothing runs here, even when the machine is already in its
    // dispatch stage.
    Queue().tasks.push_back(
        {token, std::move(opTask), std::move(opTaskArg), std::move(opTaskResultAction), std::move(opTaskNote)});
    return token;
}

// A waiting task is removed and never runs. A running one cannot be stopped: it stays marked as
// executed, its changes are saved, and only its monitors are withdrawn.
void OpActuator::ReqCancelPropertyOperationTask(int opTaskToken) {
    if (opTaskToken == InvalidToken) {
        Log::Error("[ReqCancelPropertyOperationTask Error][OpTaskToken Invalid]");
        return;
    }
    if (opTaskToken == Queue().runningToken)
        Queue().runningToken = InvalidToken; // a second time it does nothing, as after the run
    else if (!TakeFirst(Queue().tasks, &TaskParcel::token, opTaskToken))
        return;
    // Not reached for a task that has finished, so cancelling it late leaves its monitors to be
    // told of the save.
    ReqCancelEntireOpSaveArchiveSignalMonitorTaskWithTgtOpTaskToken(opTaskToken);
}

int OpActuator::ReqRegisterOpSaveArchiveSignalMonitorTask(int opTaskTokenBeMonitor,
                                                          OpSaveArchiveSignalMonitorTask monitorTask,
                                                          Arg monitorTaskArg, OpResultAction taskResultAction) {
    if (opTaskTokenBeMonitor == InvalidToken) {
        Log::Error("[ReqRegisterOpSaveArchiveSignalMonitorTask Error][Op Task Token Be Monitor Invalid]");
        return InvalidToken;
    }
    if (!monitorTask) {
        Log::Error("[ReqRegisterOpSaveArchiveSignalMonitorTask Error][Save Archive Signal Monitor Task Is Null]");
        return InvalidToken;
    }
    // Monitors are found through the tokens executed in a cycle. One set on a task that ran in an
    // earlier cycle would never be called, so it is refused.
    if (!HasTgtOpTaskToken(opTaskTokenBeMonitor) && !HasTgtOpTaskBeImpSignal(opTaskTokenBeMonitor)) {
        Log::Error("[ReqRegisterOpSaveArchiveSignalMonitorTask Error][Monitor Op Task NOT Exist][MonitorOpTask: {0} ]",
                   opTaskTokenBeMonitor);
        return InvalidToken;
    }
    const int token = GenToken();
    Queue().monitors.push_back(
        {token, opTaskTokenBeMonitor, std::move(monitorTask), std::move(monitorTaskArg), std::move(taskResultAction)});
    return token;
}

void OpActuator::ReqCancelOpSaveArchiveSignalMonitorTask(int opSaveSignalMonitorTaskToken) {
    if (opSaveSignalMonitorTaskToken == InvalidToken) {
        Log::Error("[ReqCancelOpSaveArchiveSignalMonitorTask Error][Token Invalid]");
        return;
    }
    // The parcel taken is destroyed at once, and a token that is not found changes nothing.
    TakeFirst(Queue().monitors, &MonitorParcel::token, opSaveSignalMonitorTaskToken);
}

void OpActuator::ReqCancelEntireOpSaveArchiveSignalMonitorTaskWithTgtOpTaskToken(int opTaskTokenBeMonitor) {
    if (opTaskTokenBeMonitor == InvalidToken) {
        Log::Error(
            "[ReqCancelEntireOpSaveArchiveSignalMonitorTaskWithTgtOpTaskToken Error][OpTaskTokenBeMonitor Invalid]");
        return;
    }
    // Searches from the start each time, because destroying a monitor may register or cancel
    // others, and an iterator kept across that could be left dangling.
    while (TakeFirst(Queue().monitors, &MonitorParcel::watchedToken, opTaskTokenBeMonitor)) {
    }
}

bool OpActuator::HasPropertyOperationTask() {
    return !Queue().tasks.empty();
}

// With an empty list the answer is false even for the running task. That one is marked before it
// starts, so the registration of a monitor still finds it through `HasTgtOpTaskBeImpSignal`.
bool OpActuator::HasTgtOpTaskToken(int opToken) {
    if (opToken == InvalidToken || !HasPropertyOperationTask())
        return false;
    return opToken == Queue().runningToken || std::ranges::count(Queue().tasks, opToken, &TaskParcel::token) > 0;
}

bool OpActuator::HasSaveArchiveSignalMonitorTask() {
    return !Queue().monitors.empty();
}

bool OpActuator::HasOpTaskBeImpSignal() {
    return !Queue().executedTokens.empty();
}

bool OpActuator::HasTgtOpTaskBeImpSignal(int opToken) {
    return std::ranges::count(Queue().executedTokens, opToken) > 0;
}

void OpActuator::MarkPropertyOpTaskBeImpSignal(int opToken) {
    // Keeps 0 out of the list, so asking whether the invalid token was executed gives false.
    if (opToken != InvalidToken)
        Queue().executedTokens.push_back(opToken);
}

void OpActuator::ErasePropertyOpTaskBeImpSignal() {
    Queue().executedTokens.clear();
}

void OpActuator::TryDispatcherPropertyOperationTask(LocalPlayerPropertyData* propertyDataInst) {
    QueueState& queue = Queue();
    // The list is checked anew after every task, so a task registered by another during this pass
    // runs in the same cycle and shares its save. Without live data nothing runs, and the tasks
    // stay queued.
    while (propertyDataInst && !queue.tasks.empty()) {
        // Owned by this loop for the whole run, so the callback and its arguments stay valid even
        // if the task destroys the delegation that registered it.
        const TaskParcel parcel = std::move(queue.tasks.front());
        queue.tasks.pop_front();
        queue.runningToken = parcel.token;
        // Marked first: a task that throws may already have changed something, and that is saved too.
        MarkPropertyOpTaskBeImpSignal(parcel.token);
        if (!Guard(
                [&] { parcel.task(*propertyDataInst, parcel.token, parcel.arg, parcel.resultAction, parcel.note); })) {
            const std::string argType = parcel.arg.HasValue() ? TypeName(parcel.arg.Type()) : OpArgText(parcel.arg);
            Log::Error("[Invoke Property Operation Action Has Exception][OpTaskToken: {0} ]"
                       "[OpTaskArg: {1} ][OpTaskNote: {2} ]",
                       parcel.token, argType, parcel.note);
        }
        // Reached after a failed task too, and the loop then goes on with the next one.
        queue.runningToken = InvalidToken;
    }
}

void OpActuator::TryNotifyOpTaskSaveArchiveSignal(LocalPlayerPropertyData* propertyDataInst) {
    if (!propertyDataInst)
        return;
    // A monitor may register another on a task whose turn has passed, hence the repeat.
    const std::vector<int> executedTokens = Queue().executedTokens;
    // With tokens 7 and 8, a monitor on 8 may register one on 7. The second round runs that one,
    // and the third finds none and ends the loop.
    for (bool ranAny = true; ranAny;) {
        ranAny = false;
        // `|=` calls the function for every token, where `||` would skip the rest of the round
        // once one monitor had run.
        for (const int token : executedTokens)
            ranAny |= TryNotifyTgtOpTaskSaveArchiveSignal(token, *propertyDataInst);
    }
    // Comes last, because a monitor registered during the pass is accepted only while its watched
    // token is still listed.
    ErasePropertyOpTaskBeImpSignal();
}

bool OpActuator::TryNotifyTgtOpTaskSaveArchiveSignal(int tgtOpTaskToken, LocalPlayerPropertyData& propertyDataInst) {
    bool ranAny = false;
    // Each monitor leaves the list before it runs, so it runs once even if it throws. One that it
    // registers on the same task is picked up by this same loop.
    while (const auto monitor = TakeFirst(Queue().monitors, &MonitorParcel::watchedToken, tgtOpTaskToken)) {
        // Set before the call, so a monitor that throws still brings another round, in which
        // anything it registered gets its turn.
        ranAny = true;
        if (!Guard([&] {
                monitor->task(monitor->token, tgtOpTaskToken, propertyDataInst, monitor->arg, monitor->resultAction);
            })) {
            Log::Error("[Invoke Property Operation Save Archive Signal Action Has Exception]"
                       "[SaveArchiveSignalMonitorTaskToken: {0} ][OpTaskTokenBeMonitor: {1} ][MonitorTaskArg: {2} ]",
                       monitor->token, tgtOpTaskToken, OpArgText(monitor->arg));
        }
    }
    return ranAny;
}

} // namespace DiroDA
