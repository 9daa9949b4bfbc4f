// The offer for a player's first real-money purchase: whether it still stands, and the operation that the payment
// service runs once it has been paid.
#pragma once

#include "player/services/business_operation_service.h"
#include "player/services/business_view_service.h"
#include "services/common/reward_list.h"

namespace DiroDA {

class FirstChargeUiViewService : public BusinessSoloDataViewProviderServiceBasal<RewardList, int> {
public:
    static constexpr const char* Price = "1.00";

    FirstChargeUiViewService();

    bool FirstChargeIsOpen = true;
    std::string PriceText = Price;

private:
    void OnReqBuildDataViewModel() override;
};

// Never refuses, since the money is already taken.
class FirstChargeOperationService : public BusinessOperationServiceBasal<int, RewardList> {
public:
    // Currency and amount.
    static constexpr std::array<std::pair<int, int>, 6> Rewards{{{CurrencyData::DiamondID, 9900},
                                                                 {CurrencyData::GoldID, 50000},
                                                                 {CurrencyData::PetEnchantCurrencyID, 5000},
                                                                 {CurrencyData::EquipEnchantCurrencyID, 5000},
                                                                 {900400020, 1},
                                                                 {900500018, 2}}};

private:
    void OnImpBusinessOperation() override;
};

} // namespace DiroDA
