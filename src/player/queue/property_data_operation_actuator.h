#pragma once

#include "framework/logic/fsm_actuators.h"
#include "player/queue/property_op_task.h"

namespace DiroDA {

ENGINE_ENUM(PropertyOpStageTag, int, StandBy, IdleForNextOpTask, CheckHasOperationRequest,
            CheckNetworkStatusBeforeLoadArchive, NotifyNetworkOfflineMsgBeforeLoadArchive,
            StartLoadLocalPlayerPropertyArchive, LoadLocalPlayerPropertyArchiveSuccess,
            LoadLocalPlayerPropertyArchiveFailWithError, LoadLocalPlayerPropertyArchiveFailWithTimeOut,
            StartUnPackLocalPlayerPropertyArchive, UnPackLocalPlayerPropertyArchiveSuccess,
            UnPackLocalPlayerPropertyArchiveFail, DispatchPropertyOperationRequest, StartPackLocalPlayerPropertyArchive,
            PackLocalPlayerPropertyArchiveSuccess, PackLocalPlayerPropertyArchiveFail,
            CheckNetworkStatusBeforeSaveArchive, NotifyNetworkOfflineMsgBeforeSaveArchive,
            StartSaveLocalPlayerPropertyArchive, SaveLocalPlayerPropertyArchiveSuccess,
            SaveLocalPlayerPropertyArchiveFailWithError, SaveLocalPlayerPropertyArchiveFailWithTimeOut,
            NotifyPropertyOperationSaveSuccessSignal, DoNotifyPropertyMonitor, DoNotifyPropertyModifySignal,
            ExitGameToLogin);

// After login, the only writer of the archive. Each cycle reloads the stored archive as the live data, runs every
// queued task on it oldest first, saves once, and then tells the save-signal, change and modify-signal monitors, one
// frame apart. A save that fails is retried until it succeeds. Tasks may be registered before the boot.
// The cycle's stages are in property_op_stages.cpp, and the tasks and monitors in property_op_task_queue.cpp.
class PropertyDataOperationActuator
    : public SingletonFsmTimerActuatorWidgetBasal<PropertyOpStageTag, PropertyDataOperationActuator> {
public:
    static constexpr int InvalidToken = 0;

    static void BootUp();
    static void ShutOff();
    // Leaves `StandBy`; until then tasks wait.
    static void ReqBeginOpTask();
    static StageTable Stages();

    // True while a change is queued, or applied but not yet stored. From `BootUp` on, quitting waits for it.
    static bool SaveIsInFlight();
    // True from a failed save until one succeeds.
    static bool SaveIsFailing();
    // The gate before whatever the player starts that pays, spends or changes something. True while saves fail, which
    // he has then been told: it could be lost, or be done again with each of his taps. What the game itself queues,
    // such as a battle's reward or the goods of a payment, never asks.
    static bool RefuseWhileSaveIsFailing();

    static int ReqRegisterPlayerPropertyOperationTask(PropertyOpTask opTask, Arg opTaskArg = {},
                                                      OpResultAction opTaskResultAction = nullptr,
                                                      std::string opTaskNote = {});
    // Also cancels the task's save-signal monitors. Does nothing once the task has run.
    static void ReqCancelPropertyOperationTask(int opTaskToken);

    // The watched task must be queued or have run in the current cycle.
    static int ReqRegisterOpSaveArchiveSignalMonitorTask(int opTaskTokenBeMonitor,
                                                         OpSaveArchiveSignalMonitorTask monitorTask,
                                                         Arg monitorTaskArg = {},
                                                         OpResultAction taskResultAction = nullptr);
    static void ReqCancelOpSaveArchiveSignalMonitorTask(int opSaveSignalMonitorTaskToken);
    static void ReqCancelEntireOpSaveArchiveSignalMonitorTaskWithTgtOpTaskToken(int opTaskTokenBeMonitor);

    static int GenToken();
    static bool HasPropertyOperationTask();
    static bool HasTgtOpTaskToken(int opToken);
    static bool HasSaveArchiveSignalMonitorTask();

    // The tasks executed in the current cycle.
    static bool HasOpTaskBeImpSignal();
    static bool HasTgtOpTaskBeImpSignal(int opToken);
    static void MarkPropertyOpTaskBeImpSignal(int opToken);
    static void ErasePropertyOpTaskBeImpSignal();

private:
    static void DoEnter_DispatchPropertyOperationRequest();
    static void DoTick_DispatchPropertyOperationRequest();
    static void DoTick_NotifyPropertyOperationSaveSuccessSignal();

    static void TryDispatcherPropertyOperationTask(LocalPlayerPropertyData* propertyDataInst);
    static void TryNotifyOpTaskSaveArchiveSignal(LocalPlayerPropertyData* propertyDataInst);
    // False when the task had no monitor.
    static bool TryNotifyTgtOpTaskSaveArchiveSignal(int tgtOpTaskToken, LocalPlayerPropertyData& propertyDataInst);
};

} // namespace DiroDA
