// The container library's lists at work. Each demonstration shows how one kind is filled, walked and emptied, and is
// timed while it does; the last one times a very long list of values.
#include "framework/core/containers/double_link.h"
#include "framework/dormant/containers/ref_list.h"
#include "framework/dormant/containers/value_link.h"

#include "allocation_count.h"

namespace DiroDA {
namespace {

constexpr int DemoLength = 100;

template <class List>
int64_t SumOf(const List& list) {
    int64_t sum = 0;
    list.ForEach([&sum](const auto& node) { sum += node.Data; });
    return sum;
}

// The caller keeps the nodes, and a whole list joins another in one step.
template <class List>
void FillTwoAndJoin(List& list, std::span<typename List::Node> nodes) {
    List second;
    for (size_t i = 0; i < nodes.size(); ++i)
        (i % 2 == 0 ? list : second).PushBack(nodes[i]);
    list.PushBack(second);
}

template <class List>
void DemonstrateIntrusiveList(benchmark::State& state) {
    std::array<typename List::Node, DemoLength> nodes;
    bench::MeasureWithAllocations(state, [&nodes] {
        List list;
        FillTwoAndJoin(list, nodes);
        nodes[0].Detach();
        for (auto* node = list.GetHead(); !list.IsEnd(node); List::Next(node))
            benchmark::DoNotOptimize(*node);
    });
}
BENCHMARK(DemonstrateIntrusiveList<ViDoubleLink1<int>>)->Name("Demo_ViDoubleLink1");
BENCHMARK(DemonstrateIntrusiveList<ViDoubleLink2<int>>)->Name("Demo_ViDoubleLink2");

// This list makes its own nodes.
void Demo_ViDoubleLink3(benchmark::State& state) {
    bench::MeasureWithAllocations(state, [] {
        ViDoubleLink3<int> list;
        for (int value = 0; value < DemoLength; ++value)
            list.PushBack(value);
        list.PopFront();
        benchmark::DoNotOptimize(SumOf(list));
    });
}
BENCHMARK(Demo_ViDoubleLink3);

// A pass goes on although the node under its cursor leaves.
template <class List>
void DemonstrateRefList(benchmark::State& state) {
    std::array<typename List::Node, DemoLength> nodes;
    bench::MeasureWithAllocations(state, [&nodes] {
        List list;
        FillTwoAndJoin(list, nodes);
        for (list.BeginIterator(); !list.IsEnd();)
            list.CurrentNode()->Detach();
        benchmark::DoNotOptimize(list.Size());
    });
}
BENCHMARK(DemonstrateRefList<ViRefList1<int>>)->Name("Demo_RefList1");
BENCHMARK(DemonstrateRefList<ViRefList2<int>>)->Name("Demo_RefList2");

void Performance_ViDoubleLink3(benchmark::State& state) {
    constexpr int Length = 10'000'000;
    constexpr int Walks = 100;
    const auto timeStep = [&state](const char* counter, const auto& step) {
        const auto start = std::chrono::steady_clock::now();
        step();
        state.counters[counter] = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    };
    for (auto _ : state) {
        ViDoubleLink3<int> list;
        timeStep("push_s", [&list] {
            for (int value = 0; value < Length; ++value)
                list.PushBack(value);
        });
        timeStep("walk_s", [&list] {
            for (int walk = 0; walk < Walks; ++walk)
                benchmark::DoNotOptimize(SumOf(list));
        });
        timeStep("clear_s", [&list] { list.Clear(); });
    }
}
BENCHMARK(Performance_ViDoubleLink3)->Iterations(1)->Unit(benchmark::kSecond);

} // namespace
} // namespace DiroDA
