// What the framework does in every frame. Each of these must report 0 allocations.
#include "framework/core/ent_monitor.h"
#include "framework/kit/cs_inst_pool.h"
#include "framework/logic/stage_machine.h"
#include "framework/logic/timer_events.h"

#include "allocation_count.h"

namespace DiroDA {
namespace {

constexpr int CallbackCount = 32;

// Too large to fit inside a std::function, so that copying it would show as an allocation.
auto BulkyCallback() {
    // The open parameter list lets the same callback fit each signature used below, and the
    // changing array gives it a state that has to be kept.
    return [ballast = std::array<int, 16>()](auto...) mutable { benchmark::DoNotOptimize(++ballast[0]); };
}

void TickTimers(benchmark::State& state) {
    TimerEventBaseWidget<> timers;
    // The delays go through 1 to 4 frames, with 8 timers of each, so that the timers do not all
    // share one delay.
    for (int i = 0; i < CallbackCount; ++i)
        timers.AddTimeEvent(BulkyCallback(), Frames(1 + i % 4), true);
    // The timers are captured by reference, so the warm-up and the timed ticks work on the same
    // ones. Adding them may allocate, but happens before the count starts.
    bench::MeasureWithAllocations(state, [&] { timers.TickPerFrame(); });
}
BENCHMARK(TickTimers);

void TickAndSwitchStages(benchmark::State& state) {
    enum class Stage { Wait, Run };
    MiniFsmWidget<Stage> machine;
    const std::function<void(float, float)> tick = BulkyCallback();
    machine.AssemblyStages({{.Stage = Stage::Run, .Enter = BulkyCallback(), .Tick = tick, .Exit = BulkyCallback()}});
    bench::MeasureWithAllocations(state, [&] {
        // Each step makes the whole round, so that entering the stage is measured along with its
        // tick.
        machine.ReqTransitionStage(Stage::Run);
        machine.DoTickTask(1, 1);
        machine.Recovery();
    });
}
BENCHMARK(TickAndSwitchStages);

void NotifyObservers(benchmark::State& state) {
    EntMonitorBaseWidgetT1<int> list;
    for (int i = 0; i < CallbackCount; ++i)
        list.AddEventMonitor(BulkyCallback());
    // If a notification copied its callbacks, this would show as 32 allocations or more.
    bench::MeasureWithAllocations(state, [&] { list.Notify(1); });
}
BENCHMARK(NotifyObservers);

void ReusePooledObject(benchmark::State& state) {
    using Pool = PureCsClassInstPool<int>;
    // The object goes back within the step, so a single one is out at a time.
    bench::MeasureWithAllocations(state, [] { Pool::RefundCsInst(Pool::AcquireCsInst()); });
}
BENCHMARK(ReusePooledObject);

} // namespace
} // namespace DiroDA
