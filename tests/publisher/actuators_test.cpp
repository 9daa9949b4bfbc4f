/*
 * Takes the advert and payment actuators through whole cycles: a service is requested, the
 * publisher SDK answers, the operation runs on the player's data, and the service is handed to the
 * result action. One fixture installs an SDK that stays silent, so that a test fires the hub's
 * events itself and picks their order; the other leaves the SDK alone and taps the placeholder
 * advert and the purchase sheet. CountingService raises FirstCharge, so the stored number tells
 * how many operations succeeded, while outcomes lists the stage in which services came back. A
 * request must be answered or cancelled before its test ends.
 */
#include "player/data/local_player_property_data_widget.h"
#include "publisher/ads_actuator.h"
#include "publisher/mark_event_actuator.h"
#include "publisher/payment_actuator.h"
#include "publisher/stand_in/stand_in_sheets.h"
#include "support/player_test.h"
#include "support/ui_fixture.h"
#include "system/sound/sound_actuator.h"
#include "ui/screen_bases/tip_bridge.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using namespace support;
using enum BusinessOpStageTag;
using testing::ElementsAre;
using Ads = VeltroAdsOpServiceActuator;
using Payment = VeltroPaymentOpServiceActuator;

// Counts its runs in the archive; a negative argument makes it throw.
struct CountingService : BusinessOperationServiceBasal<int, int> {
    // A throw comes before both the count and MarkOpSuccess, so a broken run leaves FirstCharge
    // alone and its service comes back as OpFail.
    void OnImpBusinessOperation() override {
        if (OpArg < 0)
            throw std::runtime_error("broken operation");
        ++Player().FirstCharge.Value;
        MarkOpSuccess();
    }
};

// Leaves the answering to the test.
struct SilentSdk : PublisherSdk {
    void InitializeSdk() override {}
    void autoLoadAd() override {}
    // Each question uses up one yes: with timesLoaded at 1 the first is answered true and the
    // second false. The counter is mutable because the question is const.
    bool HasRewardedVideo() const override { return timesLoaded-- > 0; }
    void ShowRewardedVideoAd() override { calls.push_back("video"); }
    void InternalPay(const std::string& productId, const std::string&, const std::string& accountId,
                     const std::string&) override {
        calls.push_back(productId + " " + accountId);
    }
    void CustomEvent(const std::string&, const EventLabels&) override {}

    mutable int timesLoaded = 1000;
    std::vector<std::string> calls;
};

struct Tips : TsrContextBridge::TipScreen {
    virtual ~Tips() = default;
    void PostEvent(int32_t key) override { keys.push_back(key); }
    void WithdrawEvent(int32_t) override {}
    void RefundTip(FlutteringTipsComponent&) override {}

    std::vector<int> keys;
};

class Publisher : public testing::Test {
protected:
    // Runs after the constructors of the derived fixtures, so their SDK or their registered views
    // are in place before the actuators start.
    void SetUp() override {
        LogIn();
        Ads::BootUp();
        Payment::ReqMonitorVeltroPaymentSignal();
        TsrContextBridge::RegistInstance(tips);
    }

    // Fails a test that leaves a request open, which is why some tests end with a bare Fail() or a
    // cancel.
    void TearDown() override {
        EXPECT_FALSE(Ads::HasOnImpOpService());
        EXPECT_TRUE(Payment::PaymentOpSvrIsReady());
    }

    void AskForVideo(int opArg = 0) { Ads::ReqAdsOpServiceTask(Service(opArg), Record()); }
    void AskToPay(const std::string& product = "gems") {
        Payment::ReqPaymentOpServiceTask(product, Service(0), Record());
    }

    // Lets every answer arrive and be saved, and tells how many operations have been.
    std::int64_t Settle() {
        // Ten frames outlast the short wait for a late reward that follows a close. The number is
        // then read from the stored document, not from memory, so it also proves the save. It adds
        // up over a test: two successful cycles give 1, then 2.
        RunFrames(10);
        RunUntilIdle();
        return StoredDocument().At("FirstCharge").Integer();
    }

    static std::shared_ptr<CountingService> Service(int opArg) {
        const auto service = std::make_shared<CountingService>();
        service->ConferOpArg(opArg);
        return service;
    }
    // Notes the stage at the moment of handing back. The action holds a pointer to the fixture, so
    // it must not be called after the test is over.
    OpSvrResultAction<CountingService> Record() {
        return [this](const auto& service) { outcomes.push_back(service->OpStage); };
    }

    std::vector<BusinessOpStageTag> outcomes;
    std::shared_ptr<Tips> tips = std::make_shared<Tips>();
};

class Actuators : public Publisher {
protected:
    // The sdk member has its initializer run before this body, so it already exists here.
    Actuators() { VuraruDuzuruAndroid::ReplaceSdk(sdk); }

    void Reward() { hub.MOnRewardedVideoReceivedRewardEvent.Invoke("", "", 1); }
    void Close() { hub.MOnRewardedVideoClosedEvent.Invoke(""); }
    void Fail() { hub.MOnRewardedVideoFailedEvent.Invoke("", ""); }

    std::shared_ptr<SilentSdk> sdk = std::make_shared<SilentSdk>();
    VuraruDuzuruManger& hub = VuraruDuzuruManger::Instance();
};

// A second reward for the same video must not run the operation again, so the first half stores 1
// and the second half brings it to 2.
TEST_F(Actuators, ARewardRunsTheOperationOnceWhetherItComesBeforeOrSoonAfterTheClose) {
    AskForVideo();
    Reward();
    Reward();
    Close();
    // The reward alone hands nothing back; the operation and its result come in later frames.
    EXPECT_TRUE(outcomes.empty());
    EXPECT_TRUE(Ads::RewardAdsOpSvrNotReady());
    EXPECT_EQ(Settle(), 1);

    AskForVideo();
    Close();
    // Four frames after the close a reward still counts; the next test finds the failure delivered
    // after five.
    RunFrames(4);
    Reward();
    EXPECT_EQ(Settle(), 2);
    EXPECT_THAT(outcomes, ElementsAre(OpSuccess, OpSuccess));
}

TEST_F(Actuators, AVideoClosedEarlyOrFailedIsHandedBackFailedOnce) {
    AskForVideo();
    Close();
    Close();
    RunFrames(5);
    EXPECT_THAT(outcomes, ElementsAre(OpFail));
    // The service has already been handed back, so this late reward has nothing to run.
    Reward();

    AskForVideo();
    Close();
    // A failure ends the cycle at once, without the wait that the close began. That wait must not
    // deliver a second OpFail either.
    Fail();
    EXPECT_THAT(outcomes, ElementsAre(OpFail, OpFail));

    AskForVideo();
    // Settle runs for longer than the wait left over from the previous close. The new video has
    // had no answer, so it must still be open afterwards.
    EXPECT_EQ(Settle(), 0);
    EXPECT_TRUE(Ads::HasOnImpOpService()) << "no timer of an earlier video ends this one";
    Fail();
}

// A request refused at the door logs an error and never calls its result action. One that was
// accepted and then cannot start does come back, as OpFail.
TEST_F(Actuators, RequestsThatCannotStartAreRefused) {
    sdk->timesLoaded = 0;
    AskForVideo();
    EXPECT_THAT(TakeFailures(), ElementsAre("[VeltroAdsOpServiceActuator Exception][Reward Ads NOT LOAD][SvrT: "
                                            "CountingService][SvrT: CountingService][OpArgT: int][OpResultT: int]"));
    AskToPay("");
    EXPECT_EQ(TookFailure("PaymentTicket NOT LEGAL"), 1);
    Payment::ReqPaymentOpServiceTask("gems", std::shared_ptr<CountingService>());
    EXPECT_EQ(TookFailure("OpSvr Arg Is NULL"), 1);
    EXPECT_TRUE(outcomes.empty());

    sdk->timesLoaded = 1; // it expires between the request and its start
    // The one yes is spent on accepting the request, so the start finds no video and
    // ShowRewardedVideoAd is not called.
    AskForVideo();
    EXPECT_THAT(outcomes, ElementsAre(OpFail));
    EXPECT_TRUE(sdk->calls.empty());
}

TEST_F(Actuators, EachTakesOneRequestAtATimeWithoutBlockingTheOther) {
    AskForVideo();
    AskForVideo();
    AskToPay();
    AskToPay();
    // One refusal for each actuator: the second video and the second payment. The first payment
    // went through although a video was running.
    EXPECT_EQ(TookFailure("OpSvr Task IS EXIST"), 2);
    EXPECT_THAT(sdk->calls, ElementsAre("video", "gems utdpnb"));
    Reward();
    hub.MOnPayResultEvent.Invoke("1");
    EXPECT_EQ(Settle(), 2);
}

TEST_F(Actuators, OnlyTheFirstPayResultCountsAndARefusalShowsATip) {
    AskToPay();
    hub.MOnPurchaseEvent.Invoke(R"([{"orderId":"1","purchaseTime":"2","productId":"gems","acknowledged":true}])");
    // A purchase list that can be read logs nothing and one that cannot logs one error. Neither
    // ends the payment, which still waits for its pay result.
    EXPECT_TRUE(TakeFailures().empty());
    hub.MOnPurchaseEvent.Invoke("[7]");
    EXPECT_EQ(TakeFailures().size(), 1u);
    // An empty state is a refusal: OpFail and one tip. The "1" that would have meant paid comes
    // too late, so the count stays 0.
    hub.MOnPayResultEvent.Invoke("");
    hub.MOnPayResultEvent.Invoke("1");
    EXPECT_EQ(Settle(), 0);
    EXPECT_THAT(outcomes, ElementsAre(OpFail));
    EXPECT_THAT(tips->keys, ElementsAre(Payment::PaymentFailedTipKey));
}

TEST_F(Actuators, AnOperationOrResultActionThatThrowsStillEndsTheCycle) {
    AskForVideo(-1);
    Reward();
    Settle();
    EXPECT_THAT(outcomes, ElementsAre(OpFail));
    EXPECT_EQ(TookFailure("broken operation"), 2);
    // The reward had been earned when the operation broke, so this is reported besides the
    // exception itself.
    EXPECT_EQ(TookFailure("Confirmed But NOT Delivered"), 1);

    // Here the result action throws. The exception must not leave Fail(), and TearDown then checks
    // that the actuator is free again.
    Ads::ReqAdsOpServiceTask(Service(0), [](const auto&) { throw std::runtime_error("broken screen"); });
    Fail();
    EXPECT_EQ(TakeFailures().size(), 2u);
}

// Cancels once before the reward and once between the reward and the frame that would run the
// operation.
TEST_F(Actuators, ACancelledServiceNeitherRunsNorComesBack) {
    AskForVideo();
    Ads::ReqCancelOpService();
    Reward();
    AskForVideo();
    Reward();
    Ads::ReqCancelOpService();
    EXPECT_EQ(Settle(), 0);
    EXPECT_TRUE(outcomes.empty());
}

class StandIn : public Publisher {
protected:
    StandIn() {
        BootGameData();
        SoundActuator::BootUp();
        SoundActuator::TryLoadBank();
        UIManager::InitUiModule();
        UIViewContext_PlaceholderAdvert::RegisterGenUiViewKit();
        UIViewContext_SimulatedPurchase::RegisterGenUiViewKit();
    }
};

TEST_F(StandIn, ThePlaceholderRewardsAfterThreeSecondsUnlessClosed) {
    AskForVideo();
    // Just short of three seconds, so the tap on the close button still costs the reward. The
    // second video gets 3.1 seconds and needs no tap.
    RunSeconds(2.8f);
    RunFrames();
    TapNode("OCX_Close");
    EXPECT_EQ(Settle(), 0);

    AskForVideo();
    RunSeconds(3.1f);
    EXPECT_EQ(Settle(), 1);
    EXPECT_THAT(outcomes, ElementsAre(OpFail, OpSuccess));
    EXPECT_TRUE(UIManager::OpenViews(UIViewType::Block).empty());
}

TEST_F(StandIn, ThePurchaseSheetAnswersHoweverItIsClosed) {
    AskToPay();
    RunFrames();
    TapNode("OCX_Cancel");
    Settle();
    AskToPay();
    // Closes the sheet from outside, before a frame has passed and without either of its buttons.
    // It still has to answer, or the payment would stay open.
    UIManager::CloseAllBlockUIView();
    EXPECT_THAT(outcomes, ElementsAre(OpFail)) << "the answer comes in a later frame";
    Settle();
    AskToPay();
    RunFrames();
    TapNode("OCX_Confirm");
    EXPECT_EQ(Settle(), 1);
    EXPECT_THAT(outcomes, ElementsAre(OpFail, OpFail, OpSuccess));
}

TEST_F(StandIn, AnalyticsGoToTheLog) {
    // Drops what was logged during set-up, so that the list below holds just the three events.
    TakeMessages();
    VeltroMarkEventActuator::MarkEvent_EnterGame();
    VeltroMarkEventActuator::MarkEvent_NormalLevel(3, 12);
    VeltroMarkEventActuator::MarkEvent_WipeOutDungeon(2, 1000);
    EXPECT_THAT(TakeMessages(), ElementsAre("[Analytics] EnterGame", "[Analytics] NormalLevel(Level=3.12)",
                                            "[Analytics] WipeOutDungeon(Difficulty=2,Amount=1000)"));
}

} // namespace
} // namespace DiroDA
