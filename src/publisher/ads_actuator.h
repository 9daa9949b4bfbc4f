// Lets a screen pay for an operation with a rewarded video, one at a time. Ask `RefuseToStart` first: a request that is
// refused is only logged, and its result action is never called.
#pragma once

#include "publisher/op_service_actuator.h"

namespace DiroDA {

class VeltroAdsOpServiceActuator : public OpServiceActuatorBasal<VeltroAdsOpServiceActuator> {
public:
    // The tip that says that no video can be started.
    static constexpr int NoVideoTipKey = 10000252;
    // A reward may trail the close event; it still counts within this many frames.
    static constexpr int RespondMOnRewardedVideoClosedEventDelayFrame = 5;

    static void BootUp();

    static bool RewardAdsIsLoaded();
    static bool RewardAdsOpSvrIsReady() { return !HasOnImpOpService() && RewardAdsIsLoaded(); }
    static bool RewardAdsOpSvrNotReady() { return !RewardAdsOpSvrIsReady(); }
    // True without a video and while saves fail, which the player has then been told.
    static bool RefuseToStart();

    template <class OpSvrT>
    static void ReqAdsOpServiceTask(std::shared_ptr<OpSvrT> opSvr,
                                    OpSvrResultAction<OpSvrT> opTaskResultAction = nullptr) {
        TryBeginAdsTask(OpServiceRequest::Of(std::move(opSvr), std::move(opTaskResultAction)));
    }

private:
    static void TryBeginAdsTask(OpServiceRequest request);
    static void ReqMonitorVeltroAdsSignal();
    static void NotifyAdsOutcome(bool rewarded);
    static void MOnRewardedVideoClosedEvent();
};

} // namespace DiroDA
