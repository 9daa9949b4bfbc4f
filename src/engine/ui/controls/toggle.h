#pragma once

#include "engine/ui/controls/selectable.h"

namespace engine {

class Toggle;

// Of the toggles that name it, at most one is on.
class ToggleGroup : public Component {
public:
    // Whether tapping the one that is on may leave none on.
    bool allowSwitchOff = false;

    Ref<Toggle> ActiveToggle() const { return on_; }
    void Describe(FieldList& fields) override { fields("allowSwitchOff", allowSwitchOff); }

private:
    friend class Toggle;
    Ref<Toggle> on_;
};

// A switch that a tap turns over.
class Toggle : public Tappable {
public:
    // Active while it is on.
    Ref<SceneObject> mark;
    Ref<ToggleGroup> group;
    Event<bool> onValueChanged;

    bool IsOn() const { return isOn_; }
    void SetOn(bool on, bool notify = true);

    void Describe(FieldList& fields) override;
    void OnEnable() override { Apply(false); }

private:
    void OnTap() override;
    void Apply(bool notify);

    bool isOn_ = false;
};

} // namespace engine
