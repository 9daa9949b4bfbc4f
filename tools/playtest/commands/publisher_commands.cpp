/*
 * Replaces the publisher's SDK with one whose answers a script can fix. The commands write the
 * answers into the one object that Sdk() shares with the game, and its overrides read them when
 * the game next asks for an advert or a payment. The game's events gather in the same object until
 * a command takes them.
 */
#include "playtest/commands.h"

#include "engine/core/text.h"
#include "publisher/stand_in/stand_in_sdk.h"

namespace playtest {
namespace {

constexpr const char* OnScreen = "sheet";

// The game's stand-in, but for the answers that a script has fixed.
class ScriptedSdk : public DiroDA::StandInSdk {
public:
    std::string adAnswer = OnScreen;
    std::string payAnswer = OnScreen;
    std::vector<std::string> events;

    // With "fail" a video is still on offer, and it goes wrong when shown.
    bool HasRewardedVideo() const override { return adAnswer != "none"; }

    // "reward" ends the video with true; "close", and "none" if a video is asked for all the same,
    // end it with false.
    void ShowRewardedVideoAd() override {
        if (adAnswer == OnScreen)
            StandInSdk::ShowRewardedVideoAd();
        else if (adAnswer == "fail")
            FailVideo();
        else
            EndVideo(adAnswer == "reward");
    }

    void InternalPay(const std::string& productId, const std::string& actId, const std::string& accountId,
                     const std::string& profileId) override {
        if (payAnswer == OnScreen)
            StandInSdk::InternalPay(productId, actId, accountId, profileId);
        else
            EndPayment(payAnswer == "ok");
    }

    void CustomEvent(const std::string& name, const DiroDA::EventLabels& labels) override {
        StandInSdk::CustomEvent(name, labels);
        events.push_back(EventText(name, labels));
    }
};

const std::shared_ptr<ScriptedSdk>& Sdk() {
    static const auto sdk = std::make_shared<ScriptedSdk>();
    return sdk;
}

// Empties the list, so a check sees just the events since the last one, and a failed check has
// used them up too.
std::string TakeEvents() {
    return engine::Join(std::exchange(Sdk()->events, {}), " ");
}

} // namespace

// The lines are commands themselves, such as "ad sheet" and "pay sheet" at the start, so running
// them later restores these answers.
std::vector<std::string> PublisherSettingLines() {
    return {"ad " + Sdk()->adAnswer, "pay " + Sdk()->payAnswer};
}

void AddPublisherCommands(Commands& commands) {
    DiroDA::VuraruDuzuruAndroid::ReplaceSdk(Sdk());
    commands.Add("ad reward|close|fail|none|sheet", [](Driver&, Arguments& arguments) {
        Sdk()->adAnswer = arguments.Choice({"reward", "close", "fail", "none", OnScreen});
    });
    commands.Add("pay ok|fail|sheet",
                 [](Driver&, Arguments& arguments) { Sdk()->payAnswer = arguments.Choice({"ok", "fail", OnScreen}); });
    commands.Add("expect-events TEXT", [](Driver&, Arguments& arguments) {
        if (const std::string events = TakeEvents(); events != arguments.Text())
            throw Failure("the events were: " + events);
    });
    commands.Add("print-events", [](Driver&, Arguments&) { Print(TakeEvents()); });
}

} // namespace playtest
