/*
 * Runs the game in a temporary data folder and drives it by taps and frames from the login screen
 * through a battle to the home screen, looking at what the scene then shows. The Start fixture
 * brings each of its tests to the same point, with the announcement closed and the login ready.
 * The other tests do without that fixture: they count the start-up steps and put preloading cells
 * to work, alone and through the frame loop. What the delayed cells load is noted in one list
 * shared at namespace level.
 */
#include "app/game_run.h"
#include "engine/render/picture.h"
#include "engine/scene/scene.h"
#include "engine/ui/label.h"
#include "game/battle_preloader.h"
#include "game/main_logic.h"
#include "game/system_init.h"
#include "support/battle_test.h"
#include "support/ui_fixture.h"
#include "ui/views/view_aux_tool.h"
#include "ui/views/view_context.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using support::RunFrames;
using support::RunUntil;
using testing::ElementsAre;

// A failed ASSERT in SetUp makes googletest skip the test body, so no test taps its way through a
// screen that never came up.
class Start : public testing::Test {
protected:
    void SetUp() override {
        run.Start();
        ASSERT_TRUE(RunUntil([] { return bool(engine::Scene::FindActive("UIView_AnnouncementUi")); }));
        support::PrepareLogin();
        support::TapNode("OCX_CloseBtn");
    }

    // The folder is declared before the run because members are built in order and destroyed in
    // reverse: the run needs the path at construction and must be gone before the folder is.
    support::TempFolder data;
    GameRun run{{data.Path(), support::PackFolder(), support::SourceFolder() / "config/settings.json"}};
};

TEST_F(Start, AnUnreadableArchiveIsReportedOnTheLoginScreenAndLeftAlone) {
    // The broken text has to be in the store before the tap, which is what sets off the reading.
    support::StoreArchive("4E 6F 74");
    support::TapNode("OCX_PlayGame");
    RunFrames(60);
    EXPECT_TRUE(GameMainLogicActuator::IsOnAir(GameMainLogicNode::LoginStage));
    EXPECT_THAT(engine::Scene::FindActive("OCX_Txt_FlutteringTips")->GetComponent<engine::Label>()->text,
                testing::StartsWith("Your save could not be read."));
    // The stored text must be the same afterwards, so a failed login may not write a new player
    // over it.
    EXPECT_EQ(support::StoredArchive(), "4E 6F 74");
    EXPECT_THAT(support::TakeFailures(), testing::Contains(testing::HasSubstr(data.Path().string())));

    // The tip leaves by itself, within three seconds.
    support::RunSeconds(3);
    EXPECT_FALSE(engine::Scene::FindActive("OCX_Txt_FlutteringTips"));
}

TEST_F(Start, NoPictureFromTheLoginThroughABattleAndHomeTakesMoreThan25DrawCalls) {
    int mostDrawCalls = 0;
    engine::DrawList picture;
    // Keeps the highest count over all pictures drawn, so a single costly frame is enough to break
    // the limit.
    const auto draw = [&] {
        engine::DrawScene(picture);
        mostDrawCalls = std::max<int>(mostDrawCalls, picture.DrawCalls());
    };
    // Drawing happens inside the condition, so each poll of the wait is measured too, not just the
    // finished view.
    const auto drawUntil = [&](std::string_view view) {
        return RunUntil([&] {
            draw();
            return bool(engine::Scene::FindActive(view));
        });
    };

    support::TapNode("OCX_PlayGame");
    ASSERT_TRUE(drawUntil("UIView_DaySignUi"));
    UiViewAuxTool::CloseTgtNormalUIViewWithName_DaySignUi();
    support::RunUntilIdle();
    support::TapNode("OCX_EnterCombat");
    ASSERT_TRUE(drawUntil("UIView_BattleFieldMainUi"));
    // The battle calls draw back as it goes, which brings its pictures into the same maximum.
    support::FightToTheEnd(draw);
    ASSERT_TRUE(drawUntil("UIView_BattleSettleView"));
    support::RunSeconds(1);
    draw();
    support::Dispatcher::ReqTranTo_ExitCombatToHome();
    ASSERT_TRUE(drawUntil("UIView_HomeMainUiV2"));
    // Without this lower bound the limit would also hold if nothing had been drawn at all.
    EXPECT_GT(mostDrawCalls, 0);
    EXPECT_LE(mostDrawCalls, 25);
}

TEST_F(Start, EveryScreenIsRegisteredAndHasItsTemplate) {
// Turns each entry of the screen list into its name as a string followed by a comma. That trailing
// comma is why the last literal follows without one; if it were dropped, neighbouring literals
// would merge into one name.
#define NAME(Screen, ...) #Screen,
    for (const std::string name : {NORMAL_SCREENS(NAME) "TsrTipService"}) {
        EXPECT_TRUE(UiViewCreator::CreateUIViewContext(name)) << name;
        EXPECT_TRUE(engine::Catalog::Contains("++/UI/UIView/UIView_" + name)) << name;
    }
#undef NAME
}

TEST(SystemInit, HasAllItsSteps) {
    const auto steps = SystemInitTaskStepTool::AssembleSystemTaskStep();
    // Both counts are pinned, so adding or removing a step, or making one void, has to be repeated
    // here: 42 steps, of which 36 are not void.
    EXPECT_EQ(steps.size(), 42u);
    EXPECT_EQ(std::ranges::count_if(steps, &WorkStepBase::IsVoid), 6);
}

std::vector<std::string> loaded;

struct Preloader : PreLoadExecerInterface {
    // The last test looks for a scene object under this name to see that the loader has gone.
    static constexpr const char* ExecerName = "Preloader";

    // Two groups: the first holds a scene that does not exist and a null cell, the second a cell
    // that throws. Loading has to get past all three.
    WorkQueue CreatePreLoadWorkQueue() override {
        return {{std::make_shared<PreLoadSceneWorkCell>("Absent"), nullptr},
                {std::make_shared<PreLoadWorkCell>([] { throw std::runtime_error("broken"); })}};
    }

    WorkQueue CreateDelayLoadWorkQueue() override {
        const auto cell = std::make_shared<PreLoadTargetsWorkCell<std::string, const char*>>("pool");
        std::map<std::string, int> needed;
        // The table counts how often each name is asked for: "pool" comes to 2 and "other" to 1.
        // The cell is then told to load twice, which is where the two "made" entries come from.
        for (const char* name : {"pool", "other", "pool"})
            BattleLevelPreLoadWorkCellCreator::AddDataToTable(needed, name);
        cell->SetLoadCount(needed["pool"]);
        cell->DoLoadActionMII = [](const std::string&) { return "made"; };
        cell->EndLoadAction = [](const char* target) { loaded.push_back(target); };
        return {{cell}};
    }
};

TEST(Preloader, AnAssetCellRunsBothActionsUnlessItsCategoryIsUnknownOrTheFirstThrows) {
    const auto work = [](const char* asset, AssetCategoryTag category) {
        std::string calls;
        PreLoadAssetWorkCell<std::string> cell(asset, category);
        // The action with the category runs first and the one with the name alone second. An empty
        // name makes the first throw, and the second is then skipped.
        cell.DoLoadActionMI = [&calls](const std::string& name, AssetCategoryTag tag) {
            if (name.empty())
                throw std::runtime_error("broken");
            calls += Format("{0} {1}, ", name, tag);
        };
        cell.DoLoadActionMII = [&calls](const std::string& name) { calls += name; };
        cell.Work();
        // The cell counts as ended in all three cases, also after a throw; otherwise a group would
        // wait for it forever.
        EXPECT_TRUE(cell.TaskIsEnd());
        return calls;
    };
    EXPECT_EQ(work("Hit", AssetCategoryTag::ACT_StdEft), "Hit ACT_StdEft, Hit");
    EXPECT_EQ(work("Hit", AssetCategoryTag::ACT_Unknown), "");
    EXPECT_EQ(work("", AssetCategoryTag::ACT_StdEft), "");
    EXPECT_EQ(support::TookFailure("broken"), 1);
}

TEST(Preloader, WorksAGroupAFrameThroughFailuresAndThenGoes) {
    support::BootAssets();
    PreLoadExecerInterface::StartLoading<Preloader>();
    // The second start adds nothing: the checks below still find two loads and one "broken"
    // failure, not twice as many.
    PreLoadExecerInterface::StartLoading<Preloader>();
    RunFrames(3);
    EXPECT_FALSE(PreLoadExecerInterface::HasPreLoading());
    // Preloading is over at this point, but the delayed queue has not been worked yet; the next
    // two frames do that.
    EXPECT_TRUE(loaded.empty());
    RunFrames(2);
    EXPECT_THAT(loaded, ElementsAre("made", "made"));
    EXPECT_FALSE(engine::Scene::FindActive("Preloader"));
    EXPECT_EQ(support::TookFailure("broken"), 1);
    EXPECT_GT(support::TookFailure("Absent"), 0);
}

} // namespace
} // namespace DiroDA
