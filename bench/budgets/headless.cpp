/*
 * Plays the game through the playtest driver and sets the times of its frames against limits. A
 * Tour turns command lines into sorted frame times, while a listener draws each ended frame to a
 * list and keeps the highest draw-call and fill counts. The login comes first, then the screens,
 * then the battle, and each part starts from the view in which the one before it ended.
 */
#include "budgets/headless.h"

#include "budgets/report.h"
#include "budgets/visits.h"
#include "engine/render/picture.h"
#include "playtest/commands.h"
#include "playtest/nodes.h"
#include "support/engine_test.h"

#include <numeric>

namespace budgets {
namespace {

using namespace engine;
using Lines = std::initializer_list<std::string_view>;

// The game, with every frame drawn to a list so that the heaviest picture is known.
class Tour {
public:
    Tour() {
        // The members are built by now, so the driver has its data folder, and the save is in
        // place before the game starts.
        StoreTheLateSave();
        driver_.Start();
    }

    // Gives the milliseconds of each frame that the lines ran, in rising order.
    std::vector<float> Play(Lines lines) {
        commands_.Run(driver_, lines);
        std::vector<float> times = driver_.TakeFrameTimes();
        // The callers rely on this order: back() is the longest frame, and an index gives a
        // percentile.
        std::ranges::sort(times);
        return times;
    }

    // The same for a tap and the second after it.
    std::vector<float> Tap(std::string_view node) { return Play({Format("tap {0}", node), "seconds 1"}); }

    void WatchPictures() {
        // The listener keeps `this`, so the Tour has to stay where it is while the driver runs.
        driver_.FrameEnded().Add([this](float) {
            DrawScene(picture_);
            mostDrawCalls = std::max(mostDrawCalls, picture_.DrawCalls());
            // Frames with the result view open are left out of the fill, though their draw calls
            // count. A value of 2 means that as many pixels were filled as two whole pictures
            // have.
            if (!playtest::FindNode("BattleSettleView"))
                mostScreens = std::max(mostScreens,
                                       static_cast<double>(picture_.FilledPixels()) / (PictureWidth * PictureHeight));
        });
    }

    int DrawCalls() const { return picture_.DrawCalls(); }

    int mostDrawCalls = 0;
    double mostScreens = 0;

private:
    // Declared before the driver, which takes its path, and so destroyed after it.
    support::TempFolder data_;
    playtest::Commands commands_;
    playtest::Driver driver_{{.folders = {.data = data_.Path()}}};
    DrawList picture_;
};

double Sum(const std::vector<float>& times) {
    return std::accumulate(times.begin(), times.end(), 0.0);
}

void MeasureScreens(Tour& tour, Report& report) {
    for (const Visit& visit : Visits) {
        if (visit.way)
            tour.Tap(visit.way);
        // The first time loads its assets.
        tour.Tap(visit.open);
        tour.Tap(visit.close);
        report.AtMost(Format("Longest frame without drawing in opening the {0}", visit.name),
                      tour.Tap(visit.open).back(), 4, "ms");
        // The list still holds the last frame of that tap, a second after the opening.
        report.Aside("Its draw calls", tour.DrawCalls(), "a picture");
        tour.Tap(visit.close);
        if (visit.way)
            tour.Tap(CloseTab);
    }
}

void MeasureBattle(Tour& tour, Report& report) {
    tour.Play({"tap EnterCombatPortal/OCX_EnterCombat", "wait-view BattleFieldMainUi"});
    // The visits to the screens have raised both maxima, which should now speak of the battle.
    tour.mostDrawCalls = 0;
    tour.mostScreens = 0;
    const std::vector<float> times = tour.Play({"fight"});
    report.AtMost("Frame of a boss stage without drawing, mean", Sum(times) / static_cast<double>(times.size()), 0.15,
                  "ms");
    // Of 1000 sorted times this takes index 990, which leaves 9 longer ones.
    report.AtMost("The same, 99th percentile", times[times.size() * 99 / 100], 1, "ms");
    report.AtMost("Most draw calls in it", tour.mostDrawCalls, 25, "a picture");
    report.AtMost("Most filled pixels in it", tour.mostScreens, 4, "screens");

    tour.Play({"seconds 1"});
    const std::vector<float> home =
        tour.Play({"tap BattleSettleView/OCX_VictoryBTNBack", "wait-view HomeMainUiV2", "seconds 1"});
    report.AtMost("Longest frame without drawing on the way home", home.back(), 16, "ms");
}

} // namespace

void MeasureHeadless(Report& report) {
    Tour tour;
    // The sum, because the way to the login screen may take more than one frame.
    report.AtMost("First frame to the login screen", Sum(tour.Play({"wait-view AnnouncementUi"})), 80, "ms");
    tour.Play(
        {"tap AnnouncementUi/OCX_CloseBtn", "tap LoginMainUi/OCX_PlayGame", "wait-view HomeMainUiV2", "wait-idle"});
    tour.WatchPictures();
    MeasureScreens(tour, report);
    MeasureBattle(tour, report);
}

} // namespace budgets
