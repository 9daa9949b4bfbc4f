/*
 * Times frames of a screen on which nothing is changed by the benchmark. The screen is built and
 * drawn once beforehand, then stepped and drawn again for each iteration. Beside the time it
 * reports the draw calls, and how many text layouts and arrangements came about during the timed
 * frames.
 */
#include "engine/assets/catalog.h"
#include "engine/render/picture.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/controls.h"
#include "support/engine_test.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

Ref<SceneObject> AddImage(Ref<SceneObject> parent, std::string_view sprite, float side) {
    const auto node = SceneObject::CreateRect("Image", parent);
    node->GetRectTransform()->SetSizeDelta(Vec2(side));
    node->AddComponent<Image>()->sprite = FindSprite(sprite);
    return node;
}

// A grid of 100 cells, all in view, each a sliced frame with an icon, two marks and a label.
Ref<SceneObject> MakeScreenOf500Nodes() {
    // The library may call a benchmark function several times while it looks for a number of
    // iterations, so the catalogue can be open already.
    if (!Catalog::IsOpen())
        Catalog::Open(support::PackFolder());
    const auto screen = SceneObject::CreateRect("Screen");
    screen->AddComponent<Canvas>();
    screen->AddComponent<GridLayoutGroup>()->cellSize = {90, 96};
    // The frame, icon, star, label and dot make five nodes to a cell, so 100 cells give 500 beside
    // the root.
    for (int i = 0; i < 100; ++i) {
        const auto cell = AddImage(screen, "Ui[Frame_blue]", 90);
        cell->AddComponent<Button>();
        AddImage(cell, "Items[Gold]", 64);
        AddImage(cell, "Ui[Star_yellow]", 24);
        SceneObject::CreateRect("Label", cell)->AddComponent<RichLabel>()->text = "Lv " + std::to_string(i);
        AddImage(cell, "Ui[RedDot]", 24);
    }
    FrameLoop::Step();
    return screen;
}

void StillScreenOf500Nodes(benchmark::State& state) {
    const auto screen = MakeScreenOf500Nodes();
    DrawList list;
    // Drawn once before the counts are read, so that the work of the first picture is left out of
    // them.
    DrawScene(list);
    // These totals are not reset for this benchmark, so the values from before the loop are
    // subtracted after it.
    const auto texts = TextBlock::LayoutCount();
    const auto layouts = LayoutGroup::ArrangeCount();
    for (auto _ : state) {
        FrameLoop::Step();
        DrawScene(list);
    }
    state.counters["draw_calls"] = list.DrawCalls();
    state.counters["text_layouts"] = TextBlock::LayoutCount() - texts;
    state.counters["arrangements"] = LayoutGroup::ArrangeCount() - layouts;
    // Without this the screens of repeated calls would add up, and later ones would step and draw
    // them all.
    screen->Destroy();
    FrameLoop::Step();
}
BENCHMARK(StillScreenOf500Nodes)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace engine
