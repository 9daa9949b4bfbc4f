// What every selector shares: a row of slot buttons of which one is chosen, a lock mark for each, and a marker that
// slides to the tapped slot. The choice changes, and is reported, only when the slide ends.
#pragma once

#include "engine/animation/tween.h"
#include "system/sound/sound_actuator.h"
#include "ui/nodes/route.h"

namespace DiroDA {

// `Slot` is what callers name a slot by: its index, or an enumeration with the same values.
template <class Handle, int SlotAmount, class Slot = int>
class SlotSelector : public UiControlHandle<Handle> {
public:
    using Receiver = std::function<void(Slot)>;

    static constexpr int SelectSlotAmount = SlotAmount;
    static constexpr Seconds MotionDuration{0.15f};

    static std::shared_ptr<Handle> Create(Ref<SceneObject> goInst, Receiver onClickAction = {}) {
        return SlotSelector::CreateWith(
            goInst, [&](SlotSelector& handle) { handle.CtlOnClickReceiver = std::move(onClickAction); });
    }

    Slot OnSltSlotIdx() const { return static_cast<Slot>(selected_); }
    // Until the slide ends, the marker is on its way to another slot than the chosen one.
    bool IsSliding() const { return slide_.IsRunning(); }
    void ConferOnSltSlotAction(Receiver action) { CtlOnClickReceiver = std::move(action); }

    // Unlocks every slot that is not listed. Until the first call all of them count as locked.
    void SetLock(const std::vector<Slot>& slotSet) {
        SlotUnLockSet.fill(true);
        for (const Slot slot : slotSet)
            SlotUnLockSet[IndexOf(slot)] = false;
        for (int i = 0; i < SlotAmount; ++i)
            NodesOf(i).lock.SetActive(!SlotUnLockSet[i]);
    }

    // At once, locked or not, without a sound or a report. A slide in progress goes on.
    void SetSltSlot(Slot slot) { DoSetSltSlot(IndexOf(slot)); }

protected:
    struct SlotNodes {
        TaggedNode& button;
        TaggedNode& lock;
        TaggedNode& dock;
    };

    virtual SlotNodes NodesOf(int index) = 0;
    virtual TaggedNode& MarkerNode() = 0;

    virtual bool HasHoldActionSignal() const { return false; }
    virtual Slot ReportedSlot() const { return OnSltSlotIdx(); }
    virtual void OnSlideBegin(int /*from*/, int /*to*/) {}
    virtual void OnSlotApplied(int /*index*/) {}

    void OnDispose() override {
        slide_.Kill();
        SlotUnLockSet.fill(false);
        selected_ = 0;
        CtlOnClickReceiver = nullptr;
    }

private:
    static int IndexOf(Slot slot) { return std::clamp(static_cast<int>(slot), 0, SlotAmount - 1); }

    void Init() final {
        DoSetSltSlot(0);
        for (int i = 0; i < SlotAmount; ++i)
            NodesOf(i).button.OnClick([this, i] { SlotBeClick(i); });
    }

    void DoSetSltSlot(int index) {
        selected_ = index;
        const Ref<Transform> marker = MarkerNode().Tran();
        const Ref<Transform> dock = NodesOf(index).dock.Tran();
        if (marker && dock) {
            marker->Owner().SetParent(dock->Owner());
            marker->SetLocalPosition({});
        }
        OnSlotApplied(index);
    }

    void SlotBeClick(int index) {
        if (index == selected_ || !SlotUnLockSet[index] || HasHoldActionSignal())
            return;
        SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::slide);
        OnSlideBegin(selected_, index);
        slide_.Kill();
        const Ref<Transform> marker = MarkerNode().Tran();
        const Ref<Transform> dock = NodesOf(index).dock.Tran();
        if (!marker || !dock) {
            EndSlide(index);
            return;
        }
        slide_ = engine::Tween::Move(*marker, dock->Position(), MotionDuration);
        slide_.OnComplete(this->Weakly([this, index] { EndSlide(index); }));
    }

    void EndSlide(int index) {
        DoSetSltSlot(index);
        OnSltSlotSignal();
    }

    void OnSltSlotSignal() const {
        // A copy, since the receiver may dispose of this handle.
        if (const Receiver receiver = CtlOnClickReceiver)
            receiver(ReportedSlot());
    }

    int selected_ = 0;
    std::array<bool, SlotAmount> SlotUnLockSet{};
    Receiver CtlOnClickReceiver;
    engine::Tween slide_;
};

} // namespace DiroDA
