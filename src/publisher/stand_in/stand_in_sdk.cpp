/*
 * Turns each request into a sheet, and the sheet's yes or no into hub events that a timer raises
 * two ticks later. A sheet that cannot be opened gives no answer of its own, so the request is
 * then answered here as failed or unpaid. Video and payment answers share one timer actuator,
 * which is also what the hold on quitting looks at. Analytics use neither sheet nor timer and go
 * straight to the log.
 */
#include "publisher/stand_in/stand_in_sdk.h"

#include "engine/core/text.h"
#include "engine/device/application.h"
#include "framework/logic/fsm_actuators.h"
#include "publisher/stand_in/stand_in_sheets.h"

namespace DiroDA {
namespace {

constexpr const char* VideoId = "placeholder";

class StandInAnswers : public SingletonTimerActuatorWidgetBasal<StandInAnswers> {
public:
    static void Post(std::function<void(VuraruDuzuruManger&)> answer) {
        BootUpActuator();
        // What was paid for is queued for saving only when the answer has come.
        engine::Application::HoldQuitWhile(IsAnswerOnItsWay);
        // Two ticks, because the first may still come in this frame.
        AddTimeEvent([answer = std::move(answer)] { answer(VuraruDuzuruManger::Instance()); }, engine::Frames(2));
    }

private:
    static bool IsAnswerOnItsWay() { return TimerActuatorWidget().OnAirTimerEventDepot() != nullptr; }
};

} // namespace

void StandInSdk::ShowRewardedVideoAd() {
    if (!UIViewContext_PlaceholderAdvert::Ask(EndVideo))
        FailVideo();
}

void StandInSdk::InternalPay(const std::string&, const std::string&, const std::string&, const std::string&) {
    if (!UIViewContext_SimulatedPurchase::Ask(EndPayment))
        EndPayment(false);
}

void StandInSdk::CustomEvent(const std::string& name, const EventLabels& labels) {
    Log::Info("[Analytics] {0}", EventText(name, labels));
}

// A watched video raises the reward and then the close, in the same tick. One that was closed
// early raises the close alone, so a listener has to take a close without a reward as a refusal.
void StandInSdk::EndVideo(bool watched) {
    StandInAnswers::Post([watched](VuraruDuzuruManger& hub) {
        if (watched)
            hub.MOnRewardedVideoReceivedRewardEvent.Invoke(VideoId, "reward", 1);
        hub.MOnRewardedVideoClosedEvent.Invoke(VideoId);
    });
}

void StandInSdk::FailVideo() {
    StandInAnswers::Post([](VuraruDuzuruManger& hub) { hub.MOnRewardedVideoFailedEvent.Invoke(VideoId, "not shown"); });
}

void StandInSdk::EndPayment(bool paid) {
    const std::string state = paid ? VuraruDuzuruManger::PaidState : "0";
    StandInAnswers::Post([state](VuraruDuzuruManger& hub) { hub.MOnPayResultEvent.Invoke(state); });
}

std::string StandInSdk::EventText(const std::string& name, const EventLabels& labels) {
    std::vector<std::string> pairs;
    for (const auto& [key, value] : labels)
        pairs.push_back(key + "=" + value);
    return pairs.empty() ? name : Format("{0}({1})", name, engine::Join(pairs, ","));
}

} // namespace DiroDA
