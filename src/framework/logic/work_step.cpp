#include "framework/logic/work_step.h"

namespace DiroDA {

void WorkStepBase::MarkStepIdx(int index) {
    index_ = index;
    if (tag_.empty())
        tag_ = ToText(index);
}

void WorkStepBase::MarkReady() {
    ShutOff();
    finished_ = false;
}

void WorkStepBase::ShutOff() {
    endEvent_ = nullptr;
    state_ = StepActionState::STD;
}

void WorkStepBase::BootUpStepTask(std::function<void(int)> endEvent) {
    endEvent_ = std::move(endEvent);
    finished_ = false;
    state_ = StepActionState::Enter;
    DoStepTask();
    if (state_ == StepActionState::Enter) {
        state_ = StepActionState::Update;
        DoStepTask();
    }
}

void WorkStepBase::DoStepTask() {
    if (state_ == StepActionState::Enter)
        OnEnter();
    else if (state_ == StepActionState::Update)
        OnUpdate();
    else if (state_ == StepActionState::Exit)
        OnExit();
}

void WorkStepBase::TaskFinished() {
    state_ = StepActionState::Exit;
    DoStepTask();
    finished_ = true;
    if (const auto endEvent = std::exchange(endEvent_, nullptr))
        endEvent(index_);
}

void WorkStepBase::RunGuarded(const std::function<void()>& action) const {
    Guard(action, [this](const std::exception& failure) { Log::Error("[Step Exception][{0}][{1}]", tag_, failure); });
}

void WorkStepWaitFrame::OnUpdate() {
    if (frameAccu_++ >= WaitFrameCount)
        TaskFinished();
}

void WorkStepUntilCondition::OnUpdate() {
    RunGuarded([this] {
        if (ConditionFunc())
            TaskFinished();
    });
}

void WorkStepDoSerialAction::OnUpdate() {
    for (const auto& action : SerialAction)
        if (action)
            RunGuarded(action);
    TaskFinished();
}

} // namespace DiroDA
