/*
 * Tests the row of coloured blocks: how blocks are queued, linked, tapped, dimmed, cleared and
 * paced. Most BoardTest cases queue letters through Queue, let the running tasks finish in Settle,
 * tap through the pointer and compare the text that Shown reads off the screen. The BoardInBattle
 * cases run a real fight, often one made quiet by StartQuietFight, to see taps reach the pets and
 * blocks come at the hero's pace. The board's state is static, so Clear followed by Init is what
 * gives a fresh row within a test.
 */
#include "battle/board/battle_service_system.h"
#include "battle/board/battle_time_actuator.h"
#include "battle/board/sand_table_actuator.h"
#include "battle/board/view/sand_table_bridge.h"
#include "battle/skills/skill_operation_context.h"
#include "data/rows/skill_data.h"
#include "engine/audio/audio.h"
#include "engine/device/input.h"
#include "game/screen_registry.h"
#include "screens/features/battle/battle_hud_screen.h"
#include "support/battle_test.h"
#include "support/engine_test.h"
#include "support/ui_fixture.h"
#include "system/sound/sound_actuator.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {
namespace {

using namespace support;
using Board = BattleServiceSystem;
using View = SandTableUIContextBridge;

// A letter's index here is cast to BlockColor in Queue, so the order has to match the values of
// that enum.
constexpr std::string_view Letters = "RBGY";

// The board on the real HUD, with nobody on the field.
class BoardTest : public testing::Test {
protected:
    BoardTest() {
        UiViewCreatorRegisterKit_Game::RegisterUiViewCreator();
        UiViewAuxTool::OpenNormalUIView_BattleFieldMainUi();
        BattleMainUiProxy::NotifyEnterAnim(0.1f);
        Board::Init();
        RunFrames(20);
    }

    static void Queue(std::string_view colors) {
        for (const char letter : colors)
            Board::CreateNewBlock(Board::GetEntryByColor(static_cast<BlockColor>(Letters.find(letter))));
    }

    static void Settle() {
        // Runs before the wait so that freshly queued work can start; otherwise IsRunning could be
        // false at once and nothing would have been waited for.
        RunFrames();
        // Far less than the time cap of a single task, so a lost end signal fails here.
        ASSERT_TRUE(RunUntil([] { return !BattleSandTableActuator::IsRunning(); }, 200));
    }

    static void Fill(std::string_view colors) {
        Queue(colors);
        Settle();
    }

    // Goes through the pointer and the screen, unlike a direct call of OnBlockClick. It hits
    // whatever block stands on that place now.
    static void Tap(size_t place) {
        const Vec2 point = View::Instance()->BlockAnchors[place]->Position();
        engine::Input::PressPointer(point);
        engine::Input::ReleasePointer(point);
        RunFrames();
    }

    // As the screen has it, such as "R-R-R R B": the block on each place and the segments between them.
    static std::string Shown() {
        const Ref<SandTableContextAdapter> view = View::Instance();
        const auto items = view->Owner().GetComponentsInChildren<SandTableUIBlockItem>();
        std::string row;
        for (size_t place = 0; place < view->BlockAnchors.size(); ++place) {
            if (place > 0)
                row += view->Links[place - 1]->Owner().IsActive() ? '-' : ' ';
            // The items are matched by position, within a distance of 1, so the row shows where
            // they really stand and not what the board's list says.
            const auto item = std::ranges::find_if(items, [&](const auto& each) {
                return glm::distance(each->GetTransform().Position(), view->BlockAnchors[place]->Position()) < 1;
            });
            row += item == items.end() ? ' ' : static_cast<char>(std::toupper((*item)->SkeletalAnim->Skin()[0]));
        }
        // Trailing blanks are cut. For an empty row find_last_not_of gives npos, npos + 1 wraps to
        // 0, and the whole text is erased.
        return row.erase(row.find_last_not_of(' ') + 1);
    }

    UiFixture ui_{"{}"};
};

// A tap takes the whole link, and the rest is linked anew. Tapping Y on place 8 brings G-G and G
// together as G-G-G; tapping place 7 then removes those three, which leaves B-B.
TEST_F(BoardTest, LinksAreBuiltFromTheLeftAndAgainAfterEachTap) {
    Fill("RRRRRBGGYGB");
    EXPECT_EQ(Shown(), "R-R-R R-R B G-G Y G B");
    EXPECT_EQ(View::GetItem(Board::Blocks()[1].get())->SkeletalAnim->CurrentAnimation(), "Idle_03");

    for (const auto& [place, row] :
         {std::pair{8, "R-R-R R-R B G-G-G B"}, {7, "R-R-R R-R B-B"}, {1, "R-R B-B"}, {3, "R-R"}, {0, ""}}) {
        Tap(place);
        Settle();
        EXPECT_EQ(Shown(), row);
    }
    Fill("YRB");
    EXPECT_EQ(Shown(), "Y R B") << "recycled items take their new colour";
}

TEST_F(BoardTest, LinksOfTwoAndThreeHaveTheirOwnSounds) {
    SoundActuator::BootUp();
    SoundActuator::TryLoadBank();
    std::vector<std::string> sounds;
    // Only sounds posted from here on are recorded. The second R completes a link of two and the
    // third makes it three, so each adds a link sound after its own creation sound.
    engine::Audio::Posted().Add([&sounds](const std::string& event) { sounds.push_back(event); });
    Fill("RRR");
    EXPECT_THAT(sounds, testing::ElementsAre("create_sq", "create_sq", "sq_link", "create_sq", "sq_link_2"));
}

TEST_F(BoardTest, TheRowHoldsFourteenHoweverManyAreQueued) {
    // Sixteen letters are queued; the last two, G and Y, find no place.
    Fill("RBGYRBGYRBGYRBGY");
    EXPECT_EQ(Shown(), "R B G Y R B G Y R B G Y R B");
    EXPECT_EQ(View::Instance()->LookAtPoint->PosCache, SandTableBlockPos::Pos14);
}

TEST_F(BoardTest, TapsAreDroppedWhileLockedOrGeneratingButTakenDuringADrop) {
    Fill("RBGY");
    Board::LockWave();
    Tap(0);
    Board::UnlockWave();
    // The row is unlocked again, but a block is being generated, so the tap that follows is
    // dropped as well. All four old blocks stay and the new R joins them.
    Queue("R");
    RunFrames();
    Tap(0);
    Settle();
    EXPECT_EQ(Shown(), "R B G Y R");

    // From R B G Y R the clicks aim at Y and B, and the later tap at the first R. Y and that R go,
    // while B stays: the later tap counts and the click on B does not.
    Board::OnBlockClick(Board::Blocks()[3]->BlockId);
    Board::OnBlockClick(Board::Blocks()[1]->BlockId);
    RunFrames(3);
    ASSERT_TRUE(BattleSandTableActuator::IsRunning());
    Tap(0);
    Settle();
    EXPECT_EQ(Shown(), "B G R");

    // Tapped just before the fight ends, a link stays for the next one.
    Board::OnBlockClick(Board::Blocks()[0]->BlockId);
    Board::LockWave();
    Settle();
    EXPECT_EQ(Shown(), "B G R");
    Board::UnlockWave();
    Tap(0);
    Settle();
    EXPECT_EQ(Shown(), "G R");

    // No block has the id 0, so this is reported as one error and changes nothing.
    Board::OnBlockClick(0);
    EXPECT_EQ(TookFailure("[Error]"), 1);
}

TEST_F(BoardTest, TheWholeRowIsDimForAsLongAsItIsLocked) {
    // Returns the green part of the colour shared by blocks and link segments, after checking that
    // they all have the same one. It needs at least one block, as it reads the front.
    const auto shade = [] {
        std::vector<engine::Color> colors;
        for (const SandTableBlockPtr& block : Board::Blocks())
            colors.push_back(View::GetItem(block.get())->SkeletalAnim->color);
        for (const Ref<SandTableUILink>& link : View::Instance()->Links)
            colors.push_back(link->LineAnim->color);
        EXPECT_THAT(colors, testing::Each(colors.front()));
        return colors.front().g;
    };
    Fill("RRB");
    Board::LockWave();
    Queue("GY");
    // Checked in each frame, because the two queued blocks arrive while the row is locked and must
    // be as dim as the others from their first frame. The lock stops taps but not new blocks:
    // three and two make five.
    for (int frame = 0; frame < 30; ++frame) {
        RunFrames();
        shade();
    }
    EXPECT_EQ(Board::Blocks().size(), 5);
    EXPECT_LT(shade(), 0.5f);
    Board::UnlockWave();
    RunFrames(15);
    EXPECT_EQ(shade(), 1);
}

TEST_F(BoardTest, NothingPendingReachesTheNextStage) {
    Fill("RRBG");
    Board::OnBlockClick(Board::Blocks()[2]->BlockId);
    RunFrames(3);
    // At the moment of Clear a drop is running, two Y are queued and another click has been made.
    // None of this may show up in the row filled after Init, which must also take taps as usual.
    Queue("YY");
    Board::OnBlockClick(Board::Blocks()[0]->BlockId);
    Board::Clear();
    EXPECT_EQ(Shown(), "");

    Board::Init();
    Fill("GB");
    Tap(0);
    Settle();
    EXPECT_EQ(Shown(), "B");
}

TEST_F(BoardTest, ALostEndSignalHoldsTheBoardForFiveSeconds) {
    Fill("R");
    Queue("R");
    RunFrames();
    // Without listeners the end signal reaches nobody, so the running task can end only by its
    // time cap. The second R is visible but unlinked at 4.9 s and linked at 5.1 s.
    BattleSandTableActuatorBridge::EndAction().Clear();
    RunSeconds(4.9f);
    EXPECT_EQ(Shown(), "R R");
    RunSeconds(0.2f);
    EXPECT_EQ(Shown(), "R-R");
}

TEST_F(BoardTest, TheBonusGivesTwoBlocksOnceAndIdsSkipZero) {
    Board::PlusOne = 100;
    // The next id would overflow, and the first block must get 1, not 0 or a negative number. Of
    // the two signals only the first gives an extra block, hence three blocks.
    Board::BlockIDCounter = std::numeric_limits<int32_t>::max();
    Board::GenBlockSignal();
    Board::GenBlockSignal();
    Settle();
    ASSERT_EQ(Board::Blocks().size(), 3u);
    EXPECT_EQ(Board::Blocks().front()->BlockId, 1);
}

TEST_F(BoardTest, EveryColourComesAboutAsOftenAsTheOthers) {
    std::map<BlockColor, int> made;
    for (int row = 0; row < 20; ++row) {
        Board::Clear();
        Board::Init();
        // Ten signals stay below the fourteen places of a row. Twenty rows make 200 blocks, so 50
        // of each colour are expected, and 25 to 75 are accepted.
        for (int block = 0; block < 10; ++block)
            Board::GenBlockSignal();
        Settle();
        for (const auto& block : Board::Blocks())
            ++made[block->Color()];
    }
    for (const BlockColor color : {BlockColor::Red, BlockColor::Blue, BlockColor::Green, BlockColor::Yellow})
        EXPECT_NEAR(made[color], 50, 25) << EnumName(color);
}

TEST_F(BoardTest, TheClockRunsOnlyInAFightAndWithoutAHeroMakesNoBlocks) {
    BattleTimeActuator::BootUp();
    BattleTimeActuator::Init(16);
    BattleTimeActuator::StartCountdown();
    // These two seconds do not count, since the clock has not been resumed yet. Only the next two
    // do, which leaves 16 - 2 = 14.
    RunSeconds(2);
    EXPECT_FALSE(BattleTimeActuator::TimeIsLow());
    BattleTimeActuator::Resume();
    RunSeconds(2);
    EXPECT_NEAR(BattleTimeActuator::TimeLeft(), 14, 0.02);
    EXPECT_TRUE(BattleTimeActuator::TimeIsLow());
    // Less than a frame is left, and the time must stop at 0 and not go below it.
    BattleTimeActuator::SetTime(0.001f);
    RunFrames();
    EXPECT_EQ(BattleTimeActuator::TimeLeft(), 0);
    EXPECT_TRUE(Board::Blocks().empty());
}

// A battle in which nobody falls and the clock makes no blocks.
void StartQuietFight() {
    EnterHome();
    StartBattle();
    RunToStage(CombatStageTag::MonitorEndCombatCondition);
    for (const EntryDockPosTag dock : {EntryDockPosTag::ePlayer, EntryDockPosTag::eEnemy}) {
        EntityDatumWidget& datum = EntityAt(dock).EntityDatum();
        // The maximum is raised first because the next line fills the HP up to it.
        datum.SetValue(EntityPropertyIdx::MaxHP, 1'000'000'000);
        datum.SetHP(datum.GetHPMax());
    }
    BattleTimeActuator::Pause();
}

TEST(BoardInBattle, ATapFiresThePetOfItsColourAtTheLevelOfItsLink) {
    using enum EntryDockPosTag;
    StartQuietFight();
    for (const auto& [color, dock, length] : {std::tuple(BlockColor::Red, eSL_Red, 1),
                                              {BlockColor::Blue, eSR_Blue, 2},
                                              {BlockColor::Green, eSL_Green, 3}}) {
        Board::Clear();
        Board::Init();
        for (int i = 0; i < length; ++i)
            Board::CreateNewBlock(dock);
        RunSeconds(1);
        ASSERT_EQ(Board::LinkList().at(0)->LinkColor, color);
        // Half the length, rounded down, picks block 0, 1 and 1, so in the longer links a block
        // other than the first is tapped. The length is also the value of the expected command
        // tag.
        Board::OnBlockClick(Board::Blocks().at(length / 2)->BlockId);
        ASSERT_TRUE(RunUntil([] { return Board::Blocks().empty(); }, 5));
        EXPECT_THAT(EntityAt(dock).SkillWidget.OnImpSkillInstDict.Values(),
                    testing::Contains(testing::Pointee(
                        testing::Field(&SkillOperationContext::AtkCmdTag, static_cast<ProactiveAtkCmdTag>(length)))));
    }
}

TEST(BoardInBattle, CastAndDropEffectsGoBackToTheirOwnPools) {
    StartQuietFight();
    const SceneObject& layer = View::Instance()->EffectLayerTrans->Owner();
    std::vector<size_t> objects;
    for (int round = 0; round < 2; ++round) {
        View::PlayCastEffect(SandTableBlockPos::Pos2, 3, BlockColor::Blue);
        View::PlayDropEffect(EntryDockPosTag::eSR_Blue, BlockColor::Blue);
        EXPECT_EQ(layer.GetComponentsInChildren<SandTableCastEffectScript>().size(), 1u);
        EXPECT_EQ(layer.GetComponentsInChildren<SandTableDropEffectScript>().size(), 1u);
        RunSeconds(0.4f);
        EXPECT_TRUE(layer.GetComponentsInChildren<SandTablePooledEffect>().empty());
        // Counts the layer's children after the effects have ended, pooled objects included. An
        // equal count after the second round means that it reused the objects of the first.
        objects.push_back(layer.ChildRefs().size());
    }
    EXPECT_EQ(objects[0], objects[1]);
}

TEST(BoardInBattle, OpensWithFiveBlocksAndFillsAtTheHerosPace) {
    EnterHome();
    StartBattle();
    RunToStage(CombatStageTag::MonitorEndCombatCondition);
    RunSeconds(0.75f);
    EXPECT_THAT(Board::Blocks().size(), testing::AllOf(testing::Ge(5u), testing::Le(8u)));
    // No wait is longer than 18 ticks of a little over 0.2 s.
    const size_t opening = Board::Blocks().size();
    RunSeconds(4);
    EXPECT_GT(Board::Blocks().size(), opening);
}

TEST(BoardInBattle, KeepsAnEvenPaceOfABlockInFiveTicks) {
    constexpr int Spells = 8;
    constexpr float SpellSeconds = 5;
    constexpr int Frozen = 27; // the buff that a yeti gives
    StartQuietFight();
    EntityDatumWidget& hero = EntityAt(EntryDockPosTag::ePlayer).EntityDatum();
    BattleTimeActuator::Resume();
    RunSeconds(1);
    hero.ReqExportBuffToEntry(&hero, {Frozen});
    // The buff is already on the hero, so the row is emptied of what was made before it. It must
    // stay empty until 0.1 s before the buff ends.
    Board::Clear();
    Board::Init();
    RunSeconds(BuffData::RequireData(Frozen).LifeInSecond() - 0.1f);
    EXPECT_TRUE(Board::Blocks().empty());
    RunSeconds(0.2f);

    hero.SetValue(EntityPropertyIdx::BlockSpd, 10000); // ticks of 0.2 s
    size_t made = 0;
    // Starting each spell with an empty row keeps it far from its limit of fourteen. Five ticks of
    // 0.2 s are one second, so 8 spells of 5 s should give about 40 blocks.
    for (int spell = 0; spell < Spells; ++spell) {
        Board::Clear();
        Board::Init();
        RunSeconds(SpellSeconds);
        made += Board::Blocks().size();
    }
    EXPECT_NEAR(made, Spells * SpellSeconds, 15);
}

} // namespace
} // namespace DiroDA
