/*
 * Compares distances, samples curves, tests and places points on circles, and shortens type names.
 * The flat distance tests reduce to the 3D one, the curve helpers to BezierPoint and the random
 * position to GetPositionOnCircle, so tolerance, point order and angle convention are each settled
 * in one place.
 */
#include "framework/foundation/helpers/common_aux.h"

#include "engine/core/random.h"
#include "engine/graph/graph_action.h"
#include "engine/physics/collider.h"
#include "framework/foundation/bezier.h"

namespace DiroDA::CommonAux {
namespace {

std::string WithoutEnginePrefix(const std::type_info& type) {
    constexpr std::string_view Prefix = "engine.";
    const std::string& name = FullTypeName(type);
    return name.starts_with(Prefix) ? name.substr(Prefix.size()) : name;
}

} // namespace

DistanceCompareResult ComparePositionDistance(Vec3 from, Vec3 to, float distance) {
    // Squaring would lose the sign: a threshold of -2 would become 4 and make a point 1 away look
    // nearer.
    if (distance < 0)
        return DistanceCompareResult::Greater;
    const float squared = glm::dot(to - from, to - from);
    // Tested before the order, so near-equal values count as Equal. The tolerance applies to the
    // squares, not to the distances.
    if (engine::Approximately(squared, distance * distance))
        return DistanceCompareResult::Equal;
    return squared < distance * distance ? DistanceCompareResult::Less : DistanceCompareResult::Greater;
}

DistanceCompareResult ComparePositionDistance(Vec2 from, Vec2 to, float distance) {
    return ComparePositionDistance(Vec3(from, 0), Vec3(to, 0), distance);
}

DistanceCompareResult ComparePositionDistanceXZ(Vec3 from, Vec3 to, float distance) {
    return ComparePositionDistance(Vec2(from.x, from.z), Vec2(to.x, to.z), distance);
}

Vec3 GetBezierPoint3D(Vec3 anchor1, Vec3 control1, Vec3 anchor2, Vec3 control2, float t) {
    // BezierPoint wants the points in the order of the curve, so the second anchor moves to the
    // end.
    return Bezier::BezierPoint(t, anchor1, control1, control2, anchor2);
}

void GetBezierPoint3D(Vec3 anchor1, Vec3 control1, Vec3 anchor2, Vec3 control2, float t, Vec3& point) {
    point = GetBezierPoint3D(anchor1, control1, anchor2, control2, t);
}

std::vector<Vec3> CalcBezierPath(Vec3 anchor1, Vec3 control1, Vec3 anchor2, Vec3 control2, float stepLength) {
    constexpr float ShortestPath = 0.2f;
    constexpr float ShortestStep = 0.05f;
    const float distance = glm::distance(anchor1, anchor2);
    if (distance <= ShortestPath)
        return {};
    // The distance is above 0.2 here, so the upper bound exceeds 0.1 and the clamp's limits stay
    // in order.
    const float step = std::clamp(stepLength, ShortestStep, distance / 2);
    // Based on the straight distance, so a strongly bent curve gets wider gaps. Anchors 1 apart
    // with a step of 0.3 give 3 pieces and 4 points, both anchors included.
    const int count = std::max(SaturatingCast<int>(distance / step), 2);
    std::vector<Vec3> path;
    // The 64-bit counter can pass even the largest int count, which the inclusive comparison needs
    // to end.
    for (std::int64_t i = 0; i <= count; ++i)
        path.push_back(GetBezierPoint3D(anchor1, control1, anchor2, control2, static_cast<float>(i) / count));
    return path;
}

bool ColliderTouched2DCircle(Vec3 center, float radius, Ref<engine::Collider2D> collider) {
    if (radius <= 0 || !collider)
        return false;
    // Colliders are flat, so the box is only as deep as rounding needs.
    constexpr float HalfDepth = 1e-4f;
    const engine::Rect box = collider->WorldBounds();
    const float boxZ = collider->GetTransform().Position().z;
    // Goes one radius from the centre towards the box, ignoring height. If the two centres
    // coincide there is no direction, and the circle's own centre is tested.
    const Vec3 rim = center + DirectionOrZero({box.Center().x - center.x, 0, boxZ - center.z}) * radius;
    return rim.x >= box.min.x && rim.x <= box.max.x && std::abs(rim.z - boxZ) <= HalfDepth;
}

Vec3 GetPositionOnCircle(Vec3 center, float radius, float angle) {
    const double radians = glm::radians(double{angle});
    return center + radius * Vec3(std::sin(radians), 0, std::cos(radians));
}

Vec3 GetRandomPositionInCircle(Vec3 center, float radius, float angle) {
    engine::Random& random = engine::Random::Shared();
    if (angle < 0)
        angle = static_cast<float>(random.Range(0, 361));
    // Drawn along the radius rather than over the area, so positions crowd towards the centre.
    return GetPositionOnCircle(center, static_cast<float>(random.Range(0, SaturatingCast<int>(radius))), angle);
}

std::string GetComponentMainName(Ref<Component> component) {
    return component ? WithoutEnginePrefix(component->Type().info) : "*UNKOWN*";
}

std::string GetActionName(const engine::GraphAction& action) {
    // For a polymorphic class typeid looks through the reference, so a derived action shows its
    // own name.
    return "*" + WithoutEnginePrefix(typeid(action)) + "*";
}

} // namespace DiroDA::CommonAux
