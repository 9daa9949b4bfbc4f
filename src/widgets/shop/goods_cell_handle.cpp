/*
 * Fills in one offer and chooses which face of its card is seen. Faces gathers the nodes that the
 * four tappable faces have in common, and taps, icon and purchase limit are handled by looping
 * over it. The sold-out face is not in that table, so the scheme and the icon each need an extra
 * line for it. Profit margin and price exist on the virtual and real faces alone and are written
 * there directly. No setter looks at the scheme that is showing.
 */
#include "widgets/shop/goods_cell_handle.h"

#include "widgets/replace_sprite.h"

namespace DiroDA {

using GoodsCell = OCX_SellerProtype_Handle;

// The rows hold references to this handle's own nodes, so they must not outlive it. Each row
// follows the field order of Face; the five nodes have one type, and a swapped pair would still
// compile.
std::array<GoodsCell::Face, 4> GoodsCell::Faces() {
    using enum ShopItemMainScheme;
    return {{
        {FreeScheme, WidgetCtlLayer2_FreeSeller, WidgetCtlLayer2_Free_SellerIcon,
         WidgetCtlLayer2_Free_PurchaseLimitInfo, WidgetCtlLayer2_Free_RemainPurchaseTime,
         WidgetCtlLayer2_PurchaseLimitTime},
        {ADScheme, WidgetCtlLayer2_ADSeller, WidgetCtlLayer2_AD_SellerIcon, WidgetCtlLayer2_AD_PurchaseLimitInfo,
         WidgetCtlLayer2_AD_RemainPurchaseTime, WidgetCtlLayer2_AD_PurchaseLimitTime},
        {VirtualScheme, WidgetCtlLayer2_Virtual_CurrencySeller, WidgetCtlLayer2_Virtual_SellerIcon,
         WidgetCtlLayer2_Virtual_PurchaseLimitInfo, WidgetCtlLayer2_Virtual_RemainPurchaseTime,
         WidgetCtlLayer2_Virtual_PurchaseLimitTime},
        {RealScheme, WidgetCtlLayer2_Real_CurrencySeller, WidgetCtlLayer2_Real_SellerIcon,
         WidgetCtlLayer2_Real_PurchaseLimitInfo, WidgetCtlLayer2_Real_RemainPurchaseTime,
         WidgetCtlLayer2_Real_PurchaseLimitTime},
    }};
}

// Sold out has no row in Faces, so it gets no click handler here.
void GoodsCell::Init() {
    for (const Face& face : Faces())
        face.button.OnClick([this] { CtlOnClick(); });
}

// With ADScheme only the second row matches and the rest are hidden. With SoldOutScheme no row
// matches, and the line after the loop shows the sold-out face instead.
void GoodsCell::SetShopItemScheme(ShopItemMainScheme itemScheme) {
    for (const Face& face : Faces())
        face.button.SetActive(face.scheme == itemScheme);
    WidgetCtlLayer2_SoldOiut_SellerIcon.SetActive(itemScheme == ShopItemMainScheme::SoldOutScheme);
}

void GoodsCell::SetItemIcon(const SpritePtr& icon) {
    for (const Face& face : Faces())
        ReplaceSprite(face.icon, icon);
    ReplaceSprite(WidgetCtlLayer2_SoldOiut_SellerIcon, icon);
}

void GoodsCell::ShowProfitMarginRateCtl(bool show) {
    WidgetCtlLayer2_Virtual_ProfitMarginInfo.SetActive(show);
    WidgetCtlLayer2_Real_ProfitMarginInfo.SetActive(show);
}

// The rate is already in percent: 30 is written as "30%".
void GoodsCell::SetProfitMarginRateVal(int rateVal) {
    const std::string text = Format("{0}%", rateVal);
    WidgetCtlLayer2_Txt_Virtual_ProfitMarginRate.SetText(text);
    WidgetCtlLayer2_Txt_Real_ProfitMarginRate.SetText(text);
}

void GoodsCell::ShowPurchaseLimitCtl(bool showSoldLimit) {
    for (const Face& face : Faces())
        face.limitBlock.SetActive(showSoldLimit);
}

// With 2 bought of 5, each of the four faces gets the texts "2" and "5".
void GoodsCell::SetPurchaseLimitInfo(int purchase, int limit) {
    for (const Face& face : Faces()) {
        face.bought.SetText(std::to_string(purchase));
        face.limit.SetText(std::to_string(limit));
    }
}

void GoodsCell::ShowPriceCtl(bool show) {
    WidgetCtlLayer2_Virtual_CurrencyPrice.SetActive(show);
    WidgetCtlLayer2_Real_MoneyPrice.SetActive(show);
}

void GoodsCell::ShowPriceInfo(int price) {
    const std::string text = GenNumberText(price);
    WidgetCtlLayer2_Virtual_TxtPrice.SetText(text);
    WidgetCtlLayer2_Real_TxtPrice.SetText(text);
}

// Sets white as well as red, so a later call with true undoes the warning.
void GoodsCell::SetPriceTextColor(bool priceIsEnough) {
    WidgetCtlLayer2_Virtual_TxtPrice.SetTextColor(priceIsEnough ? WhiteColor : RedColor);
}

void GoodsCell::SetVirtualPriceIcon(SpritePtr icon) {
    ReplaceSprite(WidgetCtlLayer2_Virtual_CurrencyType, std::move(icon));
}

void GoodsCell::SetRealPriceTag(std::string tag) {
    WidgetCtlLayer2_Real_CurrencyType.SetText(std::move(tag));
}

} // namespace DiroDA
