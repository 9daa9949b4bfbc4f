// Shows the battle's clock and the enemy's HP, read afresh in every frame. It must sit on an object that stays active.
#pragma once

#include "engine/ui/label.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class UIBattleEnemyHpComponent : public Component {
public:
    Ref<engine::RichLabel> TimeText;
    Ref<engine::RichLabel> HpText;
    // One bar for each band of HP; only one of them shows.
    Ref<engine::Image> GreenHp;
    Ref<engine::Image> YellowHp;
    Ref<engine::Image> RedHp;
    Ref<engine::Image> TimerSlider;

    // Minutes, seconds and hundredths: 65.5 is "01:05:50".
    static std::string ClockText(float seconds);

    void Describe(FieldList& fields) override;
    void OnStart() override;
    void OnFrame() override;

private:
    void ShowTime();
    void ShowHp(float percent);
};

} // namespace DiroDA
