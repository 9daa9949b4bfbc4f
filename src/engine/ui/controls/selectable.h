#pragma once

#include "engine/ui/canvas.h"
#include "engine/ui/event_system.h"

namespace engine {

// The base of the controls. It takes taps on its rectangle, widened to a comfortable target, and gives way while it
// is held. That happens only in the drawing: no transform moves, so it never fights with a tween or a layout.
class Selectable : public Visual, public UiHandler {
public:
    static constexpr float SmallestTarget = 72;

    // When false it is dimmed and does not react.
    bool interactable = true;
    // Counts every tap, however fast, as a stepper should. Elsewhere a double click counts once; see `EventSystem`.
    bool quickTaps = false;
    // While held the image on its node shows this sprite, and the children sink by `pressDepth`.
    SpritePtr pressedSprite;
    float pressDepth = 6;
    // Without a pressed sprite it is scaled by this instead; 1 suits a backdrop.
    float pressScale = 0.94f;

    // Its own flag and those of the canvas groups above.
    bool IsInteractable() const;
    bool IsPressed() const { return held_ && inside_; }

    void Describe(FieldList& fields) override;
    void OnDisable() override;
    void Affect(Painter& painter) override;
    void AffectChildren(Painter& painter) override;
    bool Handles(UiEvent event) const override;
    void OnUiEvent(UiEvent event, const UiEventData& data) override;
    Rect HitArea(const Rect& rect) const override;

private:
    void ShowPress();

    bool held_ = false;
    bool inside_ = false;
};

// A control that is tapped: pressed and released with the pointer on it.
class Tappable : public Selectable {
public:
    bool Handles(UiEvent event) const override { return event == UiEvent::PointerClick || Selectable::Handles(event); }
    void OnUiEvent(UiEvent event, const UiEventData& data) override;

protected:
    virtual void OnTap() = 0;
};

// Its listeners run in the order in which they were added, and may close its screen. Clones start without any.
class Button : public Tappable {
public:
    Event<> onClick;

protected:
    void OnTap() override { onClick.Invoke(); }
};

} // namespace engine
