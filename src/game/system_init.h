// The ordered steps that bring the game's systems up, spread over seven frames. A step that throws is logged and the
// list goes on; its last step switches the flow to the login.
#pragma once

#include "framework/logic/work_flow_actuator.h"

namespace DiroDA {

struct SystemInitTaskStepTool {
    static WorkFlowActuator::Steps AssembleSystemTaskStep();
    static void TryDoSystemInitProcess();
};

} // namespace DiroDA
