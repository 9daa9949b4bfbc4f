// Singleton actuators with a class-wide stage machine, class-wide timers, or both. They tick themselves every frame,
// timers first. A subclass lists the stages that have actions in a public Stages(); on the first use of the class that
// table is registered and stage 0 entered. When that use is the boot, this comes before the boot's own steps.
//
//     class Login : public SingletonFsmTimerActuatorWidgetBasal<LoginStage, Login> {
//     public:
//         static StageTable Stages() { return {{.Stage = LoginStage::Load, .Enter = DoEnter_Load}}; }
//         static void BootUp() { BootUpBasalFsmWidget("Login"); }
//     };
#pragma once

#include "framework/logic/actuator.h"
#include "framework/logic/stage_machine.h"
#include "framework/logic/timer_events.h"

namespace DiroDA {

// The stage machine of the class DeriveT, which lives as long as the process.
template <class StageTokenT, class DeriveT, bool IsTask = false>
class ClassStageMachine {
public:
    using Machine = MiniFsmWidget<StageTokenT>;
    using StageTable = typename Machine::StageTable;

    static Machine& FsmActuatorWidget() {
        static Machine machine = IsTask ? Machine("Aa Task Actuator Widget", false) : Machine();
        // Not part of the initialiser above, because stage 0's enter action may come back here.
        static bool registered = false;
        if (!std::exchange(registered, true)) {
            machine.AssemblyStages(DeriveT::Stages());
            machine.Recovery();
        }
        return machine;
    }
    static Machine& Actuator() { return FsmActuatorWidget(); }

    static void ReqTransitionStage(StageTokenT stage) { Actuator().ReqTransitionStage(stage); }
    static void Recovery() { Actuator().Recovery(); }
    static StageTokenT StageToken() { return Actuator().StageToken(); }

protected:
    static void EnsureStages() { FsmActuatorWidget(); }

    // Actions for a stage table.
    static StageAction GoTo(StageTokenT stage) {
        return [stage] { ReqTransitionStage(stage); };
    }
    static StageAction GoWhen(bool (*condition)(), StageTokenT stage) {
        return [condition, stage] {
            if (condition())
                ReqTransitionStage(stage);
        };
    }

    static void AssemblyFsmAction(StageTokenT stage, StageAction onEnter, StageTickAction onTick, StageAction onExit) {
        Actuator().AssemblyStagePkg(stage, std::move(onEnter), std::move(onTick), std::move(onExit));
    }
    static void TickFsm() { Actuator().DoTickTask(Time::Delta(), Time::SmoothDelta()); }
};

// A task that runs once per process: shutting it off drops its stages for good.
template <class DeriveT, class TaskStageT>
class TaskActuatorBasal : public SingletonActuatorBaseWidget<DeriveT>,
                          public ClassStageMachine<TaskStageT, DeriveT, true> {
    using Base = SingletonActuatorBaseWidget<DeriveT>;
    using Fsm = ClassStageMachine<TaskStageT, DeriveT, true>;

public:
    static void AssemblyStagePkg(TaskStageT stage, StageAction onEnter, StageTickAction onTick, StageAction onExit) {
        Fsm::AssemblyFsmAction(stage, std::move(onEnter), std::move(onTick), std::move(onExit));
    }
    static void DoTickTask(float deltaTime, float smoothDeltaTime) {
        Fsm::Actuator().DoTickTask(deltaTime, smoothDeltaTime);
    }
    static void Dispose() { Fsm::Actuator().Dispose(); }

protected:
    static void BootUpTaskActuator(const std::string& tag = {}, Ref<Transform> dock = {}) {
        Fsm::EnsureStages();
        Base::BootUpActuator(tag, dock);
    }
    static void ShutOffTaskActuator() {
        Dispose();
        Base::ShutOffActuator();
    }

    void OnFrame() override { Fsm::TickFsm(); }
};

template <class StageTokenT, class DeriveT>
class SingletonFsmActuatorWidgetBasal : public SingletonActuatorBaseWidget<DeriveT>,
                                        public ClassStageMachine<StageTokenT, DeriveT> {
    using Base = SingletonActuatorBaseWidget<DeriveT>;
    using Fsm = ClassStageMachine<StageTokenT, DeriveT>;

protected:
    static void BootUpBasalFsmWidget(const std::string& tag = {}, Ref<Transform> dock = {}) {
        Fsm::EnsureStages();
        Base::BootUpActuator(tag, dock);
        Fsm::Recovery();
    }
    static void ShutOffBasalFsmWidget() {
        Fsm::Recovery();
        Base::ShutOffActuator();
    }
    static void TickBasalFsmWidget() { Fsm::TickFsm(); }

    void OnFrame() override { TickBasalFsmWidget(); }
};

namespace timer_actuator {

class TimerEventMsgBase : public DiroDA::TimerEventMsgBase {
public:
    void Dispose() override { MsgPkg = {}; }

    Arg MsgPkg;
};

} // namespace timer_actuator

template <class DeriveT>
class SingletonTimerActuatorWidgetBasal : public SingletonActuatorBaseWidget<DeriveT> {
    using Base = SingletonActuatorBaseWidget<DeriveT>;

public:
    using TimerEventMsgBase = timer_actuator::TimerEventMsgBase;
    using TimerActuatorDepot = TimerEventBaseWidget<TimerEventMsgBase>;
    static constexpr int InvalidTimerTokenVal = 0;
    static constexpr int InvalidTimerToken = 0;

    // Costs nothing while it holds no timer, so it is never dropped.
    static TimerActuatorDepot& TimerActuatorWidget() {
        static TimerActuatorDepot timers;
        return timers;
    }

    // AddTimeEvent(callback, Seconds(1)) or AddTimeEvent(callback, Frames(5)).
    static int AddTimeEvent(std::function<void()> callback, TimerLength length, bool loop = false) {
        return TimerActuatorWidget().AddTimeEvent(std::move(callback), length, loop);
    }
    static int AddTimeEvent(TimerActuatorDepot::Callback callback, TimerActuatorDepot::Message message,
                            TimerLength length, bool loop = false) {
        return TimerActuatorWidget().AddTimeEvent(std::move(callback), std::move(message), length, loop);
    }
    static void EraseTgtTimerEvent(int token) { TimerActuatorWidget().EraseTgtTimerEvent(token); }
    static void EraseAllTimer() { TimerActuatorWidget().EraseTimerWidget(); }
    static void EraseTimerWidget() { EraseAllTimer(); }

protected:
    static void BootUpBasalTimerEventWidget(const std::string& tag = {}, Ref<Transform> dock = {}) {
        EraseAllTimer();
        Base::BootUpActuator(tag, dock);
    }
    static void ShutOffBasalTimerEventWidget() {
        EraseAllTimer();
        Base::ShutOffActuator();
    }
    static void TickTimerEventPerFrame() { TimerActuatorWidget().TickPerFrame(); }
    static void TickBasalTimerEventWidget() { TickTimerEventPerFrame(); }

    void OnFrame() override { TickBasalTimerEventWidget(); }
};

template <class StageTokenT, class DeriveT>
class SingletonFsmTimerActuatorWidgetBasal : public SingletonTimerActuatorWidgetBasal<DeriveT>,
                                             public ClassStageMachine<StageTokenT, DeriveT> {
    using Timers = SingletonTimerActuatorWidgetBasal<DeriveT>;
    using Fsm = ClassStageMachine<StageTokenT, DeriveT>;

protected:
    static void BootUpBasalFsmWidget(const std::string& tag = {}, Ref<Transform> dock = {}) {
        Fsm::EnsureStages();
        Timers::BootUpBasalTimerEventWidget(tag, dock);
        Fsm::Recovery();
    }
    static void ShutOffBasalFsmWidget() {
        Fsm::Recovery();
        Timers::ShutOffBasalTimerEventWidget();
    }
    static void TickBasalFsmWidget() {
        Timers::TickBasalTimerEventWidget();
        Fsm::TickFsm();
    }

    void OnFrame() override { TickBasalFsmWidget(); }
};

} // namespace DiroDA
