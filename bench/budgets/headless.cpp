#include "budgets/headless.h"

#include "budgets/report.h"
#include "engine/core/files.h"
#include "engine/render/picture.h"
#include "playtest/commands.h"
#include "playtest/nodes.h"
#include "support/engine_test.h"

#include <numeric>

namespace budgets {
namespace {

using namespace engine;
using Lines = std::initializer_list<std::string_view>;

struct Visit {
    const char* name;
    const char* way; // a tab that has to be open, or null
    const char* open;
    const char* close;
};

constexpr const char* CloseTab = "tap HomeMainUiV2/OCX_BTNPanelClose";
constexpr const char* OpenTeamTab = "tap HomeMainUiV2/OCX_BTNPetOff";
constexpr const char* OpenDungeonTab = "tap HomeMainUiV2/OCX_BTNDungeonOff";
constexpr const char* OpenGachaTab = "tap HomeMainUiV2/OCX_BTNGachaOff";
constexpr Visit Visits[] = {
    {"hero tab", nullptr, "tap HomeMainUiV2/OCX_BTNHeroOff", CloseTab},
    {"team tab", nullptr, OpenTeamTab, CloseTab},
    {"dungeon tab", nullptr, OpenDungeonTab, CloseTab},
    {"shop tab", nullptr, "tap HomeMainUiV2/OCX_BTNShopOff", CloseTab},
    {"summoning tab", nullptr, OpenGachaTab, CloseTab},
    {"pet screen", OpenTeamTab, "tap HomeMainUiV2/OCX_Pet_ListDocker/WidgetCtl_FriendIcon[4]",
     "tap PetDetailView/OCX_CloseBTNClickArea"},
    {"equipment screen", OpenTeamTab, "tap HomeMainUiV2/OCX_Pet_TeamFieldGreen/WidgetCtl_BTNAddEquip",
     "tap EquipDetailsUi/OCX_CloseBTNClickArea"},
    {"dungeon screen", OpenDungeonTab, "tap HomeMainUiV2/OCX_Dungeon_Protype_Gold",
     "tap DungeonDetailUi/OCX_CloseBTNClickArea"},
    {"chances screen", OpenGachaTab, "tap HomeMainUiV2/OCX_Gacha_BtnChanceTips",
     "tap GachaPoolIntroduction/OCX_Gacha_BGClose"},
    {"help screen", nullptr, "tap HomeMainUiV2/OCX_Help", "tap HelpUi/OCX_BTNBack"},
};

// The game, with every frame drawn to a list so that the heaviest picture is known.
class Tour {
public:
    Tour() {
        playtest::StoreSave(ReadFile(support::SourceFolder() / "tests/journeys/saves/late.json"));
        driver_.Start();
    }

    // Gives the milliseconds of each frame that the lines ran, in rising order.
    std::vector<float> Play(Lines lines) {
        commands_.Run(driver_, lines);
        std::vector<float> times = driver_.TakeFrameTimes();
        std::ranges::sort(times);
        return times;
    }

    void WatchPictures() {
        driver_.FrameEnded().Add([this](float) {
            DrawScene(picture_);
            mostDrawCalls = std::max(mostDrawCalls, picture_.DrawCalls());
            if (!playtest::FindNode("BattleSettleView"))
                mostScreens = std::max(mostScreens,
                                       static_cast<double>(picture_.FilledPixels()) / (PictureWidth * PictureHeight));
        });
    }

    int DrawCalls() const { return picture_.DrawCalls(); }

    int mostDrawCalls = 0;
    double mostScreens = 0;

private:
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
            tour.Play({visit.way, "seconds 1"});
        // The first time loads its assets.
        tour.Play({visit.open, "seconds 1", visit.close, "seconds 1"});
        report.AtMost(Format("Longest frame in opening the {0}", visit.name),
                      tour.Play({visit.open, "seconds 1"}).back(), 4, "ms");
        report.Aside("Its draw calls", tour.DrawCalls(), "a picture");
        tour.Play({visit.close, "seconds 1"});
        if (visit.way)
            tour.Play({CloseTab, "seconds 1"});
    }
}

void MeasureBattle(Tour& tour, Report& report) {
    tour.Play({"tap EnterCombatPortal/OCX_EnterCombat", "wait-view BattleFieldMainUi"});
    tour.mostDrawCalls = 0;
    tour.mostScreens = 0;
    const std::vector<float> times = tour.Play({"fight"});
    report.AtMost("Frame of a boss stage without drawing, mean", Sum(times) / static_cast<double>(times.size()), 0.15,
                  "ms");
    report.AtMost("The same, 99th percentile", times[times.size() * 99 / 100], 1, "ms");
    report.AtMost("Most draw calls in it", tour.mostDrawCalls, 25, "a picture");
    report.AtMost("Most filled pixels in it", tour.mostScreens, 3, "screens");

    tour.Play({"seconds 1"});
    const std::vector<float> home =
        tour.Play({"tap BattleSettleView/OCX_VictoryBTNBack", "wait-view HomeMainUiV2", "seconds 1"});
    report.AtMost("Longest frame on the way home", home.back(), 16, "ms");
}

} // namespace

void MeasureHeadless(Report& report) {
    Tour tour;
    report.AtMost("First frame to the login screen", Sum(tour.Play({"wait-view AnnouncementUi"})), 80, "ms");
    tour.Play(
        {"tap AnnouncementUi/OCX_CloseBtn", "tap LoginMainUi/OCX_PlayGame", "wait-view HomeMainUiV2", "wait-idle"});
    tour.WatchPictures();
    MeasureScreens(tour, report);
    MeasureBattle(tour, report);
}

} // namespace budgets
