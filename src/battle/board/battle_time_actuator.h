// The clock of a stage. While a wave is being fought it counts down the time limit, which is one budget for all waves,
// and paces the block board at the hero's block speed.
#pragma once

#include "framework/logic/actuator.h"

namespace DiroDA {

struct StageData;

class BattleTimeActuator : public SingletonActuatorBaseWidget<BattleTimeActuator> {
public:
    static constexpr float LowTimeVal = 15;

    static void BootUp() { BootUpActuator("BattleTimeActuator"); }
    static void ShutOff() { ShutOffActuator(); }

    // Takes the stage's time limit. The ticker and the chance stay as the last stage left them.
    static void Assembly(const StageData& data);
    static void StartCountdown() { isStart_ = true; }
    static void Resume() { isRunning_ = true; }
    static void Pause() { isRunning_ = false; }
    static void StopCountdown();
    static void Init(float time);
    static void SetTime(float time) { timeLeft_ = std::max(time, 0.0f); }

    static float TimeLeft() { return timeLeft_; }
    static float Duration() { return duration_; }
    static bool IsStart() { return isStart_; }
    static bool IsRunning() { return isRunning_; }
    static bool TimeOut() { return timeLeft_ <= 0; }
    static bool TimeIsLow() { return timeLeft_ <= LowTimeVal; }

    void OnFrame() override;

private:
    static constexpr float BaseGenChance = 0.0557f;

    static void TickBlocks();

    static inline constinit float timeLeft_ = 90;
    static inline constinit float duration_ = 90;
    static inline constinit bool isStart_ = false;
    static inline constinit bool isRunning_ = false;
    static inline constinit float NextBlockGenTicker = 0;
    static inline constinit float CurrentGenChance = BaseGenChance;
    static inline constinit bool FirstTick = true;
};

} // namespace DiroDA
