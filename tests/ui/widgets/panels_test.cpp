#include "engine/scene/scene.h"
#include "engine/ui/controls.h"
#include "engine/ui/label.h"
#include "support/ui_fixture.h"
#include "ui/framework/screens/screen.h"
#include "ui/framework/views/view_manager.h"
#include "ui/widgets/panels/spare_routes.h"
#include "ui/widgets/panels/tip_panel_handle.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using support::RunSeconds;
using support::TapNode;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using TipPanel = OCX_UI_PaenlFlutteringTipsNormal_Handle;

class UIViewContext_Panels : public UiScreen<UIViewContext_Panels> {};

class Panels : public testing::Test {
protected:
    Panels() {
        UIViewContext_Panels::RegisterGenUiViewKit();
        UIManager::OpenNormalUIView("Panels");
        support::RunFrames();
    }

    static Ref<SceneObject> Node(std::string_view name) { return engine::Scene::FindActive(name); }

    std::vector<std::string> ShownTips() const {
        std::vector<std::string> texts;
        for (int i = 0; i < tipDock->ChildCount(); ++i) {
            if (const Ref<SceneObject> tip = tipDock->Child(i); tip->IsActive())
                texts.push_back(tip->Child(0)->GetComponent<engine::RichLabel>()->text);
        }
        return texts;
    }

    Ref<SceneObject> tipDock;
    support::UiFixture ui{R"(
UIView_Panels:
  use: view
  children:
    - name: Tips
      UiWidgetProxy: {token: OCX_UI_PaenlFlutteringTipsNormal}
      children:
        - use: column
          name: WidgetCtl_FlutteringTips_Content
          children: [{name: WidgetCtl_FlutteringTips, size: [400, 40], children: [{use: text}]}]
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

TEST_F(Panels, TipsShowNewestFirstAndEndOldestFirst) {
    const Ref<SceneObject> root = Node("Tips");
    tipDock = Node("WidgetCtl_FlutteringTips_Content");
    auto panel = TipPanel::Create(root);
    const auto post = [&](std::string text) { panel->ReqShowTipEft({Arg(std::move(text))}); };
    panel->ReqShowTipEft({});
    EXPECT_EQ(tipDock->ChildCount(), 1);

    for (const char* text : {"a", "b", "c", "d"})
        post(text);
    RunSeconds(1);
    post("e");
    post("f");
    RunSeconds(0.4f);
    EXPECT_THAT(ShownTips(), ElementsAre("f", "e", "d", "c", "b"));
    RunSeconds(0.2f);
    EXPECT_THAT(ShownTips(), ElementsAre("f", "e"));
    RunSeconds(1);
    EXPECT_FALSE(root->IsActive());

    post("g");
    support::RunFrames();
    EXPECT_TRUE(root->IsActive());
    EXPECT_THAT(ShownTips(), ElementsAre("g"));
    EXPECT_EQ(tipDock->ChildCount(), 1 + TipPanel::MaxTipAmountVal);

    TipPanel::Dispose(panel);
    EXPECT_THAT(ShownTips(), IsEmpty());
    EXPECT_EQ(root->GetComponent<UiWidgetProxy>()->UpdateAction().Count(), 0u);
}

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
    tapAll();
    EXPECT_EQ(heard, 3);

    OCX_SkinPrototype_Route::EraseRoute(skin);
    Panel_EquipFiltrate_Route::EraseRoute(filter);
    Shop_PurchaseTips_Handle::Dispose(purchase);
    tapAll();
    EXPECT_EQ(heard, 3);
}

TEST_F(Panels, AnotherTemplateOrDepthDoesNotBind) {
    EXPECT_FALSE(PlayerAvator_Route::CreateExtRoute(Node("Skin"))->OcxProxy());
    EXPECT_THAT(support::TakeFailures(), ElementsAre(AllOf(HasSubstr("PlayerAvator"), HasSubstr("OCX_SkinPrototype"))));

    EXPECT_FALSE(UI_PanelPetSkill_Route::CreateRoute(Node("Skill")));
    EXPECT_THAT(support::TakeFailures(), ElementsAre(HasSubstr("UI_PanelPetSkill")));

    auto unbound = TipPanel::Create(Node("Skin"));
    unbound->ReqShowTipEft({Arg(std::string("lost"))});
    TipPanel::Dispose(unbound);
    EXPECT_THAT(support::TakeFailures(), ElementsAre(HasSubstr("NOT Match"), HasSubstr("PrototypeGo Is NULL")));
}

} // namespace
} // namespace DiroDA
