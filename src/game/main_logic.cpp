/*
 * Fills the enter, loop and exit queues of the flow's nodes with tagged actions and then starts
 * the actuator that works through them. Most of the way the nodes lead on by themselves: the loop
 * queues of the first node and of the home's load end in a switch, the system initialisation
 * switches from the last step of its work flow, and the battle's load from the last cell of its
 * preloader. The enter and exit queues of the home and the battle also set and clear flags in
 * SystemSignalToken, and IsReloadingScene combines the home's flag with the state of the actuator.
 */
#include "game/main_logic.h"

#include "battle/avatar/avatar_go_depot.h"
#include "battle/avatar/home_player_avatar.h"
#include "battle/effects/vfx_go_inst_depot.h"
#include "battle/field/battle_camera.h"
#include "battle/field/battle_field.h"
#include "battle/flow/combat_dispatcher.h"
#include "data/assets/scene_loader.h"
#include "data/pools/go_inst_pool_widget.h"
#include "data/rows/entity_inst_id_gen.h"
#include "engine/device/application.h"
#include "framework/core/vi_random.h"
#include "game/battle_preloader.h"
#include "game/screen_registry.h"
#include "game/system_init.h"
#include "player/queue/property_data_operation_actuator.h"
#include "services/expedition/background_task_actuator.h"
#include "services/guide/day_sign_services.h"
#include "system/boot/game_boot_up.h"
#include "system/common/system_signal_token.h"
#include "system/sound/sound_actuator.h"
#include "system/time/time_dispatcher.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {
namespace {

using Flow = GameMainLogicActuator;
using Switch = GameMainLogicNodeSwitchDeclare;
using Common = MainLogicActuatorCommonAction;
using enum GameMainLogicNode;

constexpr int TargetFrameRate = 60;

// The tag names the action in the line that is logged when it throws.
struct Action {
    const char* tag;
    LogicAction run;
};

// One tick's worth of actions. Each group of a queue runs one tick after the group before it.
using Group = std::initializer_list<Action>;

// The last argument is true for the first action of a group alone, which sets the group one tick
// apart from what was queued before; the others follow in that same tick. The loop variable has to
// stay a reference, because the test compares its address with the start of the list and a copy
// would never match.
void OnEnter(GameMainLogicNode node, Group group) {
    for (const Action& action : group)
        Flow::AddNodeActionToEnterQueue(node, action.run, action.tag, &action == group.begin());
}

void OnExit(GameMainLogicNode node, Group group) {
    for (const Action& action : group)
        Flow::AddNodeActionToExitQueue(node, action.run, action.tag, &action == group.begin());
}

void OnceInLoop(GameMainLogicNode node, Group group) {
    for (const Action& action : group)
        Flow::AddNodeActionToLoopQueue(node, action.run, action.tag, false);
}

void PlayMainTitleMusic() {
    SoundActuator::ReqPlayMusic(MusicEventTag::MainTitle);
}

void InitBasicSystemModule() {
    TimeDispatcher::Instance().Init();
    VfxGoInstDepot::BootUp();
}

void TryPopUpDaySignUi() {
    if (DaySignUiViewService::Show())
        UiViewAuxTool::OpenNormalUIView_DaySignUi();
}

// A failed load ends the wait too, and the flow goes on without the scene.
bool WaitLoadSceneRequestComplete() {
    const LoadSceneTaskTag state = AaLoadSceneTaskActuator::TaskTag();
    return state == LoadSceneTaskTag::LoadSuccess || state == LoadSceneTaskTag::LoadFailed;
}

void AssembleNodeAction_ReadyEnvForSystemInitProcess() {
    // The creators are registered ahead of the first screen, since a screen that is not registered
    // cannot be opened.
    OnEnter(ReadyEnvForSystemInitProcess,
            {{"RegisterGameLayerUiCreator", UiViewCreatorRegisterKit_Game::RegisterUiViewCreator},
             {"OpenReadyEnvForSystemInitProcessUi", [] { UiViewAuxTool::OpenNormalUIView_SystemStartup(); }}});
    // The switch stands last, so that the pools, the time dispatcher and the effects depot are set
    // up before the node is left.
    OnceInLoop(ReadyEnvForSystemInitProcess,
               {{"ResetTimeScaleToDftVal", Common::ResetTimeScaleToDftVal},
                {"SetupDeviceTargetFrameRate", [] { engine::Application::SetTargetFrameRate(TargetFrameRate); }},
                {"InitObjectPoolModule", EngineGoInstPoolWidget::BootUp},
                {"InitBasicSystemModule", InitBasicSystemModule},
                {"SwitchLogicNodeToSystemInitProcess", Switch::SwitchLogicNodeToSystemInitProcess}});
}

void AssembleNodeAction_SystemInitProcess() {
    OnEnter(SystemInitProcess, {{"OpenSystemInitProcessUi", Common::DoStubAction}});
    // As a group of its own this starts one tick after the stub. The node has no loop queue, and
    // it is the last step of this work flow that switches to the login.
    OnEnter(SystemInitProcess, {{"BootUpSystemInitWorkFlow", SystemInitTaskStepTool::TryDoSystemInitProcess}});
    // The screen closed here was opened by the node before and has stayed up during the whole
    // initialisation.
    OnExit(SystemInitProcess,
           {{"CloseSystemInitProcessUi", UiViewAuxTool::CloseTgtNormalUIViewWithName_SystemStartup}});
}

void AssembleNodeAction_LoginStage() {
    // None of these actions switches to another node, so the login stays until a call from outside
    // its queues asks for the next one. The switch to the home's load is among the hooks given to
    // GameFlow.
    OnEnter(LoginStage, {{"CommonActionDeclare.PlayMainTitleMusic", PlayMainTitleMusic},
                         {"BootUpSceneBgAssistant.LightBg", BootUpSceneBgAssistant::LightBg},
                         {"OpenLoginMainUi", [] { UiViewAuxTool::OpenNormalUIView_LoginMainUi(); }},
                         {"OpenAnnouncementUi", [] { UiViewAuxTool::OpenNormalUIView_AnnouncementUi(); }}});
    // The flow does not come back to the login, so the battle field's widget is booted and the
    // property task begun once in a run.
    OnExit(LoginStage, {{"CloseLoginMainUi", UIManager::CloseAllNormalUIView},
                        {"BattleFieldDockWidgetBootUp", BattleFieldDockWidget::BootUp},
                        {"BeginPlayerPropertyOpTask", PropertyDataOperationActuator::ReqBeginOpTask}});
}

void AssembleNodeAction_GameMainHomeLoadProcess() {
    constexpr GameMainLogicNode node = GameMainHomeLoadProcess;
    // This node is entered after the login and again after a battle, so the clean-up also meets
    // what a battle has left. Its groups are a tick apart: the avatar depot is erased, then the
    // pools are disposed of, and only then is the scene requested.
    OnEnter(node, {
                      {"CommonActionDeclare.PlayMainTitleMusic", PlayMainTitleMusic},
                      {"EntryAvatarGDepot.EraseDepot", EntryAvatarGoDepot::EraseDepot},
                  });
    OnEnter(node, {{"DoErasePool", EngineGoInstPoolWidget::ReqTryDisposeGoInstPool}, {"DoGC", Common::DoGC}});
    OnEnter(node, {{"EnterMainHomeScene",
                    [] { AaLoadSceneTaskActuator::ReqLoadSceneAsync(AssetConst::BattleFieldBasalSceneName); }}});
    // Leaves a tick between the request and the first look at the state of the load.
    OnEnter(node, {{"DoStubAction", Common::DoStubAction}});
    Flow::AddNodeFuncToEnterQueue(node, WaitLoadSceneRequestComplete, "WaitEnterMainHomeSceneRequestComplete", true);
    // The wait closes the enter queue and the switch sits in the loop queue, so the home is not
    // entered while the scene is still loading.
    OnceInLoop(node, {{"SwitchLogicNodeToGameMainHomeStage", Switch::SwitchLogicNodeToGameMainHomeStage}});
}

void AssembleNodeAction_GameMainHomeStage() {
    // The whole home is put together in one tick, in this order. The old screens must be closed
    // before the new ones open, or the home's own would be closed with them. The flag is set after
    // the home's screens have opened, which is what IsReloadingScene relies on, and the day sign
    // comes last so that it opens after them.
    OnEnter(GameMainHomeStage,
            {
                {"BackgroundTaskActuator.NotifyForceImpTask", BackgroundTaskActuator::NotifyForceImpTask},
                {"CloseAllNormalUiView", UIManager::CloseAllNormalUIView},
                {"SetCameraToHomePosition", BattleCameraWidget::SetCameraToHomePosition},
                {"OpenEnterCombatPortalUi", [] { UiViewAuxTool::OpenNormalUIView_EnterCombatPortal(); }},
                {"OpenHomeMainUi", [] { UiViewAuxTool::OpenNormalUIView_HomeMainUiV2(); }},
                {"InvokeViRandomKick", ViRandom::Kick},
                {"EntityInstIdGen.Recovery", EntityInstIdGen::Recovery},
                {"MarkMainHomeStageTag", [] { SystemSignalToken::MainHomeStageIsOnAir = true; }},
                {"CombatBgWidget.ReqEquipSceneBg", CombatBgWidget::ReqEquipSceneBg},
                {"HomePlayerAvatarAssistant.ReqShowPlayerAvatarAtHome",
                 HomePlayerAvatarAssistant::ReqShowPlayerAvatarAtHome},
                {"LightCamera", BattleCameraWidget::LightCamera},

                {"TryPopUpDaySignUi", TryPopUpDaySignUi},
            });
    Flow::AddNodeActionToLoopQueue(GameMainHomeStage, BackgroundTaskActuator::NotifyTryImpTask,
                                   "BackgroundTaskActuator.NotifyTryImpTask");
    OnExit(GameMainHomeStage, {{"UnMarkMainHomeStageTag", [] { SystemSignalToken::MainHomeStageIsOnAir = false; }}});
}

void AssembleNodeAction_Battle() {
    // The node has no switch in its own queues. The preloader started here makes it, in the fourth
    // frame of its work.
    OnEnter(BattleStageLoadProcess, {{"StartBattleStageLoading", PreLoadAux::StartBattleLevelLoading}});
    // The dispatcher is booted before the flag is set, so code that sees the flag finds the
    // dispatcher already booted.
    OnEnter(BattleStage, {
                             {"BootUpProactiveCombatDispatcherActuator", ProactiveCombatDispatcherActuator::BootUp},
                             {"MarkBattleStageStageTag", [] { SystemSignalToken::BattleStageIsOnAir = true; }},
                         });
    // The flag is cleared first, and the dispatcher is shut off before the battle's context is
    // erased.
    OnExit(BattleStage, {{"UnMarkBattleStageTag", [] { SystemSignalToken::BattleStageIsOnAir = false; }},
                         {"ShutOffProactiveCombatDispatcherActuator", ProactiveCombatDispatcherActuator::ShutOff},
                         {"EraseBattleContext", EraseBattleContextKit::EraseBattleContext},
                         {"CloseBattleLevelUi", UIManager::CloseAllNormalUIView}});
}

} // namespace

bool Flow::IsReloadingScene() {
    // The battle has been taken down, a frame before its node is left.
    if (ProactiveCombatDispatcherActuator::StageToken() == CombatStageTag::ExitCombatToHome)
        return true;
    // The switch is recorded but the old node is still running its exit queue, so the home's load
    // is not yet on air.
    if (TranLogicNodeActionIsOnAir() && SwitchTgtNodeToken() == NodeToken(GameMainHomeLoadProcess))
        return true;
    // The home's flag is down both before its enter group has run and after its exit queue has
    // cleared it. The test for a running transition tells the two apart: on the way from home to
    // battle the node is still on air with its flag down, but a transition is running, so this is
    // false.
    const bool homeIsAboutToOpen =
        IsOnAir(GameMainHomeStage) && !SystemSignalToken::MainHomeStageIsOnAir && !TranLogicNodeActionIsOnAir();
    return IsOnAir(GameMainHomeLoadProcess) || homeIsAboutToOpen;
}

void GameModuleModuleBootUp::BootUp() {
    // The nodes have to exist before actions are added to them. Ten are made, and three of these,
    // SettingConfigDataStage, ExitToLoginStage and ExitGame, get no actions below.
    for (const GameMainLogicNode node : engine::EnumValues<GameMainLogicNode>())
        if (node != NotReady)
            Flow::AssembleMainLogicNode(node);
    AssembleNodeAction_ReadyEnvForSystemInitProcess();
    AssembleNodeAction_SystemInitProcess();
    AssembleNodeAction_LoginStage();
    AssembleNodeAction_GameMainHomeLoadProcess();
    AssembleNodeAction_GameMainHomeStage();
    AssembleNodeAction_Battle();
    // Started last, when the queues of all nodes have been filled.
    Flow::RequestStartUpActuator(Flow::GameMainLogicActuatorName, Flow::ActuatorStartNodeToken);
}

} // namespace DiroDA
