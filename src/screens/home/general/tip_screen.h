// Shows floating tips over every other screen. It opens during the start-up and stays; tips reach it through
// TsrContextBridge. Each is a pooled copy of the template's tip, which times itself.
#pragma once

#include "framework/kit/deposit_go_pool.h"
#include "ui/screen_bases/screen.h"
#include "ui/screen_bases/tip_bridge.h"

namespace DiroDA {

class UIViewContext_TsrTipService : public UiScreen<UIViewContext_TsrTipService>, public TsrContextBridge::TipScreen {
public:
    void PostEvent(int32_t key) override;
    void WithdrawEvent(int32_t key) override;
    void RefundTip(FlutteringTipsComponent& tip) override;

private:
    UI_NODE(OCX_FlutteringTips, Image, FlutteringTipsComponent);
    UI_NODE(OCX_FlutteringTips_Content, LayoutGroup);
    UI_NODE(OCX_Txt_FlutteringTips, RichText, UiTextKey);

    void FetchUiCtlRefOnOpen() override;
    void EraseUiCtlRefOnClose() override;

    DepositGoPool ObjectPool;
};

} // namespace DiroDA
