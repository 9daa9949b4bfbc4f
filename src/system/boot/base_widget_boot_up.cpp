/*
 * Boots the base layer as a logic of two nodes. Entering InitBaseWidget runs the setup actions,
 * and its loop action switches to BaseWidgetBootUpEnd, whose loop action asks the actuator to
 * stop. EmitModuleBootUpCompleteEnt goes along with that stop request and calls the stored hook,
 * so the hook must be set before the stop for anything to follow.
 */
#include "system/boot/base_widget_boot_up.h"

#include "engine/device/device.h"
#include "framework/foundation/layers.h"
#include "system/common/system_signal_token.h"
#include "system/log/system_log_module.h"

namespace DiroDA {
namespace {

using enum BaseWidgetBootUpLogicNode;
using Logic = BaseWidgetBootUpLogicActuator;

// The size is upright, 9 to 16, in line with the portrait-only rotation set below.
constexpr int PictureWidth = 720;
constexpr int PictureHeight = 1280;

// A static inside a function is built on first use, so the hook can be set however early the
// caller runs.
std::function<void()>& UpdateModuleBootUp() {
    static std::function<void()> hook;
    return hook;
}

// Auto-rotation stays on but can only flip between the two portrait positions, since both
// landscape ones are off.
void SetupDeviceScreenOrientation() {
    engine::DisplayWishes& display = engine::Device::Display();
    display.RotateToLandscapeLeft = false;
    display.RotateToLandscapeRight = false;
    display.RotateToPortrait = true;
    display.RotateToPortraitUpsideDown = true;
    display.AutoRotation = true;
    display.Width = PictureWidth;
    display.Height = PictureHeight;
    display.FullScreen = false;
}

void AssembleNodeAction_InitBaseWidget() {
    // The table order is the order in which the actions are queued; the local log module is
    // started before the system logger is initialised.
    const std::pair<const char*, void (*)()> enterActions[] = {
        {"MarkGameStartedSignalToken", [] { SystemSignalToken::GameIsStarted = true; }},
        {"InitEngineLayerAndTags", EngineLayerAndTags::InitLayerMask},
        {"SetupDeviceSleepSetting", [] { engine::Device::Display().SleepTimeout = engine::DisplayWishes::NeverSleep; }},
        {"SetupDeviceScreenOrientation", SetupDeviceScreenOrientation},
        {"SetupProfilerSwitch", [] { engine::Device::Display().ProfilerEnabled = false; }},
        {"BootUpSystemLogModule", SystemLogModule::StartLocalSysLogModule},
        {"InitSystemLogModule", SystemLogModule::InitSystemLogger},
    };
    for (const auto& [tag, action] : enterActions)
        Logic::AddNodeActionToEnterQueue(InitBaseWidget, action, tag);
    // The switch sits in the loop queue, apart from the setup actions in the enter queue, so that
    // leaving the node is not itself one of the setup steps.
    const auto switchToEnd = [] { Logic::SwitchToTgtMainLogicNode(BaseWidgetBootUpEnd); };
    Logic::AddNodeActionToLoopQueue(InitBaseWidget, switchToEnd, "SwitchLogicNodeToBaseWidgetBootUpEnd", false);
}

void AssembleNodeAction_BaseWidgetBootUpEnd() {
    const auto stop = [] { Logic::RequestStopActuator(BaseWidgetModuleBootUp::EmitModuleBootUpCompleteEnt, true); };
    Logic::AddNodeActionToLoopQueue(BaseWidgetBootUpEnd, stop, "DoStopBaseWidgetBootUpActuatorTask", false);
}

} // namespace

void BaseWidgetModuleBootUp::SetUpdateModuleBootUp(std::function<void()> bootUp) {
    UpdateModuleBootUp() = std::move(bootUp);
}

// Both nodes are assembled before actions are added to them, and the start is requested last, when
// the switch target already has its own action.
void BaseWidgetModuleBootUp::BootUp() {
    Logic::AssembleMainLogicNode(InitBaseWidget);
    Logic::AssembleMainLogicNode(BaseWidgetBootUpEnd);
    AssembleNodeAction_InitBaseWidget();
    AssembleNodeAction_BaseWidgetBootUpEnd();
    Logic::RequestStartUpActuator("BaseWidgetBootUpMainLogicActuator", InitBaseWidget);
}

void BaseWidgetModuleBootUp::EmitModuleBootUpCompleteEnt() {
    // Calling an empty std::function throws, so an unset hook is skipped and the boot ends here.
    // The hook is kept after the call.
    if (UpdateModuleBootUp())
        UpdateModuleBootUp()();
}

} // namespace DiroDA
