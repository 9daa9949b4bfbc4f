// What the feature services hand to screens about currencies: the rewards that an operation granted, and the holdings
// that a currency bar shows.
#pragma once

#include "data/rows/economy/currency_data.h"

#include <memory>
#include <string>
#include <vector>

namespace DiroDA {

// Shared, because a reward screen takes entries out as it shows them. Null reads as empty.
using RewardList = std::shared_ptr<std::vector<RewardItemModel>>;

inline RewardList NewRewardList() {
    return std::make_shared<std::vector<RewardItemModel>>();
}

struct CurrencyHolding {
    std::string Icon;
    int Amount = 0;
};

} // namespace DiroDA
