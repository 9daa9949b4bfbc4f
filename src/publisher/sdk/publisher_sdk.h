// What the game needs of a publisher: rewarded videos, payments and analytics. Calls go to the one SDK in place, and
// outcomes come back as events of the hub, on the main thread.
#pragma once

#include "engine/core/event.h"

#include <memory>
#include <string>
#include <vector>

namespace DiroDA {

using EventLabels = std::vector<std::pair<std::string, std::string>>;

// The game waits for ever for the outcome of a video or a payment, so an SDK must always answer.
class PublisherSdk {
public:
    virtual ~PublisherSdk() = default;

    virtual void InitializeSdk() = 0;
    // Keeps videos loaded from here on.
    virtual void autoLoadAd() = 0;
    virtual bool HasRewardedVideo() const = 0;
    virtual void ShowRewardedVideoAd() = 0;
    virtual void InternalPay(const std::string& productId, const std::string& actId, const std::string& accountId,
                             const std::string& profileId) = 0;
    virtual void CustomEvent(const std::string& name, const EventLabels& labels) = 0;
};

class VuraruDuzuruAndroid {
public:
    // The stand-in, until another is put in place.
    static PublisherSdk& Sdk();
    static void ReplaceSdk(std::shared_ptr<PublisherSdk> sdk);
};

struct VuraruDuzuruManger {
    // The pay result that means paid; any other means not paid.
    static constexpr const char* PaidState = "1";

    static VuraruDuzuruManger& Instance();

    // The video's id and an error code.
    engine::Event<const std::string&, const std::string&> MOnRewardedVideoFailedEvent;
    // The video's id, and the reward's label and amount.
    engine::Event<const std::string&, const std::string&, float> MOnRewardedVideoReceivedRewardEvent;
    // Before or after the reward.
    engine::Event<const std::string&> MOnRewardedVideoClosedEvent;
    engine::Event<const std::string&> MOnPayResultEvent;
    // A JSON list of purchase records.
    engine::Event<const std::string&> MOnPurchaseEvent;
};

} // namespace DiroDA
