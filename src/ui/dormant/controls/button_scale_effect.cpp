/*
 * Animates the local scale on pointer down and up through one routine at a time; a new event stops
 * the running one. Scaling is uniform and takes the x of the scale at rest for all axes.
 */
#include "ui/dormant/controls/button_scale_effect.h"

namespace DiroDA {

using engine::UiEvent;

void UIBtnScaleEffect::Describe(FieldList& fields) {
    fields("downScale", downScale_)("downDuration", downDuration_)("upDuration", upDuration_);
}

// A button disabled in mid-press would otherwise come back shrunken.
void UIBtnScaleEffect::OnDisable() {
    StopAllRoutines(*this);
    GetTransform().SetLocalScale(originScale_);
}

bool UIBtnScaleEffect::Handles(UiEvent event) const {
    return event == UiEvent::PointerDown || event == UiEvent::PointerUp;
}

void UIBtnScaleEffect::OnUiEvent(UiEvent event, const engine::UiEventData&) {
    StopAllRoutines(*this);
    // A release starts from the current scale, so letting go early causes no jump.
    StartRoutine(*this, event == UiEvent::PointerDown
                            ? ChangeScaleRoutine(originScale_.x, downScale_, downDuration_)
                            : ChangeScaleRoutine(GetTransform().LocalScale().x, originScale_.x, upDuration_));
}

// Each frame counts as one physics step, so that buttons still move while the game's time stands still.
engine::Routine UIBtnScaleEffect::ChangeScaleRoutine(float beginScale, float endScale, float duration) {
    for (float timer = 0; timer < duration; timer += Time::PhysicsStep) {
        GetTransform().SetLocalScale(Vec3(std::lerp(beginScale, endScale, timer / duration)));
        co_yield engine::NextFrame();
    }
    // The loop stops short of the end value, and a duration of 0 skips it altogether.
    GetTransform().SetLocalScale(Vec3(endScale));
}

} // namespace DiroDA
