/*
 * Turns a class-wide list of timed marks into one engine time scale: adding a mark and every frame
 * callback run the same step, which ages the marks, drops the expired ones and applies the rest.
 */
#include "framework/logic/global_time_scale.h"

namespace DiroDA {

std::vector<GlobalTimeScaleActuator::TimeScaleUnit>& GlobalTimeScaleActuator::Marks() {
    static std::vector<TimeScaleUnit> marks;
    return marks;
}

void GlobalTimeScaleActuator::BootUp() {
    EraseTimeScales();
    BootUpActuator(RootName);
}

void GlobalTimeScaleActuator::ShutOff() {
    EraseTimeScales();
    ShutOffActuator();
}

void GlobalTimeScaleActuator::MarkTimeScale(float scaleFactor, float keepTimeLength) {
    if (scaleFactor >= 0 && keepTimeLength > 0) {
        Marks().push_back({scaleFactor, keepTimeLength});
        TickerGlobalTimeScale();
    }
}

void GlobalTimeScaleActuator::EraseTimeScales() {
    Marks().clear();
    Time::SetScale(1);
}

void GlobalTimeScaleActuator::TickerGlobalTimeScale() {
    auto& marks = Marks();
    // Unscaled time keeps the countdown going even while a factor of 0 stops scaled time.
    for (TimeScaleUnit& mark : marks)
        mark.RealTimeRemain -= Time::UnscaledDelta();
    std::erase_if(marks, [](const TimeScaleUnit& mark) { return mark.RealTimeRemain <= 0; });
    // The empty test comes first because min needs an element; 0.5 and 0.2 give 0.2.
    Time::SetScale(marks.empty() ? 1 : std::ranges::min(marks, {}, &TimeScaleUnit::ScaleFactor).ScaleFactor);
}

} // namespace DiroDA
