// Assorted helpers: hierarchy paths for log lines, distance tests without square roots, points on curves and circles,
// and short display names.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace engine {
class Collider2D;
class GraphAction;
} // namespace engine

namespace DiroDA::CommonAux {

// "Root -> Child -> Grandchild"; empty for an absent one.
inline std::string GetNodePath(Ref<SceneObject> node) {
    return node ? node->Path(" -> ") : "";
}
inline std::string GetComponentPath(Ref<Component> node) {
    return node ? GetNodePath(node->Owner()) : "";
}
inline std::string PATH(Ref<SceneObject> node) {
    return GetNodePath(node);
}
inline std::string PATH(Ref<Component> node) {
    return GetComponentPath(node);
}

// The unit vector, or zero for a vector too short to have a direction.
inline Vec3 DirectionOrZero(Vec3 vector) {
    constexpr float Shortest = 1e-5f;
    const float length = glm::length(vector);
    return length > Shortest ? vector / length : Vec3(0);
}

inline void TryPauseGameInEditor(bool = true) {}

// How the distance between two points compares with a threshold. Every distance is greater than a negative one.
enum class DistanceCompareResult { Greater, Equal, Less };
DistanceCompareResult ComparePositionDistance(Vec3 from, Vec3 to, float distance);
DistanceCompareResult ComparePositionDistance(Vec2 from, Vec2 to, float distance);
DistanceCompareResult ComparePositionDistanceXZ(Vec3 from, Vec3 to, float distance);

#define NIVO_DISTANCE_TEST(Name, Relation, Result)                                                                     \
    template <class Vector>                                                                                            \
    bool Name(Vector from, Vector to, float distance) {                                                                \
        return ComparePositionDistance(from, to, distance) Relation DistanceCompareResult::Result;                     \
    }                                                                                                                  \
    inline bool Name##XZ(Vec3 from, Vec3 to, float distance) {                                                         \
        return ComparePositionDistanceXZ(from, to, distance) Relation DistanceCompareResult::Result;                   \
    }
NIVO_DISTANCE_TEST(PositionDistanceIsGreater, ==, Greater)
NIVO_DISTANCE_TEST(PositionDistanceIsEqual, ==, Equal)
NIVO_DISTANCE_TEST(PositionDistanceIsLess, ==, Less)
NIVO_DISTANCE_TEST(PositionDistanceIsGreaterEqual, !=, Less)
NIVO_DISTANCE_TEST(PositionDistanceIsLessEqual, !=, Greater)
#undef NIVO_DISTANCE_TEST

// Mind the order: the second anchor comes before the second control point.
Vec3 GetBezierPoint3D(Vec3 anchor1, Vec3 control1, Vec3 anchor2, Vec3 control2, float t);
void GetBezierPoint3D(Vec3 anchor1, Vec3 control1, Vec3 anchor2, Vec3 control2, float t, Vec3& point);
// From anchor to anchor in steps of about `stepLength`; empty when the anchors are very close.
std::vector<Vec3> CalcBezierPath(Vec3 anchor1, Vec3 control1, Vec3 anchor2, Vec3 control2, float stepLength);

// Tests only the one point of the horizontal circle's rim that is nearest to the centre of the collider's box.
bool ColliderTouched2DCircle(Vec3 center, float radius, Ref<engine::Collider2D> collider);

// In the horizontal plane, with 0 degrees along +z and 90 along +x.
Vec3 GetPositionOnCircle(Vec3 center, float radius, float angle);
// A whole distance below the radius; a negative angle is drawn at random too.
Vec3 GetRandomPositionInCircle(Vec3 center, float radius, float angle);

// The full type name, less the engine's namespace.
std::string GetComponentMainName(Ref<Component> component);
// The same for a graph action, between asterisks.
std::string GetActionName(const engine::GraphAction& action);

} // namespace DiroDA::CommonAux
