#pragma once

#include "engine/core/event.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

namespace engine {

ENGINE_ENUM(UiEvent, uint8_t, PointerEnter, PointerExit, PointerDown, PointerUp, PointerClick, Drag, Drop, Scroll,
            UpdateSelected, Select, Deselect, Move, InitializePotentialDrag, BeginDrag, EndDrag, Submit, Cancel);

// What goes with a `UiEvent`. Positions are screen points: picture pixels with the origin at the bottom left.
struct UiEventData {
    Vec2 position{0};
    // Since the pointer's last event; the direction for Move.
    Vec2 delta{0};
    Vec2 pressPosition{0};
    // Wheel notches; positive y is away from the user.
    Vec2 scroll{0};
    bool dragging = false;
    // The topmost node under the pointer.
    Ref<SceneObject> hit;
    // The nodes that took the press and that take its drag.
    Ref<SceneObject> pressed;
    Ref<SceneObject> dragged;
    // For UpdateSelected: what was typed since the last frame, with '\b' for a backspace.
    std::string typed;
};

// Derive a component from this too, and it gets input. An event goes to the nearest node, from the one that was hit
// upwards, with an enabled component that handles its kind.
class UiHandler {
public:
    virtual bool Handles(UiEvent event) const = 0;
    virtual void OnUiEvent(UiEvent event, const UiEventData& data) = 0;
    // The area in the node's own space where the pointer hits it even without a graphic: by default its rectangle.
    virtual Rect HitArea(const Rect& rect) const { return rect; }

protected:
    ~UiHandler() = default;
};

// Hands the events of its node to listeners, and takes only the kinds that have any.
class EventTrigger : public Component, public UiHandler {
public:
    Event<const UiEventData&>& On(UiEvent event) { return events_[ToUnderlying(event)]; }

    bool Handles(UiEvent event) const override { return events_[ToUnderlying(event)].Count() > 0; }
    void OnUiEvent(UiEvent event, const UiEventData& data) override { On(event).Invoke(data); }

private:
    std::array<Event<const UiEventData&>, ToUnderlying(UiEvent::Cancel) + 1> events_;
};

// Turns `Input` into events for the nodes of the canvases, at the start of each frame. Every handler is guarded and
// may close or destroy its own screen.
class EventSystem {
public:
    // A press that moves further than this becomes a drag, if anything above its node handles drags.
    static constexpr float DragThreshold = 12;
    // A tap this soon after the last one that did something, and this near it, is the second half of a double click and
    // does nothing, unless both are on controls with `quickTaps`. Nor do more clicks that follow as soon. A drag from
    // there works.
    static constexpr Seconds DoubleClickTime{0.4f};
    static constexpr float DoubleClickDistance = 40;

    // The nodes that a screen point hits, the topmost first.
    static std::vector<Ref<SceneObject>> RaycastAll(Vec2 point);
    // The topmost; none where a tap would go through everything.
    static Ref<SceneObject> Raycast(Vec2 point);
    // The nearest node, from `node` upwards, that handles the event.
    static Ref<SceneObject> FindHandler(Ref<SceneObject> node, UiEvent event);
    // To the node's own components only. Tells whether any took it.
    static bool Send(Ref<SceneObject> node, UiEvent event, const UiEventData& data = {});

    // The node that gets the keyboard.
    static Ref<SceneObject> Selected();
    static void SetSelected(Ref<SceneObject> node);

    // Whether what a tap there would click has `quickTaps`.
    static bool TakesQuickTaps(Vec2 point);
    // Whether a tap there would now do nothing, as the second half of a double click.
    static bool EndsDoubleClick(Vec2 point);

    // Run by the frame loop.
    static void DispatchInput();
};

} // namespace engine
