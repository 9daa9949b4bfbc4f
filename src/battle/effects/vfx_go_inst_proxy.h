// The game's side of an effect: which entity and which skill own it, and the way to its motion. An effect without a
// motion assistant ignores every request to move.
#pragma once

#include "battle/effects/vfx_go_inst_proxy_stub.h"

namespace DiroDA {

class VfxMotionAssistant;

ENGINE_ENUM(DoOccupantContextTag, int8_t, Skill, Buff, NoContext);

class VfxGoInstProxyBasal : public VfxGoInstProxyBasalStub {
public:
    Ref<VfxMotionAssistant> Serial_MotionAssistant;
    int VfxInstOccupantEntryId = 0;
    DoOccupantContextTag VfxInstOccupantContextTag = DoOccupantContextTag::NoContext;
    int VfxInstOccupantContextInstId = 0;

    void Describe(FieldList& fields) override;
    void Ready() override;

    void ConferOccupantEntryId(int entryId) { VfxInstOccupantEntryId = entryId; }
    void ConferSkillInstId(int instId);

    void ReqMotionEftToward(Vec2 shootDirection, float shootSpeed, bool enableReflectWorldBound);
    void ReqMotionEftAlongBezier(Vec3 begin, Vec3 beginCtl, Vec3 endCtl, Vec3 end, float motionDuration);
    void ReqMotionEftAlongLine(Vec3 begin, Vec3 end, float motionDuration);
    void RecoveryMotionAssistant();
};

} // namespace DiroDA
