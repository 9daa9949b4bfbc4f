/*
 * Measures how long the game takes from its first frame to the login screen. For each sample the
 * benchmark runs its own executable as a child process and reads a number of seconds from its
 * output. PrintTimeOfOneStart makes one such start and prints that number.
 */
#include "start_bench.h"

#include "app/game_run.h"
#include "engine/core/format.h"
#include "engine/render/picture.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "support/game_data.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdio>

namespace DiroDA {
namespace {

constexpr int MostFrames = 1000;
constexpr int Samples = 10;

// The frames follow each other without pacing, and each is drawn.
void FromTheFirstFrameToTheLogin(benchmark::State& state) {
    // The quotes keep a path with spaces in one piece when the shell reads the command.
    const std::string command =
        engine::Format("'{0}' {1}", std::filesystem::read_symlink("/proc/self/exe").string(), OneStartOption);
    for (auto _ : state) {
        double seconds = 0;
        std::FILE* output = popen(command.c_str(), "r");
        const bool answered = output && std::fscanf(output, "%lf", &seconds) == 1;
        // The exit status counts too: a child that printed a time and then failed gives no sample.
        // pclose is only called on a pipe that was opened.
        if (!output || pclose(output) != 0 || !answered) {
            state.SkipWithError("the game did not reach its login screen");
            break;
        }
        state.SetIterationTime(seconds);
    }
}
BENCHMARK(FromTheFirstFrameToTheLogin)->UseManualTime()->Iterations(Samples)->Unit(benchmark::kMillisecond);

} // namespace

int PrintTimeOfOneStart() {
    // Made before the run and so destroyed after it, because the run keeps its store in this
    // folder until its destructor closes it.
    const support::TempFolder data;
    GameRun run({data.Path(), support::PackFolder(), support::SourceFolder() / "config/settings.json"});
    run.Start();

    engine::DrawList list;
    // The clock starts after Start, so opening the files and loading the first scene are not in
    // the figure.
    const auto start = std::chrono::steady_clock::now();
    // A start that never gets to the login ends with a failure after 1000 frames instead of going
    // on for good.
    for (int frame = 0; frame < MostFrames; ++frame) {
        engine::FrameLoop::Step();
        engine::DrawScene(list);
        if (engine::Scene::FindActive("UIView_LoginMainUi")) {
            std::printf("%f\n", std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
            return EXIT_SUCCESS;
        }
    }
    return EXIT_FAILURE;
}

} // namespace DiroDA
