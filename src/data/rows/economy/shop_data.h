// The shop's offers, grouped by page, and the summoning banners with the levels of their pools. Both pay out by rolling
// drop groups.
#pragma once

#include "data/tables/table_row.h"
#include "engine/core/records/enum_names.h"

namespace DiroDA {

ENGINE_ENUM(ShopCategory_1, int32_t, Normal = 1, Package, Currency);
ENGINE_ENUM(ShopCategory_2, int32_t, Diamond = 1, Credit);
ENGINE_ENUM(ShopCostType, int32_t, Virtual = 1, AD, Cash, Free);
ENGINE_ENUM(ShopRefreshRule, int32_t, Daily = 1, Weekly, Monthly, Lifetime, NoLimit);

struct ShopData : TableRow<ShopData> {
    int Name = 0;
    int ShopCategory_1 = 0; // page
    int ShopCategory_2 = 0; // sub-page
    int Order = 0;
    int ShowedItemID = 0;
    int ShowedItemAmount = 0;
    int DropGroupID = 0;
    int CostCategory = 0;
    int CurrencyID = 0;
    int Price = 0;
    int RefreshRule = 0;
    int Limit = 0;
    int Margin = 0; // discount shown, when above 0
    int DetailInfo = 0;
    int IsAllow = 0;
    ROW_FIELDS(Name, ShopCategory_1, ShopCategory_2, Order, ShowedItemID, ShowedItemAmount, DropGroupID, CostCategory,
               CurrencyID, Price, RefreshRule, Limit, Margin, DetailInfo, IsAllow)

    static void Init();
    // In table order; null when the page has no offer.
    static const Rows* GetGoodsList(int shopCat_1, int shopCat_2);

    DiroDA::ShopCategory_2 EnumShopType() const { return static_cast<DiroDA::ShopCategory_2>(ShopCategory_2); }
    ShopRefreshRule EnumRefreshRule() const { return static_cast<ShopRefreshRule>(RefreshRule); }
    ShopCostType EnumCostType() const { return static_cast<ShopCostType>(CostCategory); }
};

struct GachaData : TableRow<GachaData> {
    int Name = 0;
    int Order = 0;
    std::string Banner;
    int Pool = 0;
    int TicketID = 0;
    int CurrencyID = 0; // pays for a draw when the tickets do not
    int CurrencyCost = 0;
    int UseLevel = 0;
    int Limited = 0;
    int StartTime = 0;
    int EndTime = 0;
    ROW_FIELDS(Name, Order, Banner, Pool, TicketID, CurrencyID, CurrencyCost, UseLevel, Limited, StartTime, EndTime)
};

struct GachaPoolData : TableRow<GachaPoolData> {
    int PoolTag = 0;
    std::vector<int> WeightGroup;
    std::vector<int> DropGroup;
    int Level = 0;
    int ExpRequire = 0; // draws needed to leave this level; negative at the last
    int ShowLevelBar = 0;
    int InfoText = 0;
    int Enable100Draw = 0;
    ROW_FIELDS(PoolTag, WeightGroup, DropGroup, Level, ExpRequire, ShowLevelBar, InfoText, Enable100Draw)

    static void Init();
    // In table order; null for an unknown pool.
    static const Rows* GetPoolDataList(int poolTag);
};

} // namespace DiroDA
