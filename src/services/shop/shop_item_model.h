// One good of the shop as it is shown and bought. It is a value: a purchase keeps its own copy, so the page that made
// it may be rebuilt while a dialog, an advert or a payment is open.
#pragma once

#include "data/rows/economy/shop_data.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

ENGINE_ENUM(ShopItemMainScheme, std::int32_t, FreeScheme, ADScheme, VirtualScheme, RealScheme, SoldOutScheme);
ENGINE_ENUM(ItemPriceStage, std::int32_t, Unknown, Ready);

struct ShopItemModel {
    const ShopData* ShopItemData = nullptr;
    ShopItemMainScheme ShopItemScheme = ShopItemMainScheme::FreeScheme;
    int Order = 0;
    ItemPriceStage PriceStage = ItemPriceStage::Unknown;
    int PriceVal = 999; // means nothing for a free or advert good on sale
    bool HasMarginRate = false;
    int MarginRate = 50;
    bool HasLimit = false;
    int AlreadyBought = 0;
    int LimitedMax = 0;
    std::string ShowedItemIcon;
    int ShowedAmount = 0;
    bool NeedShowAmount = false;
    std::string CurrencyIcon;
    bool HasEnoughCurrency = true;

    // These throw once the model is disposed. The first two are text keys.
    int ShopName() const { return Require(ShopItemData).Name; }
    int ShowDetail() const { return Require(ShopItemData).DetailInfo; }
    int ShopItemId() const { return Require(ShopItemData).Key; }
    // The store's name for a good that costs real money.
    std::string ProductId() const { return Format("viv.idorore.riraruvu.diro.{0}", ShopItemId()); }

    std::pair<int, int> GetItemLimit() const { return {AlreadyBought, LimitedMax}; }
    const std::string& GetShopItemIconDesc() const { return ShowedItemIcon; }
    const std::string& GetVirtualPriceIcon() const { return CurrencyIcon; }
    std::string GetRealPriceTag() const { return "NTD"; }
    void Dispose() { ShopItemData = nullptr; }
};

} // namespace DiroDA
