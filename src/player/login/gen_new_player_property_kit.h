#pragma once

#include <array>
#include <memory>

#include "player/data/local_player_property_data.h"

namespace DiroDA {

// Builds the data of a player who has no archive yet. Everything is fixed but today's date and the order of the four
// starting pets in each team scheme. Throws when a starting pet has no character row.
struct GenNewPlayerPropertyKit {
    // The only hero there is: the key of his rows in `Skindata` and `UIAvatarData`.
    static constexpr int HeroId = 10700001;
    static constexpr std::array DefaultPet{101101401, 101101001, 101102801, 101100601};
    static constexpr std::array TeamPetTemplateSet = DefaultPet;

    // Gives the same object until `EraseEnv`.
    static std::shared_ptr<LocalPlayerPropertyData> GenNewPlayerPropertyData();
    static void EraseEnv();

    static std::shared_ptr<LocalPlayerPropertyData> DoGenNewPlayerPropertyData();
    static std::vector<PetData> GenPetInstData();
    static std::vector<PetTeamInfo> GenPetTeamInfo();
    static std::vector<PlayerCurrencyStruct> GenCurrencyData();
    // The last second of today.
    static TimeStampData GenExpeditionMissionRefreshTimeStamp();
};

} // namespace DiroDA
