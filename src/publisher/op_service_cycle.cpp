/*
 * Holds one request to run an operation service until an outside confirmation arrives.
 * `ConferOpService` stores the request; a negative verdict marks the service as failed and ends
 * the cycle, while a positive one registers a task with the player's property operations, which
 * runs the service and then ends the cycle. A cancellation withdraws that task and forgets the
 * request. The task reads the request from this object, so the cycle has to outlive it.
 */
#include "publisher/op_service_cycle.h"

#include "player/queue/property_data_operation_actuator.h"
#include "ui/screen_bases/tip_bridge.h"

namespace DiroDA {

// Not a silent query: each refusal is also logged, and a running request is reported ahead of a
// missing service.
bool OpServiceCycle::Admits(const OpServiceRequest& request) const {
    if (HasOnImpOpService())
        LogRefusal("OpSvr Task IS EXIST", request);
    else if (!request.Service)
        LogRefusal("OpSvr Arg Is NULL", request);
    return !HasOnImpOpService() && request.Service;
}

void OpServiceCycle::LogRefusal(std::string_view reason, const OpServiceRequest& request) const {
    Log::Error("[{0} Exception][{1}]{2}", actuatorName_, reason, request.TypeTail);
}

// Checks nothing and overwrites whatever is stored, so `Admits` has to be asked first.
void OpServiceCycle::ConferOpService(OpServiceRequest request) {
    request_ = std::move(request);
    stage_ = OpSvrActuatorStage::OnImp;
}

void OpServiceCycle::NotifyPreVerifyTaskEndSignal(bool verifyResult) {
    if (!AwaitsOutcome())
        return;
    if (verifyResult) {
        stage_ = OpSvrActuatorStage::Success;
        ReqImpOpServiceTask();
    } else {
        stage_ = OpSvrActuatorStage::Fail;
        request_.Service->MarkOpFail();
        EndCycle();
    }
}

void OpServiceCycle::ReqCancelOpService() {
    if (!HasOnImpOpService())
        return;
    // The token is zeroed before the cancellation runs, so the same task cannot be cancelled
    // twice. The result action is dropped without being called.
    if (taskToken_ != 0)
        PropertyDataOperationActuator::ReqCancelPropertyOperationTask(std::exchange(taskToken_, 0));
    request_ = {};
    stage_ = OpSvrActuatorStage::Cancel;
}

void OpServiceCycle::ReqImpOpServiceTask() {
    const auto task = [this](auto&&...) {
        RunOpService();
        EndCycle();
    };
    taskToken_ = PropertyDataOperationActuator::ReqRegisterPlayerPropertyOperationTask(task, request_.Service);
}

void OpServiceCycle::RunOpService() {
    // A copy, so that the checks below still have their service if something it calls empties
    // `request_`.
    const OpServiceRequest request = request_;
    Guard(
        [&] {
            request.Service->NotifyBeginService();
            request.Service->NotifyReqImpBusinessOperation();
        },
        [&](const std::exception& failure) {
            Log::Error("[Imp Op Task Exception][Op Svr Imp Has EXCEPTION][{0}]{1}[{2}]", failure, request.TypeTail,
                       actuatorName_);
        },
        GuardOrder::RecordFirst);
    // Confirmation does not prove delivery, so the service itself is asked; if it reports no
    // success, the player sees a tip.
    if (!request.Service->OpIsSuccess()) {
        LogRefusal("Confirmed But NOT Delivered", request);
        TsrContextBridge::PostTipEvent(NotDeliveredTipKey);
    }
}

void OpServiceCycle::EndCycle() {
    taskToken_ = 0;
    // Called after success, failed delivery and a negative verdict alike. The token is already 0
    // here, so a cancellation from inside the action does not touch the finished task.
    if (const auto resultAction = request_.ResultAction) {
        const auto report = [this](const std::exception&) {
            Log::Error("[Invoke Result Action Exception][{0}]", actuatorName_);
        };
        Guard(resultAction, report, GuardOrder::RecordFirst);
    }
    request_ = {};
}

} // namespace DiroDA
