/*
 * Sells the first-purchase offer through the payment service. A tap rebuilds the view data, checks
 * that a payment may start and that the offer is still open, then hands over the ticket id, a new
 * operation and a result action. That action is a free function, so it works without the screen
 * that started the payment.
 */
#include "screens/features/offers/first_charge_screen.h"

#include "publisher/mark_event_actuator.h"
#include "publisher/payment_actuator.h"
#include "ui/screen_bases/feedback.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {
namespace {

void PropertyOpTaskResultAction_FirstChargeUi_FirstCharge(
    const std::shared_ptr<FirstChargeOperationService>& purchase) {
    // A purchase that fails leaves the offer open, so the player can try again.
    if (!purchase->OpIsSuccess())
        return;
    UiViewAuxTool::CloseTgtNormalUIViewWithName_FirstChargeUi();
    UiViewAuxTool::OpenNormalUIView_CommonGainItemSetUi(purchase->OpResult);
}

} // namespace

void UIViewContext_FirstChargeUi::AddUiCtlEventListenerOnOpen() {
    OCX_CloseBtn.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
    OCX_BtnBuy.OnClick([this] { ReqFirstChargeOperation(); });
}

void UIViewContext_FirstChargeUi::ReqFirstChargeOperation() {
    if (!FirstChargeUiSvr)
        return;
    // The operation never refuses, so the offer must still stand in the live data.
    RebuildUiViewSvr(FirstChargeUiSvr);
    if (VeltroPaymentOpServiceActuator::RefuseToStart() || !FirstChargeUiSvr->FirstChargeIsOpen)
        return PlayCancelSound();

    VeltroPaymentOpServiceActuator::ReqPaymentOpServiceTask(FirstChargePaymentTicketId,
                                                            std::make_shared<FirstChargeOperationService>(),
                                                            PropertyOpTaskResultAction_FirstChargeUi_FirstCharge);
    PlayConfirmSound();
    // This marks the start of a payment, not its success, which is known only in the result
    // action.
    VeltroMarkEventActuator::MarkEvent_FirstCharge();
}

} // namespace DiroDA
