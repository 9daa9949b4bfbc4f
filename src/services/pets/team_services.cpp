/*
 * Feeds the team panel and its pet picker. The panel edits a working copy of the schemes, taken
 * once at the beginning, and each build resolves the docked ids of the combat scheme into pets.
 * The picker merges owned pets with blank ones for the remaining kinds and holds the selection as
 * a flag on its entries. Edits reach the live data only through the save operation.
 */
#include "services/pets/team_services.h"

#include "data/rows/character_data.h"
#include "player/assistants/player_pet_data_op_assistant.h"
#include "services/common/live_data.h"

namespace DiroDA {

TeamBuildOnSltTeamViewService::TeamBuildOnSltTeamViewService() {
    ReqMonitorProperty({PlayerPropertyToken::PetTeamInfoSet, PlayerPropertyToken::PlayerEquipmentSet,
                        PlayerPropertyToken::OwnPets, PlayerPropertyToken::BattleProperty});
}

void TeamBuildOnSltTeamViewService::OnBeginService() {
    // Taken here and not in the build: a build also follows changes to the watched properties, and
    // a new snapshot there would throw away unsaved edits.
    TeamOpAssistant.SnapShotFromArchive();
}

void TeamBuildOnSltTeamViewService::OnReqBuildDataViewModel() {
    MarkData(TeamOpAssistant.GetCombatTeamScheme());
    PetTeamInfoEx& team = Require(SoloData);
    PlayerPetDataOpAssistant pets;
    pets.SnapShotFromArchive();
    for (const EntryDockPosTag dock : PetTeamInfoEx::PetDocks) {
        const auto pet = pets.TryGetPetData(team.QueryPetInstId(dock));
        // The panel gets its own copy of the pet. A dock whose id finds no pet is set to null,
        // which also removes a pet left there by an earlier build.
        team.PetInstModelSet[ToUnderlying(dock)] = pet ? std::make_shared<PetDataExt>(*pet) : nullptr;
    }
}

void TeamBuildOnSltTeamViewService::OnDispose() {
    TeamOpAssistant.Dispose();
    // Null if the service ends before its first build.
    if (SoloData)
        SoloData->Dispose();
}

TeamBuildPetDataListViewService::TeamBuildPetDataListViewService() {
    ReqMonitorProperty({PlayerPropertyToken::OwnPets, PlayerPropertyToken::OwnCurrencySet});
}

void TeamBuildPetDataListViewService::EraseSlt() {
    for (const auto& pet : DataSet)
        pet->OnSlted = false;
}

void TeamBuildPetDataListViewService::MarkToSlt(int instId) {
    // Clearing first keeps at most one entry selected; an unknown id leaves none.
    EraseSlt();
    if (const auto pet = TryGetEntry(instId))
        pet->OnSlted = true;
}

int TeamBuildPetDataListViewService::GetOnSltPetInstId() const {
    const auto selected = std::ranges::find_if(DataSet, &PetDataExt::OnSlted);
    return selected != DataSet.end() ? (*selected)->PetTemplateId : 0;
}

void TeamBuildPetDataListViewService::OnReqBuildDataViewModel() {
    ClearEntries();
    PetTeamSchemeOpAssistant teams;
    teams.SnapShotFromArchive();
    const auto combatScheme = teams.GetCombatTeamScheme();
    const PetTeamInfoEx& combatTeam = Require(combatScheme);
    PlayerPetDataOpAssistant pets;
    pets.SnapShotFromArchive();
    for (const auto& pet : pets.DataSet) {
        // The combat team here comes from the stored schemes, not from the panel's working copy,
        // so unsaved edits do not show in this flag.
        pet->IsInUse = combatTeam.IsPetInUse(pet->PetInstanceId);
        DataRepo[pet->PetTemplateId] = pet;
    }
    for (const CharacterData* kind : CharacterData::GetAllValidData()) {
        // Owned pets went in first, so this test keeps a blank one from replacing them.
        if (!HasEntry(kind->Key)) {
            const auto pet = std::make_shared<PetDataExt>(NewPet(kind->Key).CloneEx<PetDataExt>());
            pet->IsAcquired = false;
            DataRepo.Add(kind->Key, pet);
        }
    }
    DataSet = DataRepo.Values();
    // False sorts before true, hence the negated flags, and the minus signs put high ranks and
    // levels first. A pet in the team at level 3 thus precedes an owned one outside it at level
    // 40. The template id settles ties, so the order is the same on every build.
    std::ranges::sort(DataSet, {}, [](const auto& pet) {
        return std::tuple(!pet->IsInUse, !pet->IsAcquired, -pet->Rank, -pet->Level, pet->PetTemplateId);
    });
}

void SaveTeamSchemeOpService::OnImpBusinessOperation() {
    LiveData().PetTeamInfoSet.Mod(OpArg);
}

} // namespace DiroDA
