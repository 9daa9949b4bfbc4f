// The stage-machine half of PropertyDataOperationActuator: one save cycle, and the ways out of its failures.

#include "engine/device/application.h"
#include "player/archive/archive_processor_router.h"
#include "player/archive/archive_trouble.h"
#include "player/data/local_player_property_data_widget.h"
#include "player/login/archive_check.h"
#include "player/queue/property_data_operation_actuator.h"

namespace DiroDA {
namespace {

using enum PropertyOpStageTag;
using Queue = PropertyDataOperationActuator;
using LiveData = LocalPlayerPropertyDataWidget;
using Router = ArchiveProcessorRouter;

// Counted in unscaled time, so a changed time scale does not stretch the wait.
constexpr float RetrySeconds = 1;

// Outlives the single stages and is reset as a whole by `EndSave`, so each flag holds until a save
// succeeds, however many retries that takes.
struct FailureState {
    // The stored archive was unreadable, so this cycle saves even if no task runs.
    bool mustRewrite = false;
    // Retries fail quietly: the player hears once of each spell of failing saves.
    bool saveFailureReported = false;
    // Set anew on entering a failure stage and counted down by that stage's ticks.
    float secondsToRetry = 0;
};

FailureState& Failures() {
    static FailureState state;
    return state;
}

void Go(PropertyOpStageTag stage) {
    Queue::ReqTransitionStage(stage);
}

// The network is asked when the action runs, not when the stage table is built. A stage that names
// itself as `offline` waits there until a tick finds the network.
StageAction WhenOnline(PropertyOpStageTag online, PropertyOpStageTag offline) {
    return [=] { Go(NetworkToolKit::DeviceHasNetwork() ? online : offline); };
}

// The live data is what was last stored, so nothing is lost by going on with it.
void KeepLiveData() {
    // Without this, a cycle whose tasks were all cancelled during the load would end with the
    // unreadable archive still in place.
    Failures().mustRewrite = true;
    ArchiveTrouble::Report(ArchiveTroubleTag::Rewritten, EnumName(Queue::StageToken()));
}

// Serves failed packing and failed saving alike. The exchange lets only the first failure report:
// three failures in a row give one report, and the next spell reports again once `EndSave` has
// cleared the flag.
void BeginRetryWait() {
    Failures().secondsToRetry = RetrySeconds;
    if (!std::exchange(Failures().saveFailureReported, true))
        ArchiveTrouble::Report(ArchiveTroubleTag::CannotSave, EnumName(Queue::StageToken()));
}

// Never through a reload: the cycle's tasks have run, and their changes exist only in the live data.
StageAction RetryFrom(PropertyOpStageTag stage) {
    // With frames of 0.25 seconds the wait of 1 runs 0.75, 0.5, 0.25, 0, and the fourth tick goes
    // back to `stage`.
    return [stage] {
        Failures().secondsToRetry -= Time::UnscaledDelta();
        if (Failures().secondsToRetry <= 0)
            Go(stage);
    };
}

// Does not wait: any stage but success counts as a failure on the first tick, so the load has to
// be finished by then. `PollUnPack` and `PollPack`, in contrast, stay while their work is going
// on.
void PollLoad() {
    const bool loaded = Router::LoadTaskStage() == LoadArchiveStageTag::LoadSuccess;
    Go(loaded ? LoadLocalPlayerPropertyArchiveSuccess : LoadLocalPlayerPropertyArchiveFailWithError);
}

void UnPackLoaded() {
    Router::ReqUnPackLocalPlayerPropertyDataFromPlayerArchive(Router::AcquirePlayerArchiveFormLoader());
}

void PollUnPack() {
    if (const UnPackArchiveStageTag stage = Router::UnPackTaskStage(); stage != UnPackArchiveStageTag::UnPacking) {
        Go(stage == UnPackArchiveStageTag::UnPackSuccess ? UnPackLocalPlayerPropertyArchiveSuccess
                                                         : UnPackLocalPlayerPropertyArchiveFail);
    }
}

// While mends from the login check await their save, the stored archive lacks them, and installing
// it would drop them from the live data. The unpacker is erased in both cases, and only after its
// data has been taken.
void InstallUnPackedData() {
    if (!ArchiveCheck::MendsAwaitSave)
        LiveData::ReqTransferLocalPlayerPropertyToAdmin(Router::AcquirePropertyDataFromUnPacker());
    Router::EraseUnPacker();
}

void PollPack() {
    if (const PackArchiveStageTag stage = Router::PackTaskStage(); stage != PackArchiveStageTag::Packing) {
        Go(stage == PackArchiveStageTag::PackSuccess ? PackLocalPlayerPropertyArchiveSuccess
                                                     : PackLocalPlayerPropertyArchiveFail);
    }
}

void SavePacked() {
    Router::ReqSavePlayArchiveToBackend(Router::AcquirePlayerArchiveFormPacker());
}

// Judged at once, like the load: whatever is not a success by this tick leads to the retry wait.
void PollSave() {
    const bool saved = Router::SaveTaskStage() == SaveArchiveStageTag::SaveSuccess;
    Go(saved ? SaveLocalPlayerPropertyArchiveSuccess : SaveLocalPlayerPropertyArchiveFailWithError);
}

// Clearing `MendsAwaitSave` lets the next cycle install what it reloads. The executed tokens are
// kept, since the save-signal stage that follows finds its monitors by them.
void EndSave() {
    Failures() = {};
    ArchiveCheck::MendsAwaitSave = false;
    Go(NotifyPropertyOperationSaveSuccessSignal);
}

} // namespace

void Queue::BootUp() {
    BootUpBasalFsmWidget("PlayerPropertyOpActuator");
    engine::Application::HoldQuitWhile(SaveIsInFlight);
}

void Queue::ShutOff() {
    ShutOffBasalFsmWidget();
}

// The transition is made only from `StandBy`, so a further call cannot throw a running cycle back
// to its start. The empty task works because every executed task is marked, and a marked task
// makes the cycle save.
void Queue::ReqBeginOpTask() {
    if (StageToken() == StandBy)
        Go(IdleForNextOpTask);
    // An empty task has the mends saved. Left to the next change, a stamp that lies ahead would be brought back anew at
    // every login of a player who makes none.
    if (ArchiveCheck::MendsAwaitSave)
        ReqRegisterPlayerPropertyOperationTask([](auto&&...) {});
}

bool Queue::SaveIsInFlight() {
    // Tasks registered before the login stay queued here and do not hold up quitting.
    if (StageToken() == StandBy)
        return false;
    // The cycle goes on for some frames after its write.
    const bool isStored = StageToken() >= StartSaveLocalPlayerPropertyArchive &&
                          Router::SaveTaskStage() == SaveArchiveStageTag::SaveSuccess;
    // `isStored` compares stages by their order in the enum, so that order must be kept. Before
    // the save stage the router may still show the success of the previous cycle, which says
    // nothing about the tasks just run. After the write, only newly queued tasks count.
    return HasPropertyOperationTask() || (!isStored && (HasOpTaskBeImpSignal() || Failures().mustRewrite));
}

bool Queue::SaveIsFailing() {
    return Failures().saveFailureReported;
}

// The tip is shown on each refused call, while `BeginRetryWait` reports only once.
bool Queue::RefuseWhileSaveIsFailing() {
    if (SaveIsFailing())
        ArchiveTrouble::ShowTip(ArchiveTroubleTag::CannotSave);
    return SaveIsFailing();
}

// With one task and no failure, a cycle checks the queue and the network, loads, unpacks,
// dispatches, packs, checks the network again, saves, and passes the three notify stages back to
// idle. A failed load or unpack goes on to the dispatch with the live data. A failed pack or save
// returns only to its own start stage. Idle is left on a tick, so that with an empty queue it and
// the check do not chase each other within one frame.
Queue::StageTable Queue::Stages() {
    return {
        {.Stage = IdleForNextOpTask, .Tick = GoTo(CheckHasOperationRequest)},
        {.Stage = CheckHasOperationRequest,
         .Enter = [] { Go(HasPropertyOperationTask() ? CheckNetworkStatusBeforeLoadArchive : IdleForNextOpTask); }},

        {.Stage = CheckNetworkStatusBeforeLoadArchive,
         .Tick = WhenOnline(StartLoadLocalPlayerPropertyArchive, NotifyNetworkOfflineMsgBeforeLoadArchive)},
        {.Stage = NotifyNetworkOfflineMsgBeforeLoadArchive,
         .Tick = WhenOnline(StartLoadLocalPlayerPropertyArchive, NotifyNetworkOfflineMsgBeforeLoadArchive)},
        {.Stage = StartLoadLocalPlayerPropertyArchive,
         .Enter = Router::ReqLoadPlayerArchiveFromBackend,
         .Tick = PollLoad},
        {.Stage = LoadLocalPlayerPropertyArchiveSuccess, .Enter = GoTo(StartUnPackLocalPlayerPropertyArchive)},
        {.Stage = LoadLocalPlayerPropertyArchiveFailWithError,
         .Enter = KeepLiveData,
         .Tick = GoTo(DispatchPropertyOperationRequest)},
        {.Stage = StartUnPackLocalPlayerPropertyArchive, .Enter = UnPackLoaded, .Tick = PollUnPack},
        {.Stage = UnPackLocalPlayerPropertyArchiveSuccess,
         .Enter = InstallUnPackedData,
         .Tick = GoTo(DispatchPropertyOperationRequest)},
        {.Stage = UnPackLocalPlayerPropertyArchiveFail,
         .Enter = KeepLiveData,
         .Tick = GoTo(DispatchPropertyOperationRequest)},

        {.Stage = DispatchPropertyOperationRequest,
         .Enter = DoEnter_DispatchPropertyOperationRequest,
         .Tick = DoTick_DispatchPropertyOperationRequest},

        {.Stage = StartPackLocalPlayerPropertyArchive,
         .Enter = [] { Router::ReqPackLocalPlayerPropertyDataToArchive(LiveData::Property()); },
         .Tick = PollPack},
        {.Stage = PackLocalPlayerPropertyArchiveSuccess, .Enter = GoTo(CheckNetworkStatusBeforeSaveArchive)},
        {.Stage = PackLocalPlayerPropertyArchiveFail,
         .Enter = BeginRetryWait,
         .Tick = RetryFrom(StartPackLocalPlayerPropertyArchive)},
        {.Stage = CheckNetworkStatusBeforeSaveArchive,
         .Tick = WhenOnline(StartSaveLocalPlayerPropertyArchive, NotifyNetworkOfflineMsgBeforeSaveArchive)},
        {.Stage = NotifyNetworkOfflineMsgBeforeSaveArchive,
         .Tick = WhenOnline(StartSaveLocalPlayerPropertyArchive, NotifyNetworkOfflineMsgBeforeSaveArchive)},
        {.Stage = StartSaveLocalPlayerPropertyArchive, .Enter = SavePacked, .Tick = PollSave},
        {.Stage = SaveLocalPlayerPropertyArchiveSuccess, .Enter = EndSave},
        {.Stage = SaveLocalPlayerPropertyArchiveFailWithError,
         .Enter = BeginRetryWait,
         .Tick = RetryFrom(StartSaveLocalPlayerPropertyArchive)},

        {.Stage = NotifyPropertyOperationSaveSuccessSignal, .Tick = DoTick_NotifyPropertyOperationSaveSuccessSignal},
        {.Stage = DoNotifyPropertyMonitor,
         .Tick =
             [] {
                 // Reached after the save signals, or straight from the dispatch when there was
                 // nothing to save.
                 LiveData::ReqTryNotify();
                 Go(DoNotifyPropertyModifySignal);
             }},
        {.Stage = DoNotifyPropertyModifySignal,
         .Tick =
             [] {
                 // The queue is looked at again only after this stage, so tasks registered by the
                 // monitors run in the next cycle, on freshly loaded data.
                 LiveData::ReqTryNotifyPropertyModifySignal();
                 Go(IdleForNextOpTask);
             }},
    };
}

// The queue was not empty when the cycle began, but its tasks may have been cancelled during the
// load. Then there is nothing to save, unless the archive must be rewritten.
void Queue::DoEnter_DispatchPropertyOperationRequest() {
    if (!HasPropertyOperationTask() && !Failures().mustRewrite)
        Go(DoNotifyPropertyMonitor);
}

void Queue::DoTick_DispatchPropertyOperationRequest() {
    TryDispatcherPropertyOperationTask(LiveData::Property().get());
    // Decided by whether a task ran, not by whether it changed anything, so a task that did
    // nothing or threw is followed by a save as well.
    const bool mustSave = HasOpTaskBeImpSignal() || Failures().mustRewrite;
    Go(mustSave ? StartPackLocalPlayerPropertyArchive : DoNotifyPropertyMonitor);
}

void Queue::DoTick_NotifyPropertyOperationSaveSuccessSignal() {
    TryNotifyOpTaskSaveArchiveSignal(LiveData::Property().get());
    Go(DoNotifyPropertyMonitor);
}

} // namespace DiroDA
