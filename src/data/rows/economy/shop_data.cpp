/*
 * Indexes the allowed shop offers by page and sub-page, and the pool rows by their tag. Each Init
 * must run before the lookup of its own type, which otherwise finds an empty index.
 */
#include "data/rows/economy/shop_data.h"

#include "data/tables/row_index.h"

namespace DiroDA {

namespace {

std::map<int, RowGroups<ShopData>>& ShopSortedListDict() {
    static std::map<int, RowGroups<ShopData>> index;
    return index;
}

RowGroups<GachaPoolData>& SortedData() {
    static RowGroups<GachaPoolData> index;
    return index;
}

} // namespace

void ShopData::Init() {
    // Offers are appended to what the index already holds, so this runs once for a loaded table.
    for (const ShopData* offer : GetAllData())
        if (offer->IsAllow != 0)
            ShopSortedListDict()[offer->ShopCategory_1][offer->ShopCategory_2].push_back(offer);
}

const ShopData::Rows* ShopData::GetGoodsList(int shopCat_1, int shopCat_2) {
    const auto* page = FindEntry(ShopSortedListDict(), shopCat_1);
    return page ? FindEntry(*page, shopCat_2) : nullptr;
}

void GachaPoolData::Init() {
    SortedData() = GroupRows(&GachaPoolData::PoolTag);
}

const GachaPoolData::Rows* GachaPoolData::GetPoolDataList(int poolTag) {
    return FindEntry(SortedData(), poolTag);
}

} // namespace DiroDA
