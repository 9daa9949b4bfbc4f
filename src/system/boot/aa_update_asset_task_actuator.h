#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/catalog.h"
#include "engine/scene/routine.h"
#include "framework/logic/actuator.h"

namespace DiroDA {

ENGINE_ENUM(UpdateAssetTaskStageTag, int, WaitOp, BootUpTask, CheckUpdateCatalogInfo, DoUpdateCatalogTask,
            CheckDownloadAssetInfo, DoDownloadAssetTask, TaskIsEnd);

// One request to an update source, polled until its status is no longer None. Dropping it releases it.
struct CatalogUpdateOperation {
    engine::LoadStatus Status = engine::LoadStatus::Succeeded;
    std::string Error;
    float PercentComplete = 1;
    std::vector<std::string> Names;
    std::int64_t Size = 0;
};

// Where updates would come from. The pack is local, so this one never has any.
class CatalogUpdateSource {
public:
    using Names = std::vector<std::string>;
    using Operation = std::shared_ptr<CatalogUpdateOperation>;

    virtual ~CatalogUpdateSource() = default;
    // Answers with the names of the catalogs that have updates.
    virtual Operation CheckForUpdates() { return Done(); }
    // Answers with the keys of the updated catalogs.
    virtual Operation UpdateCatalogs(const Names& /*catalogs*/) { return Done(); }
    virtual Operation QueryDownloadSize(const Names& /*keys*/) { return Done(); }
    virtual Operation Download(const Names& /*keys*/) { return Done(); }

private:
    static Operation Done() { return std::make_shared<CatalogUpdateOperation>(); }
};

// The boot's optional asset update, which is switched off: check the catalogs, update them, download what changed.
// A step that fails is logged and ends the update.
class AaUpdateAssetTaskActuator : public SingletonActuatorBaseWidget<AaUpdateAssetTaskActuator> {
public:
    static inline UpdateAssetTaskStageTag TaskStage = UpdateAssetTaskStageTag::WaitOp;
    static inline float UpdateCatalogProgressPercent = 0;
    static inline std::int64_t DownloadAssetSize = 0;
    static inline float DownloadAssetProgressPercent = 0;

    static void BootUp() { BootUpActuator("AaUpdateAssetTaskActuator"); }
    static void ShutOff() { ShutOffActuator(); }
    // With the update switched off, a request is over at once.
    static void ReqStartAaUpdateAssetTask();
    static bool TaskIsEnd() { return TaskStage == UpdateAssetTaskStageTag::TaskIsEnd; }
    static int TaskProgressPercent() { return 0; }

    void
    DoStartAaUpdateAssetTask(std::shared_ptr<CatalogUpdateSource> source = std::make_shared<CatalogUpdateSource>());
};

} // namespace DiroDA
