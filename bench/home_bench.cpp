#include "engine/render/picture.h"
#include "engine/scene/frame_loop.h"
#include "game/screen_registry.h"
#include "support/player_test.h"
#include "ui/framework/text/text_service.h"
#include "ui/framework/views/view_aux_tool.h"

#include <benchmark/benchmark.h>

namespace DiroDA {
namespace {

void PrepareScreens() {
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

        state.PauseTiming();
        UIManager::CloseAllNormalUIView();
        engine::FrameLoop::Step();
        state.ResumeTiming();
    }
    state.counters["draw_calls"] = list.DrawCalls();
}
BENCHMARK(OpenTheHome)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace DiroDA
