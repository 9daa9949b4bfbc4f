/*
 * Reads and changes the wallet's own copy of the currencies; callers have to Commit afterwards.
 */
#include "services/common/wallet.h"

namespace DiroDA {

int Wallet::Held(int currencyId) const {
    return SaturatingCast<int>(currencies_.QueryCurrencyAmount(currencyId));
}

bool Wallet::TryPay(int currencyId, int price) {
    // Without the sign test, a price of -5 would pass as covered by a balance of 0.
    if (price < 0 || !Covers(currencyId, price))
        return false;
    currencies_.DecCurrency(currencyId, price);
    return true;
}

RewardList Wallet::Grant(const CurrencyDataInfoGroup& bundle) {
    const RewardList rewards = NewRewardList();
    // Entries are not merged: a currency that occurs twice gives two rewards.
    for (const auto& entry : bundle.Items()) {
        rewards->emplace_back().Set(entry->CurrencyTemplate, entry->CurrencyAmount);
        Add(entry->CurrencyTemplate, entry->CurrencyAmount);
    }
    return rewards;
}

} // namespace DiroDA
