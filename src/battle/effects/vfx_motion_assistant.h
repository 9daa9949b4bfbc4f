// Moves an effect: along a line or a Bezier curve for a given time, or straight ahead by its physics body. The timed
// motions are stepped while this component is enabled, in scaled time, and keep the effect's own z.
#pragma once

#include "framework/foundation/layers.h"

namespace engine {
class Collider2D;
class Rigidbody2D;
} // namespace engine

namespace DiroDA {

class VfxGoInstProxyBasal;

ENGINE_ENUM(VfxMotionTaskTag, int8_t, WaitOp, PhyForward, BezierMotion, LineMotion);

class VfxMotionAssistant : public Component {
public:
    Ref<engine::Collider2D> Serial_PhyMotionCol;
    Ref<engine::Rigidbody2D> Serial_PhyMotionRb;
    Ref<SceneObject> Serial_RootGo;
    Ref<Transform> Serial_RootTran;
    Ref<VfxGoInstProxyBasal> Serial_VfxProxyBasal;
    VfxMotionTaskTag MotionTask = VfxMotionTaskTag::WaitOp;

    void Describe(FieldList& fields) override;
    void OnFrame() override { TryImpMotionTask(); }

    // Without a speed, a direction or a duration nothing moves.
    void ReqPhyMotionEftToward(Vec2 shootDirection, float shootSpeed, bool enableReflectWorldBound);
    void ReqMotionEftAlongBezier(Vec3 begin, Vec3 beginCtl, Vec3 endCtl, Vec3 end, float motionDuration);
    void ReqMotionEftAlongLine(Vec3 begin, Vec3 end, float motionDuration);
    void RecoveryMotionAssistant();
    void TryImpMotionTask();

private:
    void StartTimedMotion(VfxMotionTaskTag task, std::array<Vec3, 4> points, float duration);
    Vec3 PointAt(float progress) const;
    void SwitchPhyDriverWdt(bool on);

    // Begin, its control, the end's control, end. A line reads only the first and the last.
    std::array<Vec3, 4> points_{};
    float duration_ = 1;
    float progress_ = 0;
};

} // namespace DiroDA
