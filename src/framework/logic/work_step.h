// The steps of a work flow. A step that can finish at once finishes in the call that boots it; one that cannot gets an
// update in every frame until it does.
#pragma once

#include "framework/foundation/vocabulary.h"

#include <functional>
#include <string>
#include <vector>

namespace DiroDA {

class WorkStepBase {
public:
    ENGINE_MEMBER_ENUM(StepActionState, int32_t, STD, Enter, Update, Exit, MAX);
    static constexpr float DftStepProgressLength = 100;

    // A void step does not count in the flow's step counters, though its weight does.
    explicit WorkStepBase(std::string tag = {}, float weight = DftStepProgressLength, bool isVoid = false)
        : tag_(std::move(tag)), weight_(weight), isVoid_(isVoid) {}
    virtual ~WorkStepBase() = default;

    StepActionState OnAirState() const { return state_; }
    int StepIdx() const { return index_; }
    bool TaskIsFinished() const { return finished_; }
    bool IsVoid() const { return isVoid_; }
    float StepProgressLength() const { return weight_; }
    const std::string& StepTag() const { return tag_; }

    // A step without a tag takes its index as one.
    void MarkStepIdx(int index);
    void MarkReady();
    // `endEvent` gets the step's index when it finishes.
    void BootUpStepTask(std::function<void(int)> endEvent);
    void DoStepTask();
    void ShutOff();

protected:
    virtual void OnEnter() {}
    virtual void OnUpdate() {}
    virtual void OnExit() {}

    void TaskFinished();
    void RunGuarded(const std::function<void()>& action) const;

private:
    std::string tag_;
    float weight_;
    bool isVoid_;
    StepActionState state_ = StepActionState::STD;
    int index_ = 0;
    bool finished_ = false;
    std::function<void(int)> endEvent_;
};

// Booted in frame F, it finishes in frame F + frames.
class WorkStepWaitFrame : public WorkStepBase {
public:
    explicit WorkStepWaitFrame(std::string tag, int frames = 1)
        : WorkStepBase(std::move(tag), 0, true), WaitFrameCount(frames) {}

    const int WaitFrameCount;

private:
    void OnEnter() override { frameAccu_ = 0; }
    void OnUpdate() override;

    int frameAccu_ = 0;
};

// A condition that throws is asked again in the next frame.
class WorkStepUntilCondition : public WorkStepBase {
public:
    WorkStepUntilCondition(std::string tag, std::function<bool()> condition, float weight = DftStepProgressLength)
        : WorkStepBase(std::move(tag), weight), ConditionFunc(std::move(condition)) {}

private:
    void OnUpdate() override;

    std::function<bool()> ConditionFunc;
};

// Runs its actions in order, each in its own guard.
class WorkStepDoSerialAction : public WorkStepBase {
public:
    template <class... Actions>
    WorkStepDoSerialAction(std::string tag, float weight, Actions... actions)
        : WorkStepBase(std::move(tag), weight), SerialAction{std::function<void()>(std::move(actions))...} {}

private:
    void OnUpdate() override;

    std::vector<std::function<void()>> SerialAction;
};

// Does nothing when the action is missing or the argument is null.
template <class ArgT>
class WorkStepDoActionWithArg : public WorkStepDoSerialAction {
public:
    WorkStepDoActionWithArg(std::string tag, float weight, std::function<void(ArgT)> action, ArgT arg)
        : WorkStepDoSerialAction(std::move(tag), weight, [action, arg] {
              if constexpr (requires { *arg, !arg; }) {
                  if (!arg)
                      return;
              }
              if (action)
                  action(arg);
          }) {}
};

} // namespace DiroDA
