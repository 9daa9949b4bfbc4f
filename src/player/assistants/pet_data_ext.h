#pragma once

#include <string>

#include "data/rows/combat_entry_info.h"
#include "player/data/save_records.h"

namespace DiroDA {

struct CharacterData;

// A pet as the player first gets it: level 1, one star. Throws when the character has no row.
PetData NewPet(int petTemplateId);

// A pet with its limits and the cost and holding of its next level-up and star-up, as of the snapshot that made it.
// Pet lists also use it as their view model.
struct PetDataExt : PetData {
    bool OnSlted = false;
    bool IsAcquired = true;
    int LvUpCurrencyHoldAmount = 0;
    int LvUpCurrencyCostAmount = 999;
    int StarUpCurrencyHoldAmount = 0;
    int StarUpCurrencyCostAmount = 999; // -1 when there is no further star
    bool IsFullStar = false;
    bool IsFullLv = false; // at the highest level of all, whatever the star
    int CurrentMaxLv = 100;
    bool IsInUse = false;

    // Null when the row is missing.
    const CharacterData* ConfigData() const;
    // The icon; empty when there is none.
    std::string GetSpriteDesc() const;

    int QueryBattlePoint() const { return 0; }
    // With the equipment that the live combat team has on that dock, whichever team the pet is shown in. These throw
    // when a table row is missing.
    std::int64_t QueryHp(EntryDockPosTag tag) const;
    std::int64_t QueryAtk(EntryDockPosTag tag) const;
    std::int64_t QuerySpd(EntryDockPosTag tag) const;

    bool HasEnoughLvUpCost() const { return LvUpCurrencyHoldAmount >= LvUpCurrencyCostAmount; }
    bool HasEnoughStarUpCost() const { return StarUpCurrencyHoldAmount >= StarUpCurrencyCostAmount; }
    bool CanUpgradeLv() const { return Level < CurrentMaxLv; }
    bool ShowRedDot() const {
        return (CanUpgradeLv() && HasEnoughLvUpCost()) || (!IsFullStar && HasEnoughStarUpCost());
    }
};

} // namespace DiroDA
