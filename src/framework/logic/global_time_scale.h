// Owns the engine's time scale during a battle. Anyone may mark a factor for some real seconds; in every frame the
// scale is the lowest factor among the live marks, or 1 when there is none.
#pragma once

#include "framework/logic/actuator.h"

#include <vector>

namespace DiroDA {

class GlobalTimeScaleActuator : public SingletonActuatorBaseWidget<GlobalTimeScaleActuator> {
public:
    struct TimeScaleUnit {
        float ScaleFactor;
        float RealTimeRemain;
    };
    static constexpr const char* RootName = "GlobalTimeScaleActuator";
    static inline float DebugTimeScaleFactor = 1;

    // Both drop all marks.
    static void BootUp();
    static void ShutOff();

    // In force at once, at the price of counting every mark down by one extra frame. A negative factor, or a length
    // that is not positive, is ignored.
    static void MarkTimeScale(float scaleFactor, float keepTimeLength);
    static void EraseTimeScales();
    static const std::vector<TimeScaleUnit>& TotalTimeScaleUnits() { return Marks(); }

private:
    static std::vector<TimeScaleUnit>& Marks();
    static void TickerGlobalTimeScale();
    void OnFrame() override { TickerGlobalTimeScale(); }
};

} // namespace DiroDA
