/*
 * Turns typed characters into text while the field is selected. Select starts editing and Deselect
 * ends it; Submit and Cancel merely drop the selection. Typing and code both change the text
 * through SetText, which refreshes the label and placeholder before telling listeners.
 */
#include "engine/ui/controls/input_field.h"

#include "engine/core/text.h"
#include "engine/device/input.h"

namespace engine {

void InputField::SetText(std::string text, bool notify) {
    // Copies rather than moves, because the argument is still needed for the comparison and for
    // the listeners.
    const bool changed = std::exchange(text_, text) != text;
    Show();
    if (changed && notify)
        onValueChanged.Invoke(text);
}

void InputField::Show() {
    if (label) {
        label->text = text_;
        label->showCaret = editing_;
    }
    if (placeholder)
        placeholder->SetActive(text_.empty() && !editing_);
}

void InputField::Type(std::string_view typed) {
    // Works on whole characters, so that a backspace cannot leave part of one behind.
    std::u32string characters;
    for (std::size_t at = 0; at < text_.size();)
        characters += NextCharacter(text_, at);
    for (std::size_t at = 0; at < typed.size();) {
        const char32_t character = NextCharacter(typed, at);
        if (character == Input::Backspace && !characters.empty())
            characters.pop_back();
        else if (character >= U' ' && (characterLimit <= 0 || std::ssize(characters) < characterLimit))
            characters += character;
    }
    std::string text;
    for (const char32_t character : characters)
        AppendCharacter(text, character);
    SetText(std::move(text));
}

void InputField::Describe(FieldList& fields) {
    Selectable::Describe(fields);
    fields("text", text_)("label", label)("placeholder", placeholder)("characterLimit", characterLimit);
}

void InputField::OnDisable() {
    Selectable::OnDisable();
    // Cleared before the selection is dropped, so that a Deselect arriving from that does not
    // raise onEndEdit.
    editing_ = false;
    if (EventSystem::Selected().Get() == &Owner())
        EventSystem::SetSelected(nullptr);
}

bool InputField::Handles(UiEvent event) const {
    using enum UiEvent;
    return event == Deselect || event == UpdateSelected || event == Submit || event == Cancel ||
           event == PointerClick || Selectable::Handles(event);
}

void InputField::OnUiEvent(UiEvent event, const UiEventData& data) {
    if (event == UiEvent::Select) {
        // A field that cannot be used may be selected, but shows no caret and ignores typing.
        editing_ = IsInteractable();
        Show();
    } else if (event == UiEvent::Deselect && std::exchange(editing_, false)) {
        Show();
        // Passes a copy, so a listener that sets the text does not change its own argument.
        onEndEdit.Invoke(std::string(text_));
    } else if (event == UiEvent::UpdateSelected && editing_ && !data.typed.empty()) {
        Type(data.typed);
    } else if (event == UiEvent::Submit || event == UiEvent::Cancel) {
        // Cancel keeps what was typed; nothing restores the earlier text.
        EventSystem::SetSelected(nullptr);
    }
}

} // namespace engine
