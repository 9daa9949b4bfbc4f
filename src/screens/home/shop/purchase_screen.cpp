/*
 * Fills the purchase dialog from the ticket it was opened with and turns a tap on confirm into one
 * of three purchase routes. Free and virtual-currency goods go to the property queue, advert goods
 * to the ads actuator and real-money goods to the payment actuator, and all three end in the same
 * result action. That action is a free function that is handed the purchase alone, so it needs no
 * live screen. While the dialog is open, a change signal rebuilds its model and redraws the
 * purchase limit.
 */
#include "screens/home/shop/purchase_screen.h"

#include "player/queue/property_data_operation_actuator.h"
#include "publisher/ads_actuator.h"
#include "publisher/payment_actuator.h"
#include "services/shop/purchase_limit.h"
#include "ui/screen_bases/tip_bridge.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {
namespace {

using Purchase = std::shared_ptr<BuyShopItemOperationService>;

constexpr int SoldOutTipKey = 10001021;

// May run long after the screen has closed.
void PropertyOpTaskResultAction_ShopItemPurchaseOpView_BuyItem(const Purchase& purchase) {
    // A purchase that failed closes nothing and opens nothing.
    if (!purchase->OpIsSuccess())
        return;
    // The dialog is closed by name, because the purchase carries no pointer to the screen that
    // started it.
    UiViewAuxTool::CloseTgtNormalUIViewWithName_ShopItemPurchaseOpView();
    UiViewAuxTool::OpenNormalUIView_CommonGainItemSetUi(purchase->OpResult);
}

// Not through the screen's own tasks, which its close would cancel.
bool TryQueuePurchase(const Purchase& purchase) {
    // Tested first, so that a refused purchase neither withdraws a tip nor enters the queue.
    if (PropertyDataOperationActuator::RefuseWhileSaveIsFailing())
        return false;
    // Else the tip of a payment that was cancelled just before would stand over what this purchase brings.
    TsrContextBridge::WithdrawTipEvent(VeltroPaymentOpServiceActuator::PaymentFailedTipKey);
    // The task holds its own copy of the shared pointer, which keeps the purchase alive until the
    // task has run. Whatever arguments the queue passes are ignored.
    PropertyDataOperationActuator::ReqRegisterPlayerPropertyOperationTask([purchase](auto&&...) {
        purchase->NotifyBeginService();
        purchase->NotifyReqImpBusinessOperation();
        // Must follow the operation, since it reads the success flag and the result.
        PropertyOpTaskResultAction_ShopItemPurchaseOpView_BuyItem(purchase);
    });
    // True means that the purchase was queued, not that it succeeded.
    return true;
}

// The model is as old as the last save that succeeded, so the limit is tested on the live data. A paid or watched
// purchase that is not in there yet, because it waits in the queue, still keeps its actuator busy.
bool TryStartPurchase(const ShopItemModel& good) {
    if (PurchaseLimit::IsSoldOut(Require(good.ShopItemData))) {
        TsrContextBridge::PostTipEvent(SoldOutTipKey);
        return false;
    }
    const auto purchase = std::make_shared<BuyShopItemOperationService>();
    // Loaded with the good before the switch, so each route gets a purchase that is ready to run.
    purchase->ConferOpArg(good);
    switch (good.ShopItemScheme) {
    case ShopItemMainScheme::FreeScheme:
    case ShopItemMainScheme::VirtualScheme:
        return TryQueuePurchase(purchase);
    case ShopItemMainScheme::ADScheme:
        if (VeltroAdsOpServiceActuator::RefuseToStart())
            return false;
        VeltroAdsOpServiceActuator::ReqAdsOpServiceTask(purchase,
                                                        PropertyOpTaskResultAction_ShopItemPurchaseOpView_BuyItem);
        return true;
    case ShopItemMainScheme::RealScheme:
        if (VeltroPaymentOpServiceActuator::RefuseToStart())
            return false;
        VeltroPaymentOpServiceActuator::ReqPaymentOpServiceTask(
            good.ProductId(), purchase, PropertyOpTaskResultAction_ShopItemPurchaseOpView_BuyItem);
        return true;
    // Reached when the model still says sold out but the live test above let the good pass. It
    // starts nothing and gives false, without a tip.
    case ShopItemMainScheme::SoldOutScheme:
        break;
    }
    return false;
}

} // namespace

using PurchaseScreen = UIViewContext_ShopItemPurchaseOpView;

void PurchaseScreen::TryExtractArgOnOpen(const UiArgs& args) {
    ShopPurchaseViewSvr = FetchArg<std::shared_ptr<ShopItemPurchaseViewService>>(0, args).value;
}

void PurchaseScreen::AddUiCtlEventListenerOnOpen() {
    OCX_Shop_BGClose.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
    OCX_BTNConfirm.OnClick([this] { RespondBtnOnClickEvent_BuyItemConfirm(); });
}

void PurchaseScreen::ReadGameDataAndBuildViewDataOnOpen() {
    if (!ShopPurchaseViewSvr)
        return;
    ShopPurchaseViewSvr->NotifyBeginService();
    ShopPurchaseViewSvr->NotifyReqBuildDataViewModel();
}

void PurchaseScreen::UpdateUiCtlView() {
    if (!ShopPurchaseViewSvr)
        return;
    const ShopItemModel& good = ShopPurchaseViewSvr->SoloData;
    OCX_Shop_SellerName.SetText(GetUiText({Arg(good.ShopName())}));
    OCX_Shop_SellerDescription.SetTextArgs({Arg(good.ShowDetail())});
    OCX_Shop_SellerIcon.SetSprite(good.ShowedItemIcon);
    UpdateLimit(good);
    UpdateCost(good);
    UpdateRewardInfo();
}

// The holdings change with the daily refill, and the purchases of the day before no longer count.
void PurchaseScreen::onUpdate(float) {
    if (!ShopPurchaseViewSvr || !ShopPurchaseViewSvr->HasModifySignal())
        return;
    // The present good is the argument, so the dialog stays on it. The good is read again for the
    // next call, as the rebuild may set another service.
    RebuildUiViewSvr(ShopPurchaseViewSvr, ShopPurchaseViewSvr->SoloData);
    UpdateLimit(ShopPurchaseViewSvr->SoloData);
}

// The first number counts the purchases made, not those left: 2 bought out of 5 shows 2 and 5.
void PurchaseScreen::UpdateLimit(const ShopItemModel& good) {
    OCX_SellerRemainInfo.SetActive(good.HasLimit);
    OCX_Shop_Txt_RemainTime.SetText(std::to_string(good.AlreadyBought));
    OCX_Shop_LimitTime.SetText(std::to_string(good.LimitedMax));
}

void PurchaseScreen::UpdateCost(const ShopItemModel& good) {
    using enum ShopItemMainScheme;
    // The scheme has one value, so at most one of the four confirm nodes is on; a sold-out good
    // turns on none.
    OCX_Virtual_Confirm.SetActive(good.ShopItemScheme == VirtualScheme);
    OCX_Real_Confirm.SetActive(good.ShopItemScheme == RealScheme);
    OCX_AD_Confirm.SetActive(good.ShopItemScheme == ADScheme);
    OCX_Free_Confirm.SetActive(good.ShopItemScheme == FreeScheme);

    const std::string price = GenNumberText(good.PriceVal);
    OCX_Virtual_CurrencyPrice_Shadow.SetText(price);
    OCX_Real_CurrencyPrice_Shadow.SetText(price);
    OCX_Virtual_CurrencyIcon.SetSprite(good.GetVirtualPriceIcon());
    OCX_Real_CurrencyType_Shadow.SetText(good.GetRealPriceTag());
}

// Adds cells without clearing earlier ones, so calling it again on a refresh would show the
// rewards twice.
void PurchaseScreen::UpdateRewardInfo() {
    for (const RewardItemModel& reward : *ShopPurchaseViewSvr->RewardItemSet) {
        const auto cell = rewardCells_.CreateItemHandle();
        // Without a cell the remaining rewards are left out.
        if (!cell)
            return;
        cell->SetItem(reward.Rank, reward.Amount, TryObtainSprite(reward.Icon));
        cell->SetShowedItemType(reward.ShowedType);
    }
}

void PurchaseScreen::RespondBtnOnClickEvent_BuyItemConfirm() {
    if (!ShopPurchaseViewSvr)
        return;
    // The answer only picks the sound. The dialog stays open until the result action closes it or
    // the player does.
    const bool started = TryStartPurchase(ShopPurchaseViewSvr->SoloData);
    SoundActuator::ReqPlayGeneralUiSound(started ? GeneralUiEventTag::Button_confirm
                                                 : GeneralUiEventTag::Button_cancel);
}

} // namespace DiroDA
