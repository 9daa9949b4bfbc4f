/*
 * Raises the expedition's entries for currency, and shows their state together with what a mission
 * would yield. The operation pays, changes the live record and marks it modified; the view watches
 * that record and the currencies and rebuilds from both. Caps and prices come from the rows of the
 * expedition's current level, so they change as soon as that level rises.
 */
#include "services/expedition/expedition_services.h"

#include "data/rows/number_text.h"
#include "services/common/live_data.h"
#include "services/common/wallet.h"
#include "services/expedition/expedition_yield.h"

namespace DiroDA {
namespace {

const IdleData::Rows& RowsOf(const ExpeditionCultivateData& expedition) {
    return Require(IdleData::GetListByLevel(expedition.Level));
}

int SumOfLevels(const ExpeditionCultivateData& expedition) {
    int sum = 0;
    for (const auto level : ExpeditionEntryLevels)
        sum += expedition.*level;
    return sum;
}

// A row's `Level` is the cap of one entry; it is the expedition's own level that selects the rows.
int SumOfCaps(const ExpeditionCultivateData& expedition) {
    int sum = 0;
    for (const IdleData* row : RowsOf(expedition))
        sum += row->Level;
    return sum;
}

// Has to run after an entry has gone up. Comparing sums is enough as long as no entry is above its
// cap, which the operation checks before each raise. With four caps of 10, levels of 10, 10, 10
// and 9 give 39 and nothing happens; at 40 the entries go back to 0 and the expedition gains a
// level. At the maximum level the entries stay at their caps.
void TryRaiseLevel(ExpeditionCultivateData& expedition) {
    if (SumOfLevels(expedition) != SumOfCaps(expedition) || expedition.Level >= IdleData::GetMaxLv())
        return;
    for (const auto level : ExpeditionEntryLevels)
        expedition.*level = 0;
    ++expedition.Level;
}

RewardItemModel PreviewOf(int currencyId, ExpeditionYield::Spread spread) {
    RewardItemModel preview;
    preview.Set(currencyId, 0);
    preview.Amount = GenNumberText(spread.Low) + "~" + GenNumberText(spread.High);
    return preview;
}

} // namespace

ExpeditionViewService::ExpeditionViewService() {
    ReqMonitorProperty({PlayerPropertyToken::ExpeditionCultivateModel, PlayerPropertyToken::OwnCurrencySet});
    for (std::size_t i = 0; i < SoloData.size(); ++i)
        SoloData[i].EntryTag = static_cast<ExpeditionUpEntryTag>(i);
}

std::string ExpeditionViewService::ExpeditionMissionTime() {
    return std::to_string(IdleData::LastedHour) + ":00:00";
}

bool ExpeditionViewService::LvIsMax() const {
    return level_ >= IdleData::GetMaxLv();
}

std::pair<int, int> ExpeditionViewService::RemainTimePair() {
    return {LiveData().ExpeditionMissionModel.Value->DailyTimesRemain, IdleData::DailyExpeditionTimes};
}

bool ExpeditionViewService::EntryCanOpUpgrade(ExpeditionUpEntryTag entryTag) const {
    // `MAX` is 4, one past the last index, so `at` would throw for it.
    if (entryTag == ExpeditionUpEntryTag::MAX)
        return false;
    const ExpeditionUpgradeEntry& entry = SoloData.at(ToUnderlying(entryTag));
    return entry.IsOpen && !entry.LvIsMax && entry.CostIsEnough;
}

void ExpeditionViewService::OnReqBuildDataViewModel() {
    const ExpeditionCultivateData& expedition = *LiveData().ExpeditionCultivateModel.Value;
    const Wallet wallet;
    level_ = expedition.Level;
    currentExp_ = SumOfLevels(expedition);
    maxExp_ = SumOfCaps(expedition);
    CurrencyHold = wallet.Held(CurrencyData::IdleEnchantCurrencyID);

    for (const IdleData* row : RowsOf(expedition)) {
        // `UpgradeItem` counts from 1, the entries from 0.
        ExpeditionUpgradeEntry& entry = SoloData.at(row->UpgradeItem - 1);
        entry.IsOpen = true;
        entry.UpCostVal = row->CostPerLv;
        entry.EntryLv = expedition.*ExpeditionEntryLevels.at(row->UpgradeItem - 1);
        entry.LvIsMax = entry.EntryLv >= row->Level;
        entry.CostIsEnough = wallet.Covers(row->CostItemId, row->CostPerLv);
    }

    const ExpeditionYield yield(expedition);
    RewardPreview->push_back(PreviewOf(CurrencyData::GoldID, yield.Gold));
    RewardPreview->push_back(PreviewOf(CurrencyData::DiamondID, yield.Diamond));
    RewardPreview->emplace_back().Set(CurrencyData::RandomEquipID, yield.EquipRolls);
    RewardPreview->emplace_back().Set(CurrencyData::RandomPetID, yield.PetRolls);
}

// An entry that has no row at the current level fails before anything is paid.
void ExpeditionEntryUpgradeOpService::OnImpBusinessOperation() {
    auto& property = LiveData().ExpeditionCultivateModel;
    ExpeditionCultivateData& expedition = *property.Value;
    const IdleData::Rows& rows = RowsOf(expedition);
    const int entry = static_cast<int>(OpArg);
    const auto found = std::ranges::find(rows, entry + 1, &IdleData::UpgradeItem);
    if (found == rows.end())
        return MarkOpFail();
    const IdleData& row = **found;
    std::int16_t& level = expedition.*ExpeditionEntryLevels.at(entry);
    Wallet wallet;
    // The cap is tested first, so a full entry never gets as far as the payment.
    if (level >= row.Level || !wallet.TryPay(row.CostItemId, row.CostPerLv))
        return MarkOpFail();

    // `level` is a reference into the record, so `TryRaiseLevel` sums the new value and may set
    // this same field back to 0.
    ++level;
    TryRaiseLevel(expedition);
    property.MarkModSignal();
    wallet.Commit();
    MarkOpSuccess();
}

} // namespace DiroDA
