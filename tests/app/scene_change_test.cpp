/*
 * Plays the game from login through two battles and checks which screens were open at both edges
 * of each scene reload. A listener at the end of a frame keeps the latest list of open views and
 * stores it whenever reloading starts or stops. It is added before GoHome because the first
 * reload, from login to home, happens in there.
 */
#include "app/whole_game.h"
#include "battle/effects/vfx_go_inst_depot.h"
#include "game/main_logic.h"

#include <gmock/gmock.h>

namespace {

using testing::Contains;

TEST_F(WholeGame, ThePictureIsKeptFromTheLastScreenOfOneSceneToTheFirstOfTheNext) {
    // The screens of the frames on either side of each spell in which the window keeps its picture.
    std::vector<std::vector<std::string>> edges;
    std::vector<std::string> shown;
    bool wasReloading = false;
    driver_.FrameEnded().Add([&](float) {
        const bool reloading = DiroDA::GameMainLogicActuator::IsReloadingScene();
        if (!reloading)
            shown = playtest::OpenViews();
        // When a reload starts, `shown` still holds the frame before it; when one ends, it has
        // just been refreshed. Three reloads therefore give six entries.
        if (std::exchange(wasReloading, reloading) != reloading)
            edges.push_back(shown);
    });
    GoHome();
    Battle(1, 1, "fight");
    Play({"tap EnterCombatPortal/OCX_EnterCombat", "wait-view BattleFieldMainUi", "tap-link 1",
          "tap BattleFieldMainUi/OCX_BtnPause", "tap BattleFieldMainUi/OCX_PauseBattleBTNContinue"});
    Play({"wait-view HomeMainUiV2"});
    EXPECT_THAT(DiroDA::VfxGoInstDepot::AliveVfxGoInstDict().Values(), testing::IsEmpty());
    EXPECT_THAT(edges, testing::ElementsAre(Contains("LoginMainUi"), Contains("HomeMainUiV2"),
                                            Contains("BattleSettleView"), Contains("HomeMainUiV2"),
                                            Contains("BattleFieldMainUi"), Contains("HomeMainUiV2")));
}

} // namespace
