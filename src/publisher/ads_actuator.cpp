/*
 * Lets a rewarded video decide whether a waiting operation may go on. BootUp subscribes to the
 * SDK's events, which has to happen before the first request. TryBeginAdsTask then hands the
 * request to the cycle and shows the video, and the failure, reward and close events all end in
 * NotifyAdsOutcome.
 */
#include "publisher/ads_actuator.h"

#include "player/queue/property_data_operation_actuator.h"
#include "publisher/sdk/publisher_sdk.h"
#include "ui/screen_bases/tip_bridge.h"

namespace DiroDA {

void VeltroAdsOpServiceActuator::BootUp() {
    BootUpBasalTimerEventWidget("VeltroAdsOpServiceActuator");
    ReqMonitorVeltroAdsSignal();
}

bool VeltroAdsOpServiceActuator::RewardAdsIsLoaded() {
    return VuraruDuzuruAndroid::Sdk().HasRewardedVideo();
}

bool VeltroAdsOpServiceActuator::RefuseToStart() {
    if (PropertyDataOperationActuator::RefuseWhileSaveIsFailing())
        return true;
    if (RewardAdsOpSvrIsReady())
        return false;
    TsrContextBridge::PostTipEvent(NoVideoTipKey);
    return true;
}

void VeltroAdsOpServiceActuator::TryBeginAdsTask(OpServiceRequest request) {
    if (!Cycle().Admits(request))
        return;
    if (!RewardAdsIsLoaded())
        return Cycle().LogRefusal("Reward Ads NOT LOAD", request);

    // The request is parked before the video is shown, so an event raised during the show call
    // already finds it.
    Cycle().ConferOpService(std::move(request));
    // An SDK loads and expires its videos on threads of its own.
    if (RewardAdsIsLoaded())
        VuraruDuzuruAndroid::Sdk().ShowRewardedVideoAd();
    else
        NotifyAdsOutcome(false);
}

void VeltroAdsOpServiceActuator::ReqMonitorVeltroAdsSignal() {
    VuraruDuzuruManger& hub = VuraruDuzuruManger::Instance();
    hub.MOnRewardedVideoFailedEvent.Add([](auto&&...) { NotifyAdsOutcome(false); });
    hub.MOnRewardedVideoReceivedRewardEvent.Add([](auto&&...) { NotifyAdsOutcome(true); });
    hub.MOnRewardedVideoClosedEvent.Add([](auto&&...) { MOnRewardedVideoClosedEvent(); });
}

void VeltroAdsOpServiceActuator::NotifyAdsOutcome(bool rewarded) {
    // Drops a pending close countdown, so that a reward at frame 3 is not followed by a refusal at
    // frame 5.
    EraseAllTimer();
    Cycle().NotifyPreVerifyTaskEndSignal(rewarded);
}

void VeltroAdsOpServiceActuator::MOnRewardedVideoClosedEvent() {
    // A close after the outcome is known starts no countdown.
    if (Cycle().AwaitsOutcome())
        AddTimeEvent([] { NotifyAdsOutcome(false); }, engine::Frames(RespondMOnRewardedVideoClosedEventDelayFrame));
}

} // namespace DiroDA
