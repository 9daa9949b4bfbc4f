#include "publisher/payment_actuator.h"

#include "engine/core/records/value.h"
#include "player/queue/property_data_operation_actuator.h"
#include "publisher/sdk/publisher_sdk.h"
#include "ui/screen_bases/tip_bridge.h"

namespace DiroDA {
namespace {

// The game has no accounts, so every payment goes under this one label.
constexpr const char* AccountLabel = "utdpnb";

void CheckPurchaseRecord(const engine::Value& element) {
    const engine::Value record = engine::ParseJson(element.ToString());
    for (const char* key : {"orderId", "purchaseTime", "productId"})
        record.At(key);
    record.At("acknowledged").Flag();
}

} // namespace

void VeltroPaymentOpServiceActuator::ReqMonitorVeltroPaymentSignal() {
    VuraruDuzuruManger& hub = VuraruDuzuruManger::Instance();
    hub.MOnPurchaseEvent.Add(MOnPurchaseEvent);
    hub.MOnPayResultEvent.Add(MOnPayResultEvent);
}

bool VeltroPaymentOpServiceActuator::RefuseToStart() {
    return PropertyDataOperationActuator::RefuseWhileSaveIsFailing() || PaymentOpSvrNotReady();
}

std::string& VeltroPaymentOpServiceActuator::LastTicket() {
    static std::string ticket;
    return ticket;
}

void VeltroPaymentOpServiceActuator::TryBeginPaymentTask(const std::string& paymentTicket, OpServiceRequest request) {
    if (!Cycle().Admits(request))
        return;
    if (paymentTicket.empty())
        return Cycle().LogRefusal("PaymentTicket NOT LEGAL", request);

    // Else it would come back from under the store's sheet, over what this payment brings.
    TsrContextBridge::WithdrawTipEvent(PaymentFailedTipKey);
    LastTicket() = paymentTicket;
    Cycle().ConferOpService(std::move(request));
    VuraruDuzuruAndroid::Sdk().InternalPay(paymentTicket, "", AccountLabel, AccountLabel);
}

void VeltroPaymentOpServiceActuator::MOnPayResultEvent(const std::string& state) {
    const bool paid = state == VuraruDuzuruManger::PaidState;
    Cycle().NotifyPreVerifyTaskEndSignal(paid);
    if (!paid)
        TsrContextBridge::PostTipEvent(PaymentFailedTipKey);
}

// The pay result alone decides; a purchase record is only read, so that a malformed one shows in the log.
void VeltroPaymentOpServiceActuator::MOnPurchaseEvent(const std::string& json) {
    Guard([&json] {
        const engine::Value purchases = engine::ParseJson(json);
        std::ranges::for_each(purchases.Items(), CheckPurchaseRecord);
    });
}

} // namespace DiroDA
