/*
 * Ties the hero's attributes to their level fields and price tables through one list, which both
 * the view and the upgrade read. The view turns the live levels into entries that carry value,
 * price and affordability. The upgrade looks the price up again from the live level, pays, raises
 * the level and signals the change, and the view watches that property.
 */
#include "services/hero/hero_services.h"

#include "data/rows/hero_data.h"
#include "player/login/gen_new_player_property_kit.h"
#include "services/common/live_data.h"
#include "services/common/wallet.h"

namespace DiroDA {
namespace {

// A level's row, with the price of leaving it, has the key level + 1.
template <class TableT>
const PlayerPropertyRow& RowAtLevel(int level) {
    // Level 4, for example, reads row 5: its value is the one in force at level 4, and its price
    // buys level 5.
    return TableT::RequireData(level + 1);
}

// The member pointer names a field instead of holding a level, so one list serves both for reading
// levels and for raising them in place.
struct Attribute {
    HeroUpgradeEntryTag tag;
    int PlayerBattlePropertyData::* level;
    const PlayerPropertyRow& (*rowAt)(int level);
    bool isPercentage;
};

using Tag = HeroUpgradeEntryTag;
using Levels = PlayerBattlePropertyData;

// NULL_ has no line here, so its entry stays blank and an upgrade asked for with it finds nothing.
constexpr Attribute Attributes[] = {
    {Tag::Hp, &Levels::HpLevel, RowAtLevel<PlayerHpPropertyData>, false},
    {Tag::HpRecover, &Levels::HpRegenLevel, RowAtLevel<PlayerHpRegenPropertyData>, false},
    {Tag::Atk, &Levels::AtkLevel, RowAtLevel<PlayerAtkPropertyData>, false},
    {Tag::Crit, &Levels::CritLevel, RowAtLevel<PlayerCritPropertyData>, true},
    {Tag::CritDmg, &Levels::CritDmgLevel, RowAtLevel<PlayerCritDmgPropertyData>, true},
    {Tag::Speed, &Levels::SpdLevel, RowAtLevel<PlayerSpdPropertyData>, true},
    {Tag::FinalAtk, &Levels::DmgIncreaseLevel, RowAtLevel<PlayerDmgIncreasePropertyData>, true},
    {Tag::CubeProduct, &Levels::BlockSpdLevel, RowAtLevel<PlayerBlockSpdPropertyData>, true},
};

HeroUpgradeEntrySet BlankEntries() {
    HeroUpgradeEntrySet entries;
    // The tags are set even in blank entries because CanUpgradeHeroEntry searches by tag, not by
    // index.
    for (std::size_t i = 0; i < entries.size(); ++i)
        entries[i].HeroEntryTag = static_cast<Tag>(i);
    entries.front().Show = false;
    return entries;
}

} // namespace

HeroUpgradeEntrySet BuildHeroUpgradeEntries() {
    const Wallet wallet;
    const Levels& levels = *LiveData().BattleProperty.Value;
    HeroUpgradeEntrySet entries = BlankEntries();
    for (const Attribute& attribute : Attributes) {
        HeroUpgradeEntry& entry = entries[ToUnderlying(attribute.tag)];
        entry.Lv = levels.*attribute.level;
        const PlayerPropertyRow& row = attribute.rowAt(entry.Lv);
        entry.Value = row.Value;
        entry.Cost = row.UpgradeRequirement;
        // A negative price marks the last level. CanUpgrade tests this flag as well as the
        // currency, so whatever Covers answers for a negative price does not matter.
        entry.IsMax = entry.Cost < 0;
        entry.ShowAsPercentage = attribute.isPercentage;
        entry.HasEnoughCurrency = wallet.Covers(row.CurrencyID, entry.Cost);
    }
    return entries;
}

HeroDetailUiViewService::HeroDetailUiViewService() {
    ReqMonitorProperty({PlayerPropertyToken::OwnCurrencySet, PlayerPropertyToken::BattleProperty});
    // Gives the view a full set of entries before the first build. None of them can be upgraded
    // yet, since HasEnoughCurrency starts out false.
    MarkData(BlankEntries());
}

const UIAvatarData* HeroDetailUiViewService::GetUiAvatarId() {
    return UIAvatarData::GetData(GenNewPlayerPropertyKit::HeroId);
}

bool HeroDetailUiViewService::CanUpgradeHeroEntry(HeroUpgradeEntryTag tag) const {
    return std::ranges::any_of(
        SoloData, [tag](const HeroUpgradeEntry& entry) { return entry.HeroEntryTag == tag && entry.CanUpgrade(); });
}

void HeroEntryUpgradeOperationService::OnImpBusinessOperation() {
    const Attribute* attribute = std::ranges::find(Attributes, OpArg.second, &Attribute::tag);
    if (attribute == std::end(Attributes))
        return;
    auto& levels = LiveData().BattleProperty;
    // A reference into the live property, so the increment below changes the stored level itself.
    int& level = (*levels.Value).*attribute->level;
    const PlayerPropertyRow& row = attribute->rowAt(level);
    Wallet wallet;
    // The last level is ruled out first, so a negative price never reaches TryPay.
    if (row.UpgradeRequirement < 0 || !wallet.TryPay(row.CurrencyID, row.UpgradeRequirement))
        return MarkOpFail();

    wallet.Commit();
    ++level;
    // The level was changed through a plain reference, so the change has to be signalled by hand.
    levels.MarkModSignal();
    MarkOpSuccess();
}

} // namespace DiroDA
