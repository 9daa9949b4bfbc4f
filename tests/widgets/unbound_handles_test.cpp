// A handle made on an instance of another template finds none of its nodes, and must put up with that.
#include "engine/scene/scene.h"
#include "support/ui_fixture.h"
#include "ui/screen_bases/screen.h"
#include "ui/views/view_manager.h"
#include "widgets/entries/day_sign_handle.h"
#include "widgets/entries/expedition_upgrade_handle.h"
#include "widgets/selectors/gacha_switch_handle.h"
#include "widgets/shop/currency_info_handle.h"
#include "widgets/shop/goods_cell_handle.h"
#include "widgets/shop/shop_toggle_handle.h"
#include "widgets/team/team_field_handle.h"

#include <gtest/gtest.h>

namespace DiroDA {
namespace {

class UIViewContext_Stranger : public UiScreen<UIViewContext_Stranger> {};

// Makes a `Handle` on the node named Stranger, runs `use` on it and disposes of it. Only `Handle`
// is named by the caller; `args` go to `Create` after the node. The lambdas take `auto&`, since
// the handle's type is known only in here.
template <class Handle, class Use, class... Args>
void UseUnbound(Use use, Args... args) {
    // Adds the handle's token to each failed expectation, which otherwise would not tell which of
    // the many calls it came from.
    SCOPED_TRACE(Handle::UiOcxCtlFetchToken);
    auto handle = Handle::Create(engine::Scene::FindActive("Stranger"), args...);
    // Leaves only this function when it fails, so the test goes on with the next handle.
    ASSERT_TRUE(handle);
    EXPECT_NO_THROW(use(*handle));
    EXPECT_NO_THROW(Handle::Dispose(handle));
    // Each call expects exactly 1 although the same text turns up for every handle, so the count
    // must not carry over from one call to the next.
    EXPECT_EQ(support::TookFailure("UiOcxCtlFetchToken NOT Match"), 1);
}

TEST(UnboundHandles, SkipWhatTheyCannotFind) {
    support::UiFixture ui{"UIView_Stranger: {use: view, children: [{use: dungeon_card, name: Stranger}]}"};
    UIViewContext_Stranger::RegisterGenUiViewKit();
    // The view has to be open before `UseUnbound` can find the node by its name.
    UIManager::OpenNormalUIView("Stranger");

    // The icons are null too, so one call meets both a missing node and a missing picture.
    UseUnbound<OCX_SellerProtype_Handle>([](auto& cell) {
        cell.SetItemIcon(nullptr);
        cell.SetVirtualPriceIcon(nullptr);
        cell.SetPriceTextColor(false);
    });
    UseUnbound<OCX_Shop_ToggleSelect_3_Handle>([](auto& toggle) { EXPECT_EQ(toggle.OnSltSlotIdx(), 0); });
    UseUnbound<CurrencyInfoCtl_Handle>([](auto& bar) {
        bar.SetCurrencyHoldings1(1);
        bar.SetIconCurrency2(nullptr);
    });
    UseUnbound<OCX_EquipmentSample_Handle<int>>([](auto& cell) {
        cell.SetAmount(1, 2);
        cell.SetAmountMax(true);
    });
    // The four values after the lambda are the field's further arguments for `Create`.
    UseUnbound<OCX_TeamField_Handle<int>>(
        [](auto& field) {
            field.SetPetInfo(1, 2, 3);
            field.SetEquipItem(1, 1, nullptr);
            field.SetUiAvatar(1, 1, true);
            field.EraseUiAvatar();
        },
        0, nullptr, nullptr, nullptr);
    EXPECT_EQ(support::TookFailure("Type: OCX_EquipmentSample_Handle"), 2); // the field has no cell to make or erase
    UseUnbound<Gacha_SwitchCtl_Handle>([](auto& selector) {
        selector.SetLock({});
        selector.SetSltSlot(GaChaPoolTag::Weapon);
    });
    UseUnbound<DaySignCtl_Handle>([](auto& day) { day.SetDaySignState(DaySignState::SignIsOpen); });
    UseUnbound<ExpeditionUpgrade_Handle>([](auto& row) {
        row.SetLv(1);
        row.SetCostColor({});
    });
}

} // namespace
} // namespace DiroDA
