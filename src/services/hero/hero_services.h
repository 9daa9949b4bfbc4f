// The hero's eight attributes: the rows of the hero tab, and the operation that raises one of them by a level.
#pragma once

#include "data/rows/character_data.h"
#include "player/services/business_operation_service.h"
#include "player/services/business_view_service.h"

namespace DiroDA {

ENGINE_ENUM(HeroUpgradeEntryTag, std::int32_t, NULL_, Hp, HpRecover, Atk, Crit, CritDmg, Speed, FinalAtk, CubeProduct,
            MAX);

struct HeroUpgradeEntry {
    HeroUpgradeEntryTag HeroEntryTag = HeroUpgradeEntryTag::NULL_;
    bool Show = true;
    bool IsMax = false;
    bool HasEnoughCurrency = false;
    bool ShowAsPercentage = false;
    int Lv = 1;
    int Value = 990;
    int Cost = 888;

    bool CanUpgrade() const { return Show && !IsMax && HasEnoughCurrency; }
};

// Indexed by tag; entry 0 is hidden.
using HeroUpgradeEntrySet = std::array<HeroUpgradeEntry, static_cast<std::size_t>(HeroUpgradeEntryTag::MAX)>;

// From the live data. Throws when an attribute's table lacks the row of its level.
HeroUpgradeEntrySet BuildHeroUpgradeEntries();

class HeroDetailUiViewService : public BusinessSoloDataViewProviderServiceBasal<HeroUpgradeEntrySet, int> {
public:
    HeroDetailUiViewService();

    static std::string GetPlayerName() { return "冒險者"; }
    // Null when the row is missing.
    static const UIAvatarData* GetUiAvatarId();
    bool CanUpgradeHeroEntry(HeroUpgradeEntryTag tag) const;

private:
    void OnReqBuildDataViewModel() override { MarkData(BuildHeroUpgradeEntries()); }
};

// Of the argument only the tag is used.
class HeroEntryUpgradeOperationService
    : public BusinessOperationServiceBasal<std::pair<int, HeroUpgradeEntryTag>, std::pair<int, int>> {
    void OnImpBusinessOperation() override;
};

} // namespace DiroDA
