/*
 * Toggles between two speeds: a click reaches OnClick, which picks the other value, and
 * SetBattleSpeed stores it and shows the matching object.
 */
#include "battle/dormant/speed_button.h"

namespace DiroDA {

// Call this once per button: each call adds a listener, and two of them would toggle twice on one
// click.
void SandTableUIBattleSpeedButton::Init() {
    AddListener([self = Ref(this)] { self->OnClick(); });
}

engine::ListenerId SandTableUIBattleSpeedButton::AddListener(std::function<void()> onclick) {
    return ButtonObject->onClick.Add(std::move(onclick));
}

void SandTableUIBattleSpeedButton::SetBattleSpeed(BattleSpeed speed) {
    // A number cast from outside the enum leaves both the speed and the display as they were.
    if (!engine::IsDefined(speed))
        return;
    CurrentSpeed = speed;
    Muti_1Object->SetActive(speed == BattleSpeed::Muti_1);
    Muti_2Object->SetActive(speed == BattleSpeed::Muti_2);
}

void SandTableUIBattleSpeedButton::OnClick() {
    SetBattleSpeed(CurrentSpeed == BattleSpeed::Muti_1 ? BattleSpeed::Muti_2 : BattleSpeed::Muti_1);
}

void SandTableUIBattleSpeedButton::Describe(FieldList& fields) {
    fields("ButtonObject", ButtonObject)("Muti_1Object", Muti_1Object)("Muti_2Object", Muti_2Object);
    fields("CurrentSpeed", CurrentSpeed);
}

} // namespace DiroDA
