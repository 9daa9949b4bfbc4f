/*
 * Builds the ordered steps that lead from the start-up screen to the login and hands them to a
 * work flow. StepList collects the steps with their tags and weights, and NextFrame puts a frame's
 * wait between two stretches of them. The order carries the dependencies: sound and tables first,
 * then the data classes, then the modules, and the SDK with the services around it near the end.
 * The last step switches the main flow to the login.
 */
#include "game/system_init.h"

#include "battle/flow/battle_conditions.h"
#include "data/pools/go_inst_common_dock.h"
#include "data/rows/character_data.h"
#include "data/rows/economy/drop_group_data.h"
#include "data/rows/economy/idle_data.h"
#include "data/rows/economy/shop_data.h"
#include "data/rows/equip_data.h"
#include "data/rows/global_info.h"
#include "data/rows/hero_data.h"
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
#include "ui/text/text_service.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {
namespace {

// The weights only feed the runner's progress value.
constexpr float DftStepProgressLength = 100;
constexpr float BootUpModuleDftStepProgressLength = 1000;
// Equal to a hundred plain steps. The weights set in this file add up to 18000: this one, five
// modules with 5000 and thirty plain steps with 3000. Loading the tables is thus more than half of
// that sum.
constexpr float TablesProgressLength = 10000;

class StepList {
public:
    void Add(const char* tag, std::function<void()> action, float weight = DftStepProgressLength) {
        steps.push_back(std::make_shared<WorkStepDoSerialAction>(tag, weight, std::move(action)));
    }

    void AddModule(const char* tag, std::function<void()> bootUp) {
        Add(tag, std::move(bootUp), BootUpModuleDftStepProgressLength);
    }

    // Every frame after the first begins by renewing the random pool.
    void NextFrame() {
        steps.push_back(std::make_shared<WorkStepWaitFrame>("WaitNextFrame"));
        Add("ViRandom.Kick", ViRandom::Kick);
    }

    WorkFlowActuator::Steps steps;
};

void LoadDbData() {
    GameDataManager::LoadDbData(GameDataLoader::RequestToLoadData);
}

} // namespace

WorkFlowActuator::Steps SystemInitTaskStepTool::AssembleSystemTaskStep() {
    StepList list;
    list.Add("Sound.BootUp", SoundActuator::BootUp);
    list.Add("Sound.TryLoadBank", SoundActuator::TryLoadBank);
    list.Add("Sound.TryLoadMuteSetting", SoundActuator::TryLoadMuteSetting);
    list.Add("GoInstCommonDock.BootUp", GoInstCommonDock::BootUp);
    // Stands in the first stretch, three frames ahead of the Init calls of the data classes, so
    // that the tables are requested well before those run.
    list.Add("GameDataManager.LoadDbData", LoadDbData, TablesProgressLength);
    list.Add("GameDbDataAuxKit.TryInjectGameDataToDb", GameDbDataAuxKit::TryInjectGameDataToDb);
    list.Add("UiTokenTextSvr.ReqBootUpUiKeySvr", UiTokenTextSvr::ReqBootUpUiKeySvr);

    list.NextFrame();
    list.Add("RenderQualityManager.StartRenderQuality", RenderQualityManager::StartRenderQuality);

    list.NextFrame();
    // The view's creator was registered when the node before this one was entered, so the tips can
    // be opened here, ahead of the later steps.
    list.Add("UiViewAuxTool.OpenTsrUIView_TsrTipService", [] { UiViewAuxTool::OpenTsrUIView_TsrTipService(); });

    list.NextFrame();
    list.Add("StageDataInit", StageData::Init);
    list.Add("GlobalInfoInit", GlobalInfo::Init);
    list.Add("PlayerDataInit", PlayerData::Init);
    list.Add("EquipPropertyDataInit", EquipPropertyData::Init);
    list.Add("ShopDataInit", ShopData::Init);
    list.Add("DropGroupInit", DropGroupData::Init);
    list.Add("CharacterNumericTemplateDataInit", CharacterNumericTemplateData::Init);
    list.Add("GachaPollDataInit", GachaPoolData::Init);
    list.Add("IdleDataInit", IdleData::Init);
    list.Add("BattleConditionRepoInit", BattleConditionRepo::Initialize);
    list.AddModule("LogKitEngineEventMonitor.BootUp", LogKitEngineEventMonitor::BootUp);
    list.AddModule("DummyObjectModuleManager.BootUp", DummyObjectModuleManager::BootUp);
    list.AddModule("CommonHelperObjectManager.BootUp", CommonHelperObjectManager::BootUp);

    list.NextFrame();
    // A stub with a frame of its own. It still adds its weight to the progress.
    list.Add("SystemBootUpActionGenTool.BootUpBehaviorManager", MainLogicActuatorCommonAction::DoStubAction);

    list.NextFrame();
    list.AddModule("PropertyDataOperationActuator.BootUp", PropertyDataOperationActuator::BootUp);
    list.AddModule("VuraruDuzuru.InitializeSdk", [] { VuraruDuzuruAndroid::Sdk().InitializeSdk(); });

    list.NextFrame();
    // A frame after InitializeSdk, which has to be called before the SDK is asked for an ad.
    list.Add("VuraruDuzuru.autoLoadAd", [] { VuraruDuzuruAndroid::Sdk().autoLoadAd(); });
    list.Add("VeltroAdsOpServiceActuator.BootUp", VeltroAdsOpServiceActuator::BootUp);
    list.Add("VeltroPaymentOpServiceActuator.ReqMonitorVeltroPaymentSignal",
             VeltroPaymentOpServiceActuator::ReqMonitorVeltroPaymentSignal);
    list.Add("SoundActuator.StartPlayMusic", SoundActuator::StartPlayMusic);
    // Must stay last, since it asks the flow to leave the node that this work belongs to. The
    // target is LoginStage, although the tag says LoginProcess.
    list.Add("GameMainLogicNodeSwitchDeclare.SwitchLogicNodeToLoginProcess",
             GameMainLogicNodeSwitchDeclare::SwitchLogicNodeToLoginStage);
    return list.steps;
}

void SystemInitTaskStepTool::TryDoSystemInitProcess() {
    // The steps are assembled anew for each call, so no step object is shared between two runs.
    WorkFlowActuator::TryStartWorkFlowTask(AssembleSystemTaskStep(), "SystemInitTask");
}

} // namespace DiroDA
