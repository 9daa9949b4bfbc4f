/*
 * Runs an asset update as two nested coroutines that look at each pending operation once a frame.
 * UpdateAssets checks and updates the catalogs, then yields DownloadAssets for the keys that the
 * update returned. Stage, size and progress go into the actuator's static fields. A failure also
 * leads to TaskIsEnd, so that stage says the update is over, not that it worked.
 */
#include "system/boot/aa_update_asset_task_actuator.h"

namespace DiroDA {
namespace {

using enum UpdateAssetTaskStageTag;
using engine::LoadStatus;
using engine::Routine;
using Operation = CatalogUpdateSource::Operation;
using Update = AaUpdateAssetTaskActuator;

// Progress is stored before the status test, so the final value is kept too. An operation from the
// default source has status Succeeded and PercentComplete 1: the first call stores 1 and returns
// false, and no frame is spent waiting.
bool IsRunning(const Operation& operation, float* progress = nullptr) {
    if (progress)
        *progress = operation->PercentComplete;
    return operation->Status == LoadStatus::None;
}

// Call this after the wait: a status of None also gives false, but logs nothing.
bool Succeeded(const Operation& operation, std::string_view failure) {
    if (operation->Status == LoadStatus::Failed) {
        Log::Error("[Catalog Update Asset Failed][{0}][Exception; {1} ]", failure, operation->Error);
        Log::Exception(std::runtime_error(operation->Error));
    }
    return operation->Status == LoadStatus::Succeeded;
}

// The parameters are taken by value because the coroutine outlives the call: its frame must own
// the source and the keys across the yields.
Routine DownloadAssets(std::shared_ptr<CatalogUpdateSource> source, CatalogUpdateSource::Names keys) {
    Update::TaskStage = CheckDownloadAssetInfo;
    const Operation size = source->QueryDownloadSize(keys);
    while (IsRunning(size))
        co_yield engine::NextFrame{};
    if (!Succeeded(size, "Check Download Asset Info Has Exception"))
        co_return;
    Update::DownloadAssetSize = size->Size;
    // A size of 0 means there is nothing to fetch, so the stage goes from CheckDownloadAssetInfo
    // straight to TaskIsEnd.
    if (size->Size > 0) {
        Update::TaskStage = DoDownloadAssetTask;
        const Operation download = source->Download(keys);
        while (IsRunning(download, &Update::DownloadAssetProgressPercent))
            co_yield engine::NextFrame{};
        // The result is dropped because the routine ends either way; the call is there to log a
        // failure.
        Succeeded(download, "Download Asset Has Exception");
    }
}

Routine UpdateAssets(std::shared_ptr<CatalogUpdateSource> source) {
    Update::TaskStage = CheckUpdateCatalogInfo;
    const Operation check = source->CheckForUpdates();
    while (IsRunning(check))
        co_yield engine::NextFrame{};
    // The default source succeeds with an empty name list, so the routine skips to TaskIsEnd
    // without yielding.
    if (Succeeded(check, "Check Catalog Info Has Exception") && !check->Names.empty()) {
        Update::TaskStage = DoUpdateCatalogTask;
        const Operation update = source->UpdateCatalogs(check->Names);
        while (IsRunning(update, &Update::UpdateCatalogProgressPercent))
            co_yield engine::NextFrame{};
        if (Succeeded(update, "Update Catalog Has Exception")) {
            const Routine download = DownloadAssets(source, update->Names);
            co_yield download;
        }
    }
    Update::TaskStage = TaskIsEnd;
}

} // namespace

// Moves only from WaitOp, so a request made during a running update leaves its stage alone.
void Update::ReqStartAaUpdateAssetTask() {
    if (TaskStage == WaitOp)
        TaskStage = UpdateAssetTaskStageTag::TaskIsEnd;
}

void Update::DoStartAaUpdateAssetTask(std::shared_ptr<CatalogUpdateSource> source) {
    engine::StartRoutine(*this, UpdateAssets(std::move(source)));
}

} // namespace DiroDA
