// The shop tab of the home: the goods by category and page. It buys nothing itself; a good that can be bought opens the
// purchase screen. Its cells are kept from page to page, and those left over are hidden.
#pragma once

#include "framework/kit/deposit_go_pool.h"
#include "screens/home/hub/hub_screen.h"
#include "services/shop/shop_services.h"
#include "ui/screen_bases/domain.h"
#include "widgets/selectors/select_groups.h"
#include "widgets/shop/currency_info_handle.h"
#include "widgets/shop/goods_cell_handle.h"
#include "widgets/shop/shop_toggle_handle.h"

namespace DiroDA {

class HomeMainUiV2_DomainView_Shop_Details
    : public UiViewDomainBasal<HomeMainUiV2_DomainView_Shop_Details, UIViewContext_HomeMainUiV2> {
public:
    static constexpr const char* UiDomainTagVal = "Shop_Details";

    // Both count from 1.
    int OnSltShopMainCat() const { return Require(ShopMainCatSltHandle).OnSltSlotIdx() + 1; }
    int OnSltShopSubCat() const { return Require(ShopSubCatStlHandle).OnSltSlotIdx() + 1; }

    // The task is the hub's, and is cancelled when the hub closes.
    template <class Service, class ResultAction = std::nullptr_t>
    bool ReqRegisterPropertyOpTask_HomeMainUiV2_OpSvr(std::shared_ptr<Service> service,
                                                      ResultAction resultAction = {}) {
        return LordUi().ReqRegisterPropertyOpTask_OpSvr(std::move(service), std::move(resultAction));
    }

private:
    using GoodsCell = OCX_SellerProtype_Handle;

    static constexpr std::array CategoryTextKeys{10000132, 10000137, 10000143};

    UI_NODE(OCX_SelectGroup_3);
    UI_NODE(OCX_SellerDocker1_1, LayoutGroup);
    UI_NODE(OCX_SellerProtype);
    UI_NODE(OCX_Shop_CurrencyInfo);
    UI_NODE(OCX_Shop_ShopToggleSelect_1);

    void OnLordUiOnOpen(const UiArgs& args) override;
    void OnPopTop(const UiArgs&) override { ShopCatBeChange(); }
    void OnUpdate(float deltaTime) override;
    void OnLordUiOnClose() override;

    // Rebuilds everything for the chosen category and page.
    void ShopCatBeChange();
    void RefreshShopItemHandleSet();
    void FillCell(GoodsCell& cell, const ShopItemModel& good);
    void TryPurchaseSltShopItem(int shopItem);

    std::shared_ptr<ShopItemPresentService> ShopItemPresentSvr;
    OCX_Shop_ToggleSelect_3_Handle::Ptr ShopSubCatStlHandle;
    SelectGroup_3_Handle::Ptr ShopMainCatSltHandle;
    CurrencyInfoCtl_Handle::Ptr CurrencyInfoCtlHandle;
    DepositGoPool ShopItemGoPool;
    std::vector<GoodsCell::Ptr> ShopItemHandleSet;
};

} // namespace DiroDA
