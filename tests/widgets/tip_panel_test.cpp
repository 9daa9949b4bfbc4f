/*
 * Checks a panel of short-lived tips on instances of templates which the fixture defines. One test
 * follows the tips over three seconds, reading the visible labels after each step, and then
 * disposes of the panel. The other makes the handle on a template with a different token, where it
 * has to stay harmless and leave a single failure message.
 */
#include "engine/assets/object_template.h"
#include "engine/ui/label.h"
#include "support/ui_fixture.h"
#include "ui/nodes/contracts.h"
#include "widgets/tips/tip_panel_handle.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using TipPanel = OCX_UI_PaenlFlutteringTipsNormal_Handle;

class TipPanelTest : public testing::Test {
protected:
    static Ref<SceneObject> Instantiate(const std::string& name) {
        return engine::Catalog::Share<ObjectTemplate>("++/UI/UIView/" + name)->Instantiate();
    }

    support::UiFixture fixture{R"(
Host: {use: screen, children: [{use: tip_panel}]}
Other: {size: 10, UiWidgetProxy: {token: Day1Sign}}
)"};
};

TEST_F(TipPanelTest, ShowsTheNewestFiveAndHidesWithTheLast) {
    const Ref<SceneObject> root = Instantiate("Host")->Child(0);
    // Joins the texts in the order in which the labels are found, so one string checks both which
    // tips show and that the newest comes first.
    const auto shown = [root] {
        std::string texts;
        for (const auto label : root->GetComponentsInChildren<engine::RichLabel>())
            texts += label->text;
        return texts;
    };
    EXPECT_THAT(UiContracts::Breaches(*root), testing::IsEmpty());
    TipPanel::Ptr panel = TipPanel::Create(root);
    panel->ReqShowTipEft({});
    EXPECT_FALSE(root->IsActive());

    for (const char* text : {"a", "b", "c", "d"})
        panel->ReqShowTipEft({text});
    support::RunSeconds(1);
    // With a to d still showing, e fills the fifth place and f pushes out a, the oldest.
    panel->ReqShowTipEft({"e"});
    panel->ReqShowTipEft({"f"});
    EXPECT_EQ(shown(), "fedcb");
    // A tip lasts more than one second and at most two: b, c and d are gone now, while e and f are
    // one second old.
    support::RunSeconds(1);
    EXPECT_EQ(shown(), "fe");
    support::RunSeconds(1);
    EXPECT_FALSE(root->IsActive());

    panel->ReqShowTipEft({"g"});
    EXPECT_EQ(shown(), "g");
    // Seven tips were shown by now, but the child count stays at the limit plus one, so entries
    // are used again.
    EXPECT_EQ(root->Child(0)->ChildCount(), TipPanel::MaxTipAmountVal + 1) << "the entries and their prototype";
    TipPanel::Dispose(panel);
    EXPECT_EQ(shown(), "");
}

TEST_F(TipPanelTest, OnAnotherTemplateItIsUnboundAndDoesNothing) {
    TipPanel::Ptr panel = TipPanel::Create(Instantiate("Other"));
    ASSERT_TRUE(panel);
    // Neither this call nor `Dispose` may add a failure, as the list below holds just the one from
    // `Create`.
    panel->ReqShowTipEft({"a"});
    TipPanel::Dispose(panel);
    EXPECT_THAT(support::TakeFailures(),
                testing::ElementsAre(testing::EndsWith(".CreateRoute Throw Error][UiOcxCtlFetchToken NOT Match][Tgt "
                                                       "UiOcxCtlFetchToken: OCX_UI_PaenlFlutteringTipsNormal ][InCall "
                                                       "UiOcxCtlFetchToken: Day1Sign ] ")));
}

} // namespace
} // namespace DiroDA
