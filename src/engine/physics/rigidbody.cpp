/*
 * Adds velocity times frame time to the position and leaves z alone: (4, 0) over 0.5 seconds adds
 * 2 to x.
 */
#include "engine/physics/rigidbody.h"

#include "engine/core/time.h"
#include "engine/scene/transform.h"

namespace engine {

void Rigidbody2D::Describe(FieldList& fields) {
    fields("simulated", simulated)("velocity", velocity);
}

void Rigidbody2D::OnFrame() {
    if (simulated && velocity != Vec2(0))
        GetTransform().SetPosition(GetTransform().Position() + Vec3(velocity * Time::Delta(), 0));
}

} // namespace engine
