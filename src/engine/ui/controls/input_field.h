#pragma once

#include "engine/ui/controls/selectable.h"
#include "engine/ui/label.h"

namespace engine {

// One line of text that the player types after tapping it. The caret stays at the end.
class InputField : public Selectable {
public:
    Ref<Label> label;
    // Active while the text is empty.
    Ref<SceneObject> placeholder;
    // For typing only; 0 for no limit.
    int characterLimit = 0;
    Event<const std::string&> onValueChanged;
    // On Enter, Escape, or a tap elsewhere.
    Event<const std::string&> onEndEdit;

    const std::string& Text() const { return text_; }
    void SetText(std::string text, bool notify = true);

    void Describe(FieldList& fields) override;
    void OnEnable() override { Show(); }
    void OnDisable() override;
    bool Handles(UiEvent event) const override;
    void OnUiEvent(UiEvent event, const UiEventData& data) override;

private:
    void Type(std::string_view typed);
    void Show();

    std::string text_;
    bool editing_ = false;
};

// The input field that goes with a `RichLabel`.
class RichInput : public InputField {};

} // namespace engine
