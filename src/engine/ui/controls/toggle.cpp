/*
 * Switches a toggle, shows its mark and keeps at most one toggle of a group on.
 */
#include "engine/ui/controls/toggle.h"

namespace engine {

void Toggle::SetOn(bool on, bool notify) {
    if (std::exchange(isOn_, on) == on)
        return;
    Apply(notify);
    if (notify)
        onValueChanged.Invoke(on);
}

void Toggle::Apply(bool notify) {
    const Ref<Toggle> self = this;
    if (mark)
        mark->SetActive(isOn_);
    // Also ends the recursion: the group already names the new toggle when the old one is switched
    // off, so the old one stops here.
    if (!group || isOn_ == (group->on_ == self))
        return;
    const Ref<Toggle> before = std::exchange(group->on_, isOn_ ? self : Ref<Toggle>());
    if (isOn_ && before)
        before->SetOn(false, notify);
}

void Toggle::OnTap() {
    if (!isOn_ || !group || group->allowSwitchOff)
        SetOn(!isOn_);
}

void Toggle::Describe(FieldList& fields) {
    Selectable::Describe(fields);
    fields("isOn", isOn_)("mark", mark)("group", group);
}

} // namespace engine
