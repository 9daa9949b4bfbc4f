#pragma once

#include <functional>

#include "framework/logic/main_logic_actuator.h"

// The base layer, with which the game code begins: it prepares the layers, sets the device up and starts the exception
// log in its first frame, and hands over to the update module four frames after its start.

namespace DiroDA {

ENGINE_ENUM(BaseWidgetBootUpLogicNode, std::int8_t, NotReady = 1, InitBaseWidget, BaseWidgetBootUpEnd);

class BaseWidgetBootUpLogicActuator
    : public EnumTokenMainLogicActuatorBase<BaseWidgetBootUpLogicActuator, BaseWidgetBootUpLogicNode> {};

struct BaseWidgetModuleBootUp {
    // The hook by which the game names what follows the base layer.
    static void SetUpdateModuleBootUp(std::function<void()> bootUp);

    static void BootUp();
    static void EmitModuleBootUpCompleteEnt();
};

ENGINE_ENUM(ScreenModeTag, int, HD, QHD);

struct ScreenResolutionKit {
    static inline ScreenModeTag OnAirScreenModTag = ScreenModeTag::HD;
};

} // namespace DiroDA
