/*
 * Puts values that are compiled into the game into a scope, under the names that formulas use for
 * them. The reward tables, which are pairs in the code, become lists of records whose members a
 * formula can read by name.
 */
#include "build_content/source/code_facts.h"

#include "data/rows/character_data.h"
#include "player/login/gen_new_player_property_kit.h"
#include "services/guide/day_sign_services.h"
#include "services/guide/first_charge_services.h"
#include "services/shop/shop_item_model.h"

namespace content {

using namespace DiroDA;
using engine::Value;

namespace {

// The pair (3, 50) becomes {id: 3, amount: 50}.
Value RewardRecords(std::span<const std::pair<int, int>> rewards) {
    Value::List records;
    for (const auto& [currencyId, amount] : rewards)
        records.emplace_back(Value::Map{{"id", currencyId}, {"amount", amount}});
    return records;
}

} // namespace

void SetCodeFacts(Scope& scope) {
    scope.Set("hero", GenNewPlayerPropertyKit::HeroId);
    scope.Set("top_level", CharacterData::MaxLv);
    scope.Set("sign_in_rewards", RewardRecords(DaySignOperationService::Rewards));
    scope.Set("first_purchase_rewards", RewardRecords(FirstChargeOperationService::Rewards));
    scope.Set("first_purchase_price", ShopItemModel().GetRealPriceTag() + " " + FirstChargeUiViewService::Price);
}

} // namespace content
