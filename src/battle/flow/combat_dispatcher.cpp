/*
 * Drives one battle as a table of stages: Stages() gives each stage its entering step and its
 * frame step, and Go asks for the next one. Setup runs in a line up to NotifyBeginWave; from there
 * to WaitWaveEnemyDeadShowEnd the stages form a loop that repeats while BattleResultVal is still
 * None. NotifyEndStage then leads home after an Exit, and otherwise through ImpCombatRewardProcess
 * to the result screen, where the flow rests until ReqTranTo_ExitCombatToHome. The steps share
 * their state through the dispatcher's static results and SystemSignalToken::BattleSettleIsOnAir.
 */
#include "battle/flow/combat_dispatcher.h"

#include "battle/avatar/avatar_components.h"
#include "battle/avatar/avatar_repo.h"
#include "battle/board/battle_service_system.h"
#include "battle/board/battle_time_actuator.h"
#include "battle/effects/vfx_go_inst_depot.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/battle_field.h"
#include "battle/field/faction_depots.h"
#include "battle/field/faction_hp.h"
#include "battle/flow/battle_conditions.h"
#include "battle/flow/save_combat_reward.h"
#include "battle/hud/battle_main_ui_proxy.h"
#include "battle/skills/battle_exec_context_const.h"
#include "data/rows/stage_data.h"
#include "engine/device/application.h"
#include "framework/logic/global_time_scale.h"
#include "player/archive/archive_trouble.h"
#include "player/data/local_player_property_data_widget.h"
#include "player/queue/property_data_operation_actuator.h"
#include "system/common/system_signal_token.h"
#include "system/sound/sound_actuator.h"
#include "ui/screen_bases/game_flow.h"
#include "ui/screen_bases/tip_bridge.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {
namespace {

using enum CombatStageTag;
using Dispatcher = ProactiveCombatDispatcherActuator;
using SaveTask = SaveCombatRewardToArchiveTask;

// A tip has gone before the next one comes.
constexpr float SecondsBetweenTips = TsrContextBridge::ConstLifeTime + 1;

void Go(CombatStageTag stage) {
    Dispatcher::ReqTransitionStage(stage);
}

// Without stage data the battle goes straight home. The battle services have not been booted on
// that path, so whatever ExitCombatToHome does must not depend on them.
void DoEnter_InitCombatStageData() {
    Dispatcher::AcquireInitialStageData();
    if (!Dispatcher::CombatStageData())
        return Go(ExitCombatToHome);
    Dispatcher::AcquireStageCombatEntryInfo();
    Go(PortalDisperseShow);
}

void DoEnter_LoadBattleUi() {
    UIManager::CloseAllNormalUIView();
    UiViewAuxTool::OpenNormalUIView_DamageTextUi();
    UiViewAuxTool::OpenNormalUIView_BattleFieldMainUi();
}

// Clears the static state that an earlier battle may have left. The begin-effect tag marked here
// is used up by the first wave, in DoEnter_NotifyStageBeginEftShow.
void DoEnter_InitCombatContext() {
    Dispatcher::MarkStageBeginEftShowTag();
    Dispatcher::UnMarkExitSignal();
    Dispatcher::RecoveryCombatResult();
    DmgWdtContactMsgIdGen::Recovery();
    SystemSignalToken::BattleSettleIsOnAir = false;
}

// DoEnter_NotifyEndStage clears or shuts off what is started here, so the two methods must be
// changed together.
void DoEnter_BootUpCombatServiceWidget() {
    BattleServiceSystem::Init();
    GlobalTimeScaleActuator::BootUp();
    BattleTimeActuator::BootUp();
}

// InitCombatStageData has already turned away a battle without stage data, so Require holds here.
// The conditions and the timer must be set up from the row before the first wave starts the
// countdown.
void DoEnter_NotifyBeginStage() {
    const StageData& stage = Require(Dispatcher::CombatStageData());
    BattleResultCondition::AssemblyCondition(&stage);
    BattleTimeActuator::Assembly(stage);
    SystemSignalToken::BattleSettleIsOnAir = false;
    BattleMainUiProxy::InitStageInfo(&stage);
    Dispatcher::RecoveryCombatResult();
}

void DoEnter_LocalAllyEntryEnterCombatShow() {
    Dispatcher::ReqLocalAllyEntryEnterBattleField();
    Dispatcher::ReqPlayAllyEntryEnterBattleDockEft();
    SoundActuator::ReqPlayBattleSound(BattleEventTag::pet_show);
}

// Waits for two separate things, the allies being ready and the dock effect having ended; the
// later one decides. The gauges are set up once, on the way out, before the battle UI is shown.
void DoTick_LocalAllyEntryEnterCombatShow() {
    if (!Dispatcher::AllLocalAllEntryReadyCombat() || !Dispatcher::AllyEntryEnterBattleDockEftIsEnd())
        return;
    BattleServiceSystem::InitGauge();
    Go(NotifyShowBattleUi);
}

void DoEnter_NotifyShowBattleUi() {
    Dispatcher::ReqMotionCameraToCombat();
    SoundActuator::ReqPlayBattleSound(BattleEventTag::battle_show);
    LocalPlayerPropertyDataWidget::SnapShotMonitorAndWarningLeak();
}

void DoTick_NotifyShowBattleUi() {
    Dispatcher::UpdateCameraMotion();
    if (Dispatcher::CameraMotionIsEnd())
        Go(NotifyBeginWave);
}

// Runs once for each wave. The wave's result is reset because a WaveWin left from the wave before
// would still be read by AWinAwaitsItsReward and DoTick_NotifyEndStage.
void DoEnter_NotifyBeginWave() {
    BattleTimeActuator::StartCountdown();
    Dispatcher::RecoveryWaveCombatResult();
    FactionHpAssistant::NotifyRefreshAllCombatEntryHp();
    BattleMainUiProxy::UpdateStageWave(Dispatcher::QueryWaveIdx());
    Dispatcher::NotifyUiUpdateHp();
}

// The tag is marked once for each battle, in DoEnter_InitCombatContext. In a stage of three waves
// the first plays the effect and takes the tag away; the second and third go straight on to
// NotifyEnemyAlertShow.
void DoEnter_NotifyStageBeginEftShow() {
    if (!Dispatcher::StageBeginEftShowTag())
        return Go(NotifyEnemyAlertShow);
    Dispatcher::UnMarkStageBeginEftShowTag();
    Dispatcher::ReqPlayStageBeginUiEft();
}

void DoEnter_CreateWaveEnemyEntryInst() {
    Dispatcher::ReqCreateSltWaveEntryInst();
    // The enemy's bar appears now, and would read 0/0 through its entrance.
    FactionHpAssistant::NotifyRefreshLocalEnemyHp();
}

void DoEnter_WaveEnemyEnterCombatShow() {
    Dispatcher::ReqLocalHostileEntryEnterBattleField();
    SoundActuator::ReqPlayBattleSound(BattleEventTag::monster_show);
}

void DoEnter_NotifyWaveBeginEftShow() {
    FactionHpAssistant::NotifyRefreshAllCombatEntryHp();
    Dispatcher::ReqPlayWaveBeginUiEft();
}

// Go does not end this method, so the steps below it still run: the timer resumes and the wave is
// unlocked. DoEnter_NotifyEndCombat undoes both.
void DoEnter_NotifyBeginCombat() {
    FactionHpAssistant::NotifyRefreshAllCombatEntryHp();
    Dispatcher::ReqAllEntryBeginCombat();
    Go(MonitorEndCombatCondition);
    Dispatcher::NotifyUiUpdateHp();
    BattleTimeActuator::Resume();
    BattleServiceSystem::UnlockWave();
}

// The HP is passed to the UI before the review, so the blow that ends the wave is also passed on
// before the flow leaves this stage.
void DoTick_MonitorEndCombatCondition() {
    Dispatcher::NotifyUiUpdateHp();
    if (Dispatcher::ReviewExitCombatWaveCondition())
        Go(NotifyEndCombat);
}

void DoEnter_NotifyEndCombat() {
    Dispatcher::ReqAllEntryEndCombat();
    BattleServiceSystem::LockWave();
    BattleTimeActuator::Pause();
}

void DoEnter_NotifyEndWave() {
    if (!Dispatcher::ReviewExitStageCondition()) {
        BattleServiceSystem::DoWaveShow();
        return Go(WaitWaveEnemyDeadShowEnd);
    }
    // From here on CalculateSkillExport returns an empty result, so a late hit can no longer
    // change HP once the outcome is settled. A win still waits for the enemies' death show; any
    // other outcome goes on at once.
    SystemSignalToken::BattleSettleIsOnAir = true;
    Go(Dispatcher::BattleResultVal() == BattleResult::Win ? WaitWaveEnemyDeadShowEnd : NotifyEndStage);
}

void DoTick_WaitWaveEnemyDeadShowEnd() {
    if (!Dispatcher::EntryAtEnemyDockDeadShowImpEnd())
        return;
    // The fallen enemies leave the field and give up their avatars before the next wave creates
    // its own.
    Dispatcher::ReqEntryAtEnemyDockExitBattleField();
    Dispatcher::ReqEntryAtEnemyDockDisbandEntityAvatarWidget();
    // None means that the stage has no outcome yet, so another wave begins.
    Go(Dispatcher::BattleResultVal() == BattleResult::None ? NotifyBeginWave : NotifyEndStage);
}

// An outcome other than a win comes here without passing through WaitWaveEnemyDeadShowEnd, so
// enemies may still stand on the field and are sent off first. The countdown is stopped before its
// actuator is shut off.
void DoEnter_NotifyEndStage() {
    Dispatcher::ReqLocalHostileEntryExitBattleField();
    BattleTimeActuator::StopCountdown();
    BattleServiceSystem::Clear();
    GlobalTimeScaleActuator::ShutOff();
    BattleTimeActuator::ShutOff();
}

// Leaving the battle brings neither a reward nor a result screen. A win and a loss both go on to
// ImpCombatRewardProcess, which tells them apart.
void DoTick_NotifyEndStage() {
    Go(Dispatcher::WaveCombatResultVal() == WaveCombatResult::Exit ? ExitCombatToHome : ImpCombatRewardProcess);
}

// From the last enemy's fall, which may have come since the dispatcher looked, until the save queue has the reward.
bool AWinAwaitsItsReward() {
    const CombatStageTag stage = Dispatcher::StageToken();
    if (stage == MonitorEndCombatCondition)
        Dispatcher::ReviewExitCombatWaveCondition();
    // The range relies on the order of the values in CombatStageTag: a tag added between these two
    // counts as a time when the reward is not yet queued. The check for remaining entries tells
    // the last wave from an earlier one, whose win brings no reward.
    return stage >= MonitorEndCombatCondition && stage < ImpCombatRewardProcess &&
           Dispatcher::WaveCombatResultVal() == WaveCombatResult::WaveWin && Dispatcher::StageCombatEntryIsEmpty();
}

// The reward is asked for on entering only, so it is rolled and queued once; the frame step merely
// watches TaskStage.
void DoEnter_ImpCombatRewardProcess() {
    if (Dispatcher::BattleResultVal() == BattleResult::Lose)
        Go(ShowSettleUi);
    else
        SaveTask::ReqSaveReward();
}

// Nothing else tells the player why no result comes. The queue itself speaks of a failure only once.
void RepeatTheTipWhileSavingFails() {
    // Static, so the countdown carries on between frames. It starts at 0, so saving that already
    // fails in the very first frame brings the tip at once. After that, each frame without a
    // failure refills it, and a failure must last for the whole interval before the tip comes.
    static float secondsToTip = 0;
    secondsToTip -= Time::Delta();
    if (!PropertyDataOperationActuator::SaveIsFailing())
        secondsToTip = SecondsBetweenTips;
    if (secondsToTip > 0)
        return;
    secondsToTip = SecondsBetweenTips;
    ArchiveTrouble::ShowTip(ArchiveTroubleTag::CannotSave);
}

void DoTick_ImpCombatRewardProcess() {
    RepeatTheTipWhileSavingFails();
    // The list is emptied before the result screen opens, so that it does not show drops after a
    // failed save. While TaskStage is neither success nor failure, nothing happens and the stage
    // goes on.
    if (SaveTask::TaskStage == SaveRewardTaskTag::SaveRewardFail) {
        Log::Error("[Save Combat Reward Fail]");
        SaveTask::StageRewardSet().clear();
        Go(ShowSettleUi);
    } else if (SaveTask::TaskStage == SaveRewardTaskTag::SaveRewardSuccess) {
        Go(ShowSettleUi);
    }
}

void DoEnter_ShowSettleUi() {
    UiViewAuxTool::OpenNormalUIView_BattleSettleView(SaveTask::StageRewardSet());
}

void DoEnter_ExitCombatToHome() {
    VfxGoInstDepot::ManualDisposeVfxGoInst();
    EraseBattleContextKit::EraseBattleContext();
    UIManager::CloseAllNormalUIView();
}

} // namespace

// A row with an entering step alone has nothing to move it on later, so that step must call Go on
// every path, as DoEnter_NotifyEndWave does, or the flow stands still. ShowSettleUi is the
// exception: it waits for ReqTranTo_ExitCombatToHome.
Dispatcher::StageTable Dispatcher::Stages() {
    // Each row is a stage, what is done on entering it, and what is done in every frame that it lasts.
    return {
        {WaitBeginCombat, nullptr, GoWhen([] { return SystemSignalToken::BattleStageIsOnAir; }, InitCombatStageData)},
        {InitCombatStageData, DoEnter_InitCombatStageData},
        {PortalDisperseShow, [] { SoundActuator::ReqPlayMusic(MusicEventTag::Stage_1); }, GoTo(LoadBattleUi)},
        {LoadBattleUi, DoEnter_LoadBattleUi, GoTo(InitCombatContext)},
        {InitCombatContext, DoEnter_InitCombatContext, GoTo(BootUpCombatServiceWidget)},
        {BootUpCombatServiceWidget, DoEnter_BootUpCombatServiceWidget, GoTo(NotifyBeginStage)},
        {NotifyBeginStage, DoEnter_NotifyBeginStage, GoTo(CreateLocalEntryInst)},
        {CreateLocalEntryInst, ReqCreateEntryInstInCombatRequest, GoTo(LocalAllyEntryEnterCombatShow)},
        {LocalAllyEntryEnterCombatShow, DoEnter_LocalAllyEntryEnterCombatShow, DoTick_LocalAllyEntryEnterCombatShow},
        {NotifyShowBattleUi, DoEnter_NotifyShowBattleUi, DoTick_NotifyShowBattleUi},

        {NotifyBeginWave, DoEnter_NotifyBeginWave, GoTo(NotifyStageBeginEftShow)},
        {NotifyStageBeginEftShow, DoEnter_NotifyStageBeginEftShow, GoWhen(StageBeginUiEftEndTag, NotifyEnemyAlertShow)},
        {NotifyEnemyAlertShow, GoTo(CreateWaveEnemyEntryInst)},
        {CreateWaveEnemyEntryInst, DoEnter_CreateWaveEnemyEntryInst, GoTo(WaveEnemyEnterCombatShow)},
        {WaveEnemyEnterCombatShow, DoEnter_WaveEnemyEnterCombatShow,
         GoWhen(AllLocalHostileEntryReadyCombat, NotifyWaveBeginEftShow)},
        {NotifyWaveBeginEftShow, DoEnter_NotifyWaveBeginEftShow, GoWhen(WaveBeginUiEftEndTag, NotifyBeginCombat)},
        {NotifyBeginCombat, DoEnter_NotifyBeginCombat},
        {MonitorEndCombatCondition, nullptr, DoTick_MonitorEndCombatCondition},
        {NotifyEndCombat, DoEnter_NotifyEndCombat, GoTo(NotifyEndWave)},
        {NotifyEndWave, DoEnter_NotifyEndWave},
        {WaitWaveEnemyDeadShowEnd, EntryAtEnemyDockReqEntryDead, DoTick_WaitWaveEnemyDeadShowEnd},

        {NotifyEndStage, DoEnter_NotifyEndStage, DoTick_NotifyEndStage},
        {ImpCombatRewardProcess, DoEnter_ImpCombatRewardProcess, DoTick_ImpCombatRewardProcess},
        {ShowSettleUi, DoEnter_ShowSettleUi},
        // Asked again in every frame, until the flow shuts the dispatcher off.
        {ExitCombatToHome, DoEnter_ExitCombatToHome,
         [] { GameFlow::Hooks().SwitchLogicNodeToGameMainHomeLoadProcess(); }},
    };
}

// The hold is given a function, not a value, so the answer follows the stage the battle is in when
// it is asked.
void Dispatcher::BootUp() {
    BootUpBasalFsmWidget("ProactiveCombatDispatcherActuator");
    engine::Application::HoldQuitWhile(AWinAwaitsItsReward);
}

void Dispatcher::ShutOff() {
    EraseActuator();
    ShutOffBasalFsmWidget();
}

void Dispatcher::ReqTranTo_ExitCombatToHome() {
    Go(ExitCombatToHome);
}

// Touches only the registries and the main flow's hook. The services and the timer are not ended
// here but in DoEnter_NotifyEndStage.
void EraseBattleContextKit::EraseBattleContext() {
    EntityActuatorWidgetInstRepo::Erase();
    EntityAvatarWidgetInstRepo::Erase();
    EntityDatumWidgetInstRepo::Erase();
    EntityDmgWidgetRoute::Erase();
    BattleFieldEntryPositionWidget::Erase();
    EntityDockRoute::Erase();
    LocalAllyFactionEntryDepot::EraseEntry();
    LocalHostileFactionEntryDepot::EraseEntry();
    LocalGodFactionEntryDepot::EraseEntry();
    GameFlow::Hooks().CleanContextToBattleLevel();
}

} // namespace DiroDA
