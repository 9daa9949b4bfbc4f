// What the dispatcher's stages work with, whatever their order: the ticket, the stage and its waves, the orders to each
// side, the opening shows and the verdicts. The state is class-wide and outlives the dispatcher's object.
#pragma once

#include "battle/flow/battle_records.h"
#include "battle/flow/combat_request_ticket.h"
#include "framework/logic/fsm_actuators.h"

#include <deque>

namespace DiroDA {

class ProactiveCombatDispatcherActuator;
struct StageData;

// These tags are the states of the state machine that CombatActuatorBasal derives from. The class
// itself does not read them, so it enforces no order between the steps.
ENGINE_ENUM(CombatStageTag, int32_t, WaitBeginCombat, InitCombatStageData, PortalDisperseShow, LoadBattleUi,
            InitCombatContext, BootUpCombatServiceWidget, NotifyBeginStage, CreateLocalEntryInst,
            LocalAllyEntryEnterCombatShow, NotifyShowBattleUi, NotifyBeginWave, NotifyStageBeginEftShow,
            NotifyEnemyAlertShow, CreateWaveEnemyEntryInst, WaveEnemyEnterCombatShow, NotifyWaveBeginEftShow,
            NotifyBeginCombat, MonitorEndCombatCondition, NotifyEndCombat, NotifyEndWave, WaitWaveEnemyDeadShowEnd,
            NotifyEndStage, ImpCombatRewardProcess, ShowSettleUi, ExitCombatToHome);

// All methods work on the one Battle behind State(), and each step builds on the one before. The
// ticket must be marked before AcquireInitialStageData can find a stage, and the stage must be
// there before AcquireStageCombatEntryInfo can list its waves. Each wave then takes one entry from
// that list, and the two Review methods judge first the wave and then the stage.
class CombatActuatorBasal
    : public SingletonFsmTimerActuatorWidgetBasal<CombatStageTag, ProactiveCombatDispatcherActuator> {
public:
    // Both the time handed to each dock effect and the wait until AllyEntryEnterBattleDockEftIsEnd
    // turns true.
    static constexpr float AllyEntryEnterBattleEftTime = 1.0f;
    // Shared by the camera's move, the entering animation of the UI and the countdown behind
    // CameraMotionIsEnd, which keeps the three in step.
    static constexpr float MotionDuration = 1.3f;

    // Before the battle is entered; the ticket is held until shut-off.
    static void MarkCombatTicket(CombatTicketPtr combatTicket) { State().request = std::move(combatTicket); }
    static void EraseCombatTicket() { MarkCombatTicket(nullptr); }
    static CombatTicketPtr CombatRequest() { return State().request; }
    static bool VerifyCombatReqTicket();

    // Null outside a battle.
    static const StageData* CombatStageData() { return State().stage; }
    static void AcquireInitialStageData();
    static void AcquireNextStageData();
    // The stage is a plain pointer that this class does not own, so it is only forgotten here.
    static void EraseCombatStageData() { State().stage = nullptr; }
    static void EraseActuator();

    // One enemy for each wave.
    static void AcquireStageCombatEntryInfo();
    // The wave amount stays, so QueryWaveIdx then gives the full amount until the next list is
    // made: 3 - 0 = 3.
    static void EraseStageCombatEntryInfo() { State().waves.clear(); }
    static int StageCombatEntryAmount() { return State().waveAmount; }
    static bool HasStageCombatEntry() { return !State().waves.empty(); }
    static bool StageCombatEntryIsEmpty() { return !HasStageCombatEntry(); }
    // Takes the front entry off the list for good, and gives nothing when the list is empty.
    static std::optional<CombatEntryInfo> GetSltWaveCombatEntryInfo();
    // How many enemies have been taken from the list.
    static int QueryWaveIdx() { return StageCombatEntryAmount() - static_cast<int>(State().waves.size()); }
    static void ReqObsoleteStageCombatEntry();

    static void ReqCreateEntryInstInCombatRequest();
    static void ReqCreateSltWaveEntryInst();
    static void ReqCreateEntryInst(const CombatEntryInfo& entryInfo, bool allowStageGod);
    // Logs the reason for a refusal. An entry of a ticket may not claim the dock of the stage god,
    // but the entry of a wave may.
    static bool VerifyCombatEntryInfo(const CombatEntryInfo& entryInfo, bool allowStageGod);

    static void ReqImmortalGodEntryEnterBattleField();
    static void ReqStageGodEntryEnterBattleField();
    static void ReqLocalAllyEntryEnterBattleField();
    static void ReqLocalAllyEntryExitBattleField();
    static void ReqLocalHostileEntryEnterBattleField();
    static void ReqLocalHostileEntryExitBattleField();
    // The orders to the enemy dock reach whoever the dock route finds there, while those to the
    // hostile side go to every avatar that has joined it. With an empty dock they do nothing.
    static void ReqEntryAtEnemyDockEnterBattleField();
    static void ReqEntryAtEnemyDockExitBattleField();
    static void ReqEntryAtEnemyDockDisbandEntityAvatarWidget();
    static void EntryAtEnemyDockReqEntryDead();
    static void ReqAllEntryBeginCombat();
    static void ReqAllEntryEndCombat();
    // True for a side without members, and the dead do not hold it up.
    static bool AllLocalAllEntryReadyCombat();
    static bool AllLocalHostileEntryReadyCombat();
    // False for an empty dock or a dead enemy, so a wait on it lasts until a living enemy is
    // ready.
    static bool EntryAtEnemyDockReadyCombat();
    static bool EntryAtEnemyDockDeadShowImpEnd();

    static void ReqPlayAllyEntryEnterBattleDockEft();
    static void ReqPlayStageBeginUiEft();
    static void ReqPlayWaveBeginUiEft();
    // Starts out true, and playing the show does not clear it, so the caller has to unmark it to
    // keep the show from being due again.
    static void MarkStageBeginEftShowTag() { State().stageBeginShowIsDue = true; }
    static void UnMarkStageBeginEftShowTag() { State().stageBeginShowIsDue = false; }
    static bool StageBeginEftShowTag() { return State().stageBeginShowIsDue; }
    // The end flags are true before their show has been asked for, so a wait has to begin after
    // the request, or it passes at once.
    static bool AllyEntryEnterBattleDockEftIsEnd() { return State().dockShowIsEnd; }
    static bool StageBeginUiEftEndTag() { return State().stageBeginShowIsEnd; }
    static bool WaveBeginUiEftEndTag() { return State().waveBeginShowIsEnd; }
    static void ReqMotionCameraToCombat();
    // Must be called on every tick of the motion, as nothing else lowers the time. It may step
    // past 0, which is why the end is tested with <= 0.
    static void UpdateCameraMotion() { State().motionTimeRemain -= Time::SmoothDelta(); }
    static bool CameraMotionIsEnd() { return State().motionTimeRemain <= 0; }

    // The battle ends, without a result, at the next check of a wave's end.
    static void MarkExitSignal() { State().exitSignal = true; }
    // RecoveryCombatResult leaves the signal alone. Unless it is cleared here, the next check of a
    // wave's end gives Exit again, even in a later battle.
    static void UnMarkExitSignal() { State().exitSignal = false; }
    static bool ExitCombatSignal() { return State().exitSignal; }
    static BattleResult BattleResultVal() { return State().battleResult; }
    static WaveCombatResult WaveCombatResultVal() { return State().waveResult; }
    static void RecoveryCombatResult();
    // Clears the wave's verdict alone, so the battle's result is kept from one wave to the next.
    static void RecoveryWaveCombatResult() { State().waveResult = WaveCombatResult::None; }
    // Each sets its result and tells whether the wave, or the stage, is over.
    static bool ReviewExitCombatWaveCondition();
    // Judges by the result that ReviewExitCombatWaveCondition has set, so it has to be called
    // after it.
    static bool ReviewExitStageCondition();
    static void NotifyUiUpdateHp();

protected:
    static std::string CombatRequestLogText();
    static std::string StageDataLogText();

private:
    struct Battle {
        CombatTicketPtr request;
        const StageData* stage = nullptr;
        std::deque<CombatEntryInfo> waves;
        int waveAmount = 0;
        bool dockShowIsEnd = true;
        bool stageBeginShowIsDue = true;
        bool stageBeginShowIsEnd = true;
        bool waveBeginShowIsEnd = true;
        float motionTimeRemain = MotionDuration;
        bool exitSignal = false;
        BattleResult battleResult = BattleResult::None;
        WaveCombatResult waveResult = WaveCombatResult::None;
    };

    static Battle& State();
    static void RunShow(bool& endTag, Seconds length);
};

} // namespace DiroDA
