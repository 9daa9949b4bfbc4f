/*
 * Plays a battle at the pace of a person: choose a link of blocks, take time to aim, tap, and look
 * whether the tap worked. FightByHand lends RunUntil a condition that moves Hand on by one step
 * before each frame, until the result view opens. LinkTowards decides what is worth tapping and
 * when to wait, and TapBlock sends the tap.
 */
#include "playtest/hand.h"

#include "battle/board/battle_service_system.h"
#include "battle/board/sand_table_actuator.h"
#include "battle/board/sand_table_tasks.h"
#include "battle/board/view/board_parts.h"
#include "battle/board/view/sand_table_bridge.h"

namespace playtest {
namespace {

using namespace DiroDA;

// In seconds: well beyond the time limit of any stage with all its shows.
constexpr double LongestBattle = 600;
// From choosing a block to touching it.
constexpr int QuickestAimFrames = 15;
constexpr int SlowestAimFrames = 45;
// From a touch to seeing what came of it.
constexpr int NoticeFrames = 15;

bool ResultIsOpen() {
    return std::ranges::count(OpenViews(), "BattleSettleView") > 0;
}

// The cast gives null both when no task runs and when it is one of another kind.
bool BlockIsFlyingIn() {
    return dynamic_cast<SandTableGenerateTask*>(BattleSandTableActuator::RunningTask().get()) != nullptr;
}

// Moves between choosing, aiming and watching by means of chosenId_ and tapped_. framesToReact_
// holds back the next step, while framesToRest_ keeps the pace from one tap to the next link.
class Hand {
public:
    Hand(Driver& driver, int linkLength, double secondsBetweenLinks, TapCount& taps)
        : driver_(driver), linkLength_(linkLength), framesBetweenLinks_(secondsBetweenLinks * Driver::FramesPerSecond),
          taps_(taps) {}

    void OnFrame() {
        // Counts down even while a reaction is pending, so the two waits overlap and do not add
        // up.
        --framesToRest_;
        if (--framesToReact_ > 0)
            return;
        // Looked up by id in each step, since the block may be gone by now. After a tap, its
        // absence is the sign of success.
        const SandTableBlockPtr block = BattleServiceSystem::GetBlock(chosenId_);
        if (!block || BattleServiceSystem::WaveLock)
            Choose();
        else if (!tapped_)
            Tap(*block);
        else
            NoticeTheLoss();
    }

private:
    // The upper bound is exclusive, hence the + 1: 15 to 45 frames, or 0.25 to 0.75 s.
    void Aim() { framesToReact_ = driver_.Dice().Range(QuickestAimFrames, SlowestAimFrames + 1); }

    void Choose() {
        // If no link is found, the id stays 0 and no delay is set, so the next frame chooses
        // again.
        chosenId_ = 0;
        tapped_ = false;
        if (const SandTableBlockLinkPtr link = LinkTowards(linkLength_)) {
            chosenId_ = link->Blocks.front()->BlockId;
            Aim();
            // The longer wait wins: with 20 frames to aim and 50 left to rest, the tap comes after
            // 50.
            framesToReact_ = std::max(framesToReact_, framesToRest_);
        }
    }

    void Tap(SandTableBlock& block) {
        TapBlock(driver_, block);
        ++taps_.made;
        tapped_ = true;
        framesToRest_ = framesBetweenLinks_;
        framesToReact_ = NoticeFrames;
    }

    // The block is still there after the notice time, so the tap did nothing. It stays chosen and
    // is tapped again after a new aim.
    void NoticeTheLoss() {
        ++taps_.lost;
        tapped_ = false;
        Aim();
    }

    Driver& driver_;
    int linkLength_;
    double framesBetweenLinks_;
    TapCount& taps_;
    double framesToRest_ = 0;
    double framesToReact_ = 0;
    int32_t chosenId_ = 0; // no block has this id
    bool tapped_ = false;
};

} // namespace

// Null means wait. For a length of 3 with links of 1 and 2, it waits while the row has room or a
// block is flying in; once the row is full and still, it gives up the link of 1 to make space.
SandTableBlockLinkPtr LinkTowards(int length) {
    const auto& links = BattleServiceSystem::LinkList();
    if (links.empty() || BattleServiceSystem::WaveLock || BattleServiceSystem::UseLock ||
        (BattleSandTableActuator::IsRunning() && !BlockIsFlyingIn()))
        return nullptr;
    const SandTableBlockLinkPtr longest = *std::ranges::max_element(links, {}, &SandTableBlockLink::Count);
    if (longest->Count() >= length)
        return longest;
    // The last block to fill the row may yet complete a link.
    if (!BattleServiceSystem::IsFull() || BlockIsFlyingIn())
        return nullptr;
    return std::ranges::min(links, {}, &SandTableBlockLink::Count);
}

SceneObject& NodeOf(SandTableBlock& block) {
    return SandTableUIContextBridge::GetItem(&block)->Owner();
}

void TapBlock(Driver& driver, SandTableBlock& block) {
    SceneObject& item = NodeOf(block);
    // An obstacle is no failure while a block is flying in; the tap is then sent all the same and
    // may be lost.
    if (const std::string obstacle = TapObstacle(item); !obstacle.empty() && !BlockIsFlyingIn())
        throw Failure(obstacle);
    driver.Tap(CenterOf(item));
}

void FightByHand(Driver& driver, int linkLength, double secondsBetweenLinks, TapCount& taps) {
    Hand hand(driver, linkLength, secondsBetweenLinks, taps);
    const auto play = [&] {
        // Asked before the hand moves, so that no tap lands on the result view.
        if (ResultIsOpen())
            return true;
        hand.OnFrame();
        return false;
    };
    driver.RunUntil(play, LongestBattle, "the end of the battle");
}

} // namespace playtest
