/*
 * Checks the boot chain from the first scene to the start of the game code, and its stages one by
 * one. The first test runs the whole chain from a real scene; the others drive single actuators or
 * tasks by hand, often without a catalog. Much of the state is static, such as the stage tags, the
 * password and the marked assembly, so the order of calls within a test matters. Expected errors
 * are taken from the log, as leftovers would fail the test.
 */
#include "engine/assets/pack_index.h"
#include "engine/core/files.h"
#include "engine/device/application.h"
#include "engine/device/device.h"
#include "engine/device/settings.h"
#include "engine/device/workers.h"
#include "engine/scene/scene.h"
#include "framework/kit/packed/packed_data.h"
#include "support/game_data.h"
#include "system/boot/aa_update_asset_task_actuator.h"
#include "system/boot/base_widget_boot_up.h"
#include "system/boot/catalog_boot_actuator.h"
#include "system/boot/game_boot_up.h"
#include "system/boot/hot_update_inject_task_actuator.h"
#include "system/common/system_signal_token.h"
#include "system/log/system_log_module.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using namespace support;
using engine::LoadStatus;

TEST(Boot, TheFirstSceneRunsTheChainAndHandsOverOnce) {
    BootAssets();
    std::vector<int> handOvers;
    // Records the frame of each hand-over, so that one list shows both how often it happened and
    // when.
    BaseWidgetModuleBootUp::SetUpdateModuleBootUp([&] { handOvers.push_back(Time::FrameCount()); });
    engine::Catalog::LoadSceneNow("GameBootUp");
    ASSERT_TRUE(RunUntil(BaseWidgetBootUpLogicActuator::LogicActuatorIsOnAir));
    const int baseLayerStart = Time::FrameCount();
    RunFrames(30);

    // With the base layer first seen on air in frame 10, the list must be exactly {14}. The 30
    // frames run before leave time for a second hand-over to show up.
    EXPECT_THAT(handOvers, testing::ElementsAre(baseLayerStart + 4));
    EXPECT_TRUE(SystemSignalToken::GameIsStarted);
    EXPECT_EQ(engine::Device::Display().Height, 1280);
    EXPECT_TRUE(SystemLogModule::VerifyLocalSystemLogFile());
    EXPECT_EQ(AssemblyStream::DataEncPassWord(), engine::Settings::Text("assembly_password"));
    // The boot objects must be gone once their work is done, while the background is kept and can
    // be lit again.
    EXPECT_FALSE(engine::Scene::FindActiveComponent<GameBootUp>());
    EXPECT_FALSE(StubWidgetBootUpActuator::Root() || CatalogBootActuator::Root() ||
                 BaseWidgetBootUpLogicActuator::Root());

    EXPECT_FALSE(BootUpSceneBgAssistant::BgDock->IsActive());
    BootUpSceneBgAssistant::LightBg();
    EXPECT_TRUE(BootUpSceneBgAssistant::BgDock->IsActive());
}

TEST(Boot, WithoutACatalogTheGameCodeNeverStartsAndTheProgramEnds) {
    // No pack has been opened here, so the catalog stage has nothing to start from.
    SystemWidgetBootUpActuator::BootUp();
    RunFrames(30);
    EXPECT_FALSE(SystemSignalToken::GameIsStarted);
    EXPECT_TRUE(engine::Application::FatalMessage());
    // Two failures are expected; only the first is checked for its text.
    EXPECT_THAT(TakeFailures(),
                testing::ElementsAre(testing::StartsWith("[Catalog Init Failed][Exception; "), testing::_));
}

TEST(Boot, TheInjectionStagesEndWithFullQueues) {
    InjectAssemblyActuator::GenInjectAssemblyTaskQueue();
    HotUpdateInjectTaskActuator::BootUp();
    // Enters the waiting stage directly, with the queue generated above.
    HotUpdateInjectTaskActuator::ReqTransitionStage(HotUpdateTaskStageTag::WaitFetchAssemblyTaskEnd);
    RunFrames(5);
    // Shows that the end does not come at once, so the wait below tests a real change.
    EXPECT_FALSE(HotUpdateInjectTaskActuator::TaskEndSignalTag);
    EXPECT_TRUE(RunUntil([] { return HotUpdateInjectTaskActuator::TaskEndSignalTag; }));
}

TEST(Boot, APackageThatCannotBeLoadedEndsAsInjectFail) {
    BootAssets();
    const auto task = std::make_shared<InjectMetaAssemblyTask>("++/InjectAssembly/missing");
    // The test plays the part of the queue: it hands over the finished load itself, here one for
    // an address that the pack does not have.
    task->HandleCompletedSignal(engine::Catalog::Load<AssemblyStream>(task->AssemblyParcelAssetSignature));
    task->StartInjectAssembly();
    EXPECT_EQ(task->TaskStage, InjectTaskStageTag::InjectFail);
    EXPECT_THAT(TakeFailures(), testing::Contains("[UnPackAssembly Error][Load Fail][Stage: UnPackFail ][Asset: "
                                                  "++/InjectAssembly/missing ][InjectMetaAssemblyTask]"));
}

TEST(Boot, APackageIsUnpackedByAWorkerOnlyWithItsPassword) {
    const std::string address = InjectAssemblyActuator::BuildAssemblyAssetSignature("extra");
    const Bytes payload{1, 2, 3};
    const Bytes packed = PackedData::Pack(payload, "right");
    const TempFolder pack;
    engine::WriteFile(pack / "extra", std::string(packed.begin(), packed.end()));
    // A minimal index with a single asset, so the pack needs no other file.
    engine::WriteFile(
        pack / engine::Catalog::IndexFile,
        engine::PackIndex::Seal(R"({"assets": {")" + address + R"(": {"kind": "packed", "file": "extra"}}})"));
    engine::Catalog::Open(pack.Path());

    const auto inject = [&address](const char* password) {
        // The password is static, so it has to be set before the task is given its stream.
        AssemblyStream::SetDataEncPassWord(password);
        const auto task = std::make_shared<InjectHotUpdateAssemblyTask>(address);
        task->HandleCompletedSignal(engine::Catalog::Load<AssemblyStream>(address));
        // Finishes the worker's unpacking now, so the task can be injected without running frames.
        engine::Workers::FinishAll();
        EXPECT_TRUE(task->CanDoInjectAssemblyTask());
        task->StartInjectAssembly();
        // The asset must be released after a failed unpacking as well as after a successful one.
        EXPECT_EQ(engine::Catalog::ReferenceCount(address), 0);
        return task;
    };
    EXPECT_EQ(inject("wrong")->TaskStage, InjectTaskStageTag::InjectFail);
    EXPECT_THAT(TakeFailures(), testing::Contains(testing::HasSubstr("[UnPack Byte Block Is Null]")));
    const auto task = inject("right");
    EXPECT_EQ(task->TaskStage, InjectTaskStageTag::InjectSuccess);
    EXPECT_EQ(task->AssemblyByteBlock, payload);

    // A third task is dropped before injection, to see that Dispose also gives the asset back.
    const auto disposed = std::make_shared<InjectHotUpdateAssemblyTask>(address);
    disposed->HandleCompletedSignal(engine::Catalog::Load<AssemblyStream>(address));
    engine::Workers::FinishAll();
    disposed->TaskStage = InjectTaskStageTag::UnPackAssemblyStream; // as if the worker were still at it
    disposed->Dispose();
    EXPECT_EQ(engine::Catalog::ReferenceCount(address), 0);
}

TEST(Boot, TheGameCodeCanBeStartedByName) {
    // Nothing has been marked yet, so the first attempt must fail; it succeeds once the game's own
    // assembly has been marked as the injected one.
    EXPECT_FALSE(SystemWidgetBootUpActuator::TryBootUpHotUpdateWidgetFromInjectAssembly());
    InjectAssemblyActuator::MarkHotUpdateAss(
        std::make_shared<InjectedAssembly>(Require(SystemWidgetBootUpActuator::TryObtainAssembly("game"))));
    EXPECT_TRUE(SystemWidgetBootUpActuator::TryBootUpHotUpdateWidgetFromInjectAssembly());
    EXPECT_TRUE(BaseWidgetBootUpLogicActuator::LogicActuatorIsOnAir());
    // These take the lines that the attempts logged, and the counts make sure that no more and no
    // fewer were written.
    EXPECT_EQ(TookFailure("[Obtain Assembly Fail]"), 1);
    EXPECT_EQ(TookFailure("[Search Assembly]"), 2);
}

// A source whose download stands at half until the test changes its status. The check and the size
// query share one operation, which names one catalog and a size of 9.
struct SlowUpdates : CatalogUpdateSource {
    Operation found = std::make_shared<CatalogUpdateOperation>(CatalogUpdateOperation{.Names = {"main"}, .Size = 9});
    Operation download = std::make_shared<CatalogUpdateOperation>(
        CatalogUpdateOperation{.Status = LoadStatus::None, .PercentComplete = 0.5f});

    Operation CheckForUpdates() override { return found; }
    Operation QueryDownloadSize(const Names&) override { return found; }
    Operation Download(const Names&) override { return download; }
};

TEST(Boot, AnAssetUpdateEndsAlsoWhenItsDownloadFails) {
    using Update = AaUpdateAssetTaskActuator;
    const auto source = std::make_shared<SlowUpdates>();
    Update::BootUp();
    Update::Self()->DoStartAaUpdateAssetTask(source);
    // Enough frames to pass the check and the size query and to come to rest in the download.
    RunFrames(5);
    EXPECT_EQ(Update::TaskStage, UpdateAssetTaskStageTag::DoDownloadAssetTask);
    EXPECT_EQ(Update::DownloadAssetProgressPercent, 0.5f);
    // The task holds the same operation object, so the change reaches it in a later frame.
    source->download->Status = LoadStatus::Failed;
    EXPECT_TRUE(RunUntil(Update::TaskIsEnd));
    EXPECT_THAT(TakeFailures(), testing::ElementsAre(testing::HasSubstr("[Download Asset Has Exception]"), testing::_));
}

} // namespace
} // namespace DiroDA
