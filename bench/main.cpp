/*
 * Runs the registered benchmarks with a fixed random seed, then shuts the frame loop down.
 */
#include "engine/core/random.h"
#include "engine/scene/frame_loop.h"

#include <benchmark/benchmark.h>

int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    engine::Random::SetSeedSource(1);
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
    engine::FrameLoop::Shutdown();
}
