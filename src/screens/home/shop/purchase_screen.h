// Shows one good of the shop and buys it: at once, after an advert, or after a payment. It is opened with a purchase
// ticket. A purchase that has been started goes on when the screen is closed.
#pragma once

#include "services/shop/shop_services.h"
#include "ui/screen_bases/screen.h"
#include "widgets/items/item_cell_pool.h"

namespace DiroDA {

class UIViewContext_ShopItemPurchaseOpView : public UiScreen<UIViewContext_ShopItemPurchaseOpView> {
    UI_NODE(OCX_AD_Confirm);
    UI_NODE(OCX_BTNConfirm, Button);
    UI_NODE(OCX_Free_Confirm);
    UI_NODE(OCX_ItemSample);
    UI_NODE(OCX_Real_Confirm);
    UI_NODE(OCX_Real_CurrencyPrice_Shadow, UiTextKey);
    UI_NODE(OCX_Real_CurrencyType_Shadow, UiTextKey);
    UI_NODE(OCX_SellerRemainInfo);
    UI_NODE(OCX_Shop_BGClose, Button);
    UI_NODE(OCX_Shop_LimitTime, UiTextKey);
    UI_NODE(OCX_Shop_SellerDescription, UiTextKey);
    UI_NODE(OCX_Shop_SellerIcon, Image);
    UI_NODE(OCX_Shop_SellerName, UiTextKey);
    UI_NODE(OCX_Shop_SellerRewardDocker, LayoutGroup);
    UI_NODE(OCX_Shop_Txt_RemainTime, UiTextKey);
    UI_NODE(OCX_Virtual_Confirm);
    UI_NODE(OCX_Virtual_CurrencyIcon, Image);
    UI_NODE(OCX_Virtual_CurrencyPrice_Shadow, UiTextKey);

    void TryExtractArgOnOpen(const UiArgs& args) override;
    void FetchUiCtlRefOnOpen() override { rewardCells_.Init(OCX_Shop_SellerRewardDocker_Go(), OCX_ItemSample_Go()); }
    void AddUiCtlEventListenerOnOpen() override;
    void ReadGameDataAndBuildViewDataOnOpen() override;
    void UpdateUiCtlView() override;
    void onUpdate(float deltaTime) override;
    void EraseUiCtlRefOnClose() override { rewardCells_.Dispose(); }
    void CleanRunDataOnClose() override { TryDisposeUiViewSvr(ShopPurchaseViewSvr); }

    void UpdateLimit(const ShopItemModel& good);
    void UpdateCost(const ShopItemModel& good);
    void UpdateRewardInfo();
    void RespondBtnOnClickEvent_BuyItemConfirm();

    // Null when the screen was opened without a ticket; it is then empty.
    std::shared_ptr<ShopItemPurchaseViewService> ShopPurchaseViewSvr;
    ItemCellPool rewardCells_;
};

} // namespace DiroDA
