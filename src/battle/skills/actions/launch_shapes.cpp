/*
 * Lists the shapes of the launch actions and registers each under its action name. The three Add
 * functions for shots, moved and placed effects build names from a stem and a suffix, and Add
 * wraps each shape in a factory for LaunchAction. Point names become setting names and point order
 * is what LaunchAction goes by, so both are part of how graphs and code fit together.
 */
#include "battle/skills/actions/launch_action.h"
#include "battle/skills/actions/skill_actions.h"

namespace DiroDA {
namespace {

using Point = LaunchPointShape;

// A moving effect comes in three forms: between two vectors, from a bone, and from a bone to a bone.
constexpr const char* FromBone = "FromEntrySpecBonePos";
// Appended to the plain name, so SkillTryShootAtkEft with AlongLine and this suffix gives
// SkillTryShootAtkEftAlongLineFromEntryBonePosToEntryBonePos.
constexpr const char* BoneToBone = "FromEntryBonePosToEntryBonePos";

Point Vector(const char* name, const char* adjustName = "") {
    return {.kind = Point::Vector, .name = name, .adjustName = adjustName};
}

Point Bone(const char* name, const char* errorAffix = "") {
    return {.kind = Point::Bone, .name = name, .errorAffix = errorAffix};
}

void Add(const std::string& name, EffectUse use, LaunchShape::Path path, std::vector<Point> points) {
    const auto shape = std::make_shared<const LaunchShape>(LaunchShape{use, path, std::move(points)});
    // The factory holds the shape by shared pointer, so it outlives this call and the actions made
    // under one name share a single constant shape.
    engine::GraphActions::Register(name, [shape] { return std::make_unique<LaunchAction>(shape); });
}

// Adds six actions for a stem: three along a line and three along a curve.
void AddTimedMotions(const std::string& stem, EffectUse use) {
    const std::string line = stem + "AlongLine";
    Add(line, use, LaunchShape::Line, {Vector("Begin"), Vector("End")});
    Add(line + FromBone, use, LaunchShape::Line, {Bone("BeginPoint"), Vector("End")});
    Add(line + BoneToBone, use, LaunchShape::Line, {Bone("BeginPoint"), Bone("EndPoint")});

    const std::string curve = stem + "AlongBezier";
    // The value is set as BeginCtlRelativeToBegin, while its bounds drop the ending and read
    // BeginCtlAdjustMinX and so on.
    const Point beginCtl = Vector("BeginCtlRelativeToBegin", "BeginCtl");
    const Point endCtl = Vector("EndCtlRelativeToEnd", "EndCtl");
    // LaunchAction reads the curve's points by index, so the control points must stay at 1 and 2
    // and the end at 3.
    Add(curve, use, LaunchShape::Bezier, {Vector("Begin"), beginCtl, endCtl, Vector("End")});
    Add(curve + FromBone, use, LaunchShape::Bezier, {Bone("BeginPoint"), beginCtl, endCtl, Vector("End")});
    Add(curve + BoneToBone, use, LaunchShape::Bezier, {Bone("BeginPoint"), beginCtl, endCtl, Bone("EndPoint")});
}

void AddShots() {
    constexpr auto use = EffectUse::Shot;
    AddTimedMotions("SkillTryShootAtkEft", use);
    const std::string toward = "SkillTryShootAtkEftToward";
    Add(toward, use, LaunchShape::Toward, {Vector("ShootLocation"), Vector("ShootOrientation")});
    Add(toward + FromBone, use, LaunchShape::Toward, {Bone("ShootLocation"), Vector("ShootOrientation")});
    // The second point is a bone here, so HasOrientation is false and the direction checks are
    // skipped.
    Add(toward + BoneToBone, use, LaunchShape::Toward,
        {Bone("ShootLocation", "ShootLocationEntryId"), Bone("AimPoint", "AimLocationEntryId")});
}

void AddMovedEffects() {
    constexpr auto use = EffectUse::Moved;
    AddTimedMotions("SkillTryMotionStdEft", use);
    const std::string toward = "SkillTryMotionStdEftToward";
    // Both points have bounds whose names differ from the value's: BeginLocation goes with
    // MotionLocationAdjustMinX, and motionOrientation with MotionOrientationAdjustMinX.
    Add(toward, use, LaunchShape::Toward,
        {Vector("BeginLocation", "MotionLocation"), Vector("motionOrientation", "MotionOrientation")});
    Add(toward + FromBone, use, LaunchShape::Toward, {Bone("BeginLocation"), Vector("MotionOrientation")});
    Add(toward + BoneToBone, use, LaunchShape::Toward,
        {Bone("BeginLocation", "MotionLocationEntryId"), Bone("TowardPoint", "AimLocationEntryId")});
}

void AddPlacedEffects() {
    constexpr auto use = EffectUse::Placed;
    Add("SkillPlayStdEffectAtPosition", use, LaunchShape::Still, {Vector("Location")});
    Add("SkillPlayStdEffectAtPositionAlsoLookAt", use, LaunchShape::Still, {Vector("Location"), Vector("LookAt")});
    // The only shape with bounds for Z as well. Its single bone point also brings in the
    // vfxOrientationAdjust setting.
    Add("SkillTryPlayStdEffectAtTgtEntrySpecBonePosition", use, LaunchShape::Still,
        {{.kind = Point::BoneWithDock, .name = "Location", .adjustsZ = true}});
    Add("SkillTryPlayStdEffectAtFromEntrySpecBonePosLookToSpecBonePos", use, LaunchShape::Still,
        {{.kind = Point::BoneWithDock, .name = "Location"}, {.kind = Point::BoneWithDock, .name = "LookAt"}});
}

} // namespace

void RegisterLaunchActions() {
    // Nine shots, nine moved effects and four placed ones.
    AddShots();
    AddMovedEffects();
    AddPlacedEffects();
}

} // namespace DiroDA
