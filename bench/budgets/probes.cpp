/*
 * The probes' side of the measurements in a window. A player probe first queues the whole course
 * of its player and then runs the game's window loop, in which the steps are taken. The figures
 * are printed by steps of that queue, so the order of the calls here is the order of the lines
 * that the measuring process reads.
 */
#include "budgets/in_window.h"

#include "app/window_loop.h"
#include "budgets/player.h"
#include "budgets/visits.h"
#include "engine/core/time.h"
#include "engine/device/application.h"
#include "engine/device/wall_clock.h"
#include "engine/device/window/window.h"
#include "engine/render/draw_list.h"

namespace budgets {
namespace {

using namespace engine;
using playtest::Print;

constexpr int FramesWatched = 45;
// Longer than the window's painter keeps a page that is not drawn.
constexpr int FramesAway = 60;

constexpr const char* CloseAnnouncement = "AnnouncementUi/OCX_CloseBtn";
constexpr const char* EnterCombat = "EnterCombatPortal/OCX_EnterCombat";

void LogIn(Player& player) {
    player.Await(CloseAnnouncement);
    // This line ends the measured launch, so it waits until the first button takes taps.
    player.Do([] { Print("ready"); });
    player.Tap(CloseAnnouncement);
    player.Tap("LoginMainUi/OCX_PlayGame");
}

void SayLongestFrame(Player& player) {
    player.Rest(FramesWatched);
    // The list starts at the last Tap, so an AwaitView between the tap and the rest counts as
    // well. The step keeps a reference, and the player must outlive the queue.
    player.Do([&player] { Print(ToText(player.FramesSinceTap().back())); });
}

void OpenTwice(Player& player, const Visit& visit) {
    if (visit.way)
        player.Tap(visit.way);
    // The first round opens the screen at once, as a rest of 0 frames is over immediately. The
    // second waits 60 frames after the closing, so that the pages are gone.
    for (const int framesAway : {0, FramesAway}) {
        player.Rest(framesAway);
        player.Tap(visit.open);
        SayLongestFrame(player);
        player.Tap(visit.close);
    }
    if (visit.way)
        player.Tap(CloseTab);
}

void FightAndGoHome(Player& player) {
    const auto sayFrameCount = [] { Print(ToText(Time::FrameCount())); };
    player.Tap(EnterCombat);
    player.AwaitView("BattleFieldMainUi");
    SayLongestFrame(player);
    player.Do(sayFrameCount);
    player.Fight();
    // The reader divides the difference of the two counts by the time between their lines.
    player.Do(sayFrameCount);
    player.Do([&player] {
        // Fight does not clear the times, so they reach back to the tap on EnterCombat.
        const std::vector<double> times = player.FramesSinceTap();
        Print(ToText(times[times.size() / 2]));
    });
    player.Tap("BattleSettleView/OCX_VictoryBTNBack");
    player.AwaitView("HomeMainUiV2");
    SayLongestFrame(player);
}

void Play(DiroDA::GameRun& run, Player& player) {
    // Set up before the loop, which does not return until the game ends.
    TimeFrames([&player](FrameTime last) { player.PlayFrame(last); });
    DiroDA::PlayInWindow(run);
    // A step that took too long ends the loop with a message. Thrown here, it reaches main, which
    // prints it and exits with 1.
    if (const auto& message = Application::FatalMessage())
        throw std::runtime_error(*message);
}

} // namespace

void ProbeEmptyWindow() {
    Window window("Nivo");
    for (int frame = 0; !window.CloseRequested(); ++frame) {
        window.PumpEvents();
        window.Present(DrawList());
        // Said after the first Present, so that the launch includes a picture.
        if (frame == 0)
            Print("ready");
        window.WaitForNextFrame(playtest::Driver::FramesPerSecond);
    }
}

void ProbeNewPlayer(const std::filesystem::path& dataFolder) {
    Player player;
    LogIn(player);
    player.Tap("DaySignUi/OCX_CloseBtn");
    FightAndGoHome(player);

    DiroDA::GameRun run({.data = dataFolder});
    Play(run, player);
}

void ProbeLatePlayer(const std::filesystem::path& dataFolder) {
    Player player;
    LogIn(player);
    for (const Visit& visit : Visits)
        OpenTwice(player, visit);
    FightAndGoHome(player);

    // The day for which the save was written.
    WallClock::Set(playtest::Options().now);
    DiroDA::GameRun run({.data = dataFolder});
    // Stored when the run has its data folder and before its loop starts.
    StoreTheLateSave();
    Play(run, player);
}

} // namespace budgets
