// The short flow between the boot's base layer and the game's main logic. In four ticks it presets the render quality,
// boots the asset loader and the view manager, and stops; its stop starts the game module.
#pragma once

#include "framework/logic/main_logic_actuator.h"

namespace DiroDA {

ENGINE_ENUM(UpdateModuleMainLogicNode, int8_t, NotReady = 1, InitUpdateModule, UpdateModuleLogicEnd);

class UpdateModuleMainLogicActuator
    : public EnumTokenMainLogicActuatorBase<UpdateModuleMainLogicActuator, UpdateModuleMainLogicNode> {
public:
    static constexpr const char* UpdateModuleMainLogicActuatorName = "UpdateModuleMainLogicSingletonActuator";
    static constexpr auto ActuatorStartNodeToken = UpdateModuleMainLogicNode::InitUpdateModule;
};

struct UpdateModuleModuleBootUp {
    static void BootUp();
    static void EmitModuleBootUpCompleteEnt();
};

} // namespace DiroDA
