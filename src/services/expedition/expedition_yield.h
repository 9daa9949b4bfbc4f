// What a mission brings home. It follows from the four entries' levels, to which every expedition level already passed
// adds its caps.
#pragma once

#include "data/rows/economy/currency_data.h"
#include "data/rows/economy/idle_data.h"
#include "framework/foundation/vocabulary.h"
#include "player/data/save_records.h"

namespace DiroDA {

// The record's entry levels, indexed by entry tag, which is a row's `UpgradeItem` - 1.
inline constexpr std::array ExpeditionEntryLevels{
    &ExpeditionCultivateData::GlodEntryLv, &ExpeditionCultivateData::DiamondEntryLv,
    &ExpeditionCultivateData::WeaponEntryLv, &ExpeditionCultivateData::PetEntryLv};

struct ExpeditionYield {
    // Both ends included.
    struct Spread {
        int Low = 0;
        int High = 0;
    };

    explicit ExpeditionYield(const ExpeditionCultivateData& expedition);

    // Gold, diamonds, pets, equipment.
    CurrencyDataInfoGroup Roll() const;
    // The drop group for a roll of 0 to 9999.
    static int PetPoolFor(int roll);
    static int EquipPoolFor(int roll);

    Spread Gold;
    Spread Diamond;
    int PetRolls = 0;
    int EquipRolls = 0;
};

} // namespace DiroDA
