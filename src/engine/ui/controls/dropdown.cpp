/*
 * Offers the options as clones of one item, made when the list opens and destroyed when it closes.
 * A tap on a clone closes the list and passes its index to SetValue, which updates the caption and
 * tells listeners.
 */
#include "engine/ui/controls/dropdown.h"

namespace engine {

void Dropdown::SetValue(int index, bool notify) {
    // Index 5 of three options becomes 2. With no options the upper bound is -1, and the outer max
    // still gives 0.
    index = std::max(0, std::min(index, static_cast<int>(options.size()) - 1));
    const bool changed = std::exchange(value_, index) != index;
    if (caption)
        caption->text = options.empty() ? "" : options[index];
    if (changed && notify)
        onValueChanged.Invoke(index);
}

void Dropdown::Describe(FieldList& fields) {
    Selectable::Describe(fields);
    fields("options", options)("value", value_)("caption", caption)("list", list)("item", item);
}

void Dropdown::OnFrame() {
    const Ref<SceneObject> selected = EventSystem::Selected();
    // Also closes when nothing is selected.
    if (list && list->IsActive() && !(selected && selected->IsUnder(Owner())))
        Close();
}

void Dropdown::OnTap() {
    if (list->IsActive())
        Close();
    else
        Open();
}

void Dropdown::Open() {
    for (int index = 0; index < std::ssize(options); ++index) {
        const Ref<SceneObject> shown = shownItems_.emplace_back(SceneObject::Instantiate(item, item->Parent()));
        shown->GetComponentInChildren<Label>(true)->text = options[index];
        // Closing first means that listeners to the new value find the list already shut.
        shown->GetComponent<Button>()->onClick.Add([self = Ref<Dropdown>(this), index] {
            self->Close();
            self->SetValue(index);
        });
        shown->SetActive(true);
    }
    list->SetActive(true);
}

void Dropdown::Close() {
    list->SetActive(false);
    for (const Ref<SceneObject>& shown : std::exchange(shownItems_, {}))
        if (shown)
            shown->Destroy();
}

} // namespace engine
