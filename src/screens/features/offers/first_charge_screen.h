// The offer for a player's first real-money purchase. Closing it does not cancel a payment: the rewards show whenever
// that ends well.
#pragma once

#include "services/guide/first_charge_services.h"
#include "ui/screen_bases/screen.h"

namespace DiroDA {

class UIViewContext_FirstChargeUi : public UiScreen<UIViewContext_FirstChargeUi> {
    static constexpr const char* FirstChargePaymentTicketId = "viv.idorore.riraruvu.diro.001";

    UI_NODE(OCX_BtnBuy, Button);
    UI_NODE(OCX_CloseBtn, Button);

    void InitRunDataOnOpen() override { RebuildUiViewSvr(FirstChargeUiSvr); }
    void AddUiCtlEventListenerOnOpen() override;
    void CleanRunDataOnClose() override { TryDisposeUiViewSvr(FirstChargeUiSvr); }

    void ReqFirstChargeOperation();

    std::shared_ptr<FirstChargeUiViewService> FirstChargeUiSvr;
};

} // namespace DiroDA
