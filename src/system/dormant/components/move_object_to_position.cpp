/*
 * Eases a target between its position on entry and a destination, leaving the timing and the eased
 * value to EaseAction.
 */
#include "system/dormant/components/move_object_to_position.h"

namespace DiroDA {

void MoveObjectToPosition::Describe(FieldList& fields) {
    EaseAction::Describe(fields);
    fields("objectToMove", objectToMove)("destination", destination);
}

Transform& MoveObjectToPosition::Target() const {
    return (objectToMove.Get().IsSet() ? objectToMove.Get() : Owner())->GetTransform();
}

void MoveObjectToPosition::OnEnter() {
    EaseAction::OnEnter();
    result = from = Target().Position();
    to = destination;
    finishInNextStep = false;
}

void MoveObjectToPosition::OnUpdate() {
    EaseAction::OnUpdate();
    Target().SetPosition(!easeFinished ? result : reverse ? from : to);
    // The exchange yields the flag of the previous update, so the end point is set once before
    // Finish and the event follow.
    if (std::exchange(finishInNextStep, easeFinished)) {
        Finish();
        SendEvent(finishEvent);
    }
}

} // namespace DiroDA
