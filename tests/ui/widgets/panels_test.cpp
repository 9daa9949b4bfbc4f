/*
 * Binds routes and a handle to nodes of a small view written inline as a layout, then checks when
 * such a binding takes hold and when it ends. The fixture opens the view and runs frames before a
 * test body starts, so nodes can be looked up by name. One test taps bound controls before and
 * after erasing; the other offers nodes whose token or proxy depth does not fit.
 */
#include "engine/scene/scene.h"
#include "engine/ui/controls.h"
#include "support/ui_fixture.h"
#include "ui/framework/screens/screen.h"
#include "ui/framework/views/view_manager.h"
#include "ui/widgets/panels/spare_routes.h"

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

    // As a member with an initializer it is built before the constructor body runs, so the layout
    // is in place when the body opens the view.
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
    - name: Skill
      UiWidgetProxyLayer1: {token: UI_PanelPetSkill}
    - name: Purchase
      UiWidgetProxyLayer1: {token: OCX_Shop_PurchaseTips}
      children: [{use: button, name: WidgetCtlLayer1_BTNConfirm}]
)"};
};

TEST_F(Panels, ErasedRoutesHearNoMoreTaps) {
    auto skin = OCX_SkinPrototype_Route::CreateRoute(Node("Skin"));
    auto filter = Panel_EquipFiltrate_Route::CreateRoute(Node("Filter"));
    auto purchase = Shop_PurchaseTips_Handle::Create(Node("Purchase"));
    int heard = 0;
    skin->Root.OnClick([&] { ++heard; });
    filter->WidgetCtl_BTNEpic_Toggle()->onValueChanged.Add([&](bool) { ++heard; });
    purchase->WidgetCtlLayer1_BTNConfirm.OnClick([&] { ++heard; });
    const auto tapAll = [] {
        for (const char* name : {"Skin", "WidgetCtl_BTNEpic", "WidgetCtlLayer1_BTNConfirm"})
            TapNode(name);
    };
    // This round proves that the three taps reach their handlers, so the unchanged count after the
    // second round is due to the erasing.
    tapAll();
    EXPECT_EQ(heard, 3);

    OCX_SkinPrototype_Route::EraseRoute(skin);
    Panel_EquipFiltrate_Route::EraseRoute(filter);
    Shop_PurchaseTips_Handle::Dispose(purchase);
    tapAll();
    EXPECT_EQ(heard, 3);
}

TEST_F(Panels, AnotherTemplateOrDepthDoesNotBind) {
    // On a token mismatch CreateExtRoute still returns an object, one without a proxy, whereas
    // CreateRoute below returns null.
    EXPECT_FALSE(PlayerAvator_Route::CreateExtRoute(Node("Skin"))->OcxProxy());
    EXPECT_THAT(support::TakeFailures(), ElementsAre(AllOf(HasSubstr("PlayerAvator"), HasSubstr("OCX_SkinPrototype"))));

    // The token fits here, but it sits under UiWidgetProxyLayer1 instead of UiWidgetProxy, and
    // that alone stops the binding.
    EXPECT_FALSE(UI_PanelPetSkill_Route::CreateRoute(Node("Skill")));
    EXPECT_THAT(support::TakeFailures(), ElementsAre(HasSubstr("UI_PanelPetSkill")));
}

} // namespace
} // namespace DiroDA
