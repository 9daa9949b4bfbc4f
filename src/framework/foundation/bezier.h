// Points, tangents and lengths of Bezier curves, along which the battle's shots and effects fly.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace DiroDA::Bezier {

// `t` is not clamped.
Vec3 BezierPoint(float t, Vec3 p0, Vec3 p1);
Vec3 BezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3);
// A unit vector, or zero where the curve stands still.
Vec3 BezierTangent(float t, Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3);
// Measured over that many straight pieces; 0 for fewer than two.
float BezierLength(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, int pointCount);

} // namespace DiroDA::Bezier
