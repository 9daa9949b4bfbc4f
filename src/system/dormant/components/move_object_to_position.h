// A graph action that eases its target to a world position, and ends one update after it has arrived.
#pragma once

#include "engine/dormant/ease_action.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class MoveObjectToPosition : public engine::EaseAction {
public:
    void Describe(FieldList& fields) override;

private:
    void OnEnter() override;
    void OnUpdate() override;
    Transform& Target() const;

    // The graph's owner when not given.
    engine::GraphVar<Ref<SceneObject>> objectToMove;
    engine::GraphVar<Vec3> destination;
    bool finishInNextStep = false;
};

} // namespace DiroDA
