// Moves its object at a constant velocity in scaled time, without gravity, drag or bounce. Colliders do not need one.
#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/component.h"

namespace engine {

class Rigidbody2D : public Component {
public:
    // The body moves only while this is set.
    bool simulated = true;
    Vec2 velocity;

    void Describe(FieldList& fields) override;
    void OnFrame() override;
};

} // namespace engine
