// What the tables promise a new player. The road through all stages is tests/journeys/campaign.play.
#include "app/whole_game.h"
#include "playtest/hand.h"

namespace {

// The ways of fighting, given to Battle as commands. This one holds no fight command and just
// waits for the settlement view.
constexpr const char* Idle = "wait-view BattleSettleView 600";
constexpr const char* Slow = "fight 2.5";
constexpr const char* Eager = "fight 0.5";
constexpr const char* Patient = "fight-for 3 0.5";

class Balance : public WholeGame {
protected:
    void SetUp() override { GoHome(); }

    // Fights one battle after another on the same stage and counts those that Battle reports as
    // won.
    int Wins(int battles, int stage, const char* fighting) {
        int wins = 0;
        for (int battle = 0; battle < battles; ++battle)
            wins += Battle(1, stage, fighting);
        return wins;
    }
};

TEST_F(Balance, TheFirstStageFallsWithinAMinuteToSlowTapsButNotToNone) {
    EXPECT_FALSE(Battle(1, 1, Idle));
    EXPECT_TRUE(Battle(1, 1, Slow));
    // Meant for the slow battle, so it has to follow that one directly.
    EXPECT_LT(battleSeconds_, 60);
}

TEST_F(Balance, TheScriptedHandLosesSomeTapsAsAPlayerDoes) {
    playtest::TapCount all;
    // Added before Wins names it as a way of fighting. The counter is captured by reference, so
    // all four battles are given the same one.
    commands_.Add("count-taps", [&all](playtest::Driver& driver, playtest::Arguments&) {
        playtest::FightByHand(driver, 1, 0.5, all);
    });
    Wins(4, 2, "count-taps");
    EXPECT_GT(all.lost, 0);
    // Of 90 taps, from 1 to 29 may be lost.
    EXPECT_LT(all.lost, all.made / 3);
}

TEST_F(Balance, WaitingForLinksOfThreeWinsWhereTappingAtOnceLoses) {
    support::ChangePlayer([](DiroDA::LocalPlayerPropertyData& player) {
        player.BattleProperty.Value->AtkLevel = 2;
        player.BattleProperty.Value->HpLevel = 2;
    });
    // Compares totals over 24 battles each, so single lucky wins matter less; equal totals fail.
    EXPECT_GT(Wins(24, 4, Patient), Wins(24, 4, Eager));
}

TEST_F(Balance, TheFirstBossBeatsATeamThatHasNotUpgraded) {
    // Uses the way of fighting that does better in the test above, and still not one of the three
    // battles may be won.
    EXPECT_EQ(Wins(3, 10, Patient), 0);
}

} // namespace
