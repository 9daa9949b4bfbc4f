/*
 * Counts an effect's life timers down and leads it through its return. Ready makes it running; a
 * timer that runs out, or Discard, starts the return, and a later Ticker call raises the flag that
 * it can be taken back. ReturnBackObject then runs the subclass's hook and clears the ready flags.
 * Idle timers hold the largest value of their type instead of a separate off switch.
 */
#include "battle/effects/vfx_go_inst_proxy_stub.h"

#include "battle/effects/vfx_plane.h"

namespace DiroDA {

void VfxGoInstProxyBasalStub::Describe(FieldList& fields) {
    fields("Serial_RootTran", Serial_RootTran)("Serial_Root", Serial_Root);
}

void VfxGoInstProxyBasalStub::Ready() {
    if (!Serial_Root)
        Serial_Root = Owner();
    if (!Serial_RootTran)
        Serial_RootTran = GetTransform();
    vfxInstId_ = 0;
    isDiscarded_ = false;
    updateMode_ = EntityUpdateDeltaTimeMode::EUDTM_Normal;
    isReadyReturnBackObject_ = false;
    isReady_ = true;
}

float VfxGoInstProxyBasalStub::DeltaTime() const {
    return updateMode_ == EntityUpdateDeltaTimeMode::EUDTM_UnScale ? Time::UnscaledDelta() : Time::Delta();
}

void VfxGoInstProxyBasalStub::LookAt2D(Vec3 lookAtPos) {
    VfxPlane::TurnToward(Serial_RootTran, lookAtPos);
}

// A length within the current frame becomes one frame in the frame timers, which the next tick
// ends whatever its delta is.
void VfxGoInstProxyBasalStub::ArmTimer(VfxInstLifeTimeSlot slot, Seconds length) {
    if (length.value <= Time::Delta())
        ArmTimer(slot, DefaultValueByDynamicObjectTimeLengthLessOneFrame);
    else if (IsRunning())
        SetTimer(slot, length);
}

void VfxGoInstProxyBasalStub::ArmTimer(VfxInstLifeTimeSlot slot, Frames length) {
    if (IsRunning())
        SetTimer(slot, length);
}

void VfxGoInstProxyBasalStub::SetTimer(VfxInstLifeTimeSlot slot, Seconds length) {
    if (slot != VfxInstLifeTimeSlot::DOLTS_Max)
        secondTimers_.at(ToUnderlying(slot)) = length.value;
}

void VfxGoInstProxyBasalStub::SetTimer(VfxInstLifeTimeSlot slot, Frames length) {
    if (slot != VfxInstLifeTimeSlot::DOLTS_Max)
        frameTimers_.at(ToUnderlying(slot)) = length.value;
}

void VfxGoInstProxyBasalStub::EraseStopEmitTimeAheadOfLifeClientTimer() {
    DynamicObjectStopEmitTimeAheadOfLifeClientSecondTimer = 0;
    DynamicObjectStopEmitTimeAheadOfLifeClientFrameTimer = 0;
}

void VfxGoInstProxyBasalStub::EraseAllClientTimer() {
    EraseStopEmitTimeAheadOfLifeClientTimer();
    secondTimers_.fill(std::numeric_limits<float>::max());
    frameTimers_.fill(IdleFrames);
}

void VfxGoInstProxyBasalStub::EraseAllTimer() {
    EraseAllClientTimer();
    returnDelay_ = IdleFrames;
}

// A second call does nothing, since the first one has ended the running state.
void VfxGoInstProxyBasalStub::Discard() {
    if (IsRunning())
        StartReturnBackDynamicObject();
}

void VfxGoInstProxyBasalStub::StartReturnBackDynamicObject() {
    isReady_ = false;
    isDiscarded_ = true;
    // Only the life timers are idled, so none of them can restart the return while the delay of 1
    // counts down.
    EraseAllClientTimer();
    returnDelay_ = DynamicObjectReturnBackDelayFrameValue;
    OnEventSelfStartReturnBack();
}

// The lead is taken by reference: stopping the emission sets it to 0, so the timers after it in
// the loop no longer meet the condition. With 10 frames left, a step of 1 and a lead of 9, the
// timer drops to 9 and the emission stops.
template <class Unit>
bool VfxGoInstProxyBasalStub::CountDown(std::array<Unit, SlotCount>& timers, Unit step, const Unit& stopEmitAhead) {
    for (Unit& timer : timers) {
        if (timer <= step)
            return true;
        timer -= step;
        if (timer <= stopEmitAhead) {
            EraseStopEmitTimeAheadOfLifeClientTimer();
            OnEventSelfTryStopEmit();
        }
    }
    return false;
}

void VfxGoInstProxyBasalStub::Ticker(float timeDelta, float unScaleTimeDelta) {
    const float delta = updateMode_ == EntityUpdateDeltaTimeMode::EUDTM_UnScale ? unScaleTimeDelta : timeDelta;
    if (CountDown(secondTimers_, delta, DynamicObjectStopEmitTimeAheadOfLifeClientSecondTimer) ||
        CountDown(frameTimers_, 1, DynamicObjectStopEmitTimeAheadOfLifeClientFrameTimer)) {
        // With a delay of 1, the next tick brings it to 0 and raises the flag, not this one.
        StartReturnBackDynamicObject();
    } else if (--returnDelay_ <= 0) {
        EraseAllTimer();
        isReadyReturnBackObject_ = true;
    }
}

void VfxGoInstProxyBasalStub::ReturnBackObject() {
    OnEventReturnBackObject();
    isReadyReturnBackObject_ = false;
    isReady_ = false;
}

} // namespace DiroDA
