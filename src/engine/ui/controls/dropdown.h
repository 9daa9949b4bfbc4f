#pragma once

#include "engine/ui/controls/selectable.h"
#include "engine/ui/label.h"

namespace engine {

// One choice out of a list that opens on a tap. A tap anywhere else closes the list.
class Dropdown : public Tappable {
public:
    std::vector<std::string> options;
    // Shows the chosen option.
    Ref<Label> caption;
    // Inactive until it is opened. Give it a canvas of its own to lift it over its neighbours.
    Ref<SceneObject> list;
    // An inactive button in the list, with a label in it, which is cloned for each option.
    Ref<SceneObject> item;
    Event<int> onValueChanged;

    int GetValue() const { return value_; }
    // Clamped to the options.
    void SetValue(int index, bool notify = true);

    void Describe(FieldList& fields) override;
    void OnEnable() override { SetValue(value_, false); }
    void OnFrame() override;

private:
    void OnTap() override;
    void Open();
    void Close();

    int value_ = 0;
    std::vector<Ref<SceneObject>> shownItems_;
};

} // namespace engine
