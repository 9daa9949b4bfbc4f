/*
 * Scrolls by changing the content's anchored position. Drags, the wheel and the scrollbars set it
 * directly, while OnLateFrame measures the speed of a drag and lets Coast carry it on after
 * release. Range gives the limits that these paths share. The late frame also brings the
 * scrollbars up to date and reports movement, whatever caused it.
 */
#include "engine/ui/controls/scroll_rect.h"

#include "engine/core/time.h"
#include "engine/ui/layout.h"

namespace engine {
namespace {

// How much of a pull past the end the content follows at first.
constexpr float Rubber = 0.55f;
// How quickly the speed of a fling follows the pointer's, per second.
constexpr float FlingResponse = 20;
// Slower flings stop outright, since decay alone would not bring them to 0.
constexpr float RestSpeed = 4;
constexpr float RestDistance = 0.25f;

Vec2 Within(Vec2 point, const Rect& range) {
    return glm::clamp(point, range.min, range.max);
}

} // namespace

RectTransform& ScrollRect::View() const {
    return viewport ? *viewport : RectOf(*this);
}

// The anchored positions at which the content still covers the view, in the space of the content's
// parent. For a view from 0 to 100 and content 300 wide with pivot and anchor at 0, they run from
// -200 to 0.
Rect ScrollRect::Range() const {
    const Transform& parent = Require(content->Parent());
    const auto corners = View().WorldCorners();
    const Rect view{parent.InverseTransformPoint(corners[0]), parent.InverseTransformPoint(corners[2])};
    // Content smaller than the view is held where its pivot says.
    const Vec2 size = glm::max(content->Size() * Vec2(content->LocalScale()), view.Size());
    // What is left after taking off the anchored position is the anchor point.
    const Vec2 anchor = Vec2(content->LocalPosition()) - content->AnchoredPosition();
    const Vec2 highest = view.min + size * content->Pivot() - anchor;
    return {highest - (size - view.Size()), highest};
}

Vec2 ScrollRect::NormalizedPosition() const {
    const Rect range = Range();
    const Vec2 travelled = range.max - content->AnchoredPosition();
    // 0 is the left or bottom end and 1 the right or top: in a range from -200 to 0, position -50
    // gives 0.25. With no room to move it reports left and top.
    return {range.Width() > 0 ? travelled.x / range.Width() : 0, range.Height() > 0 ? travelled.y / range.Height() : 1};
}

void ScrollRect::SetNormalizedPosition(Vec2 position) {
    // The range depends on the content's size, which pending layout may still change.
    UpdateLayout();
    const Rect range = Range();
    // Axes holds 0 for a direction that may not scroll, so the mix keeps the old value there.
    content->SetAnchoredPosition(glm::mix(content->AnchoredPosition(), range.max - range.Size() * position, Axes()));
    StopMovement();
}

void ScrollRect::Describe(FieldList& fields) {
    fields("content", content)("viewport", viewport)("horizontal", horizontal)("vertical", vertical);
    fields("movementType", movementType)("elasticity", elasticity)("inertia", inertia);
    fields("decelerationRate", decelerationRate)("scrollSensitivity", scrollSensitivity);
    fields("horizontalScrollbar", horizontalScrollbar)("verticalScrollbar", verticalScrollbar);
}

void ScrollRect::OnCreate() {
    for (const int axis : {0, 1}) {
        const Ref<Scrollbar> bar = axis == 0 ? horizontalScrollbar : verticalScrollbar;
        if (!bar)
            continue;
        bar->onValueChanged.Add([self = Ref<ScrollRect>(this), axis](float value) {
            // Reads both axes first, so that moving one bar leaves the other direction where it
            // was.
            Vec2 position = self->NormalizedPosition();
            position[axis] = value;
            self->SetNormalizedPosition(position);
        });
    }
}

void ScrollRect::OnDisable() {
    // Drag events are ignored until the next BeginDrag, so an interrupted drag does not resume on
    // enabling.
    dragging_ = false;
    StopMovement();
}

bool ScrollRect::Handles(UiEvent event) const {
    using enum UiEvent;
    return content && (event == InitializePotentialDrag || event == BeginDrag || event == Drag || event == EndDrag ||
                       event == Scroll);
}

void ScrollRect::OnUiEvent(UiEvent event, const UiEventData& data) {
    const auto inContentSpace = [&](Vec2 point) { return Vec2(content->Parent()->InverseTransformPoint({point, 0})); };
    if (event == UiEvent::InitializePotentialDrag) {
        // A press catches content that is still coasting.
        StopMovement();
    } else if (event == UiEvent::BeginDrag) {
        dragging_ = true;
        // Measured from where the pointer was before this movement, so the distance that began the
        // drag is not lost.
        grip_ = content->AnchoredPosition() - inContentSpace(data.position - data.delta);
    } else if (event == UiEvent::Drag && dragging_) {
        DragTo(inContentSpace(data.position) + grip_);
    } else if (event == UiEvent::EndDrag) {
        dragging_ = false;
    } else if (event == UiEvent::Scroll) {
        // A plain wheel also moves a list that only goes sideways.
        const Vec2 push = vertical ? -data.scroll : Vec2(data.scroll.y - data.scroll.x, 0);
        Vec2 wanted = content->AnchoredPosition() + push * scrollSensitivity;
        // The wheel stops at the ends even when the movement is elastic.
        if (movementType != Movement::Unrestricted)
            wanted = Within(wanted, Range());
        content->SetAnchoredPosition(glm::mix(content->AnchoredPosition(), wanted, Axes()));
        StopMovement();
    }
}

void ScrollRect::DragTo(Vec2 wanted) {
    const Vec2 inside = movementType == Movement::Unrestricted ? wanted : Within(wanted, Range());
    const Vec2 pull = movementType == Movement::Elastic ? (wanted - inside) * Rubber : Vec2(0);
    // The further the pull, the less the content follows, and the stretch stays below the view's
    // size. In a view of 200, pulling 100 past the end gives 55 / 1.275, about 43.
    const Vec2 stretch = pull / (1.0f + glm::abs(pull) / glm::max(View().Size(), Vec2(1)));
    content->SetAnchoredPosition(glm::mix(content->AnchoredPosition(), inside + stretch, Axes()));
}

void ScrollRect::Coast(float delta) {
    const Rect range = Range();
    Vec2 position = content->AnchoredPosition();
    for (const int axis : {0, 1}) {
        float& speed = velocity[axis];
        if (Axes()[axis] == 0) {
            speed = 0;
            continue;
        }
        const float inside = Within(position, range)[axis];
        if (movementType == Movement::Elastic && position[axis] != inside) {
            // A critically damped spring, solved exactly so that a long frame cannot make it swing.
            const float rate = 2 / std::max(elasticity, 1e-4f);
            const float beyond = position[axis] - inside;
            // With elasticity 0.1 the rate is 20. From 10 beyond at rest, 0.05 s gives push 10 and
            // decay 0.368, which leaves 7.4 beyond and a speed of -74.
            const float push = (speed + rate * beyond) * delta;
            const float decay = std::exp(-rate * delta);
            const float left = (beyond + push) * decay;
            // The spring only approaches the end, so without this snap it would go on reporting
            // tiny movements.
            const bool settled = std::abs(left) < RestDistance;
            speed = settled ? 0 : (speed - rate * push) * decay;
            position[axis] = settled ? inside : inside + left;
            continue;
        }
        // The rate is the share of speed kept after one second, whatever the frame rate: 0.25
        // leaves half after 0.5 s.
        speed = inertia && std::abs(speed) > RestSpeed ? speed * std::pow(decelerationRate, delta) : 0;
        position[axis] += speed * delta;
        // Elastic content may run past the end here; the spring above takes over in the next
        // frame.
        if (movementType == Movement::Clamped && position[axis] != Within(position, range)[axis]) {
            position[axis] = Within(position, range)[axis];
            speed = 0;
        }
    }
    content->SetAnchoredPosition(position);
}

void ScrollRect::UpdateScrollbars() {
    for (const int axis : {0, 1}) {
        if (const Ref<Scrollbar> bar = axis == 0 ? horizontalScrollbar : verticalScrollbar) {
            bar->SetHandleSize(View().Size()[axis] / std::max(content->Size()[axis], 1.0f));
            // Silent, because the bar's handler would call SetNormalizedPosition and stop the
            // fling.
            bar->SetValue(NormalizedPosition()[axis], false);
        }
    }
}

void ScrollRect::OnLateFrame() {
    // Unscaled, so scrolling does not slow down with game time.
    const float delta = Time::UnscaledDelta();
    if (!content || delta <= 0)
        return;
    if (dragging_) {
        const Vec2 speed = (content->AnchoredPosition() - lastPosition_) / delta;
        // Moves part of the way to the latest speed, 0.4 of it in a frame of 0.02 s, so one uneven
        // frame does not decide the fling. Holding still before release lets the speed fade.
        velocity = glm::mix(velocity, speed, std::min(FlingResponse * delta, 1.0f));
    } else {
        Coast(delta);
    }
    UpdateScrollbars();
    // Runs while coasting too, so the first frame of a drag measures from the previous frame's
    // position.
    if (std::exchange(lastPosition_, content->AnchoredPosition()) != content->AnchoredPosition())
        onValueChanged.Invoke(NormalizedPosition());
}

} // namespace engine
