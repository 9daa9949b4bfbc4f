/*
 * Levels, stars and mounts pieces of equipment. Each operation works on a snapshot, makes its
 * checks, changes the snapshot and flushes it at the end, so a failed check returns before
 * anything is flushed. Upgrades also need the wallet's commit: payment and piece are stored by
 * separate calls, and both have to follow a successful TryPay.
 */
#include "services/equipment/equip_services.h"

#include "data/rows/equip_data.h"
#include "player/assistants/pet_team_scheme_op_assistant.h"
#include "player/assistants/player_equip_op_assistant.h"
#include "services/common/wallet.h"

namespace DiroDA {
namespace {

// Takes the snapshot. Null unless the piece is owned.
PlayerEquipOpAssistant::EquipPtr FindOwned(PlayerEquipOpAssistant& equipment, int templateId) {
    equipment.SnapShotFromArchive();
    // The piece belongs to the caller's assistant, so a change made through it is stored by
    // flushing that same assistant.
    const auto piece = equipment.Get(templateId);
    return piece && piece->IsAcquired ? piece : nullptr;
}

} // namespace

void ReqEquipUpLvOperationService::OnImpBusinessOperation() {
    PlayerEquipOpAssistant equipment;
    const auto piece = FindOwned(equipment, OpArg.TemplateId);
    if (!piece)
        return MarkOpFail();
    const EquipPropertyData& level = Require(piece->PropertyConfig());
    // The next level's row names the star it needs: if level 11 asks for star 1, a piece at star 0
    // stops at 10. The maximum is tested first, so that no next row is looked up for the last
    // level.
    if (level.IsMaxLeveled() || piece->Star < EquipPropertyData::RequireData(level.NextLevel).BreakLevel)
        return MarkOpFail();
    Wallet wallet;
    if (!wallet.TryPay(level.CostId, level.CostAmount))
        return MarkOpFail();

    ++piece->Lv;
    wallet.Commit();
    equipment.FlushToArchive();
    MarkOpResult({true, true});
    MarkOpSuccess();
}

void ReqEquipUpRankOperationService::OnImpBusinessOperation() {
    PlayerEquipOpAssistant equipment;
    const auto piece = FindOwned(equipment, OpArg.TemplateId);
    if (!piece || piece->Star >= EquipConfig::MaxStar)
        return MarkOpFail();
    Wallet wallet;
    // The price goes by the present star, so the star may only rise after the payment.
    if (!wallet.TryPay(Require(piece->Config()).BreakItemType, EquipConfig::GetStarUpCost(piece->Star)))
        return MarkOpFail();

    ++piece->Star;
    wallet.Commit();
    equipment.FlushToArchive();
    MarkOpSuccess();
}

void ReqMountEquipOperationService::OnImpBusinessOperation() {
    const auto [scheme, dock, templateId] = OpArg;
    PlayerEquipOpAssistant equipment;
    if (!FindOwned(equipment, templateId))
        return MarkOpFail();

    PetTeamSchemeOpAssistant teams;
    teams.SnapShotFromArchive();
    PetTeamInfoEx& team = Require(teams.QueryPetTeamScheme(scheme));
    if (const int replaced = team.GetEquipDock(dock); replaced == templateId) {
        team.SetEquipDock(dock, 0);
    } else {
        // The replaced piece goes to the dock that the new one leaves. With piece 7 on dock A and
        // 9 on B, mounting 7 on B puts 9 on A, then 7 on B. The old dock must be queried before
        // the second call, while 7 is still only there.
        team.SetEquipDock(team.QueryEquipDockPos(templateId), replaced);
        team.SetEquipDock(dock, templateId);
    }
    teams.FlushToPlayerArchive(true);
    MarkOpSuccess();
}

} // namespace DiroDA
