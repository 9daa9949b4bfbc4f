#pragma once

#include "engine/assets/catalog.h"
#include "framework/logic/fsm_actuators.h"

namespace DiroDA {

ENGINE_ENUM(AaBootStageTag, int, Wait, StartInitAaTask, WaitInitAaTaskEnd, StartAaUpdateTask, WaitAaUpdateTaskEnd,
            AaBootTaskEnd);
ENGINE_ENUM(AaInitTaskTag, int, Wait, Initialize, InitSuccess, InitFailed);

// Waits until the asset catalog is ready and then raises its end flag. Without a catalog the game cannot start, so a
// failure never raises the flag: it tells the user and ends the program.
class CatalogBootActuator : public TaskActuatorBasal<CatalogBootActuator, AaBootStageTag> {
public:
    static inline bool TaskEndSignalTag = false;

    static StageTable Stages();
    static void StartCatalogBootTask();
    static void BootUp() { BootUpTaskActuator("CatalogBootActuator"); }
    static void ShutOff() { ShutOffTaskActuator(); }
};

struct CatalogInitTaskActuator {
    static inline AaInitTaskTag AaInitTag = AaInitTaskTag::Wait;

    // The outcome comes in the next frame.
    static void StartCatalogInitTask();
    static void OnInitializeComplete(engine::LoadStatus status, const std::string& error);
};

} // namespace DiroDA
