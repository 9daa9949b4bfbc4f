// Counts the purchases of limited goods. A count lapses with the UTC day, week or month in which it was last raised,
// as the good's refresh rule says.
#pragma once

#include "data/rows/economy/shop_data.h"

namespace DiroDA::PurchaseLimit {

inline bool IsLimited(const ShopData& good) {
    return good.EnumRefreshRule() != ShopRefreshRule::NoLimit;
}
int TimesBought(const ShopData& good);
bool IsSoldOut(const ShopData& good);
// Only inside a property-operation task. Goods without a limit are not counted.
void CountPurchase(const ShopData& good);

} // namespace DiroDA::PurchaseLimit
