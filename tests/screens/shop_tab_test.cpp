// The shop's cells from page to page, and the purchase screen at moments that taps alone cannot bring about.
#include "engine/scene/scene.h"
#include "game/screen_registry.h"
#include "screens/features/rewards/gained_items_screen.h"
#include "screens/home/shop/purchase_screen.h"
#include "screens/home/tabs/shop_tab.h"
#include "support/player_test.h"
#include "support/ui_fixture.h"
#include "ui/views/view_aux_tool.h"

#include <gtest/gtest.h>

#include <ranges>

namespace DiroDA {
namespace {

using support::Held;
using support::RunUntilIdle;
using support::TapNode;

// Every test starts as a logged-in player on the shop tab, reached through the hub's own button.
// Login and view registration come before the hub is opened, and the half second lets the tab
// change finish.
class ShopTab : public testing::Test {
protected:
    ShopTab() {
        support::LogIn();
        UiViewCreatorRegisterKit_Game::RegisterUiViewCreator();
        UiViewAuxTool::OpenNormalUIView_HomeMainUiV2();
        support::RunFrames();
        TapNode("OCX_BTNShopOff");
        support::RunSeconds(0.5f);
    }

    // Empty when no active node bears the name. The card test relies on that to see that the other
    // page's captions are gone, while the other helpers dereference the result at once and need
    // the node to be there.
    static Ref<SceneObject> Node(std::string_view name) { return engine::Scene::FindActive(name); }
    // Without letting a frame pass.
    static void Click(std::string_view name) { Node(name)->GetComponent<engine::Button>()->onClick.Invoke(); }
    // Red or white in this label tells whether the player can pay the price.
    static Color FirstPriceColor() {
        return Node("WidgetCtlLayer2_Virtual_TxtPrice")->GetComponent<engine::RichLabel>()->color;
    }
    static bool DialogIsOpen() { return UIViewContext_ShopItemPurchaseOpView::UiBridge() != nullptr; }
    static bool GainsAreShown() { return UIViewContext_CommonGainItemSetUi::UiBridge() != nullptr; }

    // As a member it is built before the constructor body runs, so login and the first views
    // already find it in place.
    support::UiFixture ui{"{}"};
};

TEST_F(ShopTab, PagesShareTheirCells) {
    const Ref<SceneObject> dock = Node("OCX_SellerDocker1_1");
    // Counts inactive children too, so a page that added cells instead of reusing them would
    // change this number.
    const int cells = dock->ChildCount();
    for (const int page : {2, 1}) {
        TapNode(Format("WidgetCtlLayer2_Toggle1_{0}", page));
        const auto shown = std::ranges::count_if(dock->Children(), [](auto* cell) { return cell->IsActive(); });
        EXPECT_EQ(shown, std::ssize(*ShopData::GetGoodsList(1, page)));
        EXPECT_EQ(dock->ChildCount(), cells);
    }
}

// The captions hang under a node of their own, not under the cells, so text and place must both be
// matched to the same good by order.
TEST_F(ShopTab, EveryCardBearsTheNameAndAmountOfTheGoodBelowIt) {
    const auto textOf = [](Ref<SceneObject> label) { return label->GetComponent<engine::RichLabel>()->text; };
    const auto placeOf = [](const SceneObject* node) { return node->GetRectTransform()->WorldBounds().Center(); };
    for (const int page : {2, 1}) {
        TapNode(Format("WidgetCtlLayer2_Toggle1_{0}", page));
        support::RunFrames();
        // 3 - page is the other page: 1 while page 2 is shown, and 2 while page 1 is.
        EXPECT_FALSE(Node(Format("Names{0}", 3 - page)));
        // The dock keeps spare inactive cells, which would upset the pairing with the goods.
        auto cells = Node("OCX_SellerDocker1_1")->Children() | std::views::filter(&SceneObject::IsActive);
        auto cell = cells.begin();
        auto caption = Node(Format("Names{0}", page))->Children().begin();
        for (const ShopData* good : *ShopData::GetGoodsList(1, page)) {
            EXPECT_EQ(textOf((*caption)->FindDescendant("GoodsName")), UiTokenTextSvr::ImpTryGetTokenText(good->Name));
            if (good->ShowedItemAmount > 0) {
                EXPECT_EQ(textOf((*caption)->FindDescendant("GoodsAmount")),
                          "×" + GenNumberText(good->ShowedItemAmount));
            }
            // Both iterators step forward here, so this has to stay the last check made on a good.
            EXPECT_EQ(placeOf(*caption++), placeOf(*cell++));
        }
    }
}

TEST_F(ShopTab, APriceThatIsNoLongerHeldLeavesTheDialogOpen) {
    EXPECT_EQ(FirstPriceColor(), UiViewLogicBasal::RedColor);
    support::Grant(CurrencyData::DiamondID, 1'000'000);
    support::RunFrames(2);
    EXPECT_EQ(FirstPriceColor(), UiViewLogicBasal::WhiteColor);

    TapNode("WidgetCtlLayer2_Virtual_CurrencySeller");
    // The purse is emptied after the dialog has opened, so the price was covered when the card was
    // tapped but not when the purchase runs. The set is edited in place, which is why the change
    // is signalled by hand.
    support::ChangePlayer([](auto& player) {
        player.OwnCurrencySet.Value.clear();
        player.OwnCurrencySet.MarkModSignal();
    });
    TapNode("OCX_BTNConfirm");
    RunUntilIdle();
    EXPECT_TRUE(DialogIsOpen());
    EXPECT_FALSE(GainsAreShown());
    EXPECT_TRUE(support::Player().ShopItemBuyCountRecordSet.Value.empty());
}

TEST_F(ShopTab, APurchaseOutlivesItsDialogAndTheHub) {
    TapNode("WidgetCtlLayer2_FreeSeller");
    // Clicked without a frame, so the purchase is still waiting when its dialog and the hub are
    // closed.
    Click("OCX_BTNConfirm");
    UIManager::CloseAllNormalUIView();
    UiViewAuxTool::OpenNormalUIView_SystemStartup();
    // Read before the queue runs, so the gift's gold cannot be in it yet.
    const auto before = Held(CurrencyData::GoldID);
    RunUntilIdle();
    EXPECT_GT(Held(CurrencyData::GoldID), before);
    EXPECT_TRUE(GainsAreShown());
}

TEST_F(ShopTab, APurchaseThatEndsUndecidedShowsNoGains) {
    // A copy keeps the changed category out of the shared table. The model holds its address, so
    // the copy has to live until the queue is idle.
    ShopData good = *ShopData::GetGoodsList(1, 1)->front();
    good.CostCategory = 9;
    ShopItemModel model;
    model.ShopItemData = &good;
    const auto ticket = ShopItemPresentService::RequestCreatePurchaseTicket(model);
    UiViewAuxTool::OpenNormalUIView_ShopItemPurchaseOpView(ticket);
    Click("OCX_BTNConfirm");
    RunUntilIdle();
    EXPECT_TRUE(DialogIsOpen());
    EXPECT_FALSE(GainsAreShown());
}

TEST_F(ShopTab, ADialogWithoutATicketOnlyCloses) {
    // Opened by name with a bare argument, because the usual helper would demand a ticket.
    UIManager::OpenNormalUIView("ShopItemPurchaseOpView", {Arg(101)});
    support::RunFrames();
    TapNode("OCX_BTNConfirm");
    RunUntilIdle();
    EXPECT_FALSE(GainsAreShown());
    TapNode("OCX_Shop_BGClose");
    EXPECT_FALSE(DialogIsOpen());
}

TEST_F(ShopTab, TheTabsOwnTasksAreTheHubs) {
    const auto hub = UIViewContext_HomeMainUiV2::UiBridge();
    const auto tab = HomeMainUiV2_DomainView_Shop_Details::Create(*hub, Node("UiDomain_Shop_Details"));
    const auto purchase = std::make_shared<BuyShopItemOperationService>();
    purchase->OpArg.ShopItemData = ShopData::GetGoodsList(1, 1)->front();
    bool succeeded = false;
    // The callback writes to a local by reference, so the queue must be idle before the test
    // returns.
    tab->ReqRegisterPropertyOpTask_HomeMainUiV2_OpSvr(purchase, [&](auto& done) { succeeded = done->OpIsSuccess(); });
    EXPECT_TRUE(hub->HasOpTaskOnImp());
    RunUntilIdle();
    EXPECT_TRUE(succeeded);
}

} // namespace
} // namespace DiroDA
