// How the battle reports to its HUD without knowing the screen. The open HUD registers itself here; while there is
// none, every report is dropped.
#pragma once

#include <cstdint>
#include <memory>

namespace DiroDA {

struct StageData;

class BattleHud {
public:
    virtual void ActiveBossHpBar() = 0;
    virtual void DeactiveBossHpBar() = 0;
    virtual void UpdateDifficultyInfo() = 0;
    virtual void UpdateStageInfo(const StageData* stageData) = 0;
    virtual void UpdateStageWaveInfo(int32_t currentWave) = 0;
    virtual void ShowUi(float timer) = 0;
    virtual void ShowLowHpWarning() = 0;
    virtual void HideLowHpWarning() = 0;
    virtual void ShowNextWaveTip() = 0;

protected:
    ~BattleHud() = default;
};

class BattleMainUiProxy {
public:
    static std::weak_ptr<BattleHud>& BattleFieldMainUiProxy();
    // Shows the stand-alone board screen along with the HUD, if that screen is open.
    static inline void (*ShowSandTableHook)() = nullptr;

    static void ActiveBossHpBar();
    static void DeactiveBossHpBar();
    static void UpdateDifficultyInfo();
    static void InitStageInfo(const StageData* stageData);
    static void UpdateStageWave(int32_t wave);
    // `timer` is the length of the camera's move, in seconds.
    static void NotifyEnterAnim(float timer);
    // Both return the seconds that the battle waits for the show.
    static float NotifyBattleStartShow();
    static float NotifyWaveStartShow(int32_t wave);
    static void NotifyShowLowHpWarning();
    static void NotifyHideLowHpWarning();
    static void NotifyNextWave();
};

} // namespace DiroDA
