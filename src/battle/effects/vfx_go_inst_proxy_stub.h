// The base of the component on the root of every effect template. It carries the instance id and the life timers, and
// offers shortcuts for placing the effect. When a timer runs out the effect starts its return, stays for one more
// frame, and is then handed back by the depot's tick.
#pragma once

#include "framework/foundation/layers.h"

namespace DiroDA {

ENGINE_ENUM(EntityUpdateDeltaTimeMode, int8_t, EUDTM_Normal, EUDTM_UnScale);
ENGINE_ENUM(VfxInstLifeTimeSlot, int8_t, DOLTS_MaxLifeTime, DOLTS_DestoryDelayTime, DOLTS_SecureLifeTime, DOLTS_Max);

class VfxGoInstProxyBasalStub : public Component {
public:
    static constexpr Frames DefaultValueByDynamicObjectTimeLengthLessOneFrame{1};
    static constexpr int DynamicObjectReturnBackDelayFrameValue = 1;

    // Where a template leaves these out, they are the component's own object and transform.
    Ref<Transform> Serial_RootTran;
    Ref<SceneObject> Serial_Root;

    void Describe(FieldList& fields) override;

    int VfxInstId() const { return vfxInstId_; }
    void ConferVfxInstId(int id) { vfxInstId_ = id; }
    EntityUpdateDeltaTimeMode DoUpDateMode() const { return updateMode_; }
    void SetDeltaTimeMode(EntityUpdateDeltaTimeMode mode) { updateMode_ = mode; }
    float DeltaTime() const;

    // Handed out and running.
    bool IsReady() const { return isReady_; }
    // Its return has started.
    bool IsDiscarded() const { return isDiscarded_; }
    bool IsReadyReturnBackObject() const { return isReadyReturnBackObject_; }
    bool IsRunning() const { return isReady_ && !isDiscarded_; }

    Ref<SceneObject> Root() const { return Serial_Root; }
    Ref<Transform> RootTran() const { return Serial_RootTran; }
    Vec3 RootPosition() const { return Serial_RootTran->Position(); }
    bool ActiveSelf() const { return Serial_Root->IsActive(); }
    void SetActive(bool active) { Serial_Root->SetActive(active); }
    void ApplyScaleFactor(float factor) { Serial_RootTran->SetLocalScale(Vec3(factor)); }
    void SetPosition(Vec3 position) { Serial_RootTran->SetPosition(position); }
    void SetLocalPosition(Vec3 position) { Serial_RootTran->SetLocalPosition(position); }
    void SetRotation(Vec3 euler) { Serial_RootTran->SetEulerAngles(euler); }
    void LookAt2D(Vec3 lookAtPos);

    // These three are ignored unless the effect is running. A length of at most one frame ends it at the next tick.
    void SetMaxAliveTime(auto length) { ArmTimer(VfxInstLifeTimeSlot::DOLTS_MaxLifeTime, length); }
    void SetDestroyTimeDelay(auto length) { ArmTimer(VfxInstLifeTimeSlot::DOLTS_DestoryDelayTime, length); }
    void SetSecureLifeTime(auto length) { ArmTimer(VfxInstLifeTimeSlot::DOLTS_SecureLifeTime, length); }
    void SetTimer(VfxInstLifeTimeSlot slot, Seconds length);
    void SetTimer(VfxInstLifeTimeSlot slot, Frames length);
    void EraseAllClientTimer();
    void EraseAllTimer();

    void Discard();
    void StartReturnBackDynamicObject();
    void Ticker(float timeDelta, float unScaleTimeDelta);
    void ReturnBackObject();

    virtual void Ready();
    virtual void SetVfxLayer(EngineSortingLayer) {}

protected:
    virtual void OnEventSelfTryStopEmit() {}
    virtual void OnEventSelfStartReturnBack() {}
    virtual void OnEventReturnBackObject() = 0;

    // How long before the end of a timer the emission stops; 0 for not at all.
    float DynamicObjectStopEmitTimeAheadOfLifeClientSecondTimer = 0;
    int DynamicObjectStopEmitTimeAheadOfLifeClientFrameTimer = 0;

private:
    static constexpr size_t SlotCount = ToUnderlying(VfxInstLifeTimeSlot::DOLTS_Max);
    static constexpr int IdleFrames = std::numeric_limits<int>::max();

    void ArmTimer(VfxInstLifeTimeSlot slot, Seconds length);
    void ArmTimer(VfxInstLifeTimeSlot slot, Frames length);
    // Tells whether one of the timers ran out.
    template <class Unit>
    bool CountDown(std::array<Unit, SlotCount>& timers, Unit step, const Unit& stopEmitAhead);
    void EraseStopEmitTimeAheadOfLifeClientTimer();

    int vfxInstId_ = 0;
    EntityUpdateDeltaTimeMode updateMode_ = EntityUpdateDeltaTimeMode::EUDTM_Normal;
    bool isReadyReturnBackObject_ = false;
    bool isReady_ = false;
    bool isDiscarded_ = false;
    std::array<float, SlotCount> secondTimers_{};
    std::array<int, SlotCount> frameTimers_{};
    int returnDelay_ = IdleFrames;
};

} // namespace DiroDA
