// A panel that confirms a purchase, for a screen that wants it as a widget.
// It only hands out its nodes. A screen that takes it up brings the template and adds it to the widget registry.
#pragma once

#include "ui/nodes/route.h"

namespace DiroDA {

struct Shop_PurchaseTips_Handle : UiControlHandle<Shop_PurchaseTips_Handle> {
    static constexpr const char* UiOcxCtlFetchToken = "OCX_Shop_PurchaseTips";

    UI_NODE(WidgetCtlLayer1_BTNConfirm, Button, Image);
    UI_NODE(WidgetCtlLayer1_ItemSample, Button, Image);
    UI_NODE(WidgetCtlLayer1_Real_Confirm, LayoutGroup);
    UI_NODE(WidgetCtlLayer1_Real_CurrencyPrice_Shadow, RichText, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Real_CurrencyType_Shadow, RichText, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Shop_BGClose, Button, Image);
    UI_NODE(WidgetCtlLayer1_Shop_LimitTime, RichText);
    UI_NODE(WidgetCtlLayer1_Shop_SellerDescription, RichText, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Shop_SellerIcon, Image);
    UI_NODE(WidgetCtlLayer1_Shop_SellerName, RichText);
    UI_NODE(WidgetCtlLayer1_Shop_SellerRewardDocker, LayoutGroup);
    UI_NODE(WidgetCtlLayer1_Shop_SellerRewardTxt, RichText, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Shop_Txt_RemainTime, RichText);
    UI_NODE(WidgetCtlLayer1_Virtual_Confirm);
    UI_NODE(WidgetCtlLayer1_Virtual_CurrencyIcon, Image);
    UI_NODE(WidgetCtlLayer1_Virtual_CurrencyPrice_Shadow, RichText, UiTextKey);
};

} // namespace DiroDA
