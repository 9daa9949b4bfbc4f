/*
 * Drives the injection step through a stage table. With the step off, the first stage goes
 * straight to HotUpdateTaskEnd and raises the end flag. With it on, the stages wait for the tasks
 * of both queues, then empty the meta queue and after it the game code queue, one dispatch a tick.
 */
#include "system/boot/hot_update_inject_task_actuator.h"

#include "framework/kit/packed/packed_data.h"
#include "system/boot/boot_const.h"
#include "system/boot/enc_pass_word.h"

namespace DiroDA {
namespace {

using Inject = InjectAssemblyActuator;

// Dispatches first and tests afterwards, so the call that removes the last task also reports the
// end. Three tasks that have already ended take three calls, and the third returns true; an empty
// queue returns true on the first.
bool DispatchMetaUntilEmpty() {
    Inject::DispatchInjectMetaAssemblyTask();
    return !Inject::HasInjectMetaAssemblyTask();
}

bool DispatchGameCodeUntilEmpty() {
    Inject::DispatchInjectHotUpdateAssemblyTask();
    return !Inject::HasInjectHotUpdateAssemblyTask();
}

} // namespace

HotUpdateInjectTaskActuator::StageTable HotUpdateInjectTaskActuator::Stages() {
    using enum HotUpdateTaskStageTag;
    return {
        {.Stage = StartFetchAssemblyTask,
         .Enter = GoTo(InjectEnableTag::MarkEnableTag ? WaitFetchAssemblyTaskEnd : HotUpdateTaskEnd)},
        {.Stage = WaitFetchAssemblyTaskEnd,
         .Enter = Inject::StartLoadAssemblyAssetTask,
         .Tick = GoWhen(Inject::LoadAssemblyAssetTaskIsEnd, InjectMetalDataAssembly)},
        {.Stage = InjectMetalDataAssembly, .Enter = GoTo(WaitInjectMetalDataAssemblyEnd)},
        {.Stage = WaitInjectMetalDataAssemblyEnd, .Tick = GoWhen(DispatchMetaUntilEmpty, InjectHotUpdateAssembly)},
        {.Stage = InjectHotUpdateAssembly, .Enter = GoTo(WaitInjectHotUpdateAssemblyEnd)},
        {.Stage = WaitInjectHotUpdateAssemblyEnd, .Tick = GoWhen(DispatchGameCodeUntilEmpty, HotUpdateTaskEnd)},
        {.Stage = HotUpdateTaskEnd, .Enter = [] { TaskEndSignalTag = true; }},
    };
}

void HotUpdateInjectTaskActuator::StartInjectHotUpdateTask() {
    BootUp();
    // The password is set before the first stage is requested, so it is in place before a package
    // can be unpacked.
    MarkEncPassword();
    ReqTransitionStage(HotUpdateTaskStageTag::StartFetchAssemblyTask);
}

void HotUpdateInjectTaskActuator::MarkEncPassword() {
    AssemblyStream::SetDataEncPassWord(EncPassWord::AssemblyEncPassWord());
}

} // namespace DiroDA
