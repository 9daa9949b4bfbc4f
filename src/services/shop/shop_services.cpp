/*
 * Turns shop rows into models for a page, opens a ticket for one good, and carries out the
 * purchase. A model's scheme, price and affordability are fixed when the page is built, and both
 * currency and purchase counts are watched for changes. The purchase takes only the row from the
 * model it is given and works the rest out again from live data, so an outdated model cannot get
 * past the limit or the price.
 */
#include "services/shop/shop_services.h"

#include "data/rows/economy/drop_group_data.h"
#include "services/common/wallet.h"
#include "services/shop/purchase_limit.h"

namespace DiroDA {
namespace {

// Gives nothing for a cost type outside the four, and leaves it to the caller to decide what that
// means.
std::optional<ShopItemMainScheme> SchemeOf(ShopCostType costType) {
    switch (costType) {
    case ShopCostType::Virtual:
        return ShopItemMainScheme::VirtualScheme;
    case ShopCostType::AD:
        return ShopItemMainScheme::ADScheme;
    case ShopCostType::Cash:
        return ShopItemMainScheme::RealScheme;
    case ShopCostType::Free:
        return ShopItemMainScheme::FreeScheme;
    }
    return std::nullopt;
}

void SetPrice(ShopItemModel& model, const ShopData& good, const Wallet& wallet) {
    using enum ShopItemMainScheme;
    // Being sold out overrides the cost type, so the scheme alone tells the page that a good
    // cannot be bought.
    const ShopItemMainScheme scheme =
        PurchaseLimit::IsSoldOut(good) ? SoldOutScheme : SchemeOf(good.EnumCostType()).value_or(FreeScheme);
    model.ShopItemScheme = scheme;
    if (scheme != FreeScheme && scheme != ADScheme)
        model.PriceVal = good.Price;
    // Free, advert and cash goods keep the default of true; otherwise ShopItemCanPurchase would
    // refuse them for want of a currency they do not cost.
    if (scheme == VirtualScheme || scheme == SoldOutScheme)
        model.HasEnoughCurrency = wallet.Covers(good.CurrencyID, good.Price);
    // Goes by the cost type and not the scheme, so a sold-out good keeps its currency icon beside
    // the price.
    if (good.EnumCostType() == ShopCostType::Virtual)
        model.CurrencyIcon = Wallet::IconOf(good.CurrencyID);
    model.HasMarginRate = good.Margin > 0;
    model.MarginRate = good.Margin;
    model.PriceStage = ItemPriceStage::Ready;
}

ShopItemModel BuildModel(const ShopData& good, const Wallet& wallet) {
    ShopItemModel model;
    // Points at the table's row and does not copy it, so the row must outlive the model.
    model.ShopItemData = &good;
    model.Order = good.Order;
    model.HasLimit = PurchaseLimit::IsLimited(good);
    model.AlreadyBought = PurchaseLimit::TimesBought(good);
    model.LimitedMax = good.Limit;
    model.ShowedItemIcon = Wallet::IconOf(good.ShowedItemID);
    model.NeedShowAmount = good.ShowedItemAmount > 0;
    model.ShowedAmount = good.ShowedItemAmount;
    SetPrice(model, good, wallet);
    return model;
}

} // namespace

ShopItemPresentService::ShopItemPresentService() {
    ReqMonitorProperty({PlayerPropertyToken::OwnCurrencySet, PlayerPropertyToken::ShopItemBuyCountRecordSet});
}

// Judges by the model as it was built. The purchase makes its own checks again.
bool ShopItemPresentService::ShopItemCanPurchase(const ShopItemModel& model) {
    return model.ShopItemScheme != ShopItemMainScheme::SoldOutScheme && model.HasEnoughCurrency;
}

std::vector<CurrencyHolding> ShopItemPresentService::GetCurrencyHoldingInfo() {
    const Wallet wallet;
    return {wallet.Holding(CurrencyData::DiamondID), wallet.Holding(CurrencyData::GoldID)};
}

std::shared_ptr<ShopItemPurchaseViewService>
ShopItemPresentService::RequestCreatePurchaseTicket(const ShopItemModel& model) {
    const auto ticket = std::make_shared<ShopItemPurchaseViewService>();
    // The ticket receives the model itself and not the page's shared pointer, so disposing the
    // page's model leaves the ticket's row in place.
    ticket->ConferProviderArg(model);
    return ticket;
}

void ShopItemPresentService::OnReqBuildDataViewModel() {
    const auto* goods = ShopData::GetGoodsList(ProviderArg.first, ProviderArg.second);
    if (!goods)
        return;
    const Wallet wallet;
    // One wallet serves the whole page, so the goods are all judged against the same holdings.
    for (const ShopData* good : *goods)
        DataSet.push_back(DataRepo.Add(good->Key, std::make_shared<ShopItemModel>(BuildModel(*good, wallet))));
    // Stable, so goods of equal order stay in the sequence of the goods list.
    std::ranges::stable_sort(DataSet, {}, &ShopItemModel::Order);
}

void ShopItemPresentService::OnDispose() {
    // The list is emptied before its models are disposed, so it never holds one whose accessors
    // would throw.
    for (const auto& model : std::exchange(DataSet, {}))
        model->Dispose();
}

ShopItemPurchaseViewService::ShopItemPurchaseViewService() {
    ReqMonitorProperty({PlayerPropertyToken::OwnCurrencySet});
}

void ShopItemPurchaseViewService::OnReqBuildDataViewModel() {
    const ShopData& good = Require(ProviderArg.ShopItemData);
    // The copied model carries the count from the page's build, so it is read afresh here.
    SoloData.AlreadyBought = PurchaseLimit::TimesBought(good);
    const DropGroupData& drops = DropGroupData::RequireData(good.DropGroupID);
    // Ids and least amounts are parallel lists, matched by index; at() throws if an id has no
    // amount.
    for (std::size_t i = 0; i < drops.DropItemID.size(); ++i)
        RewardItemSet->emplace_back().Set(drops.DropItemID[i], drops.MinItemDropAmount.at(i));
}

void BuyShopItemOperationService::OnImpBusinessOperation() {
    const ShopData& good = Require(OpArg.ShopItemData);
    const auto scheme = SchemeOf(good.EnumCostType());
    if (!scheme)
        return;
    // Checked against the live record, because the good may have sold out since the model was
    // made.
    if (PurchaseLimit::IsSoldOut(good))
        return MarkOpFail();
    Wallet wallet;
    // Only goods priced in currency are paid for here. An advert or a payment has been dealt with
    // by the caller before the operation is queued.
    if (scheme == ShopItemMainScheme::VirtualScheme && !wallet.TryPay(good.CurrencyID, good.Price))
        return MarkOpFail();

    // The reward goes into the wallet that has just paid, so a single Commit covers both price and
    // goods. The drop is drawn here, once, and the result handed back is what was granted.
    MarkOpResult(wallet.Grant(DropGroupCalculator::CalcGroupDrop(good.DropGroupID, 1)));
    wallet.Commit();
    PurchaseLimit::CountPurchase(good);
    MarkOpSuccess();
}

} // namespace DiroDA
