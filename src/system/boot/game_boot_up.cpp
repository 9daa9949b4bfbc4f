/*
 * Chains the boot from the scene component to the game code. GameBootUp starts the stub stages
 * with StubWidgetBootUpEnd as the completion callback; the stages run the catalog boot and then
 * the injection step, polling the end flag of each. The last stage fires the callback, which boots
 * the base widget module.
 */
#include "system/boot/game_boot_up.h"

#include "system/boot/base_widget_boot_up.h"
#include "system/boot/catalog_boot_actuator.h"
#include "system/boot/hot_update_inject_task_actuator.h"

namespace DiroDA {
namespace {

// There is one slot, so a second BootUp replaces a callback that has not fired yet.
std::function<void()>& OnComplete() {
    static std::function<void()> onComplete;
    return onComplete;
}

// Runs on each tick of a wait stage. A finished task is shut off before the next stage is
// requested, so it does not stay up behind the following step.
template <class TaskT, StubBootStageTag Next>
void GoOnWhenEnded() {
    if (TaskT::TaskEndSignalTag) {
        TaskT::ShutOff();
        StubWidgetBootUpActuator::ReqTransitionStage(Next);
    }
}

} // namespace

void GameBootUp::OnStart() {
    SystemWidgetBootUpActuator::TryBootUpStubWidget();
    // The component has done its work: the boot goes on in the actuator, and the callback is a
    // static function that needs no object.
    Owner().Destroy();
}

void BootUpSceneBgAssistant::LightBg() {
    if (BgDock)
        BgDock->SetActive(true);
}

// BgDock is static and outlives the component. Once it is cleared, LightBg does nothing.
void BootUpSceneBgAssistant::OnDestroy() {
    Serial_BgDock = nullptr;
    BgDock = nullptr;
}

void SystemWidgetBootUpActuator::TryBootUpStubWidget() {
    StubWidgetBootUp::BootUp(StubWidgetBootUpEnd);
}

void SystemWidgetBootUpActuator::TryBootUpHotUpdateWidget() {
    BaseWidgetModuleBootUp::BootUp();
}

bool SystemWidgetBootUpActuator::TryBootUpHotUpdateWidgetInstant() {
    BaseWidgetModuleBootUp::BootUp();
    return true;
}

void StubWidgetBootUp::BootUp(std::function<void()> onComplete) {
    OnComplete() = std::move(onComplete);
    StubWidgetBootUpActuator::StartBootUpTask();
}

void StubWidgetBootUp::EmitModuleBootUpCompleteEnt() {
    // The slot is emptied before the call, so a callback fires at most once for each BootUp, even
    // if this method runs again.
    if (const auto onComplete = std::exchange(OnComplete(), nullptr))
        onComplete();
    StubWidgetBootUpActuator::ShutOff();
}

StubWidgetBootUpActuator::StageTable StubWidgetBootUpActuator::Stages() {
    using enum StubBootStageTag;
    // The start stages do their work in Enter and move on in Tick, so each task is started once
    // and then polled by its wait stage.
    return {
        {.Stage = StartBootCatalog,
         .Enter = CatalogBootActuator::StartCatalogBootTask,
         .Tick = GoTo(WaitCatalogBootEnd)},
        {.Stage = WaitCatalogBootEnd, .Tick = GoOnWhenEnded<CatalogBootActuator, StartInjectHotUpdateWidget>},
        {.Stage = StartInjectHotUpdateWidget,
         .Enter = HotUpdateInjectTaskActuator::StartInjectHotUpdateTask,
         .Tick = GoTo(WaitInjectWidgetEnd)},
        {.Stage = WaitInjectWidgetEnd, .Tick = GoOnWhenEnded<HotUpdateInjectTaskActuator, StubWidgetBootUpEnd>},
        {.Stage = StubWidgetBootUpEnd, .Tick = StubWidgetBootUp::EmitModuleBootUpCompleteEnt},
    };
}

void StubWidgetBootUpActuator::StartBootUpTask() {
    BootUp();
    ReqTransitionStage(StubBootStageTag::StartBootCatalog);
}

} // namespace DiroDA
