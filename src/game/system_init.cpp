#include "game/system_init.h"

#include "battle/flow/battle_conditions.h"
#include "data/pools/go_inst_common_dock.h"
#include "data/rows/character_data.h"
#include "data/rows/drop_group_data.h"
#include "data/rows/equip_data.h"
#include "data/rows/global_info.h"
#include "data/rows/hero_data.h"
#include "data/rows/idle_data.h"
#include "data/rows/shop_data.h"
#include "data/rows/stage_data.h"
#include "data/tables/game_data_manager.h"
#include "framework/core/vi_random.h"
#include "framework/kit/log/engine_event_monitor.h"
#include "game/main_logic.h"
#include "player/queue/property_data_operation_actuator.h"
#include "publisher/ads_actuator.h"
#include "publisher/payment_actuator.h"
#include "publisher/sdk/publisher_sdk.h"
#include "system/objects/helper_objects.h"
#include "system/quality/render_quality_manager.h"
#include "system/sound/sound_actuator.h"
#include "ui/framework/text/text_service.h"
#include "ui/framework/views/view_aux_tool.h"

namespace DiroDA {
namespace {

// The weights only feed the runner's progress value.
constexpr float DftStepProgressLength = 100;
constexpr float BootUpModuleDftStepProgressLength = 1000;
constexpr float TablesProgressLength = 10000;

std::shared_ptr<WorkStepBase> Step(const char* tag, std::function<void()> action,
                                   float weight = DftStepProgressLength) {
    return std::make_shared<WorkStepDoSerialAction>(tag, weight, std::move(action));
}

std::shared_ptr<WorkStepBase> Module(const char* tag, std::function<void()> bootUp) {
    return Step(tag, std::move(bootUp), BootUpModuleDftStepProgressLength);
}

void AddFrame(WorkFlowActuator::Steps& steps, const WorkFlowActuator::Steps& frame) {
    if (!steps.empty()) {
        steps.push_back(std::make_shared<WorkStepWaitFrame>("WaitNextFrame"));
        steps.push_back(Step("ViRandom.Kick", ViRandom::Kick));
    }
    steps.insert(steps.end(), frame.begin(), frame.end());
}

void LoadDbData() {
    GameDataManager::LoadDbData(GameDataLoader::RequestToLoadData);
}

} // namespace

WorkFlowActuator::Steps SystemInitTaskStepTool::AssembleSystemTaskStep() {
    WorkFlowActuator::Steps steps;
    AddFrame(steps, {Step("Sound.BootUp", SoundActuator::BootUp), //
                     Step("Sound.TryLoadBank", SoundActuator::TryLoadBank),
                     Step("Sound.TryLoadMuteSetting", SoundActuator::TryLoadMuteSetting),
                     Step("GoInstCommonDock.BootUp", GoInstCommonDock::BootUp),
                     Step("GameDataManager.LoadDbData", LoadDbData, TablesProgressLength),
                     Step("GameDbDataAuxKit.TryInjectGameDataToDb", GameDbDataAuxKit::TryInjectGameDataToDb),
                     Step("UiTokenTextSvr.ReqBootUpUiKeySvr", UiTokenTextSvr::ReqBootUpUiKeySvr)});
    AddFrame(steps, {Step("RenderQualityManager.StartRenderQuality", RenderQualityManager::StartRenderQuality)});
    AddFrame(steps,
             {Step("UiViewAuxTool.OpenTsrUIView_TsrTipService", [] { UiViewAuxTool::OpenTsrUIView_TsrTipService(); })});
    AddFrame(steps,
             {Step("StageDataInit", StageData::Init),                 //
              Step("GlobalInfoInit", GlobalInfo::Init),               //
              Step("PlayerDataInit", PlayerData::Init),               //
              Step("EquipPropertyDataInit", EquipPropertyData::Init), //
              Step("ShopDataInit", ShopData::Init),                   //
              Step("DropGroupInit", DropGroupData::Init),
              Step("CharacterNumericTemplateDataInit", CharacterNumericTemplateData::Init),
              Step("GachaPollDataInit", GachaPoolData::Init), //
              Step("IdleDataInit", IdleData::Init), Step("BattleConditionRepoInit", BattleConditionRepo::Initialize),
              Module("LogKitEngineEventMonitor.BootUp", LogKitEngineEventMonitor::BootUp),
              Module("DummyObjectModuleManager.BootUp", DummyObjectModuleManager::BootUp),
              Module("CommonHelperObjectManager.BootUp", CommonHelperObjectManager::BootUp)});
    AddFrame(steps,
             {Step("SystemBootUpActionGenTool.BootUpBehaviorManager", MainLogicActuatorCommonAction::DoStubAction)});
    AddFrame(steps, {
                        Module("PropertyDataOperationActuator.BootUp", PropertyDataOperationActuator::BootUp),
                        Module("VuraruDuzuru.InitializeSdk", [] { VuraruDuzuruAndroid::Sdk().InitializeSdk(); }),
                    });
    AddFrame(steps, {Step("VuraruDuzuru.autoLoadAd", [] { VuraruDuzuruAndroid::Sdk().autoLoadAd(); }),
                     Step("VeltroAdsOpServiceActuator.BootUp", VeltroAdsOpServiceActuator::BootUp),
                     Step("VeltroPaymentOpServiceActuator.ReqMonitorVeltroPaymentSignal",
                          VeltroPaymentOpServiceActuator::ReqMonitorVeltroPaymentSignal),
                     Step("SoundActuator.StartPlayMusic", SoundActuator::StartPlayMusic),
                     Step("GameMainLogicNodeSwitchDeclare.SwitchLogicNodeToLoginProcess",
                          GameMainLogicNodeSwitchDeclare::SwitchLogicNodeToLoginStage)});
    return steps;
}

void SystemInitTaskStepTool::TryDoSystemInitProcess() {
    WorkFlowActuator::TryStartWorkFlowTask(AssembleSystemTaskStep(), "SystemInitTask");
}

} // namespace DiroDA
