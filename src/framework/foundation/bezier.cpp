/*
 * Evaluates straight and cubic curves from their weighted control points, with the tangent taken
 * from the cubic's derivative and the length from sampled points.
 */
#include "framework/foundation/bezier.h"

#include "framework/foundation/helpers/common_aux.h"

namespace DiroDA::Bezier {

Vec3 BezierPoint(float t, Vec3 p0, Vec3 p1) {
    return (1 - t) * p0 + t * p1;
}

Vec3 BezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3) {
    const float u = 1 - t;
    return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
}

Vec3 BezierTangent(float t, Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3) {
    const float u = 1 - t;
    return CommonAux::DirectionOrZero(3 * u * u * (p1 - p0) + 6 * u * t * (p2 - p1) + 3 * t * t * (p3 - p2));
}

float BezierLength(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, int pointCount) {
    if (pointCount < 2)
        return 0;
    float length = 0;
    Vec3 last = p0;
    for (int i = 0; i < pointCount; ++i) {
        // Starts at i + 1 because p0 is already in `last`; the final piece then ends exactly at
        // time 1.
        const Vec3 next = BezierPoint(static_cast<float>(i + 1) / pointCount, p0, p1, p2, p3);
        length += glm::distance(std::exchange(last, next), next);
    }
    return length;
}

} // namespace DiroDA::Bezier
