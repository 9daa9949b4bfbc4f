// Finds the colliders that began to overlap and tells their listeners. Each collider is swept from where the last step
// saw it, so a fast shot cannot pass through a hit box. Only layers that Layers::Collide pairs meet.
//
// This runs once a frame, after OnFrame, while time is passing. Overlaps are reported earliest first, after all have
// been found; one whose collider a listener has meanwhile disabled or moved to another layer is left out.
#pragma once

#include "engine/scene/ref.h"

namespace engine {

class Collider2D;

namespace Physics {

// Called by colliders.
void Add(Ref<Collider2D> collider);
void Remove(const Collider2D& collider);

} // namespace Physics
} // namespace engine
