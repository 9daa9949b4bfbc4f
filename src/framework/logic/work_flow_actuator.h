// Runs a list of work steps in order, on an actuator of its own that ends with the flow. Steps that finish at once all
// run in the same frame, so a list reads as groups of immediate steps separated by waits.
#pragma once

#include "framework/logic/actuator.h"
#include "framework/logic/work_step.h"

namespace DiroDA {

class WorkFlowActuator : public ActuatorBaseWidget<WorkFlowActuator> {
public:
    ENGINE_MEMBER_ENUM(WorkFlowTaskEndTag, int8_t, WorkFlowTaskFinished, WorkFlowTaskFailed, WorkFlowTaskManualStop);
    // The flow goes on after the index stored in a step, so no step object may be listed twice.
    using Steps = std::vector<std::shared_ptr<WorkStepBase>>;
    using EndEvent = std::function<void(const std::string& tag, WorkFlowTaskEndTag)>;

    // The first step runs in the next frame. An empty list fails at once and gives no actuator.
    static Ref<WorkFlowActuator> TryStartWorkFlowTask(Steps steps, std::string tag, EndEvent endEvent = {});
    // An actuator without a flow.
    static Ref<WorkFlowActuator> BootUpGo(const std::string& tag);
    // Stops the flow by hand and tells the end callback so.
    void ShutOffWorkFlowActuator();
    // Drops the steps without running their exits. The actuator stays, and the end callback is not told.
    void ShutOffWorkQueue();

    float TaskProgress() const;
    float TaskProgressPercent() const { return TaskProgress() * 100; }

    const Steps& OnAirWorkStepQueue() const { return steps_; }
    WorkFlowTaskEndTag TaskEndTag() const { return endTag_; }
    const std::string& WorkFlowTag() const { return tag_; }
    const std::string& OnAirTaskTag() const { return onAir_.tag; }
    int OnAirWorkStepIdx() const { return onAir_.index; }
    int OnAirTotalTaskStep() const { return onAir_.total.steps; }
    int OnAirFinishedTaskStep() const { return onAir_.finished.steps; }
    float OnAirTotalTaskProgressLength() const { return onAir_.total.weight; }
    float OnAirFinishedTaskProgress() const { return onAir_.finished.weight; }

private:
    // The index before the first flow, and the one while a flow has no step on air.
    static constexpr int NoFlow = -1;
    static constexpr int NoStep = -10;

    struct Tally {
        int steps = 0;
        float weight = 0;

        void Add(const WorkStepBase& step);
    };
    struct OnAirInfo {
        int index = NoStep;
        std::string tag;
        Tally total;
        Tally finished;
    };

    void OnInvokeUpdate(float deltaTime) override;
    void DoStartWorkFlowTask(Steps steps, std::string tag, EndEvent endEvent);
    void BootUpWorkStep(int index);
    void WorkStepIsEndEvent(int index);
    void End(WorkFlowTaskEndTag endTag);

    Steps steps_;
    std::string tag_;
    EndEvent endEvent_;
    WorkFlowTaskEndTag endTag_ = WorkFlowTaskEndTag::WorkFlowTaskFailed;
    OnAirInfo onAir_{NoFlow};
};

} // namespace DiroDA
