#pragma once

#include "framework/logic/fsm_actuators.h"
#include "system/boot/inject_assembly.h"

namespace DiroDA {

ENGINE_ENUM(HotUpdateTaskStageTag, int, WaitOp, StartFetchAssemblyTask, WaitFetchAssemblyTaskEnd,
            InjectMetalDataAssembly, WaitInjectMetalDataAssemblyEnd, InjectHotUpdateAssembly,
            WaitInjectHotUpdateAssemblyEnd, HotUpdateTaskEnd);

// The boot step for code that is shipped as packed assets. It is switched off, so it only sets the password of such
// packages and ends inside the call that starts it.
class HotUpdateInjectTaskActuator : public TaskActuatorBasal<HotUpdateInjectTaskActuator, HotUpdateTaskStageTag> {
public:
    static inline bool TaskEndSignalTag = false;

    static StageTable Stages();
    static void StartInjectHotUpdateTask();
    static void BootUp() { BootUpTaskActuator("HotUpdateInjectTaskActuator"); }
    static void ShutOff() { ShutOffTaskActuator(); }
    static void MarkEncPassword();
    static std::shared_ptr<const InjectedAssembly> ObtainHotUpdateAssRef() {
        return InjectAssemblyActuator::HotUpdateAssRef();
    }
    static void Erase() { InjectAssemblyActuator::Erase(); }
};

} // namespace DiroDA
