// The base of actions that carry some numbers from one value to another over time. A derived action fills `from` and
// `to` after the base's OnEnter, and reads `result` after the base's OnUpdate.
#pragma once

#include "engine/animation/ease.h"
#include "engine/graph/graph_action.h"

namespace engine {

class EaseAction : public GraphAction {
public:
    GraphVar<float> time = 1;
    GraphVar<float> delay;
    GraphVar<bool> reverse;
    Ease ease = Ease::Linear;
    GraphEvent finishEvent;
    bool realTime = false;

    void Describe(FieldList& fields) override;

protected:
    void OnEnter() override;
    void OnUpdate() override;

    Vec3 from;
    Vec3 to;
    Vec3 result;
    // The derived action decides when to finish and to send `finishEvent`.
    bool easeFinished = false;

private:
    float elapsed_ = 0;
};

} // namespace engine
