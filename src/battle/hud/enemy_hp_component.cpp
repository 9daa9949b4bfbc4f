/*
 * Redraws the clock and the enemy's HP from the battle's shared state in each frame, keeping none
 * of its own. The start fills in the full duration and a full bar, so the widget is presentable
 * before the first frame. Without an enemy it shows dashes and a full bar.
 */
#include "battle/hud/enemy_hp_component.h"

#include "battle/board/battle_time_actuator.h"
#include "battle/field/faction_hp.h"
#include "data/rows/global_info.h"

namespace DiroDA {
namespace {

constexpr float FullPercent = 100;

} // namespace

std::string UIBattleEnemyHpComponent::ClockText(float seconds) {
    // Each part is cut out of whole milliseconds by division and remainder: 65500 gives 1 minute,
    // 5 seconds and 6550 % 100 = 50 hundredths. Minutes wrap at 60, so an hour reads as zero.
    const int32_t milliseconds = SaturatingCast<int32_t>(seconds * 1000);
    return Format("{0:00}:{1:00}:{2:00}", milliseconds / 60000 % 60, milliseconds / 1000 % 60, milliseconds / 10 % 100);
}

void UIBattleEnemyHpComponent::Describe(FieldList& fields) {
    fields("TimeText", TimeText)("HpText", HpText)("TimerSlider", TimerSlider);
    fields("GreenHp", GreenHp)("YellowHp", YellowHp)("RedHp", RedHp);
}

void UIBattleEnemyHpComponent::OnStart() {
    TimeText->text = ClockText(std::trunc(BattleTimeActuator::Duration()));
    TimerSlider->fillAmount = 1;
    ShowHp(FullPercent);
}

void UIBattleEnemyHpComponent::OnFrame() {
    ShowTime();
    if (FactionHpAssistant::HasEnemy()) {
        HpText->text = Format("{0}/{1}", FactionHpAssistant::LocalEnemyCurrentHp, FactionHpAssistant::LocalEnemyMaxHp);
        ShowHp(static_cast<float>(FactionHpAssistant::LocalEnemyHpPercent));
    } else {
        HpText->text = "--/--";
        ShowHp(FullPercent);
    }
}

void UIBattleEnemyHpComponent::ShowTime() {
    // The end of the stage sets the time left to 0, but the player has won with what the clock shows.
    if (BattleTimeActuator::TimeOut() && !BattleTimeActuator::IsStart())
        return;
    TimeText->text = ClockText(BattleTimeActuator::TimeLeft());
    TimerSlider->fillAmount = engine::Clamp01(BattleTimeActuator::TimeLeft() / BattleTimeActuator::Duration());
}

void UIBattleEnemyHpComponent::ShowHp(float percent) {
    // The thresholds are in hundredths of a percent, so 45.5 percent is compared as 4550. A value
    // equal to either threshold falls in the yellow band.
    const float hundredths = percent * 100;
    const Ref<engine::Image> band = hundredths > static_cast<float>(GlobalInfo::HighHpThreshold)  ? GreenHp
                                    : hundredths < static_cast<float>(GlobalInfo::LowHpThreshold) ? RedHp
                                                                                                  : YellowHp;
    // All three bars get the same fill, and just the one for the band is left active.
    for (const Ref<engine::Image>& bar : {GreenHp, YellowHp, RedHp}) {
        bar->fillAmount = engine::Clamp01(percent / FullPercent);
        bar->Owner().SetActive(bar == band);
    }
}

} // namespace DiroDA
