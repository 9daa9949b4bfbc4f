#include "allocation_count.h"
#include "battle/board/battle_time_actuator.h"
#include "support/battle_test.h"

#include <chrono>

namespace DiroDA {
namespace {

using namespace support;

constexpr int FramesBetweenTaps = 20;
constexpr int MeasuredFrames = 6000;

// Keeps the wave going and much busier than a player could: three times a second, a tap and a top-level skill.
void KeepBusy() {
    if (Time::FrameCount() % FramesBetweenTaps != 0)
        return;
    BattleTimeActuator::SetTime(60);
    for (const EntryDockPosTag dock : {EntryDockPosTag::eEnemy, EntryDockPosTag::ePlayer}) {
        EntityDatumWidget& datum = EntityAt(dock).EntityDatum();
        datum.SetValue(EntityPropertyIdx::MaxHP, 1'000'000);
        datum.SetHP(datum.GetHPMax());
    }
    TapBestLink();
    const auto& pets = EntityConstValue::LocalAllyPetDockSet;
    const EntryDockPosTag pet = pets[Time::FrameCount() / FramesBetweenTaps % pets.size()];
    EntityAt(pet).ReqFireAtkCmdSkills(ProactiveAtkCmdTag::CompositeBlockLv3, 0, 1);
}

// The budget is 0.15 ms on average and 1 ms at the 99th percentile.
void BusyBattleFrame(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    EnterHome();
    StartBattle();
    RunToStage(CombatStageTag::MonitorEndCombatCondition);
    std::vector<double> milliseconds;
    milliseconds.reserve(MeasuredFrames + 1);
    bench::MeasureWithAllocations(state, [&] {
        const auto start = Clock::now();
        KeepBusy();
        RunFrames();
        milliseconds.push_back(std::chrono::duration<double, std::milli>(Clock::now() - start).count());
    });
    std::ranges::sort(milliseconds);
    state.counters["p99_ms"] = milliseconds[milliseconds.size() * 99 / 100];
    Dispatcher::MarkExitSignal();
    ReturnHome();
}
BENCHMARK(BusyBattleFrame)->Iterations(MeasuredFrames)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace DiroDA
