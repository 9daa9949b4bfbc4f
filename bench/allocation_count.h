// Counts this thread's heap allocations, so that a benchmark can show that a steady state makes none.
#pragma once

#include <benchmark/benchmark.h>

#include <cstdint>

namespace bench {

std::uint64_t AllocationCount();

// Runs the step once to warm up, then times it, and reports its mean number of allocations as "allocations".
template <class Step>
void MeasureWithAllocations(benchmark::State& state, Step step) {
    step();
    const std::uint64_t before = AllocationCount();
    for (auto _ : state)
        step();
    const auto made = static_cast<double>(AllocationCount() - before);
    state.counters["allocations"] = benchmark::Counter(made, benchmark::Counter::kAvgIterations);
}

} // namespace bench
