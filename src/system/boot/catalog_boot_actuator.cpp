/*
 * Walks the catalog boot through a stage table. The init stage posts a check to the frame loop,
 * the check leaves its outcome in AaInitTag, and the wait stage polls that tag. The update stage
 * then either starts the update and waits for it or goes directly to the end, where
 * TaskEndSignalTag is raised for whoever polls this actuator.
 */
#include "system/boot/catalog_boot_actuator.h"

#include "engine/device/application.h"
#include "engine/scene/frame_loop.h"
#include "system/boot/aa_update_asset_task_actuator.h"
#include "system/boot/boot_const.h"

namespace DiroDA {
namespace {

using enum AaBootStageTag;
using engine::LoadStatus;

// An exception thrown while starting is reported as a failed outcome, the same way as a failed
// check. The wait stage is requested in both cases, but after a failure it never moves on.
void StartInit() {
    Guard(
        CatalogInitTaskActuator::StartCatalogInitTask,
        [](const std::exception& failure) {
            CatalogInitTaskActuator::OnInitializeComplete(LoadStatus::Failed, failure.what());
        },
        GuardOrder::ReportOnly);
    CatalogBootActuator::ReqTransitionStage(WaitInitAaTaskEnd);
}

void StartUpdate() {
    // The condition is a compile-time constant. Outside a template the branch not taken must still
    // compile, so it has to be kept up to date with the update actuator.
    if constexpr (AssetUpdateBehaviorTag::MarkEnableTag) {
        AaUpdateAssetTaskActuator::BootUp();
        AaUpdateAssetTaskActuator::Self()->DoStartAaUpdateAssetTask();
        CatalogBootActuator::ReqTransitionStage(WaitAaUpdateTaskEnd);
    } else {
        CatalogBootActuator::ReqTransitionStage(AaBootTaskEnd);
    }
}

bool CatalogIsReady() {
    return CatalogInitTaskActuator::AaInitTag == AaInitTaskTag::InitSuccess;
}

} // namespace

// With the update off, StartUpdate skips WaitAaUpdateTaskEnd, so that stage's Exit shuts down the
// update actuator only where StartUpdate has booted it.
CatalogBootActuator::StageTable CatalogBootActuator::Stages() {
    return {
        {.Stage = StartInitAaTask, .Enter = StartInit},
        {.Stage = WaitInitAaTaskEnd, .Tick = GoWhen(CatalogIsReady, StartAaUpdateTask)},
        {.Stage = StartAaUpdateTask, .Enter = StartUpdate},
        {.Stage = WaitAaUpdateTaskEnd,
         .Tick = GoWhen(AaUpdateAssetTaskActuator::TaskIsEnd, AaBootTaskEnd),
         .Exit = AaUpdateAssetTaskActuator::ShutOff},
        {.Stage = AaBootTaskEnd, .Enter = [] { TaskEndSignalTag = true; }},
    };
}

void CatalogBootActuator::StartCatalogBootTask() {
    // Lowered before the stages start; a flag left over from an earlier boot would let the waiting
    // side pass at once.
    TaskEndSignalTag = false;
    BootUp();
    ReqTransitionStage(StartInitAaTask);
}

// The program opens the pack itself, since the boot scene comes out of it; what is left is to confirm that.
void CatalogInitTaskActuator::StartCatalogInitTask() {
    // Set before the check is posted, so an InitSuccess from an earlier run cannot satisfy
    // CatalogIsReady too soon.
    AaInitTag = AaInitTaskTag::Initialize;
    engine::FrameLoop::Post([] {
        if (engine::Catalog::IsOpen())
            OnInitializeComplete(LoadStatus::Succeeded, {});
        else
            OnInitializeComplete(LoadStatus::Failed, "the content pack is not open");
    });
}

// A status of None changes nothing and leaves the boot waiting. On failure the error is logged
// before the exit is requested.
void CatalogInitTaskActuator::OnInitializeComplete(LoadStatus status, const std::string& error) {
    if (status == LoadStatus::Succeeded) {
        AaInitTag = AaInitTaskTag::InitSuccess;
    } else if (status == LoadStatus::Failed) {
        AaInitTag = AaInitTaskTag::InitFailed;
        Log::Error("[Catalog Init Failed][Exception; {0} ]", error);
        Log::Exception(engine::DataError(error));
        engine::Application::RequestFatalExit("The game's content could not be loaded: " + error);
    }
}

} // namespace DiroDA
