/*
 * Builds the equipment list for one dock of one team scheme. It takes snapshots of the teams and
 * the equipment, turns each piece into a model, sorts the models and selects the piece on the
 * dock. BuildEquipUpgradeModel supplies levels, costs and holdings; the helpers here add the texts
 * and attributes from the same two rows. The models are shared between the sorted set and the
 * lookup by template id, so a mark set on one shows in both.
 */
#include "services/equipment/equip_services.h"

#include "battle/entity/entity_const.h"
#include "data/rows/equip_data.h"
#include "player/assistants/pet_team_scheme_op_assistant.h"
#include "player/assistants/player_equip_op_assistant.h"
#include "services/common/wallet.h"
#include "ui/text/text_service.h"

namespace DiroDA {
namespace {

std::string PropertyName(EntityPropertyIdx property) {
    return UiTokenTextSvr::ImpTryGetTokenText(EntityConstValue::GetEntityPropertyKey(property));
}

void AddAttribute(EquipViewDataModel& model, int type, int value) {
    const auto property = static_cast<EntityPropertyIdx>(type);
    // A type of 0 or less means an unused slot, so a row with one strength gives one attribute.
    if (type > 0)
        model.EquipAttributeSet.push_back({EntityConstValue::GetPropertyIcon(property), PropertyName(property), value});
}

void AddTexts(EquipViewDataModel& model, const EquipConfig& kind, const EquipPropertyData& level) {
    model.EquipBreakName = UiTokenTextSvr::ImpTryGetTokenText(kind.EquipName);
    model.EquipSkillMsg = UiTokenTextSvr::ImpTryGetTokenText(kind.EquipDetails);
    AddAttribute(model, level.StrengthType1, level.StrengthValue1);
    AddAttribute(model, level.StrengthType2, level.StrengthValue2);
    // The third strength is kept apart from the attribute list and is the one that carries a
    // percentage flag.
    const auto holdEffect = static_cast<EntityPropertyIdx>(level.StrengthType3);
    model.EquipHoldEftMsg = {PropertyName(holdEffect), level.StrengthValue3,
                             EntityConstValue::PropertyIsPercentaged(holdEffect)};
}

} // namespace

EquipDetailViewService::EquipDetailViewService() {
    ReqMonitorProperty({PlayerPropertyToken::PetTeamInfoSet, PlayerPropertyToken::PlayerEquipmentSet,
                        PlayerPropertyToken::OwnCurrencySet});
}

void EquipDetailViewService::ReqSltEquip(int equipId) {
    // An id without an entry leaves the present marks alone, as happens with the 0 of an empty
    // dock.
    if (!HasEntry(equipId))
        return;
    // Writes the flag on every model, which also clears the one selected before.
    for (const auto& model : DataSet)
        model->OnSltTag = model->TemplateId == equipId;
    TrySetMarkDataFromKey(equipId);
}

void EquipDetailViewService::OnReqBuildDataViewModel() {
    PetTeamSchemeOpAssistant teams;
    teams.SnapShotFromArchive();
    const auto scheme = teams.QueryPetTeamScheme(ProviderArg.first);
    const PetTeamInfoEx& team = Require(scheme);
    // Remembers the mounted piece, not the selected one. ReqSltEquip leaves it alone, so
    // OnSltEquipBeMount can compare the two.
    showedEquipId_ = team.GetEquipDock(ProviderArg.second);

    PlayerEquipOpAssistant equipment;
    equipment.SnapShotFromArchive();
    const Wallet wallet;
    for (const auto& piece : equipment.Datas()) {
        const auto model = std::make_shared<EquipViewDataModel>(BuildEquipUpgradeModel(*piece, wallet));
        AddTexts(*model, Require(piece->Config()), Require(piece->PropertyConfig()));
        model->InUsed = team.QueryEquipDockPos(piece->TemplateId) != EntryDockPosTag::eBlank;
        DataSet.push_back(DataRepo.Add(piece->TemplateId, model));
    }
    std::ranges::sort(DataSet, {}, [](const auto& model) {
        // False sorts before true, hence the negated flags. Among owned, unmounted pieces, rank 5
        // gives -5 and comes before rank 3 with -3; the template id settles equal ranks, so the
        // order is the same in each build.
        return std::tuple(!model->InUsed, !model->IsAcquired, -model->Rank, model->TemplateId);
    });
    // Comes last because the selection looks for an entry that the loop has to add first.
    ReqSltEquip(showedEquipId_);
}

} // namespace DiroDA
