#include "framework/logic/work_flow_actuator.h"

namespace DiroDA {

Ref<WorkFlowActuator> WorkFlowActuator::TryStartWorkFlowTask(Steps steps, std::string tag, EndEvent endEvent) {
    if (tag.empty())
        tag = "TaskNoTag";
    if (steps.empty()) {
        if (endEvent)
            Guard([&] { endEvent(tag, WorkFlowTaskEndTag::WorkFlowTaskFailed); });
        return {};
    }
    const Ref<WorkFlowActuator> actuator = BootUpGo(tag);
    actuator->DoStartWorkFlowTask(std::move(steps), std::move(tag), std::move(endEvent));
    return actuator;
}

Ref<WorkFlowActuator> WorkFlowActuator::BootUpGo(const std::string& tag) {
    return BootUpActuator(tag.empty() ? "#NaN#" : tag);
}

void WorkFlowActuator::DoStartWorkFlowTask(Steps steps, std::string tag, EndEvent endEvent) {
    steps_ = std::move(steps);
    tag_ = std::move(tag);
    endEvent_ = std::move(endEvent);
    std::erase(steps_, nullptr);
    onAir_ = {};
    for (int index = 0; const auto& step : steps_) {
        step->MarkStepIdx(index++);
        step->MarkReady();
        onAir_.total.Add(*step);
    }
    if (steps_.empty())
        End(WorkFlowTaskEndTag::WorkFlowTaskFailed);
}

void WorkFlowActuator::Tally::Add(const WorkStepBase& step) {
    steps += step.IsVoid() ? 0 : 1;
    weight += step.StepProgressLength();
}

// Steps are called through a local hold, since the end of the flow drops the list while they are still running.
void WorkFlowActuator::OnInvokeUpdate(float) {
    if (steps_.empty())
        return;
    if (onAir_.index < 0) {
        BootUpWorkStep(0);
        return;
    }
    const auto step = steps_.at(onAir_.index);
    step->DoStepTask();
}

void WorkFlowActuator::BootUpWorkStep(int index) {
    const auto step = steps_.at(index);
    onAir_.index = index;
    onAir_.tag = step->StepTag();
    step->BootUpStepTask([self = Self()](int endedIndex) {
        if (self)
            self->WorkStepIsEndEvent(endedIndex);
    });
}

void WorkFlowActuator::WorkStepIsEndEvent(int index) {
    if (steps_.empty())
        return;
    onAir_.finished.Add(*steps_.at(index));
    if (index + 1 < std::ssize(steps_))
        BootUpWorkStep(index + 1);
    else
        End(WorkFlowTaskEndTag::WorkFlowTaskFinished);
}

void WorkFlowActuator::ShutOffWorkFlowActuator() {
    if (!steps_.empty())
        End(WorkFlowTaskEndTag::WorkFlowTaskManualStop);
    else
        ShutOffWorkQueue();
}

void WorkFlowActuator::ShutOffWorkQueue() {
    for (const auto& step : std::exchange(steps_, {}))
        step->ShutOff();
    onAir_ = {};
}

void WorkFlowActuator::End(WorkFlowTaskEndTag endTag) {
    endTag_ = endTag;
    ShutOffWorkQueue();
    ShutOffActuator();
    if (endEvent_)
        Guard([this] { endEvent_(tag_, endTag_); });
}

float WorkFlowActuator::TaskProgress() const {
    return onAir_.total.weight > 0 ? engine::Clamp01(onAir_.finished.weight / onAir_.total.weight) : 0;
}

} // namespace DiroDA
