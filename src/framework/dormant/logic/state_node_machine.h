// Stage machines whose states are node objects, with monitors that hear of every Enter and Exit. Unlike MiniFsmWidget,
// a transition asked for by a state's own action waits until that action has returned. The four forms at the end differ
// only in whether they are components and whether their state is class-wide.
#pragma once

#include "framework/dormant/logic/state_node.h"
#include "framework/foundation/token.h"

#include <unordered_map>

namespace DiroDA {

template <class StateTokenT>
struct FsmStateEntMonitor {
    void Invoke(StateTokenT state, eStageIdx stage) const { InvokeStageEvent(EntMonitor, state, stage); }

    StateTokenT MonitorState;
    StageEvent<StateTokenT> EntMonitor;
    bool MonitorAnyEnt;
};

// FormT is the kind of the monitors' tokens. An action or a monitor may destroy the machine: the node that is running
// finishes its step, and nothing more is entered or reported.
template <class StateTokenT, class FormT>
class StateNodeMachine : public TokenSingletonGenKitWidget<FormT> {
public:
    using Node = FsmStateNode<StateTokenT>;
    using Action = typename Node::Action;
    using Monitor = std::shared_ptr<const FsmStateEntMonitor<StateTokenT>>;

    StateNodeMachine() = default;
    StateNodeMachine(const StateNodeMachine&) = delete;
    StateNodeMachine& operator=(const StateNodeMachine&) = delete;

    // The zero value when no state is on air.
    StateTokenT StateToken() const { return onAir_ ? onAir_->StateToken() : StateTokenT{}; }
    const std::shared_ptr<Node>& OnAirFsmState() const { return onAir_; }
    const std::shared_ptr<Node>& TransitionTgtState() const { return target_; }
    bool TransitionReqOnExecuted() const { return inTransition_; }
    const auto& EquipStateNodeDict() const { return nodes_; }

    void TryEquipStateNode(StateTokenT state, Action onEnter, Action onTick, Action onExit) {
        const auto node = std::make_shared<Node>(state, std::move(onEnter), std::move(onTick), std::move(onExit));
        if (!nodes_.emplace(state, node).second)
            Log::Error("[Fab State Node Error][Tgt State Is Existed][State: {0} ]", state);
    }

    // During a transition this only replaces its target. A state that is not equipped leaves the machine idle.
    void TransitionState(StateTokenT state) {
        target_ = nodes_.contains(state) ? nodes_.at(state) : nullptr;
        if (!target_)
            Log::Error("[Transition State Error][Tgt State NOT Existed][State: {0} ]", state);
        if (std::exchange(inTransition_, true))
            return;
        if (const auto leaving = std::exchange(onAir_, nullptr)) {
            leaving->Exit([this, alive = Alive()] {
                if (!alive.expired())
                    EnterTarget();
            });
        } else {
            EnterTarget();
        }
    }

    void RequestStop() {
        inTransition_ = true;
        target_.reset();
        const auto alive = Alive();
        if (const auto leaving = onAir_)
            leaving->Exit(nullptr);
        if (!alive.expired())
            BecomeIdle();
    }

    void Tick() {
        if (const auto node = onAir_)
            node->Tick();
    }

    // Forgets every state without running any action. The monitors stay.
    void EraseState() {
        BecomeIdle();
        nodes_.clear();
    }

    // Both give 0 for a missing callback.
    int AddTgtEntMonitor(StateTokenT state, StageEvent<StateTokenT> monitor) {
        return Add({state, std::move(monitor), false});
    }
    int AddAnyEntMonitor(StageEvent<StateTokenT> monitor) { return Add({StateTokenT{}, std::move(monitor), true}); }
    void RemoveTgtEntMonitor(int token) {
        if (token != 0 && !monitors_.erase(token))
            Log::Error("[Remove Tgt Ent Monitor Error][Ent Monitor NOT Existed][TgtEntToken: {0} ]", token);
    }
    void EraseEntMonitor() { monitors_.clear(); }
    Monitor ObtainTgtEntMonitorFromToken(int token) const {
        return monitors_.contains(token) ? monitors_.at(token) : nullptr;
    }

    // First the monitors of that state, then those of any state; each group is copied just before it is called.
    void EmitStateEnt(StateTokenT state, eStageIdx stage) {
        const auto alive = Alive();
        for (const bool anyState : {false, true}) {
            for (const Monitor& monitor : monitors_.Values()) {
                if (monitor->MonitorAnyEnt == anyState && (anyState || monitor->MonitorState == state))
                    monitor->Invoke(state, stage);
                if (alive.expired())
                    return;
            }
        }
    }

private:
    std::weak_ptr<void> Alive() const { return alive_; }

    int Add(FsmStateEntMonitor<StateTokenT> monitor) {
        if (!monitor.EntMonitor)
            return 0;
        const int token = this->GenToken();
        monitors_[token] = std::make_shared<FsmStateEntMonitor<StateTokenT>>(std::move(monitor));
        return token;
    }

    void EnterTarget() {
        inTransition_ = false;
        if (const auto entering = target_) {
            onAir_ = entering;
            entering->Enter([this, alive = Alive()](StateTokenT state, eStageIdx stage) {
                if (!alive.expired())
                    EmitStateEnt(state, stage);
            });
        }
    }

    void BecomeIdle() {
        inTransition_ = false;
        target_.reset();
        onAir_.reset();
    }

    std::unordered_map<StateTokenT, std::shared_ptr<Node>> nodes_;
    std::shared_ptr<Node> onAir_;
    std::shared_ptr<Node> target_;
    bool inTransition_ = false;
    OrderedMap<int, Monitor> monitors_;
    std::shared_ptr<void> alive_ = std::make_shared<bool>();
};

// The same operations on one machine that every class of the form shares.
template <class StateTokenT, class FormT>
class ClassStateNodeMachine : public TokenSingletonGenKitWidget<FormT> {
    using Action = std::function<void()>;

public:
    static StateNodeMachine<StateTokenT, FormT>& Machine() {
        static StateNodeMachine<StateTokenT, FormT> machine;
        return machine;
    }

    static StateTokenT StateToken() { return Machine().StateToken(); }
    static void TransitionState(StateTokenT state) { Machine().TransitionState(state); }
    static void RequestStop() { Machine().RequestStop(); }
    static void Tick() { Machine().Tick(); }
    static void EraseState() { Machine().EraseState(); }
    static int AddTgtEntMonitor(StateTokenT state, StageEvent<StateTokenT> monitor) {
        return Machine().AddTgtEntMonitor(state, std::move(monitor));
    }
    static int AddAnyEntMonitor(StageEvent<StateTokenT> monitor) {
        return Machine().AddAnyEntMonitor(std::move(monitor));
    }
    static void RemoveTgtEntMonitor(int token) { Machine().RemoveTgtEntMonitor(token); }
    static void EraseEntMonitor() { Machine().EraseEntMonitor(); }

protected:
    static void TryEquipStateNode(StateTokenT state, Action onEnter, Action onTick, Action onExit) {
        Machine().TryEquipStateNode(state, std::move(onEnter), std::move(onTick), std::move(onExit));
    }
};

template <class T>
class FsmWidgetBaseClass : public StateNodeMachine<T, FsmWidgetBaseClass<T>> {};

template <class T>
class FsmWidgetBaseClassStatic : public ClassStateNodeMachine<T, FsmWidgetBaseClassStatic<T>> {};

// The component forms do not tick themselves.
template <class T>
class FsmWidgetBaseComp : public Component, public StateNodeMachine<T, FsmWidgetBaseComp<T>> {};

template <class T>
class FsmWidgetBaseCompStatic : public Component, public ClassStateNodeMachine<T, FsmWidgetBaseCompStatic<T>> {};

} // namespace DiroDA
