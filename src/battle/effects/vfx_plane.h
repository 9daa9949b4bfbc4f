// Effects move and turn in the plane of the picture, so their points are compared and aimed at by x and y alone.
#pragma once

#include "framework/foundation/helpers/engine_extend.h"

namespace DiroDA::VfxPlane {

inline bool IsSamePlace(Vec2 a, Vec2 b) {
    return engine::Approximately(a.x, b.x) && engine::Approximately(a.y, b.y);
}

inline bool IsZero(Vec2 vector) {
    return IsSamePlace(vector, Vec2(0));
}

// Points the up axis at the target, unless the transform is already there.
inline void TurnToward(Ref<Transform> transform, Vec2 target) {
    const Vec3 position = transform->Position();
    if (!IsSamePlace(position, target))
        EngineExtend::LookAt2D(transform, Vec3(target, position.z));
}

} // namespace DiroDA::VfxPlane
