/*
 * Drives the item widgets directly and checks what their labels, colours and cells show. The
 * fixture opens one view that holds a node for each widget, and each test wraps a node in its
 * handle, feeds it data and reads the result back from the scene. The reward list is created up
 * front and advanced by calling OnUpdate by hand, so its timing does not depend on real frames.
 * The last test builds its item view from bare scene objects instead.
 */
#include "data/rows/economy/currency_data.h"
#include "support/ui_fixture.h"
#include "ui/screen_bases/screen.h"
#include "ui/views/view_manager.h"
#include "widgets/dormant/item_ui_view.h"
#include "widgets/dormant/materials_list_handle.h"
#include "widgets/items/attribute_field_handle.h"
#include "widgets/items/cost_field_handle.h"
#include "widgets/items/reward_list_handle.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class UIViewContext_Items : public UiScreen<UIViewContext_Items> {
public:
    // Each name must match a node name in the fixture's layout; the tests reach it both as a
    // tagged node and through the matching _Go() accessor.
    UI_NODE(OCX_Cell);
    UI_NODE(OCX_Rewards);
    UI_NODE(OCX_Materials);
    UI_NODE(OCX_Cost);
    UI_NODE(OCX_Attribute);
};

// Returns a shared list, so a test that keeps its copy can watch the widget take entries out of
// it.
RewardList Rewards(std::initializer_list<const char*> amounts) {
    const RewardList list = NewRewardList();
    for (const char* amount : amounts)
        list->push_back({1, amount, "Items[Gold]", ShowedItemType::Item});
    return list;
}

Ref<engine::RichLabel> LabelOf(const UiNodeHost& widget, std::string_view tag) {
    return widget.TryGetOcx<engine::RichLabel>(tag);
}

class ItemWidgets : public testing::Test {
protected:
    // The order matters: the kit is registered before the view opens, the screen is fetched once
    // it is open, and the reward handle needs the node that the screen supplies.
    ItemWidgets() {
        UIViewContext_Items::RegisterGenUiViewKit();
        UIManager::OpenNormalUIView("Items");
        screen = UIViewContext_Items::UiBridge();
        list = Common_RewardList_Handle::Create(screen->OCX_Rewards_Go());
        support::RunFrames();
    }

    std::vector<std::string> ShownAmounts() { return AmountsUnder(screen->OCX_Rewards); }
    // Passing false leaves out labels on inactive objects, so cells that are kept but hidden do
    // not count as shown.
    static std::vector<std::string> AmountsUnder(TaggedNode& node) {
        std::vector<std::string> amounts;
        for (const auto label : node.Go()->GetComponentsInChildren<engine::RichLabel>(false))
            amounts.push_back(label->text);
        return amounts;
    }

    support::UiFixture ui{R"(
UIView_Items:
  use: view
  children:
    - {use: item_cell, name: OCX_Cell, at: [0, 400]}
    - {use: reward_row, name: OCX_Rewards}
    - {use: materials_list, name: OCX_Materials, at: [0, -600]}
    - {use: cost_field, name: OCX_Cost, at: [0, -200]}
    - {use: attribute_row, name: OCX_Attribute, at: [0, -300]}
)"};
    // Declared after the layout fixture, so the screen and the list handle are released before it
    // is torn down.
    std::shared_ptr<UIViewContext_Items> screen;
    Common_RewardList_Handle::Ptr list;
};

TEST_F(ItemWidgets, RewardsComeOneAnIntervalHoweverLongTheFrame) {
    const RewardList rewards = Rewards({"1", "2", "3"});
    list->ReqShowItemSet(rewards, true, false);
    list->OnUpdate(0.1f);
    EXPECT_THAT(ShownAmounts(), IsEmpty());
    // A whole second in one step still yields a single cell: after 0.1, 1 and 0.05 only "1" is
    // out, and the caller's list has shrunk from three entries to two.
    list->OnUpdate(1);
    list->OnUpdate(0.05f);
    EXPECT_THAT(ShownAmounts(), ElementsAre("1"));
    EXPECT_EQ(rewards->size(), 2u);

    // A null list adds nothing and keeps the two waiting entries; with the last argument true they
    // all appear at the next update, even one of zero length.
    list->ReqShowItemSet(nullptr, true, true);
    list->OnUpdate(0);
    EXPECT_THAT(ShownAmounts(), ElementsAre("1", "2", "3"));
}

TEST_F(ItemWidgets, ANewRewardListReusesTheCellsInItsOwnOrder) {
    const auto dock = list->TryGetSceneObject("WidgetCtl_Common_RewardDocker");
    list->ReqShowItemSet(Rewards({"1", "2", "3"}), true, true);
    list->OnUpdate(0);
    // Counted while three cells exist. The shorter list must leave this number alone, which means
    // its two rewards went into existing cells and the third cell was hidden, not destroyed.
    const size_t objects = dock->Children().size();

    list->ReqShowItemSet(Rewards({"4", "5"}), true, true);
    list->OnUpdate(0);
    EXPECT_THAT(ShownAmounts(), ElementsAre("4", "5"));
    EXPECT_EQ(dock->Children().size(), objects);
}

TEST_F(ItemWidgets, MaterialsSkipUnknownIdsAndAShorterListOnlyHidesCells) {
    const int item = ItemData::GetAllData().front()->Key;
    const auto materials = OCX_MaterialsListBG_Handle::Create(screen->OCX_Materials_Go());
    const auto dock = materials->TryGetSceneObject("WidgetCtl_MaterialsContent");
    // The id -1 matches no item, so its entry is dropped without leaving a gap and three entries
    // give two cells.
    materials->ReqShowItemSet({{item, 1}, {-1, 2}, {item, 3}});
    EXPECT_THAT(AmountsUnder(screen->OCX_Materials), ElementsAre("1", "3"));
    const int objects = dock->ChildCount();

    materials->ReqShowItemSet({{item, 4}});
    // An empty list changes nothing: the "4" from the call before stays on show.
    materials->ReqShowItemSet({});
    EXPECT_THAT(AmountsUnder(screen->OCX_Materials), ElementsAre("4"));
    EXPECT_EQ(dock->ChildCount(), objects);
}

TEST_F(ItemWidgets, ACellShowsItsRankAndMayBeDisposedOfByItsOwnTap) {
    using Cell = OCX_ItemSample_Handle<int>;
    std::vector<int> taps;
    Cell::Ptr cell;
    // The callback captures the variable by reference because the handle does not exist until
    // Create returns; by the time of a tap it has been assigned.
    cell = Cell::Create(screen->OCX_Cell_Go(), 0, [&](int tag) {
        taps.push_back(tag);
        Cell::Dispose(cell);
    });
    const auto shows = [&](std::string_view tag) { return cell->TryGetSceneObject(tag)->IsActive(); };

    // Rank 5 picks the rank background and the effect, 12345 is shortened to "12.3K", and 7 is the
    // tag that the tap reports in place of the 0 given to Create.
    cell->SetItem(5, 12345, nullptr, 7);
    EXPECT_EQ(LabelOf(*cell, "WidgetCtl_Amount")->text, "12.3K");
    EXPECT_TRUE(shows("WidgetCtl_ItemBGRank5") && shows("WidgetCtl_CachaShow_FX_3"));
    cell->SetRank(4);
    EXPECT_FALSE(shows("WidgetCtl_ItemBGRank5") || shows("WidgetCtl_CachaShow_FX_3"));

    support::TapNode("OCX_Cell");
    // The first tap disposed of the cell from inside its own handler, so this one must add nothing
    // to the list.
    support::TapNode("OCX_Cell");
    EXPECT_THAT(taps, ElementsAre(7));
}

TEST_F(ItemWidgets, AHoldingIsRedOnlyWhileItFallsShort) {
    const auto cost = CtlWidget_ResCostField_Handle::Create(screen->OCX_Cost_Go());
    const auto held = LabelOf(*cost, "WidgetCtlLayer2_HoldAmount");
    // The cost comes first and the holding second: 99 against 100 is red, while an exact match
    // such as 25000 against 25000 already counts as enough.
    cost->SetCostArg(100, 99);
    EXPECT_EQ(held->color, UiViewLogicBasal::RedColor);
    cost->SetCostArg(25000, 25000);
    EXPECT_EQ(held->color, UiViewLogicBasal::WhiteColor);
    EXPECT_EQ(held->text, "25K");
}

TEST_F(ItemWidgets, AnAttributeShortensNumbersButNotTexts) {
    const auto row = CommonAttributeField_Handle::Create(screen->OCX_Attribute_Go());
    const auto value = LabelOf(*row, "WidgetCtlLayer1_Txt_AttributePoint");
    row->SetAttributeArg(nullptr, "HP", 12345);
    EXPECT_EQ(value->text, "12.3K");
    // Same digits, but passed as text, which is shown untouched.
    row->SetAttributeArg(nullptr, "HP", "12345");
    EXPECT_EQ(value->text, "12345");
}

TEST_F(ItemWidgets, APlainItemViewKeepsItsIconForAnUnknownId) {
    const auto node = SceneObject::CreateRect("Item");
    const auto view = node->AddComponent<ItemUIView>();
    view->Bg = SceneObject::CreateRect("Bg", node)->AddComponent<engine::Image>();
    view->Icon = node->AddComponent<engine::Image>();
    view->AmountText = SceneObject::CreateRect("Amount", node)->AddComponent<engine::RichLabel>();
    view->SetInfo(ItemData::GetAllData().front()->Key, 12345);
    const engine::SpritePtr icon = view->Icon->sprite;
    // Without this check the comparison further down would also pass if both icons were null.
    EXPECT_TRUE(icon);
    EXPECT_EQ(view->AmountText->text, "12345");
    // The unknown id leaves the icon alone, yet the amount is still updated. Amounts are written
    // out in full here, with no "K" form.
    view->SetInfo(-1, 7);
    EXPECT_EQ(view->Icon->sprite, icon);
    EXPECT_EQ(view->AmountText->text, "7");
}

} // namespace
} // namespace DiroDA
