/*
 * Shows the goods of the chosen category and page and opens the purchase screen for the one
 * tapped. Either selector, coming to the front and a change signal in front all lead to
 * ShopCatBeChange, which rebuilds the service before it refills the cells and the currency
 * display. Each cell carries a shop item id, and a tap is resolved from that id to a good of the
 * current service.
 */
#include "screens/home/tabs/shop_tab.h"

#include "ui/screen_bases/feedback.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {

using ShopTab = HomeMainUiV2_DomainView_Shop_Details;

void ShopTab::OnLordUiOnOpen(const UiArgs&) {
    // One callback serves both selectors. It ignores the slot it is given, because ShopCatBeChange
    // reads both selections itself.
    const auto onChoice = Weakly([this](int) { ShopCatBeChange(); });
    ShopSubCatStlHandle = OCX_Shop_ToggleSelect_3_Handle::Create(OCX_Shop_ShopToggleSelect_1_Go(), onChoice);
    ShopMainCatSltHandle = SelectGroup_3_Handle::Create(OCX_SelectGroup_3_Go(), onChoice);
    if (ShopMainCatSltHandle) {
        // Only slot 0 stays open, which OnSltShopMainCat reports as category 1.
        ShopMainCatSltHandle->SetLock({1, 2});
        TryInvokeFuncOnMember(CategoryTextKeys,
                              [this](int key, int slot) { ShopMainCatSltHandle->SetTextKey(slot, key); });
    }
    CurrencyInfoCtlHandle = CurrencyInfoCtl_Handle::Create(OCX_Shop_CurrencyInfo_Go());
    if (CurrencyInfoCtlHandle) {
        // Zeros stand here until the first rebuild brings the real holdings.
        CurrencyInfoCtlHandle->SetCurrencyHoldings1(0);
        CurrencyInfoCtlHandle->SetCurrencyHoldings2(0);
    }
    ShopItemGoPool.InitPool(OCX_SellerDocker1_1_Go(), OCX_SellerProtype_Go());
}

void ShopTab::OnLordUiOnClose() {
    // The cells go before the pool is erased, since their objects were obtained from it.
    GoodsCell::DisposeEach(ShopItemHandleSet);
    ShopItemHandleSet.clear();
    OCX_Shop_ToggleSelect_3_Handle::Dispose(ShopSubCatStlHandle);
    SelectGroup_3_Handle::Dispose(ShopMainCatSltHandle);
    CurrencyInfoCtl_Handle::Dispose(CurrencyInfoCtlHandle);
    ShopItemGoPool.ErasePool(false);
    TryDisposeUiViewSvr(ShopItemPresentSvr);
}

void ShopTab::OnUpdate(float) {
    if (DomainBePopTop() && ShopItemPresentSvr && ShopItemPresentSvr->HasModifySignal())
        ShopCatBeChange();
}

void ShopTab::ShopCatBeChange() {
    // Selector slots count from 0 and the service from 1: slot 0 with page slot 2 asks for
    // category 1, page 3.
    RebuildUiViewSvr(ShopItemPresentSvr, {OnSltShopMainCat(), OnSltShopSubCat()});
    RefreshShopItemHandleSet();
    if (CurrencyInfoCtlHandle)
        CurrencyInfoCtlHandle->SetHoldCurrencyArg(ShopItemPresentSvr->GetCurrencyHoldingInfo());
}

void ShopTab::RefreshShopItemHandleSet() {
    const auto onClick = Weakly([this](int shopItemId) { TryPurchaseSltShopItem(shopItemId); });
    // A new cell starts with id 0; the loop below gives it the id of its good.
    const auto newCell = [&] { return GoodsCell::Create(ShopItemGoPool.Obtain(), 0, onClick); };
    // After a page of 9 goods, a page of 6 leaves 9 cells: 0 to 5 are refilled, while 6 to 8 find
    // no good and are hidden.
    TryAllocateMember(ShopItemHandleSet, newCell, ShopItemPresentSvr->Count());
    TryInvokeFuncOnMember(ShopItemHandleSet, [this](const GoodsCell::Ptr& cell, int i) {
        const auto good = TryGetValue(ShopItemPresentSvr->DataSet, i).value;
        // Set for leftover cells too, so that none keeps the id of a good from the page before.
        Require(cell).ConferClickArg(good ? good->ShopItemId() : 0);
        if (good)
            FillCell(*cell, *good);
        cell->SetRootActive(good != nullptr);
    });
}

void ShopTab::FillCell(GoodsCell& cell, const ShopItemModel& good) {
    cell.SetShopItemScheme(good.ShopItemScheme);
    cell.SetItemIcon(TryObtainSprite(good.GetShopItemIconDesc()));
    cell.ShowProfitMarginRateCtl(good.HasMarginRate);
    cell.SetProfitMarginRateVal(good.MarginRate);
    cell.ShowPurchaseLimitCtl(good.HasLimit);
    cell.SetPurchaseLimitInfo(good.GetItemLimit());
    // The price appears only in the Ready stage, though its value is filled in regardless.
    cell.ShowPriceCtl(good.PriceStage == ItemPriceStage::Ready);
    cell.ShowPriceInfo(good.PriceVal);
    cell.SetPriceTextColor(good.HasEnoughCurrency);
    cell.SetVirtualPriceIcon(TryObtainSprite(good.GetVirtualPriceIcon()));
    cell.SetRealPriceTag(good.GetRealPriceTag());
}

void ShopTab::TryPurchaseSltShopItem(int shopItem) {
    // A tap without a service or with an id not on the present page gives null and ends in the
    // cancel sound.
    const auto good = ShopItemPresentSvr ? ShopItemPresentSvr->TryGetEntry(shopItem) : nullptr;
    if (!good || !ShopItemPresentSvr->ShopItemCanPurchase(*good))
        return PlayCancelSound();
    // The ticket is the argument that the purchase screen takes out when it opens.
    UiViewAuxTool::OpenNormalUIView_ShopItemPurchaseOpView(ShopItemPresentSvr->RequestCreatePurchaseTicket(*good));
}

} // namespace DiroDA
