// Lets a screen sell an operation for real money, one payment at a time. Ask `RefuseToStart` first: a request that is
// refused is only logged, and its result action is never called. A payment that fails shows a tip by itself.
#pragma once

#include "publisher/op_service_actuator.h"

namespace DiroDA {

class VeltroPaymentOpServiceActuator : public OpServiceActuatorBasal<VeltroPaymentOpServiceActuator> {
public:
    static constexpr int PaymentFailedTipKey = 10000253;

    // The start-up step; this actuator needs no scene object.
    static void ReqMonitorVeltroPaymentSignal();

    static bool PaymentOpSvrNotReady() { return HasOnImpOpService(); }
    static bool PaymentOpSvrIsReady() { return !PaymentOpSvrNotReady(); }
    // True during another payment, and while saves fail, which the player has then been told.
    static bool RefuseToStart();

    // The product id of the last request that was accepted.
    static const std::string& OnImpPaymentTicket() { return LastTicket(); }

    // The ticket is the store's product id.
    template <class OpSvrT>
    static void ReqPaymentOpServiceTask(const std::string& paymentTicket, std::shared_ptr<OpSvrT> opSvr,
                                        OpSvrResultAction<OpSvrT> opTaskResultAction = nullptr) {
        TryBeginPaymentTask(paymentTicket, OpServiceRequest::Of(std::move(opSvr), std::move(opTaskResultAction)));
    }

private:
    static std::string& LastTicket();
    static void TryBeginPaymentTask(const std::string& paymentTicket, OpServiceRequest request);
    static void MOnPayResultEvent(const std::string& state);
    static void MOnPurchaseEvent(const std::string& json);
};

} // namespace DiroDA
