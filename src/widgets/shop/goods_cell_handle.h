// One offer of the shop: a card with a face for each way of paying and one for sold out, of which one shows. The
// setters write to every face, and a tap reports the shop id. The template is the piece `goods_cell`.
#pragma once

#include "services/shop/shop_item_model.h"
#include "ui/nodes/route.h"

namespace DiroDA {

class OCX_SellerProtype_Handle : public UiClickHandle<OCX_SellerProtype_Handle, int> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "OCX_SellerProtype";

    void SetShopItemScheme(ShopItemMainScheme itemScheme);
    void SetItemIcon(const SpritePtr& icon);

    void ShowProfitMarginRateCtl(bool show);
    void SetProfitMarginRateVal(int rateVal);

    void ShowPurchaseLimitCtl(bool showSoldLimit);
    // The "Remain" texts show how many have been bought.
    void SetPurchaseLimitInfo(int purchase, int limit);
    void SetPurchaseLimitInfo(std::pair<int, int> info) { SetPurchaseLimitInfo(info.first, info.second); }

    void ShowPriceCtl(bool show);
    void ShowPriceInfo(int price);
    // A price in real money keeps its colour.
    void SetPriceTextColor(bool priceIsEnough);
    void SetVirtualPriceIcon(SpritePtr icon);
    void SetRealPriceTag(std::string tag);

private:
    // A face that can be tapped.
    struct Face {
        ShopItemMainScheme scheme;
        TaggedNode& button;
        TaggedNode& icon;
        TaggedNode& limitBlock;
        TaggedNode& bought;
        TaggedNode& limit;
    };

    UI_NODE(WidgetCtlLayer2_FreeSeller, Button);
    UI_NODE(WidgetCtlLayer2_Free_SellerIcon, Image);
    UI_NODE(WidgetCtlLayer2_Free_PurchaseLimitInfo);
    UI_NODE(WidgetCtlLayer2_Free_RemainPurchaseTime, UiTextKey);
    UI_NODE(WidgetCtlLayer2_PurchaseLimitTime, UiTextKey);

    UI_NODE(WidgetCtlLayer2_ADSeller, Button);
    UI_NODE(WidgetCtlLayer2_AD_SellerIcon, Image);
    UI_NODE(WidgetCtlLayer2_AD_PurchaseLimitInfo);
    UI_NODE(WidgetCtlLayer2_AD_RemainPurchaseTime, UiTextKey);
    UI_NODE(WidgetCtlLayer2_AD_PurchaseLimitTime, UiTextKey);

    UI_NODE(WidgetCtlLayer2_Virtual_CurrencySeller, Button);
    UI_NODE(WidgetCtlLayer2_Virtual_SellerIcon, Image);
    UI_NODE(WidgetCtlLayer2_Virtual_PurchaseLimitInfo);
    UI_NODE(WidgetCtlLayer2_Virtual_RemainPurchaseTime, UiTextKey);
    UI_NODE(WidgetCtlLayer2_Virtual_PurchaseLimitTime, UiTextKey);
    UI_NODE(WidgetCtlLayer2_Virtual_ProfitMarginInfo);
    UI_NODE(WidgetCtlLayer2_Txt_Virtual_ProfitMarginRate, UiTextKey);
    UI_NODE(WidgetCtlLayer2_Virtual_CurrencyPrice);
    UI_NODE(WidgetCtlLayer2_Virtual_CurrencyType, Image);
    UI_NODE(WidgetCtlLayer2_Virtual_TxtPrice, UiTextKey);

    UI_NODE(WidgetCtlLayer2_Real_CurrencySeller, Button);
    UI_NODE(WidgetCtlLayer2_Real_SellerIcon, Image);
    UI_NODE(WidgetCtlLayer2_Real_PurchaseLimitInfo);
    UI_NODE(WidgetCtlLayer2_Real_RemainPurchaseTime, UiTextKey);
    UI_NODE(WidgetCtlLayer2_Real_PurchaseLimitTime, UiTextKey);
    UI_NODE(WidgetCtlLayer2_Real_ProfitMarginInfo);
    UI_NODE(WidgetCtlLayer2_Txt_Real_ProfitMarginRate, UiTextKey);
    UI_NODE(WidgetCtlLayer2_Real_MoneyPrice);
    UI_NODE(WidgetCtlLayer2_Real_CurrencyType, UiTextKey);
    UI_NODE(WidgetCtlLayer2_Real_TxtPrice, UiTextKey);

    // Both the sold-out face and its icon.
    UI_NODE(WidgetCtlLayer2_SoldOiut_SellerIcon, Image);

    void Init() override;
    std::array<Face, 4> Faces();
};

} // namespace DiroDA
