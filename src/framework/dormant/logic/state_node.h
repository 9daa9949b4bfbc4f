// One state of a state-node machine. It walks through the stages Ready, Enter, Tick and Exit; one of its own actions
// may ask it to leave, and the exit then follows as soon as that action has returned.
#pragma once

#include "framework/foundation/vocabulary.h"

#include <array>
#include <functional>

namespace DiroDA {

ENGINE_ENUM(eStageIdx, int32_t, Ready, Enter, Tick, Exit, Max);

template <class StateTokenT>
using StageEvent = std::function<void(StateTokenT, eStageIdx)>;

// Calls the callback, if there is one; a failure is logged and goes no further.
template <class StateTokenT>
void InvokeStageEvent(const StageEvent<StateTokenT>& callback, StateTokenT state, eStageIdx stage) {
    const auto report = [&](const std::exception&) {
        Log::Error("[Invoke Ent Monitor Exception][StateToken: {0} ][StageIdx: {1} ]", state, stage);
    };
    if (callback)
        Guard([&] { callback(state, stage); }, report, GuardOrder::RecordFirst);
}

// Whoever calls into a node keeps it alive for the length of the call.
template <class StateTokenT>
class FsmStateNode {
public:
    using Action = std::function<void()>;

    FsmStateNode(StateTokenT state, Action onEnter, Action onTick, Action onExit)
        : state_(state), actions_{nullptr, std::move(onEnter), std::move(onTick), std::move(onExit)} {}

    StateTokenT StateToken() const { return state_; }
    eStageIdx StageIdx() const { return stage_; }
    bool ReqExitOnMarked() const { return exitMarked_; }
    bool StageActionOnExecuted() const { return inAction_; }

    // `onStage` hears of this run's Enter and Exit stages.
    void Enter(StageEvent<StateTokenT> onStage) {
        if (!Allowed(stage_ == eStageIdx::Ready, "Do Enter Action"))
            return;
        onStage_ = std::move(onStage);
        RunStage(eStageIdx::Enter);
        if (exitMarked_)
            CompleteExit();
        else if (stage_ == eStageIdx::Enter) // A listener may have made the node leave already.
            stage_ = eStageIdx::Tick;
    }

    void Tick() {
        if (!Allowed(stage_ == eStageIdx::Tick, "Do Tick Action"))
            return;
        TryDoAction();
        if (exitMarked_)
            CompleteExit();
    }

    // During an exit this only replaces `onExited`.
    void Exit(Action onExited) {
        if (!Allowed(stage_ != eStageIdx::Ready, "Do Exit Action"))
            return;
        onExited_ = std::move(onExited);
        if (stage_ == eStageIdx::Exit)
            return;
        if (inAction_)
            exitMarked_ = true;
        else
            CompleteExit();
    }

private:
    bool Allowed(bool allowed, const char* operation) const {
        if (!allowed)
            Log::Error("[FsmStateNode Error][{0}][{1}][{2}]", operation, TypeName<StateTokenT>(), stage_);
        return allowed;
    }

    void TryDoAction() {
        const auto report = [this](const std::exception&) {
            Log::Error("[Invoke State Action Exception][StateToken: {0} ][StageIdx: {1} ]", state_, stage_);
        };
        if (const Action& action = actions_[ToUnderlying(stage_)]) {
            inAction_ = true;
            Guard(action, report, GuardOrder::RecordFirst);
            inAction_ = false;
        }
    }

    void RunStage(eStageIdx stage) {
        stage_ = stage;
        TryDoAction();
        const auto onStage = onStage_;
        InvokeStageEvent(onStage, state_, stage);
    }

    void CompleteExit() {
        RunStage(eStageIdx::Exit);
        onStage_ = nullptr;
        exitMarked_ = false;
        stage_ = eStageIdx::Ready;
        if (const Action onExited = std::exchange(onExited_, nullptr))
            onExited();
    }

    StateTokenT state_;
    std::array<Action, ToUnderlying(eStageIdx::Max)> actions_;
    eStageIdx stage_ = eStageIdx::Ready;
    bool exitMarked_ = false;
    bool inAction_ = false;
    Action onExited_;
    StageEvent<StateTokenT> onStage_;
};

} // namespace DiroDA
