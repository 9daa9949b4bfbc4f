// Takes the place of an advert network, a store and an analytics service, none of which this game is connected to. It
// says so on screen with a sheet for each request, writes analytics to the log, and always answers, in a later frame.
#pragma once

#include "framework/foundation/vocabulary.h"
#include "publisher/sdk/publisher_sdk.h"

namespace DiroDA {

class StandInSdk : public PublisherSdk {
public:
    void InitializeSdk() override {}
    void autoLoadAd() override {}
    bool HasRewardedVideo() const override { return true; }
    void ShowRewardedVideoAd() override;
    void InternalPay(const std::string& productId, const std::string& actId, const std::string& accountId,
                     const std::string& profileId) override;
    void CustomEvent(const std::string& name, const EventLabels& labels) override;

protected:
    // These raise the hub's events in a later frame.
    static void EndVideo(bool watched);
    static void FailVideo();
    static void EndPayment(bool paid);
    // "CombatWin", or "WipeOutDungeon(Difficulty=2,Amount=3)".
    static std::string EventText(const std::string& name, const EventLabels& labels);
};

} // namespace DiroDA
