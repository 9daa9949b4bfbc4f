#include "engine/core/random.h"
#include "engine/scene/frame_loop.h"
#include "start_bench.h"

#include <benchmark/benchmark.h>

int main(int argc, char** argv) {
    if (argc == 2 && argv[1] == DiroDA::OneStartOption)
        return DiroDA::PrintTimeOfOneStart();

    benchmark::Initialize(&argc, argv);
    engine::Random::SetSeedSource(1);
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
    engine::FrameLoop::Shutdown();
}
