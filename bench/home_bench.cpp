/*
 * Times the frame in which a view of the home opens, with the real screens and a logged-in player,
 * but drawn to a list instead of a window. The benchmarks share one UI in one process, so each
 * leaves it without open normal views for the next. OpenOverTheHome is the common body of the
 * captured ones, which give it a pair of actions to open and close their view.
 */
#include "engine/render/picture.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls.h"
#include "game/screen_registry.h"
#include "player/assistants/pet_team_info_ex.h"
#include "services/shop/shop_services.h"
#include "support/player_test.h"
#include "ui/text/text_service.h"
#include "ui/views/view_aux_tool.h"
#include "ui/views/view_logic.h"

#include <benchmark/benchmark.h>

namespace DiroDA {
namespace {

void PrepareScreens() {
    // The root doubles as the mark that all this is done. The library may call a benchmark several
    // times to settle its number of iterations, and the others come here too.
    if (UIManager::UIRoot())
        return;
    support::BootGameData();
    UiTokenTextSvr::ReqBootUpUiKeySvr();
    UIManager::InitUiModule();
    UiViewCreatorRegisterKit_Game::RegisterUiViewCreator();
    support::LogIn();
}

// The frame of an arrival at home in which the portal and the hub open and are first drawn.
void OpenTheHome(benchmark::State& state) {
    PrepareScreens();
    engine::DrawList list;
    for (auto _ : state) {
        UiViewAuxTool::OpenNormalUIView_EnterCombatPortal();
        UiViewAuxTool::OpenNormalUIView_HomeMainUiV2();
        engine::FrameLoop::Step();
        engine::DrawScene(list);

        // Closing is not timed. The extra step lets the frame loop finish what the closing left to
        // it, which would otherwise fall into the next timed frame.
        state.PauseTiming();
        UIManager::CloseAllNormalUIView();
        engine::FrameLoop::Step();
        state.ResumeTiming();
    }
    // The list holds the last picture drawn, that of the final round.
    state.counters["draw_calls"] = list.DrawCalls();
}
BENCHMARK(OpenTheHome)->Unit(benchmark::kMillisecond);

// The frame in which `open` shows something over the home whose assets are loaded.
void OpenOverTheHome(benchmark::State& state, void (*open)(), void (*close)()) {
    PrepareScreens();
    UiViewAuxTool::OpenNormalUIView_HomeMainUiV2();
    engine::DrawList list;
    // One frame as the game would have it: the action, the step of the loop and the drawing. All
    // three are in the time when the action is `open`.
    const auto frameAfter = [&](void (*action)()) {
        action();
        engine::FrameLoop::Step();
        engine::DrawScene(list);
    };
    // Opens the view once untimed, which loads its assets. Each round can then begin with the view
    // open, close it off the clock and time its return.
    frameAfter(open);
    for (auto _ : state) {
        state.PauseTiming();
        frameAfter(close);
        state.ResumeTiming();
        frameAfter(open);
    }
    // The last round leaves the view open over the home, so both are closed here.
    UIManager::CloseAllNormalUIView();
    engine::FrameLoop::Step();
}

void Click(std::string_view button) {
    // Calls the button's handler directly, without a pointer, so it does not matter whether
    // something covers the button. The button must be active, for the result of the search is not
    // checked.
    engine::Scene::FindActive(button)->GetComponent<engine::Button>()->onClick.Invoke();
}

void OpenFirstGood() {
    // The page is built just to get a ticket for its first good, and is disposed of once the view
    // has opened. It must offer at least one good. All this work is part of the timed frame.
    std::shared_ptr<ShopItemPresentService> page;
    UiViewLogicBasal::RebuildUiViewSvr(page, {1, 1});
    const auto ticket = page->RequestCreatePurchaseTicket(*page->DataSet.front());
    UiViewAuxTool::OpenNormalUIView_ShopItemPurchaseOpView(ticket);
    UiViewLogicBasal::TryDisposeUiViewSvr(page);
}

// The actions are plain function pointers, so these lambdas cannot capture anything.
BENCHMARK_CAPTURE(
    OpenOverTheHome, TeamTab, [] { Click("OCX_BTNPetOff"); }, [] { Click("OCX_BTNPanelClose"); })
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(
    OpenOverTheHome, GachaTab, [] { Click("OCX_BTNGachaOff"); }, [] { Click("OCX_BTNPanelClose"); })
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(
    OpenOverTheHome, HeroTab, [] { Click("OCX_BTNHeroOff"); }, [] { Click("OCX_BTNPanelClose"); })
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(
    OpenOverTheHome, DungeonTab, [] { Click("OCX_BTNDungeonOff"); }, [] { Click("OCX_BTNPanelClose"); })
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(
    OpenOverTheHome, ShopTab, [] { Click("OCX_BTNShopOff"); }, [] { Click("OCX_BTNPanelClose"); })
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenOverTheHome, Purchase, OpenFirstGood,
                  UiViewAuxTool::CloseTgtNormalUIViewWithName_ShopItemPurchaseOpView)
    ->Unit(benchmark::kMillisecond);
// A view that needs an argument gets it inside the lambda, as the action itself takes none.
BENCHMARK_CAPTURE(
    OpenOverTheHome, PetDetails, [] { UiViewAuxTool::OpenNormalUIView_PetDetailView(101101401); },
    UiViewAuxTool::CloseTgtNormalUIViewWithName_PetDetailView)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(
    OpenOverTheHome, EquipmentDetails,
    [] { UiViewAuxTool::OpenNormalUIView_EquipDetailsUi(std::pair(TeamSchemeTag::Scheme1, EntryDockPosTag::eSL_Red)); },
    UiViewAuxTool::CloseTgtNormalUIViewWithName_EquipDetailsUi)
    ->Unit(benchmark::kMillisecond);

} // namespace
} // namespace DiroDA
