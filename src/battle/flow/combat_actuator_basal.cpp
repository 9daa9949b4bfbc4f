// The dispatcher's ticket, stage and waves, its shows and its verdicts. Its orders are in combat_actuator_orders.cpp.
#include "battle/board/battle_time_actuator.h"
#include "battle/board/view/sand_table_bridge.h"
#include "battle/effects/std_eft_inst_depot.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/battle_camera.h"
#include "battle/field/battle_field.h"
#include "battle/field/faction_hp.h"
#include "battle/flow/combat_dispatcher.h"
#include "battle/flow/stage_actuator.h"
#include "battle/hud/battle_main_ui_proxy.h"
#include "engine/animation/tween.h"

namespace DiroDA {
namespace {

// The loop over this table asks only for the position of each dock, so the effects play whether or
// not an ally stands there.
constexpr std::pair<EntryDockPosTag, const char*> AllyEntryEnterBattleEftTagSet[] = {
    {EntryDockPosTag::eSL_Red, "StdEft_RedBornEft"},
    {EntryDockPosTag::eSL_Green, "StdEft_GreenBornEft"},
    {EntryDockPosTag::eSR_Blue, "StdEft_BlueBornEft"},
    {EntryDockPosTag::eSR_Yellow, "StdEft_YellowBornEft"},
};

// A gold ticket finds its stage by the sub tag alone. A scheme of MAX goes through StageActuator,
// whose current stage moves along with the jump, and AcquireNextStageData later steps on from
// there. Other schemes have no stage and give null.
const StageData* FindStage(const CombatRequestTicket& ticket) {
    if (ticket.DungeonScheme == DungeonSchemeTag::Gold)
        return StageData::GetGoldStage(ticket.CombatStageSubTag);
    if (ticket.DungeonScheme != DungeonSchemeTag::MAX)
        return nullptr;
    StageActuator::Jump(ticket.CombatStageMainTag, ticket.CombatStageSubTag, ticket.CombatDifficultyTag);
    return StageActuator::CurrentStage;
}

} // namespace

CombatActuatorBasal::Battle& CombatActuatorBasal::State() {
    static Battle battle;
    return battle;
}

bool CombatActuatorBasal::VerifyCombatReqTicket() {
    if (!State().request)
        Log::Error(CombatRequestLogText());
    return State().request != nullptr;
}

std::string CombatActuatorBasal::CombatRequestLogText() {
    const CombatTicketPtr ticket = CombatRequest();
    if (!ticket)
        return "[Combat Req Ticket Is NULL]";
    return Format("[Combat Req Ticket: {0}.{1}]", ticket->CombatStageMainTag, ticket->CombatStageSubTag);
}

std::string CombatActuatorBasal::StageDataLogText() {
    const StageData* stage = CombatStageData();
    if (!stage)
        return "[Present Combat Stage Data Is NULL]";
    return Format("[Present Combat Stage Data][Id: {0} ][StageTag: {1}.{2} ][StageEntry: {0} ]", stage->Key,
                  stage->StageMainFlag, stage->StageSubFlag);
}

void CombatActuatorBasal::AcquireInitialStageData() {
    // The old stage is dropped first, so that a failure below leaves null and not the stage of the
    // battle before.
    EraseCombatStageData();
    if (!VerifyCombatReqTicket())
        return;
    const CombatRequestTicket& ticket = *State().request;
    const StageData* stage = FindStage(ticket);
    if (!stage) {
        Log::Error("[Jump Stage Data Fail]::{0}", CombatRequestLogText());
        return;
    }
    // A stage with other tags than the ticket asked for is logged but still used.
    if (stage->StageMainFlag != ticket.CombatStageMainTag || stage->StageSubFlag != ticket.CombatStageSubTag) {
        Log::Error("[Jump Stage Data FallBack]::{0}::[RET: {1}.{2} ][DataId: {3} ]", CombatRequestLogText(),
                   stage->StageMainFlag, stage->StageSubFlag, stage->Key);
    }
    State().stage = stage;
}

// When there is no next stage, the present one stays in place, unlike in AcquireInitialStageData,
// where a failure leaves null.
void CombatActuatorBasal::AcquireNextStageData() {
    StageActuator::Next();
    if (StageActuator::CurrentStage)
        State().stage = StageActuator::CurrentStage;
    else
        Log::Error("[Req Next Stage Data Fail]::{0}::{1}", StageDataLogText(), CombatRequestLogText());
}

// Only the ticket, the stage and the list of waves go. The flags, the results and the wave amount
// keep their values.
void CombatActuatorBasal::EraseActuator() {
    EraseCombatTicket();
    EraseCombatStageData();
    EraseStageCombatEntryInfo();
}

void CombatActuatorBasal::AcquireStageCombatEntryInfo() {
    EraseStageCombatEntryInfo();
    Battle& battle = State();
    if (!VerifyCombatReqTicket() || !battle.stage)
        return;
    // The order of the stage's enemies becomes the order of the waves, since entries are later
    // taken from the front.
    for (const EnemyData* enemy : battle.stage->Enemies)
        battle.waves.push_back(Require(enemy).CreateEnemyEntry());
    // Fixed here and not lowered as waves are taken, because QueryWaveIdx counts from it: of 3
    // enemies with 2 still listed, 3 - 2 = 1 has been taken.
    battle.waveAmount = static_cast<int>(battle.waves.size());
}

std::optional<CombatEntryInfo> CombatActuatorBasal::GetSltWaveCombatEntryInfo() {
    if (StageCombatEntryIsEmpty())
        return std::nullopt;
    CombatEntryInfo entry = std::move(State().waves.front());
    State().waves.pop_front();
    return entry;
}

// Covers just the waves that have not been taken yet, and leaves the list itself as it is.
void CombatActuatorBasal::ReqObsoleteStageCombatEntry() {
    for (const CombatEntryInfo& entry : State().waves)
        EntityDatumWidgetInstRepo::ReqObsoleteEntryDatumInst(entry.EntryInstId);
}

// The timer writes through the reference after this call has returned, so the flag must outlive
// it. The callers pass members of the static Battle; a local variable would dangle.
void CombatActuatorBasal::RunShow(bool& endTag, Seconds length) {
    endTag = false;
    AddTimeEvent([&endTag] { endTag = true; }, length);
}

void CombatActuatorBasal::ReqPlayAllyEntryEnterBattleDockEft() {
    RunShow(State().dockShowIsEnd, Seconds(AllyEntryEnterBattleEftTime));
    for (const auto& [dock, eftTag] : AllyEntryEnterBattleEftTagSet) {
        StdEftInstDepot::ReqPlayStdEftOnce(Faction::Local_Ally, eftTag,
                                           BattleFieldEntryPositionWidget::ObtainEntryDockPosition(dock),
                                           StdEftInstDepot::NoRotation, 1, AllyEntryEnterBattleEftTime);
    }
}

void CombatActuatorBasal::ReqPlayStageBeginUiEft() {
    RunShow(State().stageBeginShowIsEnd, Seconds(BattleMainUiProxy::NotifyBattleStartShow()));
}

void CombatActuatorBasal::ReqPlayWaveBeginUiEft() {
    // The wave's number counts the enemies already taken, so the wave's entry has to be taken
    // before this show: before the first is taken it would be 0, afterwards it is 1.
    RunShow(State().waveBeginShowIsEnd, Seconds(BattleMainUiProxy::NotifyWaveStartShow(QueryWaveIdx())));
}

void CombatActuatorBasal::ReqMotionCameraToCombat() {
    // The countdown starts even when there is no camera dock to move, so a wait on
    // CameraMotionIsEnd still comes to its end as long as UpdateCameraMotion is called.
    State().motionTimeRemain = MotionDuration;
    if (const Ref<Transform> dock = BattleCameraWidget::CameraDockTran) {
        engine::Tween::Move(*dock, BattleCameraWidget::CombatCameraPosition, Seconds(MotionDuration))
            .SetEase(engine::Ease::InOutElastic);
    }
    BattleMainUiProxy::NotifyEnterAnim(MotionDuration);
}

void CombatActuatorBasal::RecoveryCombatResult() {
    State().battleResult = BattleResult::None;
    RecoveryWaveCombatResult();
}

bool CombatActuatorBasal::ReviewExitCombatWaveCondition() {
    WaveCombatResult& result = State().waveResult;
    // The order of the checks ranks the outcomes. An exit beats everything, and a defeat is tested
    // before the enemy's health, so when both sides reach 0 together the wave is lost. The health
    // comes from the summed totals, which must be refreshed once the entities are registered: an
    // ally total still at 0 reads as a defeat.
    if (ExitCombatSignal())
        result = WaveCombatResult::Exit;
    else if (BattleTimeActuator::TimeOut() || FactionHpAssistant::LocalAllyCurrentHp < 1)
        result = WaveCombatResult::Lose;
    else if (FactionHpAssistant::LocalEnemyCurrentHp > 0)
        result = WaveCombatResult::None;
    else
        result = WaveCombatResult::WaveWin;
    return result != WaveCombatResult::None;
}

bool CombatActuatorBasal::ReviewExitStageCondition() {
    Battle& battle = State();
    // An exit ends the stage with the result None, so the return value, and not the result, tells
    // whether the stage is over.
    if (battle.waveResult == WaveCombatResult::Exit)
        battle.battleResult = BattleResult::None;
    else if (battle.waveResult == WaveCombatResult::Lose)
        battle.battleResult = BattleResult::Lose;
    else if (battle.waveResult == WaveCombatResult::WaveWin && StageCombatEntryIsEmpty())
        battle.battleResult = BattleResult::Win;
    else
        return false;
    return true;
}

void CombatActuatorBasal::NotifyUiUpdateHp() {
    const auto max = static_cast<float>(FactionHpAssistant::LocalAllyMaxHp);
    const auto current = static_cast<float>(FactionHpAssistant::LocalAllyCurrentHp);
    // The summed current health is held at 0 from below but not at the maximum from above, so it
    // is clamped here: 1200 of 1000 is shown as 1000.
    Guard([=] { SandTableUIContextBridge::UpdateHp(std::max(std::min(current, max), 0.0f), max); });
}

} // namespace DiroDA
