/*
 * Checks how routes and handles bind to proxies, go deaf and bind again, using an inline view with
 * one node for each case. The fixture opens that view first, and the tests then look nodes up by
 * name and create routes on them. Taps on the scene show whether a handler is still attached, and
 * the collected failure messages show why a binding was refused. The ally item is the exception:
 * its node is loaded from an item template and does not come from the view.
 */
#include "engine/scene/scene.h"
#include "engine/ui/controls.h"
#include "screens/features/battle/ally_item_route.h"
#include "support/ui_fixture.h"
#include "ui/screen_bases/screen.h"
#include "ui/views/view_manager.h"
#include "widgets/dormant/equip_filter_route.h"
#include "widgets/dormant/pet_skill_route.h"
#include "widgets/dormant/player_portrait_route.h"
#include "widgets/dormant/purchase_tips_handle.h"
#include "widgets/dormant/skin_card_route.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using support::TapNode;
using testing::ElementsAre;
using testing::HasSubstr;

class UIViewContext_Panels : public UiScreen<UIViewContext_Panels> {};

class Panels : public testing::Test {
protected:
    Panels() {
        UIViewContext_Panels::RegisterGenUiViewKit();
        UIManager::OpenNormalUIView("Panels");
        support::RunFrames();
    }

    static Ref<SceneObject> Node(std::string_view name) { return engine::Scene::FindActive(name); }

    // DeepSkill and Skill carry the same token at different proxy depths, so one serves as the
    // refused case and the other as the bound one. The close button declares no proxy of its own,
    // which the rebinding test relies on.
    support::UiFixture ui{R"(
UIView_Panels:
  use: view
  children:
    - use: blank_button
      name: Skin
      at: [0, 400]
      UiWidgetProxy: {token: OCX_SkinPrototype}
    - name: Filter
      UiWidgetProxy: {token: Panel_EquipFiltrate}
      children: [{use: checkbox, name: WidgetCtl_BTNEpic, at: [0, 200]}]
    - name: DeepSkill
      UiWidgetProxyLayer1: {token: UI_PanelPetSkill}
    - name: Skill
      UiWidgetProxy: {token: UI_PanelPetSkill}
      children: [{use: button, name: OCX_BtnClose, at: [0, -200]}]
    - use: blank_button
      name: Portrait
      at: [0, -400]
      UiWidgetProxy: {token: PlayerAvator}
    - name: Purchase
      UiWidgetProxyLayer1: {token: OCX_Shop_PurchaseTips}
      children: [{use: button, name: WidgetCtlLayer1_BTNConfirm}]
)"};
};

TEST_F(Panels, ErasedRoutesHearNoMoreTaps) {
    auto skin = OCX_SkinPrototype_Route::CreateRoute(Node("Skin"));
    auto filter = Panel_EquipFiltrate_Route::CreateRoute(Node("Filter"));
    auto purchase = Shop_PurchaseTips_Handle::Create(Node("Purchase"));
    // This route and the next are created from the proxy component itself, where the others start
    // from the scene object.
    auto skill = UI_PanelPetSkill_Route::CreateRoute(Node("Skill")->GetComponent<UiWidgetProxy>());
    auto portrait = PlayerAvator_Route::CreateExtRoute(Node("Portrait")->GetComponent<UiWidgetProxy>());
    int heard = 0;
    Require(skill).OCX_BtnClose.OnClick([&] { ++heard; });
    Require(portrait).Root.OnClick([&] { ++heard; });
    skin->Root.OnClick([&] { ++heard; });
    filter->WidgetCtl_BTNEpic_Toggle()->onValueChanged.Add([&](bool) { ++heard; });
    purchase->WidgetCtlLayer1_BTNConfirm.OnClick([&] { ++heard; });
    const auto tapAll = [] {
        for (const char* name : {"Skin", "WidgetCtl_BTNEpic", "WidgetCtlLayer1_BTNConfirm", "OCX_BtnClose", "Portrait"})
            TapNode(name);
    };
    tapAll();
    // Five controls with one handler each, so a full round adds exactly five.
    EXPECT_EQ(heard, 5);

    // Each kind of creation has its counterpart: EraseRoute for CreateRoute, EraseExtRoute for
    // CreateExtRoute and Dispose for Create.
    UI_PanelPetSkill_Route::EraseRoute(skill);
    PlayerAvator_Route::EraseExtRoute(portrait);
    OCX_SkinPrototype_Route::EraseRoute(skin);
    Panel_EquipFiltrate_Route::EraseRoute(filter);
    Shop_PurchaseTips_Handle::Dispose(purchase);
    tapAll();
    EXPECT_EQ(heard, 5);
}

TEST_F(Panels, ADisposedHandleIsDeafButStillBoundAndAnErasedOneCanBeBoundAgain) {
    using Handle = Shop_PurchaseTips_Handle;
    const auto purchase = Handle::Create(Node("Purchase"));
    purchase->WidgetCtlLayer1_BTNConfirm.OnClick([] { ADD_FAILURE() << "heard after Dispose"; });
    // Dispose drops the click handler but keeps the bound controls, so the button can still be
    // fetched afterwards. EraseRoute below is what clears them.
    purchase->Dispose();
    TapNode("WidgetCtlLayer1_BTNConfirm");
    EXPECT_TRUE(purchase->WidgetCtlLayer1_BTNConfirm_Button());

    purchase->EraseRoute();
    // Four refused bindings, one per cause: no such node, a node without a proxy, no route to
    // fill, and a proxy with another token. None of them may bind the erased handle, and their
    // messages are expected in this same order.
    Handle::ExtRouteFetchCtl(Node("Absent"), purchase);
    Handle::ExtRouteFetchCtl(Node("OCX_BtnClose"), purchase);
    Handle::ExtRouteFetchCtl(Node("Purchase"), nullptr);
    Handle::ExtRouteFetchCtl(Node("Skin"), purchase);
    EXPECT_FALSE(purchase->WidgetCtlLayer1_BTNConfirm_Button());
    EXPECT_THAT(support::TakeFailures(),
                ElementsAre(HasSubstr("ExtRouteFetchCtl Throw Error][TgtGo Is Null][Type: Shop_PurchaseTips_Handle ]"),
                            HasSubstr("[TgtUiWidgetProxy Is Null]"), HasSubstr("[TgtExtCtlRoute Is Null]"),
                            HasSubstr("CreateRoute Throw Error][UiOcxCtlFetchToken NOT Match]")));
    // The refused attempts leave no lasting mark: the same handle binds once it is given the right
    // node.
    Handle::ExtRouteFetchCtl(Node("Purchase"), purchase);
    EXPECT_TRUE(purchase->WidgetCtlLayer1_BTNConfirm_Button());
}

TEST_F(Panels, TheAllyItemBindsToItsTemplateAndToNoWidget) {
    using Route = UIItemOcxMethodAux_Battle_AllyItem;
    // The route's root must be this very object and its proxy the one found on it, so both are
    // compared by identity.
    const auto item = UiItemProxy::LoadUiItemGo("UiItem_Battle_AllyItem");
    const auto route = Route::CreateRoute(item);
    ASSERT_TRUE(route);
    EXPECT_EQ(route->Root_Go(), item);
    EXPECT_EQ(route->UiItemProxyComp(), UiItemProxy::FetchUiItemProxy(item));

    // Skin does carry a proxy, but a widget one. The route looks for an item proxy, so it reports
    // a null proxy and not a token mismatch.
    EXPECT_FALSE(Route::CreateRoute(Node("Skin")));
    EXPECT_THAT(support::TakeFailures(),
                ElementsAre("[UIItemOcxMethodAux_Battle_AllyItem.CreateRoute Throw Error][TgtUiItemProxy Is Null]"));
}

TEST_F(Panels, AnotherTemplateOrDepthDoesNotBind) {
    // The failure names both the token that was wanted and the one that was found. The object is
    // still returned, only without a proxy.
    EXPECT_FALSE(PlayerAvator_Route::CreateExtRoute(Node("Skin"))->OcxProxy());
    EXPECT_THAT(support::TakeFailures(), ElementsAre(AllOf(HasSubstr("PlayerAvator"), HasSubstr("OCX_SkinPrototype"))));

    // Unlike Skill, this node holds the token one layer deeper, and CreateRoute returns null for
    // it.
    EXPECT_FALSE(UI_PanelPetSkill_Route::CreateRoute(Node("DeepSkill")));
    EXPECT_THAT(support::TakeFailures(), ElementsAre(HasSubstr("UI_PanelPetSkill")));
}

} // namespace
} // namespace DiroDA
