/*
 * Drives whole battles through the Dispatcher's stages and checks the result, the stored progress,
 * the rewards and what is left behind. A typical test enters home, starts a battle, runs to a
 * named stage, interferes there by setting HP, time or an exit signal, and runs on to the result
 * or home. WinWave, ReachTheLastWave and WinEveryWave build on one another to shorten the fights.
 * Dispatcher, clock, store and repositories are shared static state, so a test with several
 * battles calls ReturnHome between them.
 */
#include "battle/avatar/avatar_repo.h"
#include "battle/avatar/entity_avatar.h"
#include "battle/board/battle_service_system.h"
#include "battle/board/battle_time_actuator.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/faction_hp.h"
#include "battle/flow/battle_conditions.h"
#include "battle/flow/save_combat_reward.h"
#include "battle/flow/stage_actuator.h"
#include "battle/formulas/combat_export_calculator.h"
#include "battle/hud/damage_text_ui_widget.h"
#include "battle/hud/enemy_hp_component.h"
#include "data/rows/character_data.h"
#include "data/rows/skill_data.h"
#include "data/rows/stage_data.h"
#include "engine/device/application.h"
#include "engine/device/store/key_value_store.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls.h"
#include "game/battle_preloader.h"
#include "player/archive/archive_trouble.h"
#include "player/queue/property_data_operation_actuator.h"
#include "support/battle_test.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

namespace Application = engine::Application;
using namespace support;
using enum CombatStageTag;
using enum EntryDockPosTag;
using testing::ElementsAre;

// Reads the stored document and not the player in memory, so it shows what has really been saved.
int64_t StoredProgress(const char* field) {
    return engine::FromValue<int64_t>(Require(Require(StoredDocument().Find("NextPushStage")).Find(field)));
}

bool ResultIsShown() {
    return bool(engine::Scene::FindActive("UIView_BattleSettleView"));
}

void WinWave() {
    RunToStage(MonitorEndCombatCondition);
    // Set only once the end of the fight is being monitored, since that is the stage that notices
    // the fall.
    EntityAt(eEnemy).EntityDatum().SetHP(0);
    RunToStage(WaitWaveEnemyDeadShowEnd);
}

void ReachTheLastWave() {
    RunToStage(MonitorEndCombatCondition);
    // True while there are more waves to come. The loop ends with the last wave's enemy still
    // standing, so the caller decides how the battle ends.
    while (Dispatcher::HasStageCombatEntry()) {
        WinWave();
        RunToStage(MonitorEndCombatCondition);
    }
}

void WinEveryWave() {
    ReachTheLastWave();
    WinWave();
}

TEST(Battle, ANewPlayerWinsTheFirstStageAndTheWinIsStoredBeforeTheResult) {
    EnterHome();
    const int64_t goldBefore = Held(CurrencyData::GoldID);
    StartBattle();
    std::vector<int> enemies;
    FightToTheEnd([&] {
        // Notes one enemy per wave: the wave index starts at 1, so with nothing noted 0 < 1 holds,
        // and after the first entry 1 < 1 fails until the second wave.
        if (Dispatcher::StageToken() == MonitorEndCombatCondition && std::ssize(enemies) < Dispatcher::QueryWaveIdx())
            enemies.push_back(EntityAt(eEnemy).EntityDatum().BasalId);
        // A link spent between two waves would hit nobody.
        EXPECT_FALSE(Dispatcher::StageToken() == WaitWaveEnemyDeadShowEnd && BattleServiceSystem::TakesTaps());
    });

    // This is the frame in which the result stage was entered.
    EXPECT_EQ(StoredProgress("StageSubTag"), 2);
    EXPECT_EQ(Dispatcher::BattleResultVal(), BattleResult::Win);
    EXPECT_TRUE(ResultIsShown());
    EXPECT_THAT(enemies, ElementsAre(1010101, 1010102, 1010103));
    const CurrencyDataInfo gold = SaveCombatRewardToArchiveTask::StageRewardSet().at(0);
    EXPECT_GT(gold.CurrencyAmount, 0);
    EXPECT_EQ(Held(CurrencyData::GoldID), goldBefore + gold.CurrencyAmount);
}

TEST(Battle, TheNextStageIsTakenUntilThereIsNone) {
    EnterHome();
    Dispatcher::MarkCombatTicket(MainStageTicket());
    Dispatcher::AcquireInitialStageData();
    Dispatcher::AcquireNextStageData();
    EXPECT_EQ(Dispatcher::CombatStageData(), StageData::Jump(1, 2, MainStageTicket()->CombatDifficultyTag));

    const StageData* held = Dispatcher::CombatStageData();
    // Without a current stage no next one can be found. The dispatcher then has to keep the stage
    // data it holds and report the failure once.
    StageActuator::CurrentStage = nullptr;
    Dispatcher::AcquireNextStageData();
    EXPECT_EQ(Dispatcher::CombatStageData(), held);
    EXPECT_EQ(TookFailure(Format("[Req Next Stage Data Fail]::[Present Combat Stage Data][Id: {0} ]", held->Key)), 1);
    TookFailure("[NextStage]"); // the table's own complaint
}

TEST(Battle, TheResultWaitsForAStoreThatFailsAndTheHudSaysNothingUntrue) {
    EnterHome();
    int tips = 0;
    ArchiveTrouble::SetTip([&tips](ArchiveTroubleTag) { ++tips; });
    StartBattle();
    WinEveryWave();
    engine::KeyValueStore::SetWritesFail(true);
    // With writes failing, the battle stays in the reward stage, and the player is told more than
    // once. During that wait the pause button must open nothing and the clock must not read zero.
    RunSeconds(10);
    EXPECT_EQ(Dispatcher::StageToken(), ImpCombatRewardProcess);
    EXPECT_GE(tips, 2);
    engine::Scene::FindActive("OCX_BtnPause")->GetComponent<engine::Button>()->onClick.Invoke();
    RunFrames();
    EXPECT_FALSE(engine::Scene::FindActive("OCX_UI_BattleIPause"));
    const auto panel = engine::Scene::FindActive("OCX_BatleFieldTop")->GetComponent<UIBattleEnemyHpComponent>();
    EXPECT_NE(panel->TimeText->text, UIBattleEnemyHpComponent::ClockText(0));
    TakeFailures();

    // Once the store takes writes again, the waiting battle goes on by itself to the result.
    engine::KeyValueStore::SetWritesFail(false);
    RunToStage(ShowSettleUi);
    EXPECT_EQ(StoredProgress("StageSubTag"), 2);
}

TEST(Battle, AQuitWaitsFromTheLastEnemysFallUntilTheWinIsStored) {
    EnterHome();
    StartBattle();
    ReachTheLastWave();
    EntityAt(eEnemy).EntityDatum().SetHP(0);
    // Asked for before the frame that would notice the fall, so the hold has to begin with the
    // fall itself and not with a later stage.
    Application::RequestQuit();
    ASSERT_TRUE(RunUntil(Application::ShouldExit));
    EXPECT_EQ(StoredProgress("StageSubTag"), 2);
    // No message means that the exit came after the hold was released and not because it was given
    // up.
    EXPECT_FALSE(Application::FatalMessage());
}

TEST(Battle, ABattleThatIsNotWonHoldsNoQuitUp) {
    EnterHome();
    // The request stands through both rounds, so ShouldExit turns false as soon as anything holds
    // the quit up.
    Application::RequestQuit();
    // A hold that was given up after a few seconds has left a message.
    const auto nothingHolds = [] { return Application::ShouldExit() && !Application::FatalMessage(); };
    for (const bool byTheMenu : {true, false}) {
        StartBattle();
        WinWave();
        EXPECT_TRUE(nothingHolds());
        ReachTheLastWave();
        EntityAt(eEnemy).EntityDatum().SetHP(0);
        // The last enemy has fallen in both rounds, but an exit signal or a clock at zero keeps it
        // from being a win, so there is nothing to store and nothing to wait for.
        if (byTheMenu)
            Dispatcher::MarkExitSignal();
        else
            BattleTimeActuator::SetTime(0);
        // Relies on the order of the stage values: the loop also ends at a later stage, such as
        // one that leaves without a result.
        while (Dispatcher::StageToken() < ShowSettleUi) {
            ASSERT_TRUE(nothingHolds());
            RunFrames();
        }
        ReturnHome();
    }
}

TEST(Battle, RewardsThatCouldNotBeGrantedAreNotShown) {
    EnterHome();
    const int64_t gold = Held(CurrencyData::GoldID);
    StartBattle();
    WinEveryWave();
    // The rewards are not granted yet here, so the emptied progress is in place when their task
    // runs. That task then fails as a whole: no gold is added, and the result lists no rewards.
    RunToStage(NotifyEndStage);
    // The reward's task throws when it finds no progress to advance.
    PropertyDataOperationActuator::ReqRegisterPlayerPropertyOperationTask(
        [](LocalPlayerPropertyData& player, const auto&...) { player.NextPushStage.Value = {}; });
    RunToStage(ShowSettleUi);
    EXPECT_TRUE(ResultIsShown());
    EXPECT_EQ(Held(CurrencyData::GoldID), gold);
    EXPECT_TRUE(SaveCombatRewardToArchiveTask::StageRewardSet().empty());
    EXPECT_THAT(TakeFailures(), testing::Contains("[Save Combat Reward Fail]"));
}

TEST(Battle, AmongTheResultConditionsAWinBeatsALoss) {
    EnterHome();
    StartBattle();
    RunToStage(MonitorEndCombatCondition);
    EXPECT_EQ(BattleResultCondition::CheckResult(), BattleResult::None);
    BattleTimeActuator::SetTime(0);
    EXPECT_EQ(BattleResultCondition::CheckResult(), BattleResult::Lose);
    EntityAt(eEnemy).EntityDatum().SetHP(0);
    // The enemy is down and the time is up, so both conditions hold. Turning their order round
    // shows that the win does not depend on the order in which they stand.
    std::ranges::reverse(BattleResultCondition::ActivedCondition());
    EXPECT_EQ(BattleResultCondition::CheckResult(), BattleResult::Win);

    // The dispatcher's own rule is the other way round.
    RunToStage(ShowSettleUi);
    EXPECT_EQ(Dispatcher::BattleResultVal(), BattleResult::Lose);
}

TEST(Battle, ATeamThatIsTooWeakIsBeatenAndGainsNothing) {
    EnterHome([](auto& player) { player.NextPushStage.Value->StageMainTag = 3; });
    const std::string archive = StoredArchive();
    StartBattle();
    RunToStage(NotifyEndCombat);
    // The defeat comes from lost HP, not from the clock.
    EXPECT_FALSE(BattleTimeActuator::TimeOut());
    RunToStage(ShowSettleUi);
    EXPECT_EQ(Dispatcher::BattleResultVal(), BattleResult::Lose);
    EXPECT_EQ(FactionHpAssistant::LocalAllyCurrentHp, 0);
    // An entity's own HP may fall below zero, while the side's HP stops at 0. The pet has lost
    // nothing, so the hero alone takes the damage.
    EXPECT_LT(EntityAt(ePlayer).EntityDatum().HP(), 0);
    EXPECT_EQ(EntityAt(eSL_Red).EntityDatum().LostHP(), 0);
    EXPECT_TRUE(ResultIsShown());
    // Lets pending work finish first, so that a late write would show up in the comparison.
    RunUntilIdle();
    EXPECT_EQ(StoredArchive(), archive);
}

TEST(Battle, TimeIsOneBudgetForAllWavesAndItsEndLosesTheStage) {
    EnterHome();
    StartBattle();
    RunToStage(MonitorEndCombatCondition);
    // One second is left for the first wave and those after it. If the second wave brought its own
    // time, the fight would still be going on 1.2 s later.
    BattleTimeActuator::SetTime(1);
    WinWave();
    RunToStage(MonitorEndCombatCondition);
    RunSeconds(1.2f);
    EXPECT_EQ(Dispatcher::StageToken(), ShowSettleUi);
    EXPECT_EQ(Dispatcher::BattleResultVal(), BattleResult::Lose);
    EXPECT_GT(FactionHpAssistant::LocalAllyCurrentHp, 0);
    EXPECT_EQ(StoredProgress("StageSubTag"), 1);
}

TEST(Battle, AnExitActsAtTheNextCheckAndShowsNoResult) {
    EnterHome();
    StartBattle();
    RunToStage(NotifyShowBattleUi);
    // Given before the fight has begun, the signal is kept until the stage that monitors the end.
    // The battle then leaves with no result and with the entity, avatar and damage text
    // repositories empty.
    Dispatcher::MarkExitSignal();
    RunToStage(MonitorEndCombatCondition);
    RunFrames(3);
    EXPECT_EQ(Dispatcher::StageToken(), ExitCombatToHome);
    EXPECT_EQ(Dispatcher::BattleResultVal(), BattleResult::None);
    EXPECT_FALSE(ResultIsShown());
    EXPECT_TRUE(EntityDatumWidgetInstRepo::AllEntityEntityDatumInstDict().empty());
    EXPECT_TRUE(EntityAvatarWidgetInstRepo::All().empty());
    EXPECT_TRUE(EntityDmgWidgetRoute::AllCol2Wdt().empty());
    ReturnHome();
    EXPECT_EQ(StoredProgress("StageSubTag"), 1);
}

TEST(Battle, LaterBattlesStartAfreshAlsoAfterOneWasLeftWithShotsInTheAir) {
    EnterHome();
    std::vector<size_t> objectsAtHome;
    // Each round leaves one battle midway and wins the next. Leaving brings no progress, so the
    // second battle is still on the same stage, and three wins lead from 1 to 4.
    for (const int stage : {1, 2, 3}) {
        StartBattle();
        RunToStage(MonitorEndCombatCondition);
        RunSeconds(4);
        // A skill and a tapped link are under way when the exit is signalled 0.3 s later, so the
        // next battle could meet their leftovers.
        EntityAt(eSL_Red).ReqFireAtkCmdSkills(ProactiveAtkCmdTag::CompositeBlockLv3, 0, 1);
        TapBestLink();
        RunSeconds(0.3f);
        Dispatcher::MarkExitSignal();
        ReturnHome();

        StartBattle();
        RunToStage(CreateWaveEnemyEntryInst);
        EXPECT_EQ(Dispatcher::CombatStageData()->StageSubFlag, stage);
        EXPECT_EQ(Dispatcher::QueryWaveIdx(), 1);
        EXPECT_EQ(FactionHpAssistant::LocalAllyHpPercent, 100);
        EXPECT_EQ(FactionHpAssistant::LocalEnemyHpPercent, 100);
        EXPECT_EQ(EntityAvatarWidgetInstRepo::All().size(), 6u);
        EXPECT_TRUE(DamageTextUiWidget::FloatingTextInst->camera) << "the numbers need the new scene's camera";
        RunToStage(MonitorEndCombatCondition);
        RunSeconds(1.5f);
        EXPECT_GE(BattleServiceSystem::Blocks().size(), 5);
        FightToTheEnd();
        ASSERT_EQ(Dispatcher::BattleResultVal(), BattleResult::Win);
        ReturnHome();
        // Late effects get time to end and the battle's preloaded context is cleaned before
        // counting; otherwise the number of objects would vary between rounds without a leak.
        RunSeconds(5);
        PreLoadAux::CleanContextToBattleLevel();
        RunFrames(5);
        objectsAtHome.push_back(engine::Scene::ObjectCount());
    }
    EXPECT_EQ(StoredProgress("StageSubTag"), 4);
    EXPECT_THAT(objectsAtHome, testing::Each(objectsAtHome.front()));
}

// Every change of either side's HP, with its frame.
std::string PlayAndTrace() {
    EnterHome();
    StartBattle();
    std::string trace;
    std::pair<int64_t, int64_t> last;
    FightToTheEnd([&] {
        const std::pair now(FactionHpAssistant::LocalAllyCurrentHp, FactionHpAssistant::LocalEnemyCurrentHp);
        // `last` starts as zeros, so the HP at the start of the battle makes the first line of the
        // trace.
        if (std::exchange(last, now) != now)
            trace += Format("{0}: {1} {2}\n", Time::FrameCount(), now.first, now.second);
    });
    return trace;
}

TEST(Battle, TheSameSeedAndTapsGiveTheSameBattleInAnotherProcess) {
    // In this style the child process starts the test program anew and does not inherit the state
    // of this one. The battle is thus played from a fresh start on both sides.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto playAndPrint = [] {
        std::cerr << PlayAndTrace();
        std::_Exit(0);
    };
    // Runs in the parent on what the child wrote to stderr, and plays the parent's own battle for
    // comparison. The minimum length keeps two nearly empty traces from passing as equal.
    const auto equalsOwnBattle = [](const std::string& other) { return other.size() > 300 && other == PlayAndTrace(); };
    EXPECT_EXIT(playAndPrint(), testing::ExitedWithCode(0), testing::Truly(equalsOwnBattle));
}

TEST(Battle, ReplayingAnEasierGoldLevelCostsATicketWhileThereIsOneAndKeepsTheHarderOnesOpen) {
    EnterHome([](auto& player) { player.NextPushStage.Value->GoldStageLevel = 2; });
    Grant(CurrencyData::GoldDungeonTicketID, 2 - Held(CurrencyData::GoldDungeonTicketID));
    // Each row holds the level played and the highest level and tickets expected after it. Level 1
    // costs one of two tickets and leaves the highest at 2; level 3 costs the other and raises it
    // to 3; level 1 is then won without a ticket and lowers nothing.
    for (const auto& [level, highest, tickets] : {std::tuple(1, 2, 1), std::tuple(3, 3, 0), std::tuple(1, 3, 0)}) {
        StartBattle(CombatTicketBuilder::GenRequestTicket(DungeonSchemeTag::Gold, level));
        WinEveryWave();
        RunToStage(ShowSettleUi);
        EXPECT_EQ(StoredProgress("GoldStageLevel"), highest);
        EXPECT_EQ(Held(CurrencyData::GoldDungeonTicketID), tickets);
        ReturnHome();
    }
    EXPECT_EQ(StoredProgress("StageSubTag"), 1);
}

TEST(Battle, WithoutATicketOrAStageItGoesStraightHome) {
    EnterHome();
    StartBattle(nullptr);
    ReturnHome();
    // This ticket exists but leads to no stage, so it fails one step later than the null one. Each
    // case leaves one message of its own.
    StartBattle(std::make_shared<CombatRequestTicket>(CombatRequestTicket{DungeonSchemeTag::Pet}));
    ReturnHome();
    EXPECT_THAT(TakeFailures(),
                ElementsAre("[Combat Req Ticket Is NULL]", "[Jump Stage Data Fail]::[Combat Req Ticket: 1.1]"));
}

TEST(Battle, BadEntriesAreRefusedAndTheOthersFight) {
    EnterHome();
    const CombatTicketPtr ticket = MainStageTicket();
    auto& entries = ticket->CombatEntryInfoSet;
    // Three entries are spoiled in different ways: an instance id used twice, a dock that may not
    // be filled and an avatar id without data. Each is refused alone, and the battle still reaches
    // the fight.
    entries[1].EntryInstId = entries[0].EntryInstId;
    entries[2].EntryDockPos = eStageGod;
    entries[3].EntryAvatarId = 5;
    StartBattle(ticket);
    RunToStage(MonitorEndCombatCondition);
    EXPECT_EQ(EntityAvatarWidgetInstRepo::All().size(), 3u);
    for (const char* reason :
         {"[Entry Inst Exists]", "[NOT Allow Create Stage God", "[Entity Avatar Data NOT Existed]"})
        EXPECT_EQ(TookFailure(reason), 1) << reason;
    EXPECT_EQ(TookFailure("[Abort Create Entry Inst]::[Combat Req Ticket: 1.1]::[Present Combat Stage Data]"), 3);
}

TEST(Battle, AKilledEnemyFallsEndsItsBuffsAndNeedsNoDeathEffectTime) {
    EnterHome();
    StartBattle();
    RunToStage(MonitorEndCombatCondition);
    // Holding the pointer keeps the enemy alive as an object, so its avatar and buffs can still be
    // asked for after its fall.
    const EntityActuatorPtr enemy = EntityDockRoute::TryObtainEntryInst(eEnemy);
    // Its trick is not ready on its arrival.
    const SkillRows& skills = enemy->EntityDatum().EquipSkillDatumComp.AllAiSkillSet;
    ASSERT_GT(skills.back()->CoolDown, 0);
    EXPECT_FALSE(enemy->EntityDatum().SkillImpConditionComp.ImpSkillCondition(*skills.back()));
    // A copy, so that the shared table row stays as it is. The avatar only points to it, so it has
    // to outlive the enemy's use of it.
    CharacterAvatarData timeless = *enemy->ObtainEntityAvatarConfig();
    timeless.EnableShowDeathEft = 1;
    timeless.DeathEft = EntityAvatarConstValue::EntryAtkSkillFireEftTag;
    timeless.DeathEftLifeTime = 0;
    enemy->EntityAvatar().AvatarWidgetConfig = &timeless;
    BuffData buff;
    // Long enough not to run out during the test, so the buff can only disappear because its
    // bearer falls.
    buff.BuffLifeTime = 90'000;
    enemy->EntityDatum().BuffComp.DepositBuffInst(BuffDatumCreator::CreateBuffDatum(buff, enemy->EntityDatum()));

    // With 1 HP left the next strike kills. The blow goes through the export calculator, unlike a
    // plain SetHP(0), and so also makes the one damage number checked below.
    enemy->EntityDatum().SetHP(1);
    const SkillDataG& strike = SkillDataG::RequireData(201000002);
    EntityCombatExportCalculator::CalculateSkillExport(EntityAt(eSL_Red).ID(), enemy->ID(), &strike,
                                                       std::array{&SkillEffectData::RequireData(strike.SkillEffect_1)},
                                                       0, ProactiveAtkCmdTag::CompositeBlockLv3, 0);
    EXPECT_EQ(DamageTextUiWidget::FloatingTextInst->TextCount(), 1);
    EXPECT_EQ(enemy->EntityAvatar().AvatarGoInstProxy->AvatarSkeletalSa()->CurrentAnimation(), "Dead");
    RunSeconds(1.2f);
    EXPECT_FALSE(enemy->AvatarIsEquip());
    EXPECT_TRUE(enemy->EntityDatum().AllBuff().empty());
    EXPECT_EQ(TookFailure(timeless.DeathEft), 1); // the depot refuses an effect without a life
}

TEST(Battle, ARepeatedCommandIsServedToItsEndAndThePetAttacksAgain) {
    EnterHome();
    StartBattle();
    RunToStage(MonitorEndCombatCondition);
    EntityActuatorWidgetBasal& pet = EntityAt(eSL_Red);
    // The command is given with a count of 3 and starts at once: stage and pose are checked before
    // another frame runs. The pet may return to its own attacks only when the queue is empty.
    pet.ReqFireAtkCmdSkills(ProactiveAtkCmdTag::CompositeBlockLv1, 0, 3);
    EXPECT_EQ(pet.StageToken(), EntityBehaviorStageToken::MonitorMonopolySkillImpEnd);
    const auto pose = [&] { return pet.EntityAvatar().AvatarGoInstProxy->AvatarSkeletalSa()->CurrentAnimation(); };
    EXPECT_EQ(pose(), "SkillSpec");
    EXPECT_TRUE(RunUntil([&] { return pet.StageToken() == EntityBehaviorStageToken::ImpAiCombatBehavior; }, 120));
    EXPECT_FALSE(pet.EntityDatum().AtkCmdQueueComp.HasAtkCmdInQueue());
    EXPECT_TRUE(RunUntil([&] { return pose() == "SkillNormal"; }, 240));
}

} // namespace
} // namespace DiroDA
