// Equipment: the list of every kind for one dock of one team scheme, and the operations that level, star and mount a
// piece. Each kind is owned at most once, so a piece goes by its template id.
#pragma once

#include "player/assistants/pet_team_info_ex.h"
#include "player/services/business_operation_service.h"
#include "player/services/business_view_service.h"
#include "services/equipment/equip_view_data_model.h"

namespace DiroDA {

// Mounted pieces come first, then owned ones, each by falling rank. The build selects the piece on the dock.
class EquipDetailViewService
    : public BusinessSetDataViewProviderServiceBasal<int, std::shared_ptr<EquipViewDataModel>,
                                                     std::pair<TeamSchemeTag, EntryDockPosTag>> {
public:
    EquipDetailViewService();

    bool EquipIsEmpty() const { return showedEquipId_ < 1; }
    int OnMountEquipInstId() const { return showedEquipId_; }
    bool OnSltEquipBeMount() const { return !EquipIsEmpty() && OnMarkData && OnMarkData->TemplateId == showedEquipId_; }
    // Ignores an unknown id.
    void ReqSltEquip(int equipId);

private:
    void OnReqBuildDataViewModel() override;

    int showedEquipId_ = 0;
};

// Only mounting uses the scheme and the dock.
struct EquipOpRequest {
    TeamSchemeTag Scheme = TeamSchemeTag::Scheme1;
    EntryDockPosTag Dock = EntryDockPosTag::eBlank;
    int TemplateId = 0;
};

// The result tells which of the two attribute rows rose.
class ReqEquipUpLvOperationService : public BusinessOperationServiceBasal<EquipOpRequest, std::pair<bool, bool>> {
    void OnImpBusinessOperation() override;
};

class ReqEquipUpRankOperationService : public BusinessOperationServiceBasal<EquipOpRequest, std::pair<bool, bool>> {
    void OnImpBusinessOperation() override;
};

// Takes the piece off when the dock already holds it, and swaps when another dock does.
class ReqMountEquipOperationService : public BusinessOperationServiceBasal<EquipOpRequest, std::pair<int, int>> {
    void OnImpBusinessOperation() override;
};

} // namespace DiroDA
