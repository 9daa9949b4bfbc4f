/*
 * Edits the next stage and the four team pets on the screen's own copies and stores them through
 * the property task queue. Opening copies the player's data into stage_, pets_ and
 * TeamDataScheme1, and UpdateUiCtlView writes them into the inputs. A press of the save button
 * reads the inputs back into the same fields and registers a task. When that task runs, it checks
 * the stage and the pets before it writes anything, then stores stage, pets and team in that order
 * and closes the screen.
 */
#include "screens/features/debug/battle_debug_screen.h"

#include "data/rows/character_data.h"
#include "player/assistants/pet_team_scheme_op_assistant.h"
#include "player/data/local_player_property_data_widget.h"
#include "player/login/archive_check.h"
#include "player/queue/property_data_operation_actuator.h"
#include "ui/screen_bases/feedback.h"

namespace DiroDA {
namespace {

using Editor = UIViewContext_EnterBattleDebugView;

// By colour.
constexpr std::array TeamPetIds{&PetTeamInfo::PetInstId_Red, &PetTeamInfo::PetInstId_Green,
                                &PetTeamInfo::PetInstId_Blue, &PetTeamInfo::PetInstId_Yellow};

// The next login would refuse the whole save for a stage that does not exist.
bool CheckStage(const CombatStageData& stage) {
    const bool exists = ArchiveCheck::StageExists(stage);
    // The unary plus promotes the narrow difficulty tag to int, so the log receives a number.
    if (!exists)
        Log::Error("[Battle Debug Save Refused][No Stage Row][Stage: {0}-{1} ][Difficulty: {2} ]", stage.StageMainTag,
                   stage.StageSubTag, +stage.StageDifficultyTag);
    return exists;
}

// A stored pet without its rows would break the home and every battle from then on. Id 0 is an empty slot.
bool CheckPet(const Pet_SlotCtl_Handle::PetTuple& pet) {
    const auto [id, templateId, star, level] = pet;
    if (id == 0)
        return true;
    const CharacterData* character = CharacterData::GetData(id);
    if (!character) {
        Log::Error(Format("[Battle Debug Save Refused][No Character Row][PetId: {0} ]", id));
        return false;
    }
    // This lookup logs a miss by itself.
    return CharacterNumericTemplateData::GetData2(character->PropertyTemplate, static_cast<std::int16_t>(level));
}

} // namespace

void Editor::InitRunDataOnOpen() {
    PetTeamSchemeOpAssistant teams;
    teams.SnapShotFromArchive();
    PlayerPetDataOpAssistant ownedPets;
    ownedPets.SnapShotFromArchive();

    // Copies the stage by value, so edits stay in stage_ until the task stores them.
    stage_ = *LocalPlayerPropertyDataWidget::RequireProperty().NextPushStage.Value;
    TeamDataScheme1 = teams.ClonePetTeamScheme<PetTeamInfo>(TeamSchemeTag::Scheme1);
    // TeamPetIds is indexed by Colour, so its entries must keep the order of that enum. For colour
    // 2 the loop reads PetInstId_Blue and puts that pet's tuple into pets_[2].
    for (int colour = 0; colour < ColourCount; ++colour)
        pets_[colour] = ownedPets.TryGetPetDataTuple(TeamDataScheme1.*TeamPetIds[colour]);
}

void Editor::BuildCustomCtlOpDataOnOpen() {
    // Same order as Colour again: PetSlotSet and pets_ are read with one index, and a swapped slot
    // would show and save a pet under the wrong colour.
    PetSlotSet = {Pet_SlotCtl_Handle::Create(OCX_Pet_RED_Go()), Pet_SlotCtl_Handle::Create(OCX_Pet_Green_Go()),
                  Pet_SlotCtl_Handle::Create(OCX_Pet_Blue_Go()), Pet_SlotCtl_Handle::Create(OCX_Pet_Yellow_Go())};
}

void Editor::AddUiCtlEventListenerOnOpen() {
    OCX_BTNBack.OnClick([this] { CloseSelf(); });
    OCX_SaveTeamInfo.OnClick([this] {
        // The inputs are read before the request, so a press that is turned down because a task
        // still waits has already updated the fields, and that task stores the newer values.
        ReadDataFromCtl();
        ReqRegisterPropertyOpTask_EnterBattleDebugView_SaveTeamScheme();
    });
}

void Editor::UpdateUiCtlView() {
    for (int colour = 0; colour < ColourCount; ++colour)
        Require(PetSlotSet[colour]).SetPetSlotData(pets_[colour]);
    Pet_SlotCtl_Handle::WriteNumber(OCX_StageMainTag_RichInput(), stage_.StageMainTag);
    Pet_SlotCtl_Handle::WriteNumber(OCX_StageSubTag_RichInput(), stage_.StageSubTag);
    Pet_SlotCtl_Handle::WriteNumber(OCX_StageDifficultyTag_RichInput(), stage_.StageDifficultyTag);
}

void Editor::ReadDataFromCtl() {
    stage_.StageMainTag = Pet_SlotCtl_Handle::ReadNumber(OCX_StageMainTag_RichInput());
    stage_.StageSubTag = Pet_SlotCtl_Handle::ReadNumber(OCX_StageSubTag_RichInput());
    stage_.StageDifficultyTag =
        static_cast<std::int8_t>(Pet_SlotCtl_Handle::ReadNumber(OCX_StageDifficultyTag_RichInput()));
    for (int colour = 0; colour < ColourCount; ++colour) {
        pets_[colour] = Require(PetSlotSet[colour]).GetPetSlotDataEx();
        // The team scheme keeps just the id. Star and level stay in the tuple and reach the
        // player's data through SavePets.
        TeamDataScheme1.*TeamPetIds[colour] = std::get<0>(pets_[colour]);
    }
}

void Editor::ReqRegisterPropertyOpTask_EnterBattleDebugView_SaveTeamScheme() {
    if (PropertyDataOperationActuator::RefuseWhileSaveIsFailing())
        return PlayCancelSound();
    // One save waits at a time. The token kept below is how the next press finds out that this one
    // has not run yet.
    if (PropertyTaskIsOnImp(saveTaskToken_))
        return Log::Error(Format("OpTask NOT End - ImpOpTaskToken: {0}", saveTaskToken_));
    saveTaskToken_ = AcquireOpTaskDelegation().ReqRegisterPlayerPropertyOperationTask(
        Weakly([this](LocalPlayerPropertyData& player, int token, const auto&...) {
            PropertyOpTask_EnterBattleDebugView_SaveTeamScheme(player, token);
        }));
}

void Editor::PropertyOpTask_EnterBattleDebugView_SaveTeamScheme(LocalPlayerPropertyData& player, int token) {
    if (token != saveTaskToken_)
        Log::Error(Format("OpTaskToken NOT Match - ImpOpTaskToken: {0}- OnHoldOpTaskToken{1}", token, saveTaskToken_));
    // Released ahead of the checks, so that a refused save does not block the next press.
    ErasePropertyOpTaskToken(saveTaskToken_);
    // Everything is checked before the first write. One bad pet leaves stage, pets and team as
    // they were, and the screen stays open for a correction. The check stops at the first pet that
    // fails, so one press reports one pet.
    if (!CheckStage(stage_) || !std::ranges::all_of(pets_, CheckPet))
        return;

    // The editor has no input for this field, and the copy in stage_ may be as old as the opening
    // of the screen, so the player's current value is kept.
    stage_.GoldStageLevel = player.NextPushStage.Value->GoldStageLevel;
    player.NextPushStage.Mod(stage_);
    // Pets go before the team, so the scheme does not name a pet that has yet to be added.
    SavePets();
    SaveTeam();
    CloseSelf();
}

// Both take a fresh snapshot, since a reward may have come in while the editor was open.
void Editor::SavePets() {
    PlayerPetDataOpAssistant ownedPets;
    ownedPets.SnapShotFromArchive();
    // Of two slots with one id, the later in this order sets the star and the level.
    for (const Colour colour : {Red, Blue, Green, Yellow})
        if (std::get<0>(pets_[colour]) != 0)
            ownedPets.TryAddAndSetPet(pets_[colour]);
    ownedPets.FlushToPlayerArchive(true);
}

void Editor::SaveTeam() {
    PetTeamSchemeOpAssistant teams;
    teams.SnapShotFromArchive();
    // The new pets and the combat mark are both set on the snapshot and go to the archive in one
    // flush.
    teams.SetTeamPetData(TeamSchemeTag::Scheme1, TeamDataScheme1);
    teams.MarkStlTeamAsCombatTeam(TeamSchemeTag::Scheme1);
    teams.FlushToPlayerArchive(true);
}

} // namespace DiroDA
