/*
 * Lights the hero dot from the same entries the hero tab shows, and the team dot from fresh
 * snapshots of pets and equipment. Each build works its answer out anew and keeps nothing but the
 * flag.
 */
#include "services/guide/red_dot_services.h"

#include "player/assistants/player_equip_op_assistant.h"
#include "player/assistants/player_pet_data_op_assistant.h"
#include "services/common/wallet.h"
#include "services/equipment/equip_view_data_model.h"
#include "services/hero/hero_services.h"

namespace DiroDA {
namespace {

bool AnyPetCanRise() {
    PlayerPetDataOpAssistant pets;
    pets.SnapShotFromArchive();
    return std::ranges::any_of(pets.DataSet, &PetDataExt::ShowRedDot);
}

bool AnyEquipmentCanRise() {
    PlayerEquipOpAssistant equipment;
    equipment.SnapShotFromArchive();
    const Wallet wallet;
    return std::ranges::any_of(equipment.Datas(), [&wallet](const auto& piece) {
        // Ownership is tested first, so no upgrade model is built for a piece the player lacks.
        return piece->IsAcquired && BuildEquipUpgradeModel(*piece, wallet).ShowRedDot();
    });
}

} // namespace

void MainHomeUiHeroRedDotService::OnReqBuildDataViewModel() {
    RedDotIsLight = std::ranges::any_of(BuildHeroUpgradeEntries(), &HeroUpgradeEntry::CanUpgrade);
}

void MainHomeUiTeamRedDotService::OnReqBuildDataViewModel() {
    // Equipment is examined only when no pet qualifies.
    RedDotIsLight = AnyPetCanRise() || AnyEquipmentCanRise();
}

} // namespace DiroDA
