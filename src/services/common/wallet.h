// A snapshot of the player's currencies with the moves that every feature makes on it. Nothing but a first-time pet or
// equipment reaches the live data before `Commit`.
#pragma once

#include "player/assistants/player_currency_set_op_assistant.h"
#include "services/common/reward_list.h"

namespace DiroDA {

class Wallet {
public:
    Wallet() { currencies_.SnapShotFromArchive(); }

    // As screens show it: what does not fit 32 bits reads as the largest amount that does.
    int Held(int currencyId) const;
    bool Covers(int currencyId, int price) const { return currencies_.QueryCurrencyAmount(currencyId) >= price; }
    // Throws when the currency has no row.
    CurrencyHolding Holding(int currencyId) const { return {IconOf(currencyId), Held(currencyId)}; }
    static const std::string& IconOf(int currencyId) { return CurrencyData::RequireData(currencyId).CurrencyIcon; }

    // Takes nothing when the price is negative or not covered.
    [[nodiscard]] bool TryPay(int currencyId, int price);
    void Add(int currencyId, std::int64_t amount) { currencies_.AddCurrency(currencyId, amount); }
    // Adds every entry and lists it, in the bundle's order.
    RewardList Grant(const CurrencyDataInfoGroup& bundle);
    // Only inside a property-operation task.
    void Commit() const { currencies_.FlushToPlayerArchive(true); }

private:
    PlayerCurrencySetOpAssistant currencies_;
};

} // namespace DiroDA
