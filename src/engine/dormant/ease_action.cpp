/*
 * Turns the time since OnEnter into an eased blend of `from` and `to`, which the derived action
 * reads as `result`.
 */
#include "engine/dormant/ease_action.h"

#include "engine/core/time.h"

namespace engine {

void EaseAction::Describe(FieldList& fields) {
    fields("time", time)("delay", delay)("reverse", reverse)("ease", ease);
    fields("finishEvent", finishEvent)("realTime", realTime);
}

void EaseAction::OnEnter() {
    elapsed_ = 0;
    easeFinished = false;
}

void EaseAction::OnUpdate() {
    elapsed_ += realTime ? Time::UnscaledDelta() : Time::Delta();
    const float running = elapsed_ - delay;
    // Tested before the division below, so a time of 0 is never a divisor.
    easeFinished = running >= time;
    const float progress = easeFinished ? 1 : running <= 0 ? 0 : running / time;
    result = glm::mix(from, to, ApplyEase(ease, reverse ? 1 - progress : progress));
}

} // namespace engine
