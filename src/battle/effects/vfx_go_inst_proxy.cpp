/*
 * Binds an effect to the entity and skill it serves and passes motion requests on to its
 * assistant. Ready clears the binding and stops the motion, so an owner or a path has to be
 * conferred after it.
 */
#include "battle/effects/vfx_go_inst_proxy.h"

#include "battle/effects/vfx_motion_assistant.h"

namespace DiroDA {

void VfxGoInstProxyBasal::Describe(FieldList& fields) {
    VfxGoInstProxyBasalStub::Describe(fields);
    fields("Serial_MotionAssistant", Serial_MotionAssistant);
}

void VfxGoInstProxyBasal::Ready() {
    VfxGoInstProxyBasalStub::Ready();
    // The base Ready leaves the timers alone. They are created as zeros, which the first tick
    // would take for run out, so they are set to idle here.
    EraseAllTimer();
    VfxInstOccupantEntryId = 0;
    VfxInstOccupantContextInstId = 0;
    VfxInstOccupantContextTag = DoOccupantContextTag::NoContext;
    RecoveryMotionAssistant();
}

// The tag and the id are set together, because the id means a skill instance only while the tag
// says Skill.
void VfxGoInstProxyBasal::ConferSkillInstId(int instId) {
    VfxInstOccupantContextTag = DoOccupantContextTag::Skill;
    VfxInstOccupantContextInstId = instId;
}

void VfxGoInstProxyBasal::ReqMotionEftToward(Vec2 shootDirection, float shootSpeed, bool enableReflectWorldBound) {
    if (Serial_MotionAssistant)
        Serial_MotionAssistant->ReqPhyMotionEftToward(shootDirection, shootSpeed, enableReflectWorldBound);
}

void VfxGoInstProxyBasal::ReqMotionEftAlongBezier(Vec3 begin, Vec3 beginCtl, Vec3 endCtl, Vec3 end,
                                                  float motionDuration) {
    if (Serial_MotionAssistant)
        Serial_MotionAssistant->ReqMotionEftAlongBezier(begin, beginCtl, endCtl, end, motionDuration);
}

void VfxGoInstProxyBasal::ReqMotionEftAlongLine(Vec3 begin, Vec3 end, float motionDuration) {
    if (Serial_MotionAssistant)
        Serial_MotionAssistant->ReqMotionEftAlongLine(begin, end, motionDuration);
}

void VfxGoInstProxyBasal::RecoveryMotionAssistant() {
    if (Serial_MotionAssistant)
        Serial_MotionAssistant->RecoveryMotionAssistant();
}

} // namespace DiroDA
