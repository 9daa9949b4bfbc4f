/*
 * Builds a flow of two nodes and starts it. The first node's enter queue holds the work, and its
 * loop action moves the flow to the second node, whose loop action stops the actuator.
 * EmitModuleBootUpCompleteEnt is handed to that stop request, and it carries control on to the
 * game module.
 */
#include "game/update_module.h"

#include "game/main_logic.h"
#include "system/quality/render_quality_manager.h"
#include "ui/views/view_manager.h"

namespace DiroDA {

void UpdateModuleModuleBootUp::BootUp() {
    using Flow = UpdateModuleMainLogicActuator;
    using enum UpdateModuleMainLogicNode;

    Flow::AssembleMainLogicNode(InitUpdateModule);
    Flow::AddNodeActionToEnterQueue(InitUpdateModule, RenderQualityManager::PreSetRenderQuality,
                                    "TryPreSetRenderQuality");
    Flow::AddNodeActionToEnterQueue(InitUpdateModule, AssetLoaderWidget::BootUp, "BootUpBaseWidget");
    Flow::AddNodeActionToEnterQueue(InitUpdateModule, UIManager::InitUiModule, "BootUpUiManager");
    const auto goOn = [] { Flow::SwitchToTgtMainLogicNode(UpdateModuleLogicEnd); };
    Flow::AddNodeActionToLoopQueue(InitUpdateModule, goOn, "SwitchLogicNodeToUpdateModuleLogicEnd", false);

    Flow::AssembleMainLogicNode(UpdateModuleLogicEnd);
    const auto stop = [] { Flow::RequestStopActuator(EmitModuleBootUpCompleteEnt, true); };
    Flow::AddNodeActionToLoopQueue(UpdateModuleLogicEnd, stop, "DoStopUpdateModuleMainLogicActuatorTask", false);

    // Comes last because the start names the first node and that node's loop action names the
    // second, so both must be assembled.
    Flow::RequestStartUpActuator(Flow::UpdateModuleMainLogicActuatorName, Flow::ActuatorStartNodeToken);
}

void UpdateModuleModuleBootUp::EmitModuleBootUpCompleteEnt() {
    GameModuleModuleBootUp::BootUp();
}

} // namespace DiroDA
