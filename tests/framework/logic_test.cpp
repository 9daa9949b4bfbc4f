#include "framework/logic/fsm_actuators.h"
#include "framework/logic/global_time_scale.h"
#include "framework/logic/main_logic_actuator.h"
#include "framework/logic/work_flow_actuator.h"

#include "trace.h"

namespace DiroDA {
namespace {

using support::RunFrames;
using support::TakeFailures;
using testing::_;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

ENGINE_ENUM(Node, int8_t, NotReady = 1, First, Second, Missing);
class Flow : public EnumTokenMainLogicActuatorBase<Flow, Node> {};

void StartFlow() {
    Flow::AssembleMainLogicNode(Node::First);
    Flow::AssembleMainLogicNode(Node::Second);
    Flow::AddNodeActionToEnterQueue(Node::Second, Note("S"), "S");
    Flow::RequestStartUpActuator("Tag", Node::First);
}

TEST(MainLogic, RunsOneGroupATickAndEntersTheTargetInTheTickAfterTheExit) {
    StartFlow();
    int asked = 0;
    Flow::AddNodeActionToEnterQueue(Node::First, Note("A"), "A", true);
    Flow::AddNodeActionToEnterQueue(Node::First, Note("B"), "B");
    Flow::AddNodeFuncToEnterQueue(Node::First, [&] { return ++asked == 2; }, "wait", true);
    Flow::AddNodeActionToEnterQueue(Node::First, Note("C"), "C");
    Flow::AddNodeActionToLoopQueue(Node::First, Note("o"), "once", false);
    Flow::AddNodeActionToLoopQueue(Node::First, Note("l"), "loop");
    Flow::AddNodeActionToExitQueue(Node::First, Note("X"), "X", true);
    Flow::AddNodeActionToExitQueue(Node::First, Note("Y"), "Y", true);
    EXPECT_EQ(TraceFrames(4), "AB||Col|l|");
    Flow::SwitchToTgtMainLogicNode(Node::First);
    Flow::SwitchToTgtMainLogicNode(Node::Second);
    EXPECT_EQ(TraceFrames(4), "X|Y|S||");
    EXPECT_EQ(Flow::OnAirLogicNodeActuator()->NodeActuatorToken(), 771);
}

TEST(MainLogic, AStopWhileEnteringSkipsTheLoopDropsTheSwitchAndMayDisposeOfTheRunningNode) {
    StartFlow();
    const auto stop = [] {
        Flow::SwitchToTgtMainLogicNode(Node::Second);
        Flow::RequestStopActuator(Note("stopped"), true);
    };
    Flow::AddNodeActionToEnterQueue(Node::First, stop, "stop");
    Flow::AddNodeActionToEnterQueue(Node::First, Note("B"), "B", true);
    Flow::AddNodeActionToLoopQueue(Node::First, Note("l"), "loop");
    EXPECT_EQ(TraceFrames(3), "|Bstopped||");
    EXPECT_FALSE(Flow::Root());

    Flow::RequestStartUpActuator("Tag", Node::First);
    EXPECT_THAT(TakeFailures(),
                ElementsAre("*[Tag][SwitchToTgtMainLogicNode Error]*[Tgt Node NOT Exist][Token: 514 ][Tag: First ]"));
}

TEST(MainLogic, ATargetThatIsGoneWhenTheNodeHasLeftIsReportedOnce) {
    StartFlow();
    TraceFrames(2);
    Flow::SwitchToTgtMainLogicNode(Node::Second);
    Flow::Dispose();
    TraceFrames(2);
    EXPECT_THAT(TakeFailures(), ElementsAre("*[Tag][Actuator Error]*[Tgt Node NOT Exist][Token: 771 ]"));
}

TEST(MainLogic, ReportsRefusalsAndFailingCells) {
    Flow::SwitchToTgtMainLogicNode(Node::First);
    Flow::AddNodeActionToLoopQueue(Node::Missing, Note("A"), "A");
    StartFlow();
    Flow::RequestStartUpActuator("Other", Node::First);
    Flow::AddNodeFuncToEnterQueue(Node::First, []() -> bool { Fail(); }, "broken");
    Flow::AddNodeActionToEnterQueue(Node::First, Note("A"), "A");
    EXPECT_EQ(TraceFrames(1), "A|");
    EXPECT_THAT(
        TakeFailures(),
        ElementsAre("[SwitchToTgtMainLogicNode Error][MainLogicActuator NOT Running][ActuatorTag: #NaN# ]"
                    "[ActuatorT: Flow ][TokenT: Node ][TgtNodeToken: First ]",
                    "*[][Add Action Error][Tgt Logic Node NOT Exist]*[NodeToke: Missing ][Tag: A ]",
                    "*[]Add Node Action To Loop Queue Error]*[Arg Has Error][NodeToken: Missing + ]",
                    "[RequestStartUpActuator Error][MainLogicActuator ON Running][ActuatorTag: Tag ][ActuatorT: Flow ]"
                    "[TokenT: Node ]",
                    StartsWith("*[Exec Node Func Exception]*[Tag: broken ][InvokeTag: Func ][EX: "),
                    HasSubstr("boom")));
}

TEST(MainLogic, PlainTokensHaveTheirOwnLines) {
    struct Numbered : MainLogicActuatorBase<Numbered> {};
    Numbered::AssembleMainLogicNode(1, "One");
    Numbered::AssembleMainLogicNode(1, "Again");
    Numbered::AddNodeActionToEnterQueue(1, Note("A"), "A");
    Numbered::RequestStartUpActuator("Tag", 2);
    Numbered::SwitchToTgtMainLogicNode(1);
    EXPECT_EQ(TraceFrames(1), "A|");
    EXPECT_THAT(TakeFailures(),
                ElementsAre("*[][Actuator Error]*[Tgt Node Is Existed][Token: 1 ][Tag: Again ]",
                            "*[Tag][SwitchToTgtMainLogicNode Error]*[Tgt Node NOT Exist][Token: 2 ][Tag: 2 ]"));
}

template <class Step, class... Args>
std::shared_ptr<WorkStepBase> Make(Args... args) {
    return std::make_shared<Step>(args...);
}

void NoteEnd(const std::string& tag, WorkFlowActuator::WorkFlowTaskEndTag end) {
    Trace() += Format("{0}:{1}", tag, end);
}

TEST(WorkFlow, ChainsImmediateStepsAndEndsWhileTheyAreStillOnTheStack) {
    int asked = 0;
    const auto flow = WorkFlowActuator::TryStartWorkFlowTask(
        {Make<WorkStepDoSerialAction>("", 100, Note("A"), Fail, Note("B")), nullptr, Make<WorkStepWaitFrame>("wait"),
         Make<WorkStepDoActionWithArg<int>>(
             "arg", 200, [](int n) { Trace() += ToText(n); }, 7),
         Make<WorkStepUntilCondition>("until", [&] { return ++asked == 2; }),
         Make<WorkStepDoSerialAction>("last", 0, Note("Z"))},
        "", NoteEnd);
    EXPECT_EQ(TraceFrames(2), "AB|7|");
    EXPECT_THAT(TakeFailures(), ElementsAre(StartsWith("[Step Exception][0]["), _));
    EXPECT_EQ(flow->TaskProgressPercent(), 75);
    EXPECT_EQ(TraceFrames(1), "ZTaskNoTag:WorkFlowTaskFinished|");
    EXPECT_FALSE(flow);
}

TEST(WorkFlow, FailsWithoutStepsAndStopsByHandOnce) {
    EXPECT_FALSE(WorkFlowActuator::TryStartWorkFlowTask({}, "a", NoteEnd));
    EXPECT_TRUE(WorkFlowActuator::TryStartWorkFlowTask({nullptr}, "b", NoteEnd));
    const auto flow = WorkFlowActuator::TryStartWorkFlowTask({Make<WorkStepWaitFrame>("wait", 9)}, " c", NoteEnd);
    EXPECT_EQ(WorkFlowActuator::BootUpGo("idle")->OnAirWorkStepIdx(), -1);
    EXPECT_EQ(flow->OnAirWorkStepIdx(), -10);
    EXPECT_EQ(TraceFrames(1), "a:WorkFlowTaskFailedb:WorkFlowTaskFailed|");
    flow->ShutOffWorkFlowActuator();
    flow->ShutOffWorkFlowActuator();
    EXPECT_EQ(TraceFrames(1), " c:WorkFlowTaskManualStop|");
}

ENGINE_ENUM(Stage, int32_t, Wait, Pass, Run, Idle);

TEST(StageMachine, TransitionsNestAndOnlyEnterAndExitAreGuarded) {
    MiniFsmWidget<Stage> machine;
    const auto passOn = [&] {
        machine.ReqTransitionStage(Stage::Run);
        Fail();
    };
    machine.AssemblyStagePkg(Stage::Pass, passOn, nullptr, Note("-pass"));
    machine.AssemblyStagePkg(Stage::Run, Note("+run"), Fail, Note("-run"));
    machine.ReqTransitionStage(Stage::Pass);
    EXPECT_THAT(TakeFailures(),
                ElementsAre(HasSubstr("OnEnter Has Exception][StageT: Stage ][StageToken: Run ]"), HasSubstr("boom")));
    EXPECT_THROW(machine.DoTickTask(1, 1), std::runtime_error);
    machine.ReqTransitionStage(Stage::Run);
    machine.Recovery();
    EXPECT_EQ(Trace(), "-pass+run-run+run-run");
    EXPECT_THROW(machine.StageToken(), std::logic_error);
}

class Service : public SingletonFsmTimerActuatorWidgetBasal<Stage, Service> {
public:
    static StageTable Stages() {
        return {{.Stage = Stage::Wait, .Enter = [] { Trace() += EnumName(StageToken()); }, .Tick = Note("w")},
                {.Stage = Stage::Run, .Tick = [](float delta) { Trace() += ToText(delta, "0.000"); }}};
    }
    static void BootUp() { BootUpBasalFsmWidget(); }
    static void ShutOff() { ShutOffBasalFsmWidget(); }
};

TEST(FsmActuator, RegistersOnFirstUseAndFiresTimersBeforeTheStageTick) {
    Service::ReqTransitionStage(Stage::Idle);
    EXPECT_EQ(Service::StageToken(), Stage::Idle);
    Service::AddTimeEvent(Note("dropped"), Frames(1));
    Service::BootUp();
    EXPECT_EQ(Service::Root()->Name(), "Service");
    Service::AddTimeEvent([] { Service::ReqTransitionStage(Stage::Run); }, Frames(2));
    Service::AddTimeEvent([](auto) { Service::ShutOff(); }, nullptr, Frames(3));
    Service::AddTimeEvent(Note("dropped"), Frames(3));
    EXPECT_EQ(TraceFrames(4), "WaitWaitw|0.017|Waitw||");
}

TEST(FsmActuator, ATimerOfStageZeroFiresOnceWhenTheBootIsTheFirstUse) {
    struct Sleeper : SingletonFsmTimerActuatorWidgetBasal<Stage, Sleeper> {
        static StageTable Stages() {
            return {{.Enter = [] { AddTimeEvent(Note("ring"), Frames(1)); }}};
        }
        static void BootUp() { BootUpBasalFsmWidget(); }
    };
    Sleeper::BootUp();
    EXPECT_EQ(TraceFrames(2), "ring||");
}

TEST(FsmActuator, WithoutTimersItTicksFromBootToShutOffAndRestsInStageZero) {
    struct Plain : SingletonFsmActuatorWidgetBasal<Stage, Plain> {
        static StageTable Stages() {
            return {{.Enter = [] { Trace() += Root() ? "W" : "w"; }, .Tick = GoTo(Stage::Run)},
                    {.Stage = Stage::Run, .Tick = Note("r"), .Exit = Note("-")}};
        }
        static void BootUp() { BootUpBasalFsmWidget(); }
        static void ShutOff() { ShutOffBasalFsmWidget(); }
    };
    Plain::BootUp();
    EXPECT_EQ(TraceFrames(2), "wW|r|");
    Plain::ShutOff();
    EXPECT_EQ(TraceFrames(2), "-W||");
}

TEST(SingleComponent, RemovesLaterOnesUntilTheFirstIsGone) {
    struct Only : SingleComponentBehaviour<Only> {};
    const auto first = SceneObject::Create()->AddComponent<Only>();
    EXPECT_FALSE(SceneObject::Create()->AddComponent<Only>());
    EXPECT_EQ(Only::Instance(), first);
    first->DestroyNow();
    const auto next = SceneObject::Create()->AddComponent<Only>();
    EXPECT_TRUE(next && Only::Instance() == next);
}

class Task : public TaskActuatorBasal<Task, Stage> {
public:
    static StageTable Stages() {
        const auto finish = [word = std::string(40, 'x')] {
            ShutOffTaskActuator();
            Trace() += word.front();
        };
        return {{.Enter = [] { EXPECT_FALSE(Root()); }}, {.Stage = Stage::Run, .Enter = Fail, .Tick = finish}};
    }
    static void Start() {
        BootUpTaskActuator();
        ReqTransitionStage(Stage::Run);
    }
};

TEST(TaskActuator, ShutsItselfOffFromItsOwnTickAction) {
    Task::Start();
    EXPECT_THAT(TakeFailures(), ElementsAre(StartsWith("[Aa Task Actuator Widget Invoke OnEnter Has Exception]"), _));
    EXPECT_EQ(TraceFrames(2), "x||");
    EXPECT_FALSE(Task::Self());
}

struct SlowTimers : TimerEventBaseWidget<> {
    float TimeDeltaPerFrame() override { return 0.3f; }
};

TEST(Timers, FireInTheTickThatTheirLengthGives) {
    const struct {
        TimerLength length;
        bool loop;
        const char* ticks;
    } cases[] = {{Seconds(1), false, "...x....."}, {Seconds(1), true, "...x....x."},
                 {Frames(3), true, "..x...x..."},  {Frames(0), false, "........"},
                 {Seconds(0), false, "........"},  {Frames(0), true, "x.x.x.x.x.x.x.x."},
                 {Seconds(-1), true, "........"}};
    for (const auto& each : cases) {
        SlowTimers timers;
        timers.AddTimeEvent(Note("x"), each.length, each.loop);
        for (int tick = 0; tick < 8; ++tick) {
            timers.TickPerFrame();
            Trace() += '.';
        }
        EXPECT_EQ(std::exchange(Trace(), {}), each.ticks);
    }
}

TEST(Timers, SurviveCallbacksThatFailEraseOrDestroyTheScheduler) {
    auto timers = std::make_unique<SlowTimers>();
    int erased = 0;
    timers->AddTimeEvent(Fail, Frames(1));
    timers->AddTimeEvent([&] { timers->EraseTgtTimerEvent(erased); }, Frames(1));
    erased = timers->AddTimeEvent(Note("once"), Frames(1), true);
    const auto renew = [&] {
        timers->EraseTimerWidget();
        timers->AddTimeEvent([&] { timers.reset(); }, Frames(1));
        timers->AddTimeEvent(Note("never"), Frames(1));
    };
    timers->AddTimeEvent(renew, Frames(2));
    timers->AddTimeEvent(Note("never"), Frames(2));
    for (int tick = 0; tick < 3; ++tick)
        timers->TickPerFrame();
    EXPECT_FALSE(timers);
    EXPECT_EQ(Trace(), "once");
    EXPECT_THAT(TakeFailures(),
                ElementsAre(_, StartsWith("[Emit Timer Event Has Exception][MsgT: TimerEventMsgBase ]")));
}

TEST(Timers, OneThatIsErasedInTheTickInWhichItIsDueStillFires) {
    SlowTimers timers;
    int erased = 0;
    timers.AddTimeEvent([&] { timers.EraseTgtTimerEvent(erased); }, Frames(1));
    erased = timers.AddTimeEvent([&] { timers.AddTimeEvent(Note("next"), Frames(1)); }, Frames(1));
    timers.TickPerFrame();
    EXPECT_EQ(Trace(), "");
    timers.TickPerFrame();
    EXPECT_EQ(Trace(), "next");
    EXPECT_FALSE(timers.OnAirTimerEventDepot());
}

TEST(Timers, AnEndedOneMayHaveTheLastHoldOnTheScheduler) {
    auto timers = std::make_shared<SlowTimers>();
    const std::weak_ptr<SlowTimers> left = timers;
    timers->AddTimeEvent([timers] {}, Frames(1));
    timers->AddTimeEvent(Note("x"), Frames(1), true);
    SlowTimers& scheduler = *std::exchange(timers, nullptr);
    scheduler.TickPerFrame();
    EXPECT_EQ(Trace(), "x");
    EXPECT_TRUE(left.expired());
}

TEST(GlobalTimeScale, FollowsTheLowestLiveMarkInRealTimeAlsoAfterARebootWithinOneFrame) {
    GlobalTimeScaleActuator::BootUp();
    GlobalTimeScaleActuator::ShutOff();
    GlobalTimeScaleActuator::BootUp();
    RunFrames();
    GlobalTimeScaleActuator::BootUp();
    GlobalTimeScaleActuator::MarkTimeScale(0.5f, 2);
    GlobalTimeScaleActuator::MarkTimeScale(0, 1);
    GlobalTimeScaleActuator::MarkTimeScale(-1, 9);
    for (const float scale : {0.0f, 0.5f, 1.0f}) {
        RunFrames(50);
        EXPECT_EQ(Time::Scale(), scale);
    }
    GlobalTimeScaleActuator::MarkTimeScale(2, 1);
    EXPECT_EQ(Time::Scale(), 2);
    GlobalTimeScaleActuator::ShutOff();
    EXPECT_EQ(Time::Scale(), 1);
}

} // namespace
} // namespace DiroDA
