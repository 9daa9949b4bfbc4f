/*
 * Turns frame time into two countdowns, the stage's time limit and a short ticker that asks
 * BattleServiceSystem for blocks. Both move only after StartCountdown and while Resume is in
 * force, and Assembly clears both flags, so a new stage needs the two calls again.
 */
#include "battle/board/battle_time_actuator.h"

#include "battle/board/battle_service_system.h"
#include "battle/entity/entity_actuator.h"
#include "battle/entity/entity_repos.h"
#include "data/rows/stage_data.h"
#include "engine/core/random.h"

namespace DiroDA {
namespace {

// In seconds, at a block speed of 10000.
constexpr float TickLength = 0.2f;
constexpr int OpeningSignals = 5;

float HeroBlockSpeed() {
    const auto hero = EntityDockRoute::TryObtainEntryInst(EntryDockPosTag::ePlayer);
    return hero ? static_cast<float>(hero->EntityDatum().GetValue(EntityPropertyIdx::BlockSpd)) : 0;
}

} // namespace

void BattleTimeActuator::Assembly(const StageData& data) {
    duration_ = static_cast<float>(data.BattleTime);
    timeLeft_ = duration_;
    isStart_ = false;
    isRunning_ = false;
    FirstTick = true;
}

void BattleTimeActuator::StopCountdown() {
    timeLeft_ = 0;
    isStart_ = false;
    isRunning_ = false;
}

void BattleTimeActuator::Init(float time) {
    SetTime(time);
    duration_ = timeLeft_;
}

void BattleTimeActuator::OnFrame() {
    if (!isStart_ || !isRunning_)
        return;
    SetTime(timeLeft_ - Time::Delta());
    // At speed 10000 the ticker falls by one per second, at 20000 twice as fast, which gives a
    // tick every 0.1 s. Without a hero the speed is 0 and no tick comes.
    NextBlockGenTicker += Time::Delta() * HeroBlockSpeed() * -0.0001f;
    if (NextBlockGenTicker >= 0)
        return;
    NextBlockGenTicker = TickLength;
    TickBlocks();
}

// The chance grows with every miss, so that a block comes at every fifth tick on average and never after a long wait.
void BattleTimeActuator::TickBlocks() {
    if (std::exchange(FirstTick, false)) {
        for (int i = 0; i < OpeningSignals; ++i)
            BattleServiceSystem::GenBlockSignal();
    } else if (engine::Random::Shared().Range(0.0f, 1.0f) < CurrentGenChance) {
        // Misses raise the chance from 0.0557 to 0.1114 and 0.1671; a hit starts it over.
        CurrentGenChance = BaseGenChance;
        BattleServiceSystem::GenBlockSignal();
    } else {
        CurrentGenChance += BaseGenChance;
    }
}

} // namespace DiroDA
