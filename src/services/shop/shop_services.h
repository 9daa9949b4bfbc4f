// The shop: a page of goods, the dialog for one of them, and the purchase. The caller picks the purchase's route by the
// good's scheme: straight into the queue, after an advert, or after a payment.
#pragma once

#include "player/services/business_operation_service.h"
#include "player/services/business_view_service.h"
#include "services/common/reward_list.h"
#include "services/shop/shop_item_model.h"

namespace DiroDA {

// The good is the solo data from the service's begin on, and its count of purchases is as old as the last build.
class ShopItemPurchaseViewService : public BusinessSoloDataViewProviderServiceBasal<ShopItemModel, ShopItemModel> {
public:
    ShopItemPurchaseViewService();

    // Every possible drop, at its least amount.
    RewardList RewardItemSet = NewRewardList();

private:
    void OnBeginService() override { MarkData(ProviderArg); }
    void OnReqBuildDataViewModel() override;
    void OnDispose() override { RewardItemSet->clear(); }
};

// The argument is the page and the sub-page, both from 1; the entries are keyed by shop id.
class ShopItemPresentService
    : public BusinessSetDataViewProviderServiceBasal<int, std::shared_ptr<ShopItemModel>, std::pair<int, int>> {
public:
    ShopItemPresentService();

    static bool ShopItemCanPurchase(const ShopItemModel& model);
    // Diamonds, then gold, as held now.
    static std::vector<CurrencyHolding> GetCurrencyHoldingInfo();
    // Neither begun nor built.
    static std::shared_ptr<ShopItemPurchaseViewService> RequestCreatePurchaseTicket(const ShopItemModel& model);

private:
    void OnReqBuildDataViewModel() override;
    void OnDispose() override;
};

// Fails when the good is sold out or its price in currency is not held.
class BuyShopItemOperationService : public BusinessOperationServiceBasal<ShopItemModel, RewardList> {
    void OnImpBusinessOperation() override;
};

} // namespace DiroDA
