// The real game, played through playtest's commands inside the test's own process.
#pragma once

#include "playtest/commands.h"
#include "playtest/nodes.h"
#include "support/player_test.h"

#include <gtest/gtest.h>

// GoHome comes first in a test, as it starts the driver that the other helpers send their commands
// to.
class WholeGame : public testing::Test {
protected:
    void Play(std::initializer_list<std::string_view> lines) { commands_.Run(driver_, lines); }

    void GoHome() {
        driver_.Start();
        Play({"wait-view AnnouncementUi", "tap AnnouncementUi/OCX_CloseBtn", "tap LoginMainUi/OCX_PlayGame"});
        ArriveAtHome();
    }

    void ArriveAtHome() {
        Play({"wait-view HomeMainUiV2", "wait-idle"});
        // The view does not have to be there, so it is looked for once the game is idle and closed
        // only if found.
        if (playtest::FindNode("DaySignUi"))
            Play({"tap DaySignUi/OCX_CloseBtn"});
    }

    // Plays that stage with the team as it is, `fighting` until the result shows. True for a victory.
    bool Battle(int chapter, int stage, std::string_view fighting) {
        support::ChangePlayer([&](DiroDA::LocalPlayerPropertyData& player) {
            player.NextPushStage.Value->StageMainTag = chapter;
            player.NextPushStage.Value->StageSubTag = stage;
        });
        Play({"wait-idle", "tap EnterCombatPortal/OCX_EnterCombat", "wait-view BattleFieldMainUi"});
        // The result is dropped so that the times taken after the fight cover the fight alone.
        driver_.TakeFrameTimes();
        Play({fighting});
        // Counted in frames, not by a wall clock; the integer division drops a started second.
        battleSeconds_ = static_cast<int>(driver_.TakeFrameTimes().size()) / playtest::Driver::FramesPerSecond;
        // Read before the next tap, since it decides which of the two buttons leaves the result.
        const bool won = static_cast<bool>(playtest::FindNode("BattleSettleView/OCX_UI_PanelVictory"));
        Play({"seconds 0.5", won ? "tap BattleSettleView/OCX_VictoryBTNBack" : "tap BattleSettleView/OCX_BTNCancel"});
        ArriveAtHome();
        return won;
    }

    // Declared before `driver_`, which is built from its path and destroyed first.
    support::TempFolder data_;
    playtest::Commands commands_;
    playtest::Driver driver_{{.folders = {.data = data_.Path()}}};
    int battleSeconds_ = 0;
};
