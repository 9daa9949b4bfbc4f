/*
 * Drives the parts of the battle HUD, from the enemy bar and the wave track to head bars and point
 * tips, and reads back what a player would see. HudTest registers the game's views and supplies
 * small templates; a few plain tests do without it. Values are mostly set through the static
 * proxies and widgets, then time is run where an animation or update needs it, and the checks look
 * at active nodes, label texts and positions.
 */
#include "battle/board/battle_time_actuator.h"
#include "battle/board/view/board_parts.h"
#include "battle/board/view/sand_table_bridge.h"
#include "battle/dormant/kill_score.h"
#include "battle/dormant/launch_selector.h"
#include "battle/dormant/skill_name_banner.h"
#include "battle/dormant/speed_button.h"
#include "battle/field/battle_camera.h"
#include "battle/field/faction_hp.h"
#include "battle/flow/battle_records.h"
#include "battle/hud/battle_point_tips.h"
#include "battle/hud/enemy_hp_component.h"
#include "battle/hud/head_bars.h"
#include "data/rows/global_info.h"
#include "data/rows/stage_data.h"
#include "engine/assets/object_template.h"
#include "engine/scene/scene.h"
#include "game/hooks.h"
#include "game/screen_registry.h"
#include "screens/features/battle/battle_hud_screen.h"
#include "screens/features/battle/battle_overlays.h"
#include "support/battle_test.h"
#include "support/engine_test.h"
#include "support/ui_fixture.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {
namespace {

using namespace support;
using testing::ElementsAre;

class UIViewContext_Tips : public UiScreen<UIViewContext_Tips> {};

// The tests find these nodes by name, so a name changed here must change there too. Double and
// Empty start inactive, so seeing either one proves that a control has switched it on.
constexpr const char* Screens = R"(
UIView_Tips: {use: view, children: [{use: battle_point_tips}]}
Controls:
  use: screen
  UiSltLaunchEntryCtlProxy: {LaunchEntryGoQueue: [Slot], LaunchEntryEmpty: Empty}
  UiSkillNameEftProxy: {Self: Banner}
  SandTableUIBattleSpeedButton: {ButtonObject: Speed, Muti_1Object: Single, Muti_2Object: Double}
  children:
    - {name: Slider, size: [400, 80], UiExtendedSlider: {}, UiEntrySltSliderMonitor: {SliderCtl: .}}
    - {use: button, name: Speed, at: [0, 400]}
    - {name: Single}
    - {name: Double, active: false}
    - {name: Slot}
    - {name: Empty, active: false}
    - {name: Banner}
)";

class HudTest : public testing::Test {
protected:
    // ui_ is a member and so exists before this body runs, which puts the templates in place
    // before the views are registered.
    HudTest() { UiViewCreatorRegisterKit_Game::RegisterUiViewCreator(); }

    static Ref<SceneObject> ShowControls() {
        const auto root = engine::Catalog::Share<ObjectTemplate>("++/UI/UIView/Controls")->Instantiate();
        RunFrames(2);
        return root;
    }

    UiFixture ui_{Screens};
};

// Hundredths are cut, not rounded: 0.009 s is 0.9 of one and shows as 00.
TEST(HudClock, ShowsMinutesSecondsAndHundredths) {
    EXPECT_EQ(UIBattleEnemyHpComponent::ClockText(65.5f), "01:05:50");
    EXPECT_EQ(UIBattleEnemyHpComponent::ClockText(0.009f), "00:00:00");
}

TEST(HudScore, ShowsTheDamageInMillions) {
    const Ref<SceneObject> object = SceneObject::CreateRect("Score");
    const Ref<engine::Label> label = object->AddComponent<engine::Label>();
    object->AddComponent<UiKillScoreCtlProxy>();
    // Here the value is rounded to one decimal, so 99.999999 million becomes 100.0M.
    for (const auto& [damage, text] : {std::pair(0, "0.0M"), {1'234'567, "1.2M"}, {99'999'999, "100.0M"}}) {
        BattleDataWidget::TotalDamageToHostile = damage;
        RunFrames();
        EXPECT_EQ(label->text, text);
    }
}

TEST(HudInBattle, TheEnemyBarShowsOneBandAndBothThresholdsAreYellow) {
    EnterHome();
    StartBattle();
    RunToStage(CombatStageTag::MonitorEndCombatCondition);
    const auto panel = engine::Scene::FindActive("OCX_BatleFieldTop")->GetComponent<UIBattleEnemyHpComponent>();
    // Both thresholds are in ten-thousandths, so they stand for 60 and 30 percent. Each belongs to
    // the yellow band: 61 is green and 29 is red.
    GlobalInfo::HighHpThreshold = 6000;
    GlobalInfo::LowHpThreshold = 3000;
    BattleTimeActuator::SetTime(BattleTimeActuator::Duration() / 4);
    for (const auto& [percent, band] :
         {std::pair{61, panel->GreenHp}, {60, panel->YellowHp}, {30, panel->YellowHp}, {29, panel->RedHp}}) {
        FactionHpAssistant::LocalEnemyHpPercent = percent;
        // OnFrame is called directly, since running whole frames would also move the battle clock
        // away from the quarter checked below.
        panel->OnFrame();
        for (const Ref<engine::Image>& bar : {panel->GreenHp, panel->YellowHp, panel->RedHp})
            EXPECT_EQ(bar->Owner().IsActive(), bar == band) << percent;
        EXPECT_FLOAT_EQ(band->fillAmount, percent / 100.0f);
        EXPECT_FLOAT_EQ(panel->TimerSlider->fillAmount, 0.25f);
    }
}

TEST_F(HudTest, TheBadgeShowsTheStagesDifficulty) {
    UiViewAuxTool::OpenNormalUIView_BattleFieldMainUi();
    BattleMainUiProxy::NotifyEnterAnim(0.1f);
    Dispatcher::MarkCombatTicket(std::make_shared<CombatRequestTicket>());
    Dispatcher::AcquireInitialStageData();
    auto& stage = const_cast<StageData&>(Require(Dispatcher::CombatStageData()));
    for (const auto& [rank, badges] : {std::pair(1, "Easy"), {2, "Hard"}, {3, "NIghtmare"}, {4, ""}}) {
        stage.StageRank = rank;
        BattleMainUiProxy::UpdateDifficultyInfo();
        // The names are joined, so two badges showing at once fail as well. Rank 4 has none and
        // logs one failure.
        std::string shown;
        for (const std::string badge : {"Easy", "Hard", "NIghtmare"})
            shown += engine::Scene::FindActive("OCX_Difficulty" + badge) ? badge : "";
        EXPECT_EQ(shown, badges) << rank;
    }
    EXPECT_EQ(TookFailure("[难度数据不合法: 4]"), 1);
}

TEST_F(HudTest, WaveMarkersSlideFadeAndLeaveTheTrack) {
    UiViewAuxTool::OpenNormalUIView_BattleFieldMainUi();
    const auto hud =
        std::static_pointer_cast<UIViewContext_BattleFieldMainUi>(BattleMainUiProxy::BattleFieldMainUiProxy().lock());
    BattleMainUiProxy::InitStageInfo(StageData::Jump(1, 10, 1));
    BattleMainUiProxy::NotifyEnterAnim(0.1f);
    const auto track = [&] {
        RunSeconds(0.3f);
        std::vector<std::string> markers;
        for (const Ref<BattleUIWaveItem>& item : hud->ViewRoot()->GetComponentsInChildren<BattleUIWaveItem>()) {
            const Vec3 at = item->GetTransform().LocalPosition();
            markers.push_back(Format("{0} at {1:0},{2:0}{3}{4}", item->WaveText->text, at.x, at.y,
                                     item->IsFaded() ? " faded" : "",
                                     item->BossIcon->Owner().IsActive() ? " boss" : ""));
        }
        return markers;
    };
    EXPECT_THAT(track(), ElementsAre("1 at 0,0", "2 at 176,0", "3 at 352,0", "4 at 528,0", "5 at 704,0 boss"));
    // Markers stand 176 apart and the current wave moves to 0, so wave 2 ends three steps back at
    // -528. Wave 1 would be at -704 and has left the track.
    BattleMainUiProxy::UpdateStageWave(5);
    EXPECT_THAT(track(), ElementsAre("2 at -528,0 faded", "3 at -352,0 faded", "4 at -176,0 faded", "5 at 0,0 boss"));

    // A wave number beyond the five markers, with the view closed straight after, must cause no
    // trouble. With no view left, NotifyWaveStartShow still returns 1.
    BattleMainUiProxy::UpdateStageWave(9);
    hud->CloseSelf();
    RunSeconds(0.3f);
    EXPECT_EQ(BattleMainUiProxy::NotifyWaveStartShow(1), 1);
}

TEST_F(HudTest, TheDockShowsAtTheEntranceAndKeepsASecondBoardOut) {
    InstallGameHooks();
    UiViewAuxTool::OpenNormalUIView_SandTableDock();
    const Ref<SandTableContextAdapter> board = SandTableUIContextBridge::Instance();
    EXPECT_FALSE(board->Owner().IsActiveInHierarchy());
    BattleMainUiProxy::NotifyEnterAnim(1);
    EXPECT_TRUE(board->Owner().IsActiveInHierarchy());

    // The main view brings a board of its own, which is refused while the dock's board is there.
    // The HP text below must still reach the first one.
    UiViewAuxTool::OpenNormalUIView_BattleFieldMainUi();
    EXPECT_EQ(TookFailure("Already has an instance"), 1);
    SandTableUIContextBridge::UpdateHp(900, 1250);
    // A maximum of 0 is ignored, and the old text stays.
    SandTableUIContextBridge::UpdateHp(1, 0);
    EXPECT_EQ(board->PlayerHpText->text, "900/1250");

    UIViewContext_SandTableDock::UiBridge()->CloseSelf();
    EXPECT_FALSE(SandTableUIContextBridge::Instance());
}

TEST_F(HudTest, AHeadBarIsReusedAndShowsHealthAgainAfterAName) {
    UiViewAuxTool::OpenNormalUIView_BattleEntityHealthBarView();
    const EntityHeadBarProxyPtr bar = BattleEntityHeadBarWidget::AcquireEntityHeadBarProxy();
    bar->ShowEntryName();
    EXPECT_FALSE(bar->BloodBarProxy->Owner().IsActive());
    BattleEntityHeadBarWidget::RefundEntityHeadBarProxy(bar);
    EXPECT_FALSE(bar->HeadBarGo->IsActive());

    ASSERT_EQ(BattleEntityHeadBarWidget::AcquireEntityHeadBarProxy(), bar);
    // The same bar last showed a name, so the health update has to bring the blood bar into view
    // again, filled to 25 / 100 = 0.25.
    bar->UpdateHealth(25, 100);
    EXPECT_TRUE(bar->BloodBarProxy->Owner().IsActiveInHierarchy());
    EXPECT_EQ(bar->BloodBarProxy->GetValue(), 0.25f);

    UIViewContext_BattleEntityHealthBarView::UiBridge()->CloseSelf();
    EXPECT_FALSE(bar->HeadBarGo);
    // With the view closed a proxy is still handed out, and it must accept an update.
    BattleEntityHeadBarWidget::AcquireEntityHeadBarProxy()->UpdateHealth(1, 1);
}

TEST_F(HudTest, AHeadBarFollowsAWorldPointOnlyWhileItIsShown) {
    UiViewAuxTool::OpenNormalUIView_BattleEntityHealthBarView();
    const EntityHeadBarProxyPtr bar = BattleEntityHeadBarWidget::AcquireEntityHeadBarProxy();
    const auto camera = SceneObject::Create()->AddComponent<engine::Camera>();
    camera->orthographicSize = 10;
    BattleCameraWidget::BattleCamera = camera;
    bar->ShowHeadBar();
    bar->UpdateHeadBarPos({1, 5, 0});
    bar->HideHeadBar();
    bar->UpdateHeadBarPos({0, 0, 0});
    // The camera spans 20 units over 1280 pixels, 64 to the unit, so the point (1, 5) lands at 360
    // + 64 = 424 and 640 + 320 = 960. The update made while hidden would have given (360, 640).
    EXPECT_LT(glm::distance(bar->HeadBarRectTran->Position(), Vec3(424, 960, 0)), 0.01f);
}

TEST_F(HudTest, TheSpeedButtonSwitchesItsFaceUntilItIsCleared) {
    const auto button = ShowControls()->GetComponent<SandTableUIBattleSpeedButton>();
    const auto faceAfterTap = [] {
        TapNode("Speed");
        return std::string(engine::Scene::FindActive("Single") ? "1" : "") +
               (engine::Scene::FindActive("Double") ? "2" : "");
    };
    button->Init();
    EXPECT_EQ(faceAfterTap(), "2");
    EXPECT_EQ(faceAfterTap(), "1");
    // After Clear a tap no longer reaches the button, so the face stays as it was.
    button->Clear();
    EXPECT_EQ(faceAfterTap(), "1");
}

TEST_F(HudTest, TheOptionalControlsBindFromATemplate) {
    const Ref<SceneObject> root = ShowControls();
    const auto slider = engine::Scene::FindActive("Slider")->GetComponent<UiExtendedSlider>();
    std::string drags;
    slider->OnBeginDragEvent.Add([&drags] { drags += "("; });
    slider->OnEndDragEvent.Add([&drags] { drags += ")"; });
    DragPointer({360, 640}, {460, 640});
    EXPECT_EQ(drags, "()");
    // The drag starts at the slider's middle and covers 100 of its 400 pixels: 0.5 + 0.25 = 0.75.
    EXPECT_NEAR(slider->GetValue(), 0.75f, 0.001f);

    root->GetComponent<UiSltLaunchEntryCtlProxy>()->HideAll();
    root->GetComponent<UiSkillNameEftProxy>()->ReqPlaySkillNameEft(1, "Bolt");
    EXPECT_TRUE(engine::Scene::FindActive("Empty"));
    EXPECT_FALSE(engine::Scene::FindActive("Slot") || engine::Scene::FindActive("Banner"));
}

TEST_F(HudTest, BattlePointTipsStackAndGoOldestFirst) {
    UIViewContext_Tips::RegisterGenUiViewKit();
    UIManager::OpenNormalUIView("Tips");
    const Ref<SceneObject> root = UIViewContext_Tips::UiBridge()->ViewRoot();
    auto area = BattlePointFlutteringTipsArea_Handle::Create(root->Child(0));
    const auto shownAfter = [&](float seconds) {
        RunSeconds(seconds);
        std::vector<std::string> texts;
        for (const Ref<engine::Label>& label : root->GetComponentsInChildren<engine::Label>())
            texts.push_back(label->text);
        return texts;
    };
    // The second number is shown first, then the difference, 120 - 100 = 20. Of the later pair,
    // 15000 is shortened to 15K while 6000 stays in full.
    area->ReqShowBattlePointEft(120, 100);
    EXPECT_THAT(shownAfter(0.6f), ElementsAre("100", "20"));
    area->ReqShowBattlePointEft(9000, 15000);
    EXPECT_THAT(shownAfter(0.1f), ElementsAre("100", "20", "15K", "6000"));
    // At 1.2 s the first pair is gone and the second, 0.6 s old, remains. Half a second later that
    // is gone too, and the empty area is switched off until the next request.
    EXPECT_THAT(shownAfter(0.5f), ElementsAre("15K", "6000"));
    RunSeconds(0.5f);
    EXPECT_FALSE(root->Child(0)->IsActive());
    area->ReqShowBattlePointEft(100, 100);
    // The difference is 0 here, but 1 is shown.
    EXPECT_THAT(shownAfter(0.1f), ElementsAre("100", "1"));
    BattlePointFlutteringTipsArea_Handle::Dispose(area);
}

} // namespace
} // namespace DiroDA
