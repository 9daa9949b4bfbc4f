#include "app/whole_game.h"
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
        if (std::exchange(wasReloading, reloading) != reloading)
            edges.push_back(shown);
    });
    GoHome();
    Battle(1, 1, "fight");
    EXPECT_THAT(edges, testing::ElementsAre(Contains("LoginMainUi"), Contains("HomeMainUiV2"),
                                            Contains("BattleSettleView"), Contains("HomeMainUiV2")));
}

} // namespace
