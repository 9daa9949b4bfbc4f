/*
 * Drives an effect either by its physics body or by stepping it along stored points. A timed
 * request stores its points and duration and enables the component, whose frames then advance the
 * progress until the duration is used up. A physics request only sets the layer and the velocity
 * and leaves the movement to the engine. RecoveryMotionAssistant stops both.
 */
#include "battle/effects/vfx_motion_assistant.h"

#include "battle/effects/vfx_go_inst_proxy.h"
#include "battle/effects/vfx_plane.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "framework/foundation/bezier.h"
#include "framework/foundation/helpers/common_aux.h"

namespace DiroDA {

void VfxMotionAssistant::Describe(FieldList& fields) {
    fields("Serial_PhyMotionCol", Serial_PhyMotionCol)("Serial_PhyMotionRb", Serial_PhyMotionRb);
    fields("Serial_RootGo", Serial_RootGo)("Serial_RootTran", Serial_RootTran);
    fields("Serial_VfxProxyBasal", Serial_VfxProxyBasal);
}

void VfxMotionAssistant::ReqPhyMotionEftToward(Vec2 shootDirection, float shootSpeed, bool enableReflectWorldBound) {
    // The task changes even when the request is then dropped, so a timed motion under way stops
    // being stepped.
    MotionTask = VfxMotionTaskTag::PhyForward;
    if (shootSpeed == 0 || engine::Approximately(glm::dot(shootDirection, shootDirection), 0))
        return;
    if (Serial_RootGo) {
        EngineExtend::SetLayer(Serial_RootGo, enableReflectWorldBound ? EngineLayer::PhysicSimulationAcrossLayer
                                                                      : EngineLayer::EntityOffSiteLayer);
    }
    SwitchPhyDriverWdt(true);
    // The direction is normalised first, so its length has no influence: (3, 4) at speed 10 gives
    // a velocity of (6, 8).
    if (Serial_PhyMotionRb)
        Serial_PhyMotionRb->velocity = CommonAux::DirectionOrZero(Vec3(shootDirection, 0)) * shootSpeed;
}

void VfxMotionAssistant::ReqMotionEftAlongBezier(Vec3 begin, Vec3 beginCtl, Vec3 endCtl, Vec3 end,
                                                 float motionDuration) {
    // Refusing zero here also keeps PointAt from dividing by it.
    if (motionDuration <= 0)
        return;
    StartTimedMotion(VfxMotionTaskTag::BezierMotion, {begin, beginCtl, endCtl, end}, motionDuration);
    // Aims at the point one frame ahead, so the effect faces along the curve before its first
    // step. This has to follow StartTimedMotion, because PointAt reads the task, points and
    // duration set there.
    VfxPlane::TurnToward(Serial_RootTran, PointAt(Time::SmoothDelta()));
}

void VfxMotionAssistant::ReqMotionEftAlongLine(Vec3 begin, Vec3 end, float motionDuration) {
    if (motionDuration <= 0)
        return;
    StartTimedMotion(VfxMotionTaskTag::LineMotion, {begin, begin, end, end}, motionDuration);
    // Aims at the stored end, not the parameter, since the stored one has the effect's own z. A
    // line keeps this heading throughout.
    if (!VfxPlane::IsSamePlace(begin, end))
        EngineExtend::LookAt2D(Serial_RootTran, points_.back());
}

void VfxMotionAssistant::RecoveryMotionAssistant() {
    MotionTask = VfxMotionTaskTag::WaitOp;
    SetEnabled(false);
    SwitchPhyDriverWdt(false);
}

void VfxMotionAssistant::TryImpMotionTask() {
    if (MotionTask != VfxMotionTaskTag::LineMotion && MotionTask != VfxMotionTaskTag::BezierMotion)
        return;
    // The end is checked before stepping, so the last step still lands on the end point. With a
    // duration of 0.05 and frames of 0.02, t goes 0.4, 0.8, then 1 by clamping, and the fourth
    // frame disables the component.
    if (progress_ >= duration_) {
        SetEnabled(false);
        return;
    }
    progress_ += Time::SmoothDelta();
    const Vec3 point = PointAt(progress_);
    // The turn comes before the move: once the effect stands on the point, there is no direction
    // left to aim in.
    if (MotionTask == VfxMotionTaskTag::BezierMotion)
        VfxPlane::TurnToward(Serial_RootTran, point);
    Serial_RootTran->SetPosition(point);
}

void VfxMotionAssistant::StartTimedMotion(VfxMotionTaskTag task, std::array<Vec3, 4> points, float duration) {
    const float z = Serial_RootTran->Position().z;
    for (Vec3& point : points)
        point.z = z;
    MotionTask = task;
    points_ = points;
    duration_ = duration;
    progress_ = 0;
    SetEnabled(true);
}

Vec3 VfxMotionAssistant::PointAt(float progress) const {
    const float t = engine::Clamp01(progress / duration_);
    const auto& [begin, beginCtl, endCtl, end] = points_;
    return MotionTask == VfxMotionTaskTag::LineMotion ? Bezier::BezierPoint(t, begin, end)
                                                      : Bezier::BezierPoint(t, begin, beginCtl, endCtl, end);
}

void VfxMotionAssistant::SwitchPhyDriverWdt(bool on) {
    if (Serial_PhyMotionCol) {
        Serial_PhyMotionCol->isTrigger = !on;
        Serial_PhyMotionCol->SetEnabled(on);
    } else {
        Log::Error("[Vfx Go Inst Exception][Motion Collider IS NULL][{0}]", Owner().Name());
    }
    if (Serial_PhyMotionRb)
        Serial_PhyMotionRb->simulated = on;
    else
        Log::Error("[Vfx Go Inst Exception][Motion Body2D IS NULL][{0}]", Owner().Name());
}

} // namespace DiroDA
