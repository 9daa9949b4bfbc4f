/*
 * Puts the hub into situations where closing, a mission, a tab or the guide arrow get in each
 * other's way. The fixture grants the price of one mission skip and opens the hub. An accepted
 * request to close is carried out only after a departure of about a second, so the tests look at
 * the hub both during that time and after it. The order of answers shows which request was settled
 * first.
 */
#include "engine/scene/scene.h"
#include "screens/features/portal/portal_screen.h"
#include "screens/home/hub/hub_screen.h"
#include "services/expedition/expedition_mission_services.h"
#include "support/player_test.h"
#include "support/ui_fixture.h"
#include "ui/views/view_aux_tool.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using support::RunSeconds;
using testing::ElementsAre;
using HubScreen = UIViewContext_HomeMainUiV2;

class Hub : public testing::Test {
protected:
    Hub() {
        support::LogIn();
        support::Grant(CurrencyData::DiamondID, ExpeditionMissionSkipOpService::SkipPrice);
        HubScreen::RegisterGenUiViewKit();
        UiViewAuxTool::OpenNormalUIView_HomeMainUiV2();
        support::RunFrames();
    }

    // Two results to tell apart: the return value says at once whether the request was accepted,
    // while the callback adds a line to answers when the request is settled.
    bool RequestClose(const std::string& asker) {
        return HubScreen::NotifyCloseHomeMainUi(
            [this, asker](bool ignored) { answers.push_back(asker + (ignored ? " ignored" : " closed")); });
    }

    static bool Shows(std::string_view node) { return bool(engine::Scene::FindActive(node)); }

    support::UiFixture ui{"{}"};
    std::vector<std::string> answers;
};

TEST_F(Hub, ARefusedCloseLeavesTheAcceptedOneStanding) {
    EXPECT_TRUE(RequestClose("first"));
    // Queued while the first close is already under way. The second request is turned down, and
    // the first must still be carried out.
    HubScreen::UiBridge()->ReqRegisterPropertyOpTask_OpSvr(std::make_shared<ExpeditionMissionSetOutOpService>());
    EXPECT_FALSE(RequestClose("second"));
    EXPECT_EQ(support::TookFailure("[Enter Combat Command Is Ignore][True]"), 1);

    RunSeconds(1.1f);
    EXPECT_FALSE(RequestClose("third")); // there is no hub any more
    // The refusal is answered before the accepted close has finished. The third request returns
    // false but its callback never runs, so three requests leave two answers.
    EXPECT_THAT(answers, ElementsAre("second ignored", "first closed"));
}

TEST_F(Hub, TabsOpenAndTheBattleStartsWithoutTheirClips) {
    // The argument true includes inactive objects, so the tabs that have not been opened lose
    // their clips too.
    for (const auto player : HubScreen::UiBridge()->ViewRoot()->GetComponentsInChildren<engine::ClipPlayer>(true))
        player->Destroy();
    support::RunFrames();

    HubScreen::UiBridge()->ShowSltPanel(MainUiSubPanelTag::Dungeon);
    EXPECT_TRUE(Shows("OCX_BTNDungeonOn"));
    EXPECT_TRUE(RequestClose("portal"));
    RunSeconds(1.1f);
    EXPECT_THAT(answers, ElementsAre("portal closed"));
    // Each also holds for an empty list: an error about a clip is allowed but not demanded, and
    // any other error fails the test.
    EXPECT_THAT(support::TakeFailures(), testing::Each(testing::HasSubstr("ClipPlayer")));
}

TEST_F(Hub, AMissionSkippedDuringTheDepartureShowsAsFinished) {
    support::RunOperation<ExpeditionMissionSetOutOpService>();
    HubScreen::NotifyReqPlayExpeditionStartEft();
    // The skip succeeds while the departure is still being played, which the next line makes sure
    // of. Once it is over the hub has to show the finished mission, not the running one it set out
    // with.
    ASSERT_TRUE(support::RunOperation<ExpeditionMissionSkipOpService>()->OpIsSuccess());
    ASSERT_TRUE(Shows("OCX_UiAvatar_Anabasis"));

    RunSeconds(2);
    EXPECT_FALSE(Shows("OCX_UiAvatar_Anabasis"));
    EXPECT_FALSE(Shows("OCX_Expedition_Uncomplete"));
    EXPECT_TRUE(Shows("OCX_BtnExpedition_Completed"));
}

TEST_F(Hub, ASkipThatCannotBePaidQueuesNothing) {
    support::RunOperation<ExpeditionMissionSetOutOpService>();
    support::ChangePlayer([](auto& player) { player.OwnCurrencySet.Value.clear(); });
    support::TapNode("OCX_BtnExpedition");
    const auto skipIsQueued = [] {
        // Invoked directly, with no frame in between, so that the queue is read before the
        // operation could have run and left it.
        engine::Scene::FindActive("OCX_BTN_Skip")->GetComponent<engine::Button>()->onClick.Invoke();
        return HubScreen::UiBridge()->HasOpTaskOnImp();
    };

    const auto priceColor = [] {
        support::RunFrames(10);
        return engine::Scene::FindActive("OCX_Txt_SkipCost")->GetComponent<engine::RichLabel>()->color;
    };

    // One diamond short: the price is red and the button queues nothing. One more makes the exact
    // price, which is enough.
    support::Grant(CurrencyData::DiamondID, ExpeditionMissionSkipOpService::SkipPrice - 1);
    EXPECT_EQ(priceColor(), HubScreen::RedColor);
    EXPECT_FALSE(skipIsQueued());
    support::Grant(CurrencyData::DiamondID, 1);
    EXPECT_EQ(priceColor(), HubScreen::WhiteColor);
    EXPECT_TRUE(skipIsQueued());
}

TEST_F(Hub, TheGuideArrowHidesBehindATabAndWhileTheHubCloses) {
    support::ChangePlayer([](auto& player) {
        player.Quest.Value->QuestId = 2; // raise the hero's attack
        // The id was written straight into the quest object, so the change has to be signalled by
        // hand for the hub to follow it.
        player.Quest.MarkModSignal();
    });
    support::RunFrames(2);
    EXPECT_TRUE(Shows("OCX_MainHome_Hero_Arrow"));
    EXPECT_FALSE(Shows("OCX_MainHome_Pet_Arrow"));

    support::TapNode("OCX_BTNDungeonOff");
    RunSeconds(0.2f);
    EXPECT_FALSE(Shows("OCX_MainHome_Hero_Arrow"));
    support::TapNode("OCX_BTNPanelClose");
    support::RunFrames();
    EXPECT_TRUE(Shows("OCX_MainHome_Hero_Arrow"));

    RequestClose("portal");
    support::RunFrames();
    // One frame after the request the hub is still there, but the arrow must be gone already.
    EXPECT_FALSE(Shows("OCX_MainHome_Hero_Arrow"));
}

TEST_F(Hub, StaysOpenWhenThePortalCanBuildNoTicket) {
    // With this skin the battle ticket cannot be built.
    support::ChangePlayer([](auto& player) { player.PlayerCombatData.Value->SkinId = 1; });
    UIViewContext_EnterCombatPortal::RegisterGenUiViewKit();
    UiViewAuxTool::OpenNormalUIView_EnterCombatPortal();
    support::RunFrames();

    support::TapNode("OCX_EnterCombat");
    EXPECT_EQ(support::TakeFailures().size(), 1u);
    // As long as a departure takes. The hub and the portal are both still there, so the failed
    // ticket has not started one.
    RunSeconds(1.1f);
    EXPECT_TRUE(HubScreen::UiBridge());
    EXPECT_TRUE(Shows("OCX_EnterCombat"));
}

} // namespace
} // namespace DiroDA
