#pragma once

#include "engine/ui/controls/slider.h"

namespace engine {

// A window onto larger content, which is dragged, flung or moved by the wheel. It clips everything below its node. It
// runs on unscaled time, so lists still move while the game is paused.
class ScrollRect : public RectMask, public UiHandler {
public:
    ENGINE_MEMBER_ENUM(Movement, uint8_t, Unrestricted, Elastic, Clamped);

    Ref<RectTransform> content;
    // The rectangle that the content is kept in; its own when not set.
    Ref<RectTransform> viewport;
    bool horizontal = false;
    bool vertical = true;
    Movement movementType = Movement::Elastic;
    // About how many seconds content pulled past its end takes to come back.
    float elasticity = 0.1f;
    bool inertia = true;
    // The share of its speed that a fling keeps after one second.
    float decelerationRate = 0.135f;
    // Pixels for each notch of the wheel.
    float scrollSensitivity = 90;
    Ref<Scrollbar> horizontalScrollbar;
    Ref<Scrollbar> verticalScrollbar;

    // Of the content, in pixels a second.
    Vec2 velocity{0};
    // With the normalised position, in each frame in which the content moved.
    Event<Vec2> onValueChanged;

    // (0, 0) when the content's bottom left shows, (1, 1) for its top right; outside that while pulled past an end.
    Vec2 NormalizedPosition() const;
    // Moves only along the axes that scroll.
    void SetNormalizedPosition(Vec2 position);
    void StopMovement() { velocity = {0, 0}; }
    bool IsDragging() const { return dragging_; }

    void Describe(FieldList& fields) override;
    void OnCreate() override;
    void OnLateFrame() override;
    void OnDisable() override;
    bool Handles(UiEvent event) const override;
    void OnUiEvent(UiEvent event, const UiEventData& data) override;

private:
    RectTransform& View() const;
    Vec2 Axes() const { return Vec2(horizontal, vertical); }
    // The anchored positions at which the content covers the view.
    Rect Range() const;
    void DragTo(Vec2 wanted);
    void Coast(float delta);
    void UpdateScrollbars();

    bool dragging_ = false;
    // From the pointer to the content's anchored position.
    Vec2 grip_{0};
    Vec2 lastPosition_{0};
};

} // namespace engine
