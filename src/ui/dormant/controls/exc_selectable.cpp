/*
 * Keeps one choice selected among the selectables below a common parent and shows it by sprite,
 * colour or a pair of toggled groups. A click leads to Select, which sets the flag and look of
 * each member through SetSelected.
 */
#include "ui/dormant/controls/exc_selectable.h"

namespace Hollowmere::Nivo {

using engine::UiEvent;

void ExcSelectable::SetSelected(bool selected) {
    selected_ = selected;
    // The flag is kept even without a target, but no look changes, not even the toggled groups.
    if (!Target)
        return;
    if (Type == SelectableType::Sprite) {
        Target.As<engine::Image>()->sprite = selected ? SelectedSprite : UnselectedSprite;
    } else if (Type == SelectableType::Color) {
        Target->color = selected ? SelectedColor : UnselectedColor;
    } else if (Type == SelectableType::Toggle) {
        if (SelectedGroup)
            SelectedGroup->SetActive(selected);
        if (UnselectedGroup)
            UnselectedGroup->SetActive(!selected);
    }
}

// Compares owners, so several selectables on the clicked object are selected together. Without a
// parent nothing changes.
void ExcSelectable::Select() {
    if (const auto parent = Owner().Parent())
        for (const auto member : parent->GetComponentsInChildren<ExcSelectable>())
            member->SetSelected(&member->Owner() == &Owner());
}

void ExcSelectable::Unselect() {
    for (const auto own : Owner().GetComponents<ExcSelectable>())
        own->SetSelected(false);
}

void ExcSelectable::Describe(engine::FieldList& fields) {
    fields("Selected", selected_)("Interactable", Interactable)("Type", Type)("Target", Target);
    fields("SelectedSprite", SelectedSprite)("UnselectedSprite", UnselectedSprite);
    fields("SelectedColor", SelectedColor)("UnselectedColor", UnselectedColor);
    fields("SelectedGroup", SelectedGroup)("UnselectedGroup", UnselectedGroup);
}

bool ExcSelectable::Handles(UiEvent event) const {
    return event == UiEvent::PointerDown || event == UiEvent::PointerUp || event == UiEvent::PointerClick;
}

void ExcSelectable::OnUiEvent(UiEvent event, const engine::UiEventData&) {
    // Interactable blocks clicks only; code can still call Select. Pointer down and up are
    // accepted but have no effect.
    if (event == UiEvent::PointerClick && Interactable)
        Select();
}

} // namespace Hollowmere::Nivo
