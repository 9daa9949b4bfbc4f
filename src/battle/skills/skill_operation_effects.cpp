// A skill's effects that start at a bone or move.
#include "battle/skills/skill_operation_context.h"

#include "battle/avatar/avatar_repo.h"
#include "battle/avatar/entity_avatar.h"
#include "battle/effects/vfx_go_inst_depot.h"
#include "battle/effects/vfx_plane.h"
#include "battle/skills/effect_point.h"
#include "engine/core/text.h"
#include "framework/foundation/helpers/common_aux.h"

namespace DiroDA {
namespace {

// How far ahead of a straight shot lies the point that it is turned to.
constexpr float LookAhead = 10;

// Only x and y count, and z becomes 0: (3, 4) gives (0.6, 0.8, 0). A zero vector has no direction,
// so a shot whose two ends coincide flies along +x.
Vec3 ShotDirection(Vec2 orientation) {
    return VfxPlane::IsZero(orientation) ? Vec3(1, 0, 0) : CommonAux::DirectionOrZero(Vec3(orientation, 0));
}

} // namespace

// A point without an entity passes its value through unchanged, be it a position or a direction.
// With an entity, the value goes into the query for the bone's world position.
std::optional<Vec3> SkillOperationContext::Resolve(const EffectPoint& point) const {
    if (!point.EntryId)
        return point.Value;
    // The caster's avatar comes from the context itself and any other from the repository. If
    // there is none, the empty result makes the launching methods return 0.
    const auto avatar = *point.EntryId == HostEntityId()
                            ? HostEntityAvatar()
                            : EntityAvatarWidgetInstRepo::ObtainEntityAvatarInst(*point.EntryId);
    if (!avatar)
        return {};
    return avatar->QuerySpecBoneWorldPos(point.Bone, true, point.Value, false);
}

int SkillOperationContext::TryLaunchEftAlongLine(const EffectRequest& request, float motionDuration,
                                                 const EffectPoint& begin, const EffectPoint& end) {
    const auto from = Resolve(begin);
    const auto to = Resolve(end);
    // Both ends are checked before the effect is made, so a missing avatar leaves no effect behind
    // without a motion. The ends are positions read once at launch: a bone that moves later does
    // not bend the path.
    if (!VerifyLogicIsImplementing() || !from || !to)
        return 0;
    const auto effect = ImpPlayEffect(request, *from, &motionDuration);
    if (!effect)
        return 0;
    effect->ReqMotionEftAlongLine(*from, *to, motionDuration);
    return effect->VfxInstId();
}

int SkillOperationContext::TryLaunchEftAlongBezier(const EffectRequest& request, float motionDuration,
                                                   const EffectPoint& begin, Vec3 beginCtlRelativeToBegin,
                                                   Vec3 endCtlRelativeToEnd, const EffectPoint& end) {
    const auto from = Resolve(begin);
    const auto to = Resolve(end);
    if (!VerifyLogicIsImplementing() || !from || !to)
        return 0;
    const auto effect = ImpPlayEffect(request, *from, &motionDuration);
    if (!effect)
        return 0;
    // The control offsets are written for a flight from left to right. From x = 5 to x = 1 the
    // mirror is (-1, 1, 1), so an offset of (2, 3, 0) becomes (-2, 3, 0): the curve keeps its
    // height and turns round with the flight. Equal x values count as left to right.
    const Vec3 mirror(from->x > to->x ? -1 : 1, 1, 1);
    effect->ReqMotionEftAlongBezier(*from, *from + beginCtlRelativeToBegin * mirror, *to + endCtlRelativeToEnd * mirror,
                                    *to, motionDuration);
    return effect->VfxInstId();
}

int SkillOperationContext::TryLaunchEftToward(const EffectRequest& request, float speed, const EffectPoint& begin,
                                              const EffectPoint& aim) {
    const auto from = Resolve(begin);
    const auto to = Resolve(aim);
    if (!VerifyLogicIsImplementing() || !from || !to)
        return 0;
    // An aim with an entity has been resolved to a position, so the start is subtracted: from (1,
    // 1) to a bone at (4, 5) the shot goes along (3, 4). Without an entity the value is the
    // direction already.
    const Vec3 direction = ShotDirection(aim.EntryId ? *to - *from : *to);
    // The flight has a speed and no fixed duration, hence the nullptr. It has no end point either,
    // so one is made up for turning the effect: a start at the origin and a shot along +x give
    // (10, 0, 0).
    const auto effect = ImpPlayEffect(request, *from, nullptr, *from + direction * LookAhead);
    if (!effect)
        return 0;
    effect->ReqMotionEftToward(direction, speed, false);
    return effect->VfxInstId();
}

int SkillOperationContext::TryPlayStdEffectAtTgtEntrySpecBonePos(const EffectRequest& request,
                                                                 const EffectPoint& location,
                                                                 VfxOrientationAdjustTag vfxOrientationAdjust) {
    const auto place = Resolve(location);
    if (!VerifyLogicIsImplementing() || !place)
        return 0;
    const auto effect = ImpPlayEffect(request, *place);
    if (!effect)
        return 0;
    // The caster's local angles are copied onto the effect, and LookToLord turns the sign of y, so
    // 30 becomes -30. With None, or without a caster avatar, the effect keeps the angles that it
    // was played with.
    if (vfxOrientationAdjust != VfxOrientationAdjustTag::None && HostEntityAvatar()) {
        Vec3 angles = HostEntityAvatar()->RootTran()->LocalEulerAngles();
        if (vfxOrientationAdjust == VfxOrientationAdjustTag::LookToLord)
            angles.y = -angles.y;
        effect->RootTran()->SetLocalEulerAngles(angles);
    }
    return effect->VfxInstId();
}

int SkillOperationContext::TryPlayStdEffectAtFromEntrySpecBonePosLookToSpecBonePos(const EffectRequest& request,
                                                                                   const EffectPoint& location,
                                                                                   const EffectPoint& lookTo) {
    const auto place = Resolve(location);
    const auto lookAt = Resolve(lookTo);
    if (!VerifyLogicIsImplementing() || !place || !lookAt)
        return 0;
    // The id comes straight from this call, so there is no effect object to check here.
    return PlayStdEffectAtPositionAlsoLookAt(request, *place, *lookAt);
}

Vec3 SkillOperationContext::QueryAtkEftInstPosition(int vfxInstId, Vec3 dftPosition) {
    const auto effect = VfxGoInstDepot::QueryAliveVfxGoInst(vfxInstId);
    // The lookup covers live effects only, so one that has already ended gives dftPosition.
    return effect ? effect->RootPosition() : dftPosition;
}

std::string SkillOperationContext::AcquireVfxTag(VfxTagSourceSlt sourceSlt, const std::string& inputVfxTag,
                                                 AssetCategoryTag vfxAssetCat) const {
    const SkillDataG& row = Require(ContextConfig());
    // The number behind sourceSlt is the index into this array: 0 takes the input tag and 3 takes
    // SkillSpEffect3. The order must therefore stay in step with the enum.
    const std::array sources{&inputVfxTag,        &row.SkillSpEffect1, &row.SkillSpEffect2,
                             &row.SkillSpEffect3, &row.SkillSpEffect4, &row.SkillSpEffect5};
    // A number that the enum does not declare falls back to the input tag. For a declared one
    // beyond this array, at() throws instead of reading past the end.
    const std::string& name = engine::IsDefined(sourceSlt) ? *sources.at(ToUnderlying(sourceSlt)) : inputVfxTag;
    const bool isBlank = engine::IsBlank(name);
    // Blankness is tested first, so no asset is looked up for a blank name and the error line can
    // tell the two faults apart.
    if (!isBlank && AssetSignatureDepot::AssetExists(name, vfxAssetCat))
        return name;
    const std::string fault = isBlank ? "[VfxTag无效]" : Format("[Vfx资源不存在][{0}]", name);
    ShowContextErrorMsg("VfxTag错误", Format("{0}[SrcSlt: {1} ][AssetCat: {2} ]", fault, sourceSlt, vfxAssetCat));
    return {};
}

} // namespace DiroDA
