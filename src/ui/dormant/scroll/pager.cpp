/*
 * Eases a scroll rect's vertical position towards a target a little each frame, and lets drags
 * move that target. The start of a drag stops the glide; its end picks a page, sets the target and
 * resumes gliding. Arrival ends the glide and, with more than one page, reports the page.
 */
#include "ui/dormant/scroll/pager.h"

namespace DiroDA {

using engine::UiEvent;

void ScrollViewControl::Describe(FieldList& fields) {
    fields("pageCount", pageCount)("smooting", smooting)("sensitivity", sensitivity);
}

void ScrollViewControl::MovedEnd() {
    if (const auto report = onMoveEnd; report && pageCount > 1)
        report(index);
}

void ScrollViewControl::OnFrame() {
    constexpr float Arrived = 0.0001f;
    if (!gliding_)
        return;
    Vec2 position = Scroll().NormalizedPosition();
    if (std::abs(position.y - m_targetPos) < Arrived) {
        gliding_ = false;
        MovedEnd();
        return;
    }
    position.y = std::lerp(position.y, m_targetPos, engine::Clamp01(Time::Delta() * smooting));
    Scroll().SetNormalizedPosition(position);
}

// A drag that hiding cuts short changes no page.
void ScrollViewControl::OnDisable() {
    if (std::exchange(dragging_, false))
        gliding_ = true;
}

bool ScrollViewControl::Handles(UiEvent event) const {
    return event == UiEvent::BeginDrag || event == UiEvent::EndDrag;
}

void ScrollViewControl::OnUiEvent(UiEvent event, const engine::UiEventData&) {
    const float position = Scroll().NormalizedPosition().y;
    dragging_ = event == UiEvent::BeginDrag;
    gliding_ = !dragging_;
    if (dragging_) {
        beginDragPos = position;
    } else if (pageCount > 1) {
        // With five pages and the default sensitivity, a drag from 0.25 to 0.3 aims at 0.45: 0.45
        // * 4 - 0.5 is 1.3, which rounds up to page 2 and a target of 0.5.
        const float aim = position + (position > beginDragPos ? sensitivity : -sensitivity);
        const auto steps = static_cast<float>(pageCount - 1);
        index = std::clamp(SaturatingCast<int>(std::ceil(aim * steps - 0.5f)), 0, pageCount - 1);
        m_targetPos = static_cast<float>(index) / steps;
        Scroll().StopMovement();
    }
}

} // namespace DiroDA
