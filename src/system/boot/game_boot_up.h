#pragma once

#include <functional>

#include "framework/logic/fsm_actuators.h"

// The first code that runs. The boot scene's component starts the framework boot, which waits for the asset catalog,
// passes the injection step and then starts the game code.

namespace DiroDA {

struct InjectedAssembly;

class GameBootUp : public Component {
public:
    void OnStart() override;
};

// Holds the boot scene's background, which stays hidden until the login shows it.
class BootUpSceneBgAssistant : public Component {
public:
    static inline Ref<SceneObject> BgDock;
    Ref<SceneObject> Serial_BgDock;

    static void LightBg();

    void Describe(FieldList& fields) override { fields("Serial_BgDock", Serial_BgDock); }
    void OnCreate() override { BgDock = Serial_BgDock; }
    void OnDestroy() override;
};

struct SystemWidgetBootUpActuator {
    static void BootUp() { TryBootUpStubWidget(); }
    static void TryBootUpStubWidget();
    static void StubWidgetBootUpEnd() { TryBootUpHotUpdateWidget(); }
    static void TryBootUpHotUpdateWidget();
    static bool TryBootUpHotUpdateWidgetInstant();

    // Starting the game code by name, from what the injection step has registered.
    static bool TryBootUpHotUpdateWidgetFromInjectAssembly();
    // The first known assembly whose name contains the tag, or null.
    static const InjectedAssembly* TryObtainAssembly(std::string_view assemblyTag);
};

struct StubWidgetBootUp {
    static void BootUp(std::function<void()> onComplete);
    static void EmitModuleBootUpCompleteEnt();
};

ENGINE_ENUM(StubBootStageTag, int, WaitOp, StartBootCatalog, WaitCatalogBootEnd, StartInjectHotUpdateWidget,
            WaitInjectWidgetEnd, StubWidgetBootUpEnd);

class StubWidgetBootUpActuator : public TaskActuatorBasal<StubWidgetBootUpActuator, StubBootStageTag> {
public:
    static StageTable Stages();
    static void StartBootUpTask();
    static void BootUp() { BootUpTaskActuator("StubWidgetBootUpActuator"); }
    static void ShutOff() { ShutOffTaskActuator(); }
};

} // namespace DiroDA
