/*
 * Turns pointer events into the pressed look of a control. The events set two flags, one for the
 * press and one for the pointer being inside, and the control looks pressed while both hold. With
 * a pressed sprite the image is swapped and the children sink; without one the painter is scaled.
 * The swap is stored on the image, so `ShowPress` has to run after a flag changes.
 */
#include "engine/ui/controls/selectable.h"

#include "engine/ui/graphic.h"

namespace engine {
namespace {
constexpr Color Dimmed{0.62f, 0.6f, 0.68f, 1};
// Anything larger is an area, such as a backdrop or a whole pop-up, and would look odd shrinking.
constexpr float LargestShrinking = 600;
} // namespace

bool Selectable::IsInteractable() const {
    // The walk starts at the control's own node, and one enabled group that is not interactable is
    // enough to block it.
    for (Ref<SceneObject> node = Owner(); node; node = node->Parent())
        if (const auto group = node->GetComponent<CanvasGroup>(); group && group->IsEnabled() && !group->interactable)
            return false;
    return interactable;
}

void Selectable::Describe(FieldList& fields) {
    fields("interactable", interactable)("quickTaps", quickTaps)("pressedSprite", pressedSprite);
    fields("pressDepth", pressDepth)("pressScale", pressScale);
}

void Selectable::OnDisable() {
    held_ = false;
    ShowPress();
}

void Selectable::Affect(Painter& painter) {
    if (!interactable)
        painter.tint = painter.tint * Dimmed;
    if (!IsPressed() || pressedSprite)
        return;
    const Rect bounds = RectOf(*this).WorldBounds();
    // Moves the centre to the origin, scales there and moves it back, so the control shrinks
    // towards its middle.
    if (std::max(bounds.Width(), bounds.Height()) <= LargestShrinking)
        painter.worldToPicture = painter.worldToPicture * Affine::Place(bounds.Center(), 0, Vec2(pressScale)) *
                                 Affine::Move(-bounds.Center());
}

void Selectable::AffectChildren(Painter& painter) {
    if (IsPressed() && pressedSprite)
        painter.worldToPicture.origin += painter.toPicture.Direction({0, -pressDepth});
}

bool Selectable::Handles(UiEvent event) const {
    using enum UiEvent;
    return event == PointerDown || event == PointerUp || event == PointerEnter || event == PointerExit ||
           event == Select;
}

void Selectable::OnUiEvent(UiEvent event, const UiEventData&) {
    // A refused press leaves `held_` false, so sliding off and back on cannot make the control
    // look pressed.
    if (event == UiEvent::PointerDown)
        held_ = inside_ = IsInteractable();
    else if (event == UiEvent::PointerUp)
        held_ = false;
    else if (event == UiEvent::PointerEnter || event == UiEvent::PointerExit)
        inside_ = event == UiEvent::PointerEnter;
    ShowPress();
}

Rect Selectable::HitArea(const Rect& rect) const {
    // Half of what is missing goes to each side: a 40 by 100 rectangle gains 16 left and right and
    // nothing in height.
    const Vec2 missing = glm::max(Vec2(SmallestTarget) - rect.Size(), Vec2(0)) * 0.5f;
    return {rect.min - missing, rect.max + missing};
}

void Selectable::ShowPress() {
    if (const auto image = Owner().GetComponent<Image>(); image && pressedSprite)
        image->overrideSprite = IsPressed() ? pressedSprite : nullptr;
}

void Tappable::OnUiEvent(UiEvent event, const UiEventData& data) {
    Selectable::OnUiEvent(event, data);
    if (event == UiEvent::PointerClick && IsInteractable())
        OnTap();
}

} // namespace engine
