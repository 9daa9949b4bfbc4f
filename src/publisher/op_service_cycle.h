// Holds one operation service until an outside event, an advert or a payment, has been confirmed or refused. The
// service then runs in the save queue or is marked failed, and is handed back to the caller either way. There is no
// time-out.
#pragma once

#include "player/queue/property_op_task.h"
#include "player/services/business_operation_service.h"

namespace DiroDA {

ENGINE_ENUM(OpSvrActuatorStage, std::int16_t, WaitOp, OnImp, Fail, Success, Cancel);

// Gets the service back: at once and in `OpFail` after a refusal, else from the queue, after the operation has run and
// before it is saved. The actuator is still busy during the call.
template <class OpSvrT>
using OpSvrResultAction = std::type_identity_t<std::function<void(const std::shared_ptr<OpSvrT>&)>>;

// A service and its result action, without their types.
struct OpServiceRequest {
    template <class OpSvrT>
    static OpServiceRequest Of(std::shared_ptr<OpSvrT> opSvr, OpSvrResultAction<OpSvrT> resultAction) {
        OpServiceRequest request{opSvr, nullptr,
                                 Format("[SvrT: {0}][SvrT: {0}][OpArgT: {1}][OpResultT: {2}]", TypeName<OpSvrT>(),
                                        TypeName<decltype(OpSvrT::OpArg)>(), TypeName<decltype(OpSvrT::OpResult)>())};
        if (resultAction)
            request.ResultAction = [opSvr, resultAction] { resultAction(opSvr); };
        return request;
    }

    std::shared_ptr<BusinessOperationServiceStub> Service;
    std::function<void()> ResultAction;
    std::string TypeTail; // ends the error lines
};

class OpServiceCycle {
public:
    // Shown when the player has paid or watched, and the operation then fails.
    static constexpr int NotDeliveredTipKey = 10001022;

    explicit OpServiceCycle(std::string actuatorName) : actuatorName_(std::move(actuatorName)) {}

    bool HasOnImpOpService() const { return request_.Service != nullptr; }
    OpSvrActuatorStage Stage() const { return stage_; }
    // Logs why, in the actuator's name, when it is busy or the request has no service.
    bool Admits(const OpServiceRequest& request) const;
    void LogRefusal(std::string_view reason, const OpServiceRequest& request) const;

    // Takes a request that was admitted, and waits for its outcome.
    void ConferOpService(OpServiceRequest request);
    bool AwaitsOutcome() const { return stage_ == OpSvrActuatorStage::OnImp; }
    // Only the first outcome of a cycle counts.
    void NotifyPreVerifyTaskEndSignal(bool verifyResult);
    // Drops the service without handing it back.
    void ReqCancelOpService();

private:
    void ReqImpOpServiceTask();
    void RunOpService();
    void EndCycle();

    std::string actuatorName_;
    OpServiceRequest request_;
    int taskToken_ = 0;
    OpSvrActuatorStage stage_ = OpSvrActuatorStage::WaitOp;
};

} // namespace DiroDA
