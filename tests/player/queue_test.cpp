/*
 * Drives the queue through which changes to the player's data are made and saved. A cycle loads
 * and unpacks the stored archive into the live data, runs the waiting tasks on it, packs and
 * stores the result, and then tells the monitors. The tests register tasks, run frames up to a
 * chosen stage, disturb the store, the network or the data there, and let the queue go on until it
 * is idle. They then compare the trace of calls and the stored progress with what should have
 * survived.
 */
#include "engine/device/application.h"
#include "engine/device/device.h"
#include "engine/device/store/key_value_store.h"
#include "engine/scene/frame_loop.h"
#include "player/archive/local_device_archive.h"
#include "player/data/local_player_property_data_widget.h"
#include "player/monitors/property_monitor_assistant.h"
#include "player/queue/property_data_operation_actuator.h"
#include "player/queue/property_op_delegations.h"
#include "troubles.h"

namespace DiroDA {
namespace {

using namespace support;
using enum PropertyOpStageTag;
using testing::ElementsAre;
using Ops = PropertyDataOperationActuator;
namespace Store = engine::KeyValueStore;

class Queue : public TroubleTest {
protected:
    // A cycle starts from a stored archive and works on live data, and the login provides both.
    Queue() { LogIn(); }

    static int Enqueue(std::function<void()> task) {
        return Ops::ReqRegisterPlayerPropertyOperationTask([task](auto&&...) { task(); });
    }
    // Gives the token of the monitor, or 0 when the queue no longer knows the task.
    static int WhenSaved(int taskToken, std::function<void()> monitor) {
        return Ops::ReqRegisterOpSaveArchiveSignalMonitorTask(taskToken, [monitor](auto&&...) { monitor(); });
    }
    static int EnqueueProgress() {
        return Enqueue([] {
            ++Player().Quest.Value->Progress;
            // The plain increment raises no signal. The save does not need one, but monitors of
            // Quest do.
            Player().Quest.MarkModSignal();
        });
    }
    // Reads the store and not the live data, so a change counts only once it has been written.
    static std::int64_t StoredProgress() { return StoredDocument().At("Quest").At("Progress").Integer(); }
    static bool RunTo(PropertyOpStageTag stage) {
        return RunUntil([stage] { return Ops::StageToken() == stage; });
    }

    std::function<void()> Note(std::string word) {
        return [this, word] { trace.push_back(word); };
    }

    std::vector<std::string> trace;
};

TEST_F(Queue, RunsTasksOldestFirstAndSavesWhatAThrowingTaskChanged) {
    // Read through a reference by the first task. It gets its value below, before any frame runs
    // and thus before that task does.
    int cancelled = 0;
    Enqueue([&] {
        trace.push_back("a");
        // Registered while the tasks are running, so it goes behind "c", which was already
        // waiting.
        Enqueue(Note("d"));
        Ops::ReqCancelPropertyOperationTask(cancelled);
    });
    Enqueue([] {
        // Changed before the throw: the exception is reported, but the 5 stays in the live data
        // and is saved.
        Player().Quest.Value->Progress = 5;
        throw std::runtime_error("broken task");
    });
    cancelled = Enqueue(Note("cancelled"));
    // Cancelling a task before it runs takes its monitor along, so neither of the two notes may
    // appear.
    WhenSaved(cancelled, Note("cancelled monitor"));
    Enqueue(Note("c"));
    RunUntilIdle();
    EXPECT_THAT(trace, ElementsAre("a", "c", "d"));
    EXPECT_EQ(StoredProgress(), 5);
    EXPECT_THAT(TakeFailures(), ElementsAre(testing::HasSubstr("broken task"),
                                            "[Invoke Property Operation Action Has Exception][OpTaskToken: 1002 "
                                            "][OpTaskArg: NullArg ][OpTaskNote:  ]"));
}

TEST_F(Queue, TellsTheThreeKindsOfMonitorOneFrameApartAfterTheStore) {
    std::vector<int> frames;
    int storedIn = 0;
    const auto note = [&](auto&&...) { frames.push_back(Time::FrameCount() - storedIn); };
    PropertyMonitorAssistant watcher;
    LocalPlayerPropertyDataWidget::AddPropertyModifySignalMonitor(note);
    watcher.AddMonitorToQuest(note);
    WhenSaved(EnqueueProgress(), note);

    // Stops in the first frame in which the store shows the change. Nobody may have been told by
    // then.
    ASSERT_TRUE(RunUntil([] { return StoredProgress() == 1; }));
    storedIn = Time::FrameCount();
    EXPECT_THAT(frames, ElementsAre());
    RunUntilIdle();
    // Frames counted from the store. All three monitors share one note, so the numbers show the
    // spacing but not which kind came first.
    EXPECT_THAT(frames, ElementsAre(2, 3, 4));
}

TEST_F(Queue, EveryCycleStartsFromTheStoredArchive) {
    // Written straight to the live data, outside any task. Unpacking the stored archive has to
    // overwrite it with the stored 10.
    Player().AvatarId.Value = 77;
    const int token = EnqueueProgress();
    ASSERT_TRUE(RunTo(StartUnPackLocalPlayerPropertyArchive));
    // With the only task gone and writes failing, the outcome rests on the unpacking alone.
    Ops::ReqCancelPropertyOperationTask(token);
    Store::SetWritesFail(true);
    RunUntilIdle();
    EXPECT_EQ(Player().AvatarId.Value, 10);
}

TEST_F(Queue, SaveSignalMonitorsFollowTheirTask) {
    const int first = Enqueue([] {});
    int selfCancelling = 0;
    selfCancelling = Enqueue([&] {
        // Drops the monitor registered from outside, "never". The running task can still take a
        // new one, which the second cancel must leave in place.
        Ops::ReqCancelPropertyOperationTask(selfCancelling);
        WhenSaved(selfCancelling, Note("registered after the cancelling"));
        Ops::ReqCancelPropertyOperationTask(selfCancelling);
    });
    // The first task has already run by now, so cancelling it comes too late and its monitor is
    // still told.
    const int last = Enqueue([&] { Ops::ReqCancelPropertyOperationTask(first); });
    // Registers a monitor while the monitors are being told, and that one is still served in the
    // same pass.
    WhenSaved(last, [&] { WhenSaved(first, Note("registered during the pass")); });
    WhenSaved(selfCancelling, Note("never"));
    WhenSaved(first, Note("first"));
    RunUntilIdle();
    EXPECT_THAT(trace, ElementsAre("first", "registered after the cancelling", "registered during the pass"));

    // Once the cycle is over its tasks are forgotten, so a late monitor is refused with a report.
    EXPECT_EQ(WhenSaved(first, Note("too late")), 0);
    EXPECT_EQ(TookFailure("[Monitor Op Task NOT Exist]"), 1);
}

TEST_F(Queue, AnOwnerMayCloseInsideItsOwnTaskWhichCancelsItsOthers) {
    auto tasks = std::make_unique<PropertyDataOperationTaskDelegation>();
    auto monitors = std::make_unique<PropertyDataOperationSaveArchiveSignalMonitorTaskDelegation>();
    const int token = tasks->ReqRegisterPlayerPropertyOperationTask(
        [&](auto&, int, const Arg& arg, const OpResultAction& result, auto&) {
            // Calls the action given below, which destroys the delegation while its task is still
            // running. The exception that follows must still be reported with token 1001 and
            // argument 5, so the report cannot depend on the destroyed object.
            result(arg);
            throw std::runtime_error("after closing");
        },
        5, [&](const Arg&) { tasks.reset(); });
    // Belongs to the same owner and is still waiting when the owner closes, so it must never run.
    tasks->ReqRegisterPlayerPropertyOperationTask([](auto&&...) { ADD_FAILURE(); });
    // The same for monitors: the first destroys their owner in the middle of the pass, and the
    // second must not be called.
    monitors->ReqRegisterOpSaveArchiveSignalMonitorTask(token, [&](auto&&...) { monitors.reset(); });
    monitors->ReqRegisterOpSaveArchiveSignalMonitorTask(token, [](auto&&...) { ADD_FAILURE(); });
    EXPECT_TRUE(tasks->HasOpTaskWaitImp());
    RunUntilIdle();
    EXPECT_FALSE(tasks || monitors);
    EXPECT_THAT(TakeFailures(), ElementsAre(testing::HasSubstr("after closing"),
                                            "[PropertyOpTaskDelegation Invoke Property Operation Action Has "
                                            "Exception][OpTaskToken: 1001 ][OpTaskArg: 5 ][OpNote:  ]"));
}

TEST_F(Queue, AnOwnerMayCancelOneTaskOrMonitorAndKeepTheOthers) {
    PropertyDataOperationTaskDelegation tasks;
    PropertyDataOperationSaveArchiveSignalMonitorTaskDelegation monitors;
    const auto enqueue = [&](const std::string& word) {
        return tasks.ReqRegisterPlayerPropertyOperationTask([note = Note(word)](auto&&...) { note(); });
    };
    const int kept = enqueue("kept");
    const int cancelled = enqueue("cancelled");
    const auto whenSaved = [&](const std::string& word) {
        return monitors.ReqRegisterOpSaveArchiveSignalMonitorTask(kept, [note = Note(word)](auto&&...) { note(); });
    };
    const int cancelledMonitor = whenSaved("cancelled monitor");
    whenSaved("saved");
    // The first round cancels both. The second finds neither token, which gives one report for the
    // task and one for the monitor.
    for (int time = 0; time < 2; ++time) {
        tasks.ReqCancelPropertyOperationTask(cancelled);
        monitors.ReqCancelOpSaveArchiveSignalMonitorTask(cancelledMonitor);
    }
    EXPECT_EQ(TookFailure("Token NOT In Repo]"), 2);
    RunUntilIdle();
    EXPECT_THAT(trace, ElementsAre("kept", "saved"));
}

TEST_F(Queue, AStoreThatCannotBeWrittenLosesNothing) {
    // Two spells show that a trouble that has passed is reported afresh when it comes back.
    for (int spell = 1; spell <= 2; ++spell) {
        Store::SetWritesFail(true);
        WhenSaved(EnqueueProgress(), Note("saved"));
        ASSERT_TRUE(RunTo(SaveLocalPlayerPropertyArchiveFailWithError));
        // Joins the queue while the save is stuck. Both changes must arrive in the end, so the
        // stored progress is 2 after the first spell and 4 after the second.
        EnqueueProgress();
        RunSeconds(4);
        ExpectReported(ArchiveTroubleTag::CannotSave);
        EXPECT_THAT(trace, ElementsAre());

        Store::SetWritesFail(false);
        // Saving has to resume even with game time standing still.
        Time::SetScale(0);
        RunUntilIdle();
        EXPECT_EQ(StoredProgress(), 2 * spell);
        // Empties the trace as well, so the next spell starts without the old note.
        EXPECT_THAT(std::exchange(trace, {}), ElementsAre("saved"));
    }
}

TEST_F(Queue, DataThatWouldNotReadBackIsNeverStoredAndThePackIsRetried) {
    const std::string stored = StoredArchive();
    EnqueueProgress();
    // NaN has no form in JSON, so the packed text could not give the same data back.
    Enqueue([] { Player().OwnCurrencySet.Value[0].CurrencyAmount = std::nan(""); });
    ASSERT_TRUE(RunTo(PackLocalPlayerPropertyArchiveFail));
    RunSeconds(3);
    ExpectReported(ArchiveTroubleTag::CannotSave);
    EXPECT_EQ(StoredArchive(), stored);

    // Repaired in the live data without a new task. The retry has to pack that data again, and the
    // progress made by the first task is still in it.
    Player().OwnCurrencySet.Value[0].CurrencyAmount = 1;
    RunUntilIdle();
    EXPECT_EQ(StoredProgress(), 1);
}

TEST_F(Queue, ALostOrDamagedArchiveIsRewrittenFromTheLiveData) {
    EnqueueProgress();
    RunUntilIdle();

    Store::DeleteKey(LocalPlayerAccountInfo::LocalPlayerArchiveUid());
    EnqueueProgress();
    ASSERT_TRUE(RunTo(LoadLocalPlayerPropertyArchiveFailWithError));
    RunUntilIdle();
    ExpectReported(ArchiveTroubleTag::Rewritten);
    // One from the first save and one from the new task: the live data took the place of the lost
    // archive, so nothing started again from zero.
    EXPECT_EQ(StoredProgress(), 2);

    StoreArchive("00 11");
    const int token = EnqueueProgress();
    ASSERT_TRUE(RunTo(UnPackLocalPlayerPropertyArchiveFail));
    // No task is left to ask for a save, yet the damaged archive still has to be replaced. The
    // progress stays at 2.
    Ops::ReqCancelPropertyOperationTask(token);
    RunUntilIdle();
    ExpectReported(ArchiveTroubleTag::Rewritten);
    EXPECT_EQ(StoredProgress(), 2);
}

TEST_F(Queue, BothNetworkChecksAskAgain) {
    using enum engine::NetworkReachability;
    EnqueueProgress();
    // The loop follows the order within one cycle, so a single task passes through both checks.
    for (const auto& [check, offline] :
         {std::pair(CheckNetworkStatusBeforeLoadArchive, NotifyNetworkOfflineMsgBeforeLoadArchive),
          std::pair(CheckNetworkStatusBeforeSaveArchive, NotifyNetworkOfflineMsgBeforeSaveArchive)}) {
        ASSERT_TRUE(RunTo(check));
        engine::Device::SetReachability(NotReachable);
        // Long enough to show that the queue stays at the offline stage instead of giving up or
        // going on.
        RunFrames(20);
        EXPECT_EQ(Ops::StageToken(), offline);
        engine::Device::SetReachability(ViaLocalAreaNetwork);
    }
    RunUntilIdle();
    // The task must have run exactly once, although its cycle was held up twice.
    EXPECT_EQ(StoredProgress(), 1);
}

TEST_F(Queue, QuittingWaitsForTheSave) {
    EnqueueProgress();
    // Asked for while the change is still waiting in the queue, so leaving at once would lose it.
    engine::Application::RequestQuit();
    ASSERT_TRUE(RunUntil(engine::Application::ShouldExit, 30));
    EXPECT_EQ(StoredProgress(), 1);
}

TEST_F(Queue, AChangeThatIsStoredHoldsNobodyUpHoweverLongItsWriteTook) {
    using namespace engine::Application;
    EnqueueProgress();
    RequestQuit();
    // Stops as soon as the change is in the store, though the cycle itself may not have finished.
    ASSERT_TRUE(RunUntil([] { return ShouldExit() || StoredProgress() == 1; }));
    // One frame as long as the longest permitted hold. Since the change is already stored, this
    // must let the program go and not count as a save that never came.
    engine::FrameLoop::Step(LongestHold.value);
    EXPECT_TRUE(ShouldExit());
    EXPECT_FALSE(FatalMessage());
}

} // namespace
} // namespace DiroDA
