// The summoning tab and its screens with an empty purse, and opened with arguments that they cannot show.
#include "data/rows/economy/currency_data.h"
#include "engine/audio/audio.h"
#include "engine/scene/scene.h"
#include "game/screen_registry.h"
#include "screens/features/gacha/gacha_chances_screen.h"
#include "screens/features/gacha/gacha_reward_screen.h"
#include "screens/home/tabs/gacha_tab.h"
#include "support/player_test.h"
#include "support/ui_fixture.h"
#include "ui/views/view_aux_tool.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using engine::Scene;
using support::TapNode;
using RewardScreen = UIViewContext_GachaRewardShowUi;

// Starts with an emptied purse, so that the tickets a test grants are the only ones there are. The
// ui member is built before the constructor body and is therefore there when the home opens.
class GachaScreens : public testing::Test {
protected:
    GachaScreens() {
        support::LogIn([](auto& player) { player.OwnCurrencySet.Value.clear(); });
        UiViewCreatorRegisterKit_Game::RegisterUiViewCreator();
        UiViewAuxTool::OpenNormalUIView_HomeMainUiV2();
        support::RunFrames();
    }

    // Waits half a second so that the tab has finished opening before something on it is tapped.
    static void OpenTab() {
        TapNode("OCX_BTNGachaOff");
        support::RunSeconds(0.5f);
    }

    // For taps that may start an operation on the player's data: it returns once that work has
    // settled, so the archive can be compared straight away.
    static void TapAndWait(std::string_view node) {
        TapNode(node);
        support::RunUntilIdle();
    }

    support::UiFixture ui{"{}"};
};

TEST_F(GachaScreens, ADrawThatCannotBePaidOnlyPlaysTheCancelSound) {
    // Enough for one draw of ten, with too little left for a second.
    support::Grant(CurrencyData::PetTicketID, 11);
    OpenTab();
    TapAndWait("OCX_Gacha_BTN10TImes");
    const auto shown = RewardScreen::UiBridge();
    ASSERT_TRUE(shown);
    support::RunSeconds(2);
    // Sound and the listener start only after the paid draw, so the list holds nothing but the
    // four taps below.
    SoundActuator::BootUp();
    SoundActuator::TryLoadBank();
    const std::string before = support::StoredArchive();
    // Shared with the listener, which is not removed and so may outlive this function's locals.
    const auto sounds = std::make_shared<std::vector<std::string>>();
    engine::Audio::Posted().Add([sounds](const std::string& event) { sounds->push_back(event); });

    TapAndWait("OCX_BTN_10Times");
    TapAndWait("OCX_BTN_30Times");
    // The same view object as before, so the refused taps have not opened a new reward screen.
    EXPECT_EQ(RewardScreen::UiBridge(), shown);
    TapAndWait("OCX_CloseBTN");
    TapAndWait("OCX_Gacha_BTN10TImes");

    EXPECT_FALSE(RewardScreen::UiBridge());
    // Four taps, four cancel sounds: two refused draws, the close button and the refused draw on
    // the tab.
    EXPECT_THAT(*sounds, testing::AllOf(testing::SizeIs(4), testing::Each("Button_cancel")));
    EXPECT_EQ(support::StoredArchive(), before);
}

TEST_F(GachaScreens, ADrawThatThrowsIsLoggedByTheDelegationAndChangesNoScreen) {
    // Pays for two draws of ten, so the second one cannot fail for lack of tickets.
    support::Grant(CurrencyData::PetTicketID, 20);
    OpenTab();
    TapAndWait("OCX_Gacha_BTN10TImes");
    const auto shown = RewardScreen::UiBridge();
    support::RunSeconds(2);
    // The pool has no such level, which makes the next draw throw while it runs. The shown screen
    // has to stay as it was.
    support::ChangePlayer([](auto& player) { player.GachaRecord.Value.at(0).Level = 99; });
    TapAndWait("OCX_BTN_10Times");
    EXPECT_EQ(RewardScreen::UiBridge(), shown);
    EXPECT_THAT(support::TakeFailures(),
                testing::Contains(testing::StartsWith("[PropertyOpTaskDelegation Invoke Property Operation Action")));
}

TEST_F(GachaScreens, WithNothingToShowTheyStayEmptyAndStillClose) {
    const auto noSuchLevel = UIViewContext_GachaPoolIntroduction::PoolAndLevel(GaChaPoolTag::Pet, 99);
    // Once without arguments and once with a level that does not exist. The buttons for the next
    // and the last level are tapped as well, since they have no level to start from.
    for (const UiArgs& args : {UiArgs{}, UiArgs{Arg(noSuchLevel)}}) {
        UIManager::OpenNormalUIView("GachaPoolIntroduction", args);
        support::RunFrames();
        TapNode("OCX_Btn_NextLevel");
        TapNode("OCX_Btn_LastLevel");
        EXPECT_FALSE(Scene::FindActive("OCX_Rank1_Gacha_Probability_Pet"));
        TapAndWait("OCX_Gacha_BGClose");
        EXPECT_FALSE(Scene::FindActive("OCX_Gacha_BGClose"));
    }

    // Ten tickets could pay for a draw, so an unchanged number shows that the button did nothing
    // because the screen has no draw to repeat.
    support::Grant(CurrencyData::PetTicketID, 10);
    UIManager::OpenNormalUIView("GachaRewardShowUi");
    support::RunFrames();
    TapAndWait("OCX_BTN_10Times");
    TapAndWait("OCX_CloseBTN");
    EXPECT_EQ(support::Held(CurrencyData::PetTicketID), 10);
    EXPECT_FALSE(Scene::FindActive("OCX_CloseBTN"));
}

TEST_F(GachaScreens, TheTopLevelShowsAFullBarAndNoGoal) {
    support::ChangePlayer([](auto& player) {
        const int pool = GachaData::RequireData(GachaPool::PetGachaPoolID).Pool;
        PlayerGachaRecord record;
        record.GachaID = GachaPool::PetGachaPoolID;
        // Takes the top level from the last row of the pool's table, so the test still holds when
        // levels are added.
        record.Level = GachaPoolData::GetPoolDataList(pool)->back()->Level;
        player.GachaRecord.Mod({record});
    });
    OpenTab();
    EXPECT_EQ(Scene::FindActive("OCX_Gacha_NextLevelExp")->GetComponent<engine::RichLabel>()->text, "MAX");
    // At the top level there is no next goal to divide by, so the bar is simply full.
    EXPECT_EQ(Scene::FindActive("OCX_Gacha_LevelPrograss")->GetComponent<engine::Image>()->fillAmount, 1);
}

TEST_F(GachaScreens, TheChosenPoolsButtonIsTheLargeOne) {
    const auto scaleOf = [](int pool) {
        return Scene::FindActive(Format("WidgetCtl_Gacha_BtnPool{0}", pool))->GetComponent<Transform>()->LocalScale().x;
    };
    OpenTab();
    // Pool 2 comes first so that the second tap has to switch back.
    for (const int pool : {2, 1}) {
        TapNode(Format("WidgetCtl_Gacha_BtnPool{0}", pool));
        support::RunSeconds(0.5f);
        EXPECT_FLOAT_EQ(scaleOf(pool), 1);
        // With pools 1 and 2, 3 - pool is the other one: 3 - 2 = 1 and 3 - 1 = 2.
        EXPECT_FLOAT_EQ(scaleOf(3 - pool), 0.8f);
    }
}

TEST_F(GachaScreens, ClosingTheHomeStopsASlideOfThePoolSelector) {
    OpenTab();
    TapNode("WidgetCtl_Gacha_BtnPool2");
    // Three frames leave the slide under way when the home closes. The half second after that is
    // when a slide still running would touch nodes that are gone.
    support::RunFrames(3);
    UiViewAuxTool::CloseTgtNormalUIViewWithName_HomeMainUiV2();
    support::RunSeconds(0.5f);

    UiViewAuxTool::OpenNormalUIView_HomeMainUiV2();
    support::RunFrames();
    OpenTab();
    // The reopened home starts at the pet pool again, although pool 2 had been chosen before.
    EXPECT_TRUE(Scene::FindActive("OCX_Gacha_BG_Pet"));
}

} // namespace
} // namespace DiroDA
