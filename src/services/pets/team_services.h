// Team building: a working copy of the five schemes that the panel edits, the picker's list of every pet kind, and the
// operation that stores the edited schemes.
#pragma once

#include "player/assistants/pet_team_scheme_op_assistant.h"
#include "player/services/business_operation_service.h"
#include "player/services/business_view_service.h"

namespace DiroDA {

// Beginning takes the working copy; building makes its combat scheme the solo data and fills in that scheme's pets.
class TeamBuildOnSltTeamViewService
    : public BusinessSoloDataViewProviderServiceBasal<std::shared_ptr<PetTeamInfoEx>, TeamSchemeTag> {
public:
    TeamBuildOnSltTeamViewService();

    PetTeamSchemeOpAssistant TeamOpAssistant;

private:
    void OnBeginService() override;
    void OnReqBuildDataViewModel() override;
    void OnDispose() override;
};

// Keyed by template id. The combat team's pets come first, then owned ones, each by falling rank and level.
class TeamBuildPetDataListViewService
    : public BusinessSetDataViewProviderServiceBasal<int, std::shared_ptr<PetDataExt>, int> {
public:
    TeamBuildPetDataListViewService();

    void EraseSlt();
    void MarkToSlt(int instId);
    // 0 when none is selected.
    int GetOnSltPetInstId() const;
    bool HasPetInst(int instId) const { return instId > 0 && HasEntry(instId); }
    bool IsPetAcquired(int instId) const { return HasPetInst(instId) && TryGetEntry(instId)->IsAcquired; }

private:
    void OnReqBuildDataViewModel() override;
};

// Sets no stage: nobody waits for its outcome.
class SaveTeamSchemeOpService : public BusinessOperationServiceBasal<std::vector<PetTeamInfo>, int> {
    void OnImpBusinessOperation() override;
};

} // namespace DiroDA
