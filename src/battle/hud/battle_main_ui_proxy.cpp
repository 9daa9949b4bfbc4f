/*
 * Hands battle reports to whichever HUD is registered in one shared weak pointer. Most methods
 * name a BattleHud method and leave the call to one helper, which does nothing once the HUD is
 * gone. The two start shows also return how long the battle should wait, whether or not a HUD is
 * there.
 */
#include "battle/hud/battle_main_ui_proxy.h"

namespace DiroDA {
namespace {

constexpr float ShowLength = 1;

// Args is deduced from the method and from the values alike, so their types must match exactly.
// The locked pointer keeps the HUD alive during the call.
template <class... Args>
void Tell(void (BattleHud::*report)(Args...), Args... args) {
    if (const auto hud = BattleMainUiProxy::BattleFieldMainUiProxy().lock())
        (hud.get()->*report)(args...);
}

} // namespace

std::weak_ptr<BattleHud>& BattleMainUiProxy::BattleFieldMainUiProxy() {
    static std::weak_ptr<BattleHud> hud;
    return hud;
}

void BattleMainUiProxy::ActiveBossHpBar() {
    Tell(&BattleHud::ActiveBossHpBar);
}

void BattleMainUiProxy::DeactiveBossHpBar() {
    Tell(&BattleHud::DeactiveBossHpBar);
}

void BattleMainUiProxy::UpdateDifficultyInfo() {
    Tell(&BattleHud::UpdateDifficultyInfo);
}

void BattleMainUiProxy::InitStageInfo(const StageData* stageData) {
    Tell(&BattleHud::UpdateStageInfo, stageData);
}

void BattleMainUiProxy::UpdateStageWave(int32_t wave) {
    Tell(&BattleHud::UpdateStageWaveInfo, wave);
}

void BattleMainUiProxy::NotifyShowLowHpWarning() {
    Tell(&BattleHud::ShowLowHpWarning);
}

void BattleMainUiProxy::NotifyHideLowHpWarning() {
    Tell(&BattleHud::HideLowHpWarning);
}

void BattleMainUiProxy::NotifyNextWave() {
    Tell(&BattleHud::ShowNextWaveTip);
}

void BattleMainUiProxy::NotifyEnterAnim(float timer) {
    Tell(&BattleHud::ShowUi, timer);
    if (ShowSandTableHook)
        ShowSandTableHook();
}

float BattleMainUiProxy::NotifyBattleStartShow() {
    return ShowLength;
}

float BattleMainUiProxy::NotifyWaveStartShow(int32_t wave) {
    UpdateStageWave(wave);
    return ShowLength;
}

} // namespace DiroDA
