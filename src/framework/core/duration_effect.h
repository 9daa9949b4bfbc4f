// A timed effect runs for a conferred length and passes through three stages: waiting, running and ended. Subclasses
// put their work in the begin, step and end hooks. A request made in the wrong stage does nothing.
#pragma once

#include "framework/foundation/token.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

ENGINE_ENUM(DurationEftImpStageTag, int8_t, EftWaitBegin, EftOnImp, EftImpEnd);

// StepT is float for seconds or int for counted steps.
template <class StepT>
class DurationEftInstBasalWidget : public DepotTokenInstBase {
    using enum DurationEftImpStageTag;

public:
    DurationEftImpStageTag EftImpImpStage() const { return stage_; }
    bool DepositInActuatorTag() const { return deposited_; }
    StepT DurationStepRemain() const { return remain_; }
    StepT DurationStepConferVal() const { return conferred_; }

    void ConferDurationTime(StepT durationLength) { remain_ = conferred_ = durationLength; }
    void Recovery() { stage_ = EftWaitBegin; }

    // An effect whose length is already spent ends without any hook.
    void ReqBeginEft() {
        if (stage_ != EftWaitBegin)
            return;
        remain_ = conferred_;
        stage_ = StepIsEnd(remain_) ? EftImpEnd : EftOnImp;
        if (stage_ == EftOnImp)
            OnDurationEftBegin();
    }

    void TickEftStep(StepT deltaStep) {
        if (stage_ != EftOnImp)
            return;
        OnStepEft(deltaStep);
        if (stage_ != EftOnImp)
            return;
        remain_ = DecStep(remain_, deltaStep);
        if (StepIsEnd(remain_))
            ReqTerminateEft();
    }

    void ReqTerminateEft() {
        if (stage_ == EftOnImp) {
            remain_ = {};
            stage_ = EftImpEnd;
            OnDurationEftEnd();
        }
    }

    void ReqRecoveryEft() {
        if (stage_ == EftImpEnd) {
            stage_ = EftWaitBegin;
            remain_ = conferred_;
        }
    }

    void OnAddToDepot() override { deposited_ = true; }
    void OnRemoveFromDepot() override { deposited_ = false; }
    virtual void OnDurationEftBegin() {}
    virtual void OnStepEft(StepT) {}
    virtual void OnDurationEftEnd() {}

protected:
    virtual bool StepIsEnd(StepT remain) const { return remain <= 0; }
    virtual StepT DecStep(StepT remain, StepT deltaStep) const {
        if constexpr (std::is_integral_v<StepT>)
            return engine::WrappingSubtract(remain, deltaStep);
        else
            return remain - deltaStep;
    }

private:
    DurationEftImpStageTag stage_ = EftWaitBegin;
    bool deposited_ = false;
    StepT remain_{};
    StepT conferred_{};
};

using FloatDurationEftInstBasal = DurationEftInstBasalWidget<float>;
using Int32DurationEftInstBasal = DurationEftInstBasalWidget<int>;

} // namespace DiroDA
