// Gives a control a selected and an unselected look, and makes those under one parent exclude each other.
#pragma once

#include "engine/ui/event_system.h"
#include "engine/ui/graphic.h"
#include "framework/foundation/vocabulary.h"

namespace Hollowmere::Nivo {

// Whether the state shows as the target image's sprite, as the target's colour, or by switching two objects.
ENGINE_ENUM(SelectableType, int32_t, None, Sprite, Color, Toggle);

class ExcSelectable : public engine::Component, public engine::UiHandler {
public:
    // A click selects only when this is set.
    bool Interactable = false;
    SelectableType Type = SelectableType::None;
    engine::SpritePtr SelectedSprite;
    engine::SpritePtr UnselectedSprite;
    engine::Color SelectedColor{0.5f, 0.5f, 0.5f};
    engine::Color UnselectedColor{0.5f, 0.5f, 0.5f};
    engine::Ref<engine::SceneObject> SelectedGroup;
    engine::Ref<engine::SceneObject> UnselectedGroup;
    // Without one nothing is shown, whatever the type.
    engine::Ref<engine::Graphic> Target;

    bool Selected() const { return selected_; }
    // Of this one alone.
    void SetSelected(bool selected);
    // Unselects every other that is active under the same parent. Does nothing without a parent.
    void Select();
    void Unselect();
    void UpdateState() {
        if (selected_)
            Select();
        else
            Unselect();
    }

    void Describe(engine::FieldList& fields) override;
    void OnCreate() override { UpdateState(); }
    bool Handles(engine::UiEvent event) const override;
    void OnUiEvent(engine::UiEvent event, const engine::UiEventData&) override;

private:
    bool selected_ = false;
};

} // namespace Hollowmere::Nivo
