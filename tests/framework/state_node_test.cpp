/*
 * Exercises the state machine in its instance, component and class-wide forms, mainly where
 * actions or monitors interfere with the machine running them. Entering or leaving a state runs
 * its action first and then the monitors, and all of them write to Trace(), so the expected
 * strings spell out the order. The fixture equips state B and a monitor for every state; tests add
 * what else they need.
 */
#include "framework/dormant/logic/state_node_machine.h"

#include "trace.h"

namespace DiroDA {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

ENGINE_ENUM(State, int32_t, None, A, B, C);

struct StateNodes : testing::Test {
    StateNodes() {
        machine.TryEquipStateNode(State::B, Note("+b"), Note("b"), Note("-b"));
        machine.AddAnyEntMonitor([](State state, eStageIdx stage) { Trace() += Format("({0} {1})", state, stage); });
    }
    FsmWidgetBaseClass<State> machine;
};

TEST_F(StateNodes, ATransitionAskedForByAnActionWaitsForItAndAnExitActionMayRetarget) {
    const auto tick = [&] {
        // Asked for during A's own tick, the change waits until the action has finished, so a is
        // written first. Leaving A then runs its exit action, which redirects the change to B. B's
        // tick action runs only on the second Tick().
        machine.TransitionState(State::A);
        Trace() += "a";
    };
    machine.TryEquipStateNode(State::A, Note("+a"), tick, [&] { machine.TransitionState(State::B); });
    machine.TransitionState(State::A);
    machine.Tick();
    machine.Tick();
    // B is left before the absent target is reported, so the machine ends in None.
    machine.TransitionState(State::C);
    EXPECT_EQ(Trace(), "+a(A Enter)a(A Exit)+b(B Enter)b-b(B Exit)");
    EXPECT_EQ(machine.StateToken(), State::None);
    EXPECT_THAT(support::TakeFailures(), ElementsAre("[Transition State Error][Tgt State NOT Existed][State: C ]"));
}

TEST_F(StateNodes, AStateThatAMonitorStoppedWhileEnteringCanBeEnteredAgain) {
    int token = 0;
    token = machine.AddTgtEntMonitor(State::B, [&](State, eStageIdx) {
        // Removed first, so that the second entry into B is not stopped again.
        machine.RemoveTgtEntMonitor(token);
        machine.RequestStop();
    });
    machine.TransitionState(State::B);
    Trace().clear();
    machine.TransitionState(State::B);
    machine.Tick();
    EXPECT_EQ(Trace(), "+b(B Enter)b");
}

TEST_F(StateNodes, AnActionMayEraseItsOwnStateAndFail) {
    const auto erase = [&] {
        // Erases every state, including the one whose action is running. The failure afterwards
        // must still be reported with A and Enter, although the node is gone.
        machine.EraseState();
        Fail();
    };
    machine.TryEquipStateNode(State::A, erase, nullptr, nullptr);
    machine.TransitionState(State::A);
    EXPECT_THAT(support::TakeFailures(),
                ElementsAre(HasSubstr("boom"), "[Invoke State Action Exception][StateToken: A ][StageIdx: Enter ]"));
    EXPECT_TRUE(machine.EquipStateNodeDict().empty());
}

TEST_F(StateNodes, ClassWideFormsShareOneMachineForEachStateType) {
    struct First : FsmWidgetBaseCompStatic<State> {
        void OnCreate() override { TryEquipStateNode(State::A, nullptr, Note("a"), nullptr); }
    };
    struct Second : FsmWidgetBaseCompStatic<State> {};
    SceneObject::Create()->AddComponent<First>()->TransitionState(State::A);
    // Second shares the static machine that First filled, so this tick runs A's action. The class
    // form on the next line has a separate machine, without a state, and adds nothing.
    Second::Tick();
    FsmWidgetBaseClassStatic<State>::Tick();
    EXPECT_EQ(Trace(), "a");
}

TEST(StateNodeOwners, AnActionOrAMonitorMayDropItsOwnMachine) {
    using Machine = FsmWidgetBaseClass<State>;
    std::unique_ptr<Machine> machine;
    const auto drop = [&] { machine.reset(); };
    const auto start = [&](const Machine::Action& onTick, const Machine::Action& onExit) {
        machine = std::make_unique<Machine>();
        machine->TryEquipStateNode(State::A, nullptr, onTick, onExit);
        machine->TryEquipStateNode(State::B, Note("entered"), nullptr, nullptr);
        machine->TransitionState(State::A);
    };
    // The transition waits for the action to finish, and by then the machine is gone: A's exit
    // action runs but B is never entered.
    start([&] { machine->TransitionState(State::B), drop(); }, Note("left"));
    machine->Tick();
    start(nullptr, drop);
    machine->RequestStop();
    start(nullptr, nullptr);
    // Destroys the machine from a monitor as A is left. Neither the general monitor nor B's enter
    // action may run after that, so the trace keeps only the mark from the first case.
    machine->AddTgtEntMonitor(State::A, [&](State, eStageIdx) { drop(); });
    machine->AddAnyEntMonitor([](State, eStageIdx) { Trace() += "heard"; });
    machine->TransitionState(State::B);
    EXPECT_EQ(Trace(), "left");
}

TEST(StateNodeOwners, EachComponentHasAMachineOfItsOwnAndTicksItItself) {
    struct Walker : FsmWidgetBaseComp<State> {
        void OnCreate() override { TryEquipStateNode(State::A, Note("+"), Note("a"), nullptr); }
        void OnFrame() override { Tick(); }
    };
    const auto idle = SceneObject::Create()->AddComponent<Walker>();
    SceneObject::Create()->AddComponent<Walker>()->TransitionState(State::A);
    // Each frame closes with a bar. The idle walker ticks too, but without a state it writes
    // nothing.
    EXPECT_EQ(TraceFrames(2), "+a|a|");
    EXPECT_EQ(idle->StateToken(), State::None);
}

} // namespace
} // namespace DiroDA
