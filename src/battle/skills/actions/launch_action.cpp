/*
 * Carries out one launch as its shape lays down. Describe offers the settings that the shape calls
 * for, OnEnter clears the output and checks the numbers, and Act picks the entities, gets the
 * effect's name, draws the random offsets and launches. A point has the same index in the shape,
 * in points_ and in the points handed to the skill, so the order in the shape decides what each
 * point means.
 */
#include "battle/skills/actions/launch_action.h"

#include <set>

namespace DiroDA {
namespace {

// A field list only borrows its names.
std::string_view Kept(std::string name) {
    // A set never moves its elements and nothing is erased here, so the returned views stay valid
    // as names are added. A repeated name gives back the text stored the first time.
    static std::set<std::string> names;
    return *names.insert(std::move(name)).first;
}

} // namespace

void LaunchAction::PointSettings::Describe(FieldList& fields, const LaunchPointShape& shape) {
    // A bone named BeginPoint gets BeginPointEntrySltTag, BeginPointEntryId, BeginPointEntryBone
    // and BeginPointOffset, with bounds such as BeginPointOffsetAdjustMinX. A vector uses its name
    // unchanged.
    std::string valueName = shape.name;
    if (shape.kind != LaunchPointShape::Vector) {
        valueName += "Offset";
        fields(Kept(shape.name + "EntrySltTag"), entrySltTag)(Kept(shape.name + "EntryId"), entryId);
        fields(Kept(shape.name + "EntryBone"), entryBone);
    }
    if (shape.kind == LaunchPointShape::BoneWithDock)
        fields(Kept(shape.name + "EntryAtDock"), entryAtDock);
    fields(Kept(valueName), value);

    const std::string& adjustName = shape.adjustName.empty() ? valueName : shape.adjustName;
    for (int axis = 0; axis < (shape.adjustsZ ? 3 : 2); ++axis) {
        // The sum starts with a std::string, so the axis letter is appended as a character. Adding
        // the letter to the literal first would be pointer arithmetic.
        fields(Kept(adjustName + "AdjustMin" + "XYZ"[axis]), adjustMin[axis]);
        fields(Kept(adjustName + "AdjustMax" + "XYZ"[axis]), adjustMax[axis]);
    }
}

Vec3 LaunchAction::PointSettings::DrawValue() const {
    Vec3 drawn = value;
    // Each axis is drawn separately. A value of 2 with bounds of -0.5 and 0.5 ends up between 1.5
    // and 2.5.
    for (int axis = 0; axis < 3; ++axis)
        drawn[axis] += RandomVal(adjustMin[axis], adjustMax[axis]);
    return drawn;
}

void LaunchAction::Describe(FieldList& fields) {
    fields("SltVfxTagSource", SltVfxTagSource)(IsShot() ? "AtkEftName" : "StdEftName", eftName_);
    fields("AliveTime", AliveTime)("ScaleFactor", ScaleFactor)("SltVfxLayer", SltVfxLayer);
    if (IsTimed())
        fields("VfxMotionDurationSltTag", VfxMotionDurationSltTag)("MotionDuration", MotionDuration);
    if (shape_->path == LaunchShape::Toward)
        fields(IsShot() ? "ShootSpeed" : "MotionSpeed", speed_);
    // at() throws if a shape has more than MostPoints points, instead of running past the array.
    for (size_t i = 0; i < shape_->points.size(); ++i)
        points_.at(i).Describe(fields, shape_->points[i]);
    // Offered only for a single bone point, the one case in which Place passes it on.
    if (shape_->points.size() == 1 && shape_->points[0].kind != LaunchPointShape::Vector)
        fields("vfxOrientationAdjust", vfxOrientationAdjust);
    fields(IsShot() ? "AtkEftInstId" : "StdEftInstId", eftInstId_);
}

bool LaunchAction::HasOrientation() const {
    // The path is tested first because a Still shape may have one point only, and points[1] would
    // then be out of range.
    return shape_->path == LaunchShape::Toward && shape_->points[1].kind == LaunchPointShape::Vector;
}

// These checks only report; the skill puts defaults in the place of what is wrong.
void LaunchAction::OnEnter() {
    // Cleared first, so that the output reads 0 and not the id of an earlier launch when there is
    // no host or Act gives up.
    eftInstId_.Set(0);
    ValueIsLegal(ScaleFactor, "ScaleFactor 参数无效");
    ValueIsLegal(AliveTime, "AliveTime 参数无效");
    if (shape_->path == LaunchShape::Toward)
        ValueIsLegal(speed_, IsShot() ? "ShootSpeed 参数无效" : "MotionSpeed 参数无效");
    if (HasOrientation())
        Orientation2dIsLegal(points_[1].value.Get(),
                             IsShot() ? "ShootOrientation 参数无效" : "MotionOrientation 参数无效");
    // Must be set before the base OnEnter below, which calls Act and through it Launch, where the
    // time is read.
    if (IsTimed())
        motionTime_ = AcquireVfxMotionTime(VfxMotionDurationSltTag, AliveTime, MotionDuration);
    SkillLogicActionBase::OnEnter();
}

void LaunchAction::Act(SkillOperationContext& host) {
    Points points;
    if (!PickEntities(host, points))
        return;

    EffectRequest request{.Use = shape_->use, .AliveTime = AliveTime, .ScaleFactor = ScaleFactor, .Layer = SltVfxLayer};
    request.Name = host.AcquireVfxTag(SltVfxTagSource, eftName_, request.Category());
    const char* movedTitle = IsShot() ? "AtkEft 名称无效" : "StdEft 名称无效";
    if (!ValueIsLegal(request.Name, shape_->use == EffectUse::Placed ? "Eft 名称无效" : movedTitle))
        return;

    // Drawn only after the entities and the name have passed, so an abandoned launch uses up no
    // random numbers.
    for (size_t i = 0; i < shape_->points.size(); ++i)
        points[i].Value = points_[i].DrawValue();
    // Checked again because the offset can cancel the direction: an x of 1 with an offset of -1
    // and a y of 0 leaves nothing. The launch goes on after the error line.
    if (HasOrientation()) {
        Orientation2dIsLegal(points[1].Value,
                             IsShot() ? "Adjust shootOrientationVal 参数无效" : "Adjust MotionOrientationVal 参数无效");
    }
    eftInstId_.Set(Launch(host, request, points));
}

bool LaunchAction::PickEntities(const SkillOperationContext& host, Points& points) const {
    for (size_t i = 0; i < shape_->points.size(); ++i) {
        if (shape_->points[i].kind == LaunchPointShape::Vector)
            continue;
        const PointSettings& settings = points_[i];
        // A plain Bone offers no dock setting, so its entryAtDock stays eBlank here.
        const int entryId = host.AcquireSltEntryInstId(settings.entrySltTag, settings.entryId, settings.entryAtDock);
        if (!EntryIdIsLegal(entryId, shape_->points[i].errorAffix))
            return false;
        // Not 0 once the check has passed. Place relies on this to tell a bone from a vector.
        points[i].EntryId = entryId;
        points[i].Bone = settings.entryBone;
    }
    return true;
}

int LaunchAction::Launch(SkillOperationContext& host, const EffectRequest& request, const Points& points) const {
    switch (shape_->path) {
    case LaunchShape::Line:
        return host.TryLaunchEftAlongLine(request, motionTime_, points[0], points[1]);
    case LaunchShape::Bezier:
        // The order is begin, two control points, end. The control points are always vectors, so
        // only their values are passed.
        return host.TryLaunchEftAlongBezier(request, motionTime_, points[0], points[1].Value, points[2].Value,
                                            points[3]);
    case LaunchShape::Toward:
        return host.TryLaunchEftToward(request, speed_, points[0], points[1]);
    default:
        return Place(host, request, points);
    }
}

int LaunchAction::Place(SkillOperationContext& host, const EffectRequest& request, const Points& points) const {
    // A second point is the one to look at. Together with the entity of the first point this picks
    // one of four calls.
    const bool looks = shape_->points.size() > 1;
    if (points[0].EntryId) {
        return looks ? host.TryPlayStdEffectAtFromEntrySpecBonePosLookToSpecBonePos(request, points[0], points[1])
                     : host.TryPlayStdEffectAtTgtEntrySpecBonePos(request, points[0], vfxOrientationAdjust);
    }
    return looks ? host.PlayStdEffectAtPositionAlsoLookAt(request, points[0].Value, points[1].Value)
                 : host.PlayStdEffectAtPosition(request, points[0].Value);
}

} // namespace DiroDA
