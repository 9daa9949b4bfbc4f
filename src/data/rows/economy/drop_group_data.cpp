/*
 * Turns the parallel columns of a drop group into entries at load time, then rolls them into one
 * bundle of currencies or lists them for a preview. Init must run before any roll or preview,
 * since both read Entries. Requests are checked before the first random draw, so a refused one
 * yields nothing at all. A roll over several groups draws twice when the chosen group is itself
 * weighted: first for the group, then for the entry.
 */
#include "data/rows/economy/drop_group_data.h"

#include "data/rows/number_text.h"
#include "engine/core/log.h"
#include "engine/core/random.h"

namespace DiroDA {

using namespace engine;

namespace {

bool CheckTimes(int times) {
    if (times < 1)
        Log::Error("[Error] [掉落组掉落次数不能小于等于0]");
    return times >= 1;
}

const DropGroupData* FindGroup(int groupId) {
    const DropGroupData* group = DropGroupData::GetData(groupId);
    if (!group)
        Log::Error("[Error] [找不到掉落组数据] [Key: {0}]", groupId);
    return group;
}

int TotalWeight(const std::vector<int>& weights) {
    int total = 0;
    // The sum wraps on overflow, where plain int addition would be undefined behaviour.
    for (const int weight : weights)
        total = WrappingAdd(total, weight);
    return total;
}

// The index chosen, or the number of weights when none is.
size_t DrawByWeight(const std::vector<int>& weights) {
    // The roll stays below the total. With weights 20, 30 and 50, a roll of 35 passes the first
    // sum, 20, and stops at the second, 50, giving index 1. An entry of weight 0 is not chosen,
    // because it leaves the sum where it was.
    const int roll = Random::Shared().Range(0, TotalWeight(weights));
    int sum = 0;
    for (size_t index = 0; index < weights.size(); ++index) {
        sum = WrappingAdd(sum, weights[index]);
        if (roll < sum)
            return index;
    }
    return weights.size();
}

void Drop(const DropGroupEntry& entry, CurrencyDataInfoGroup& bundle) {
    // The upper bound of a range is exclusive, so equal bounds would leave nothing to draw from
    // and are taken as a fixed amount. A minimum of 2 and a maximum of 5 give 2, 3 or 4.
    const bool fixed = entry.MinAmount == entry.MaxAmount;
    bundle.Add(entry.ItemTemplateID,
               fixed ? entry.MinAmount : Random::Shared().Range(entry.MinAmount, entry.MaxAmount));
}

void Roll(const DropGroupData& group, CurrencyDataInfoGroup& bundle) {
    if (group.EnumGroupType() == EDropGroupType::AllDrop) {
        for (const DropGroupEntry& entry : group.Entries)
            Drop(entry, bundle);
    } else if (group.EnumGroupType() == EDropGroupType::MutexDrop) {
        // The bound is that of Entries, not of DropRate: a row refused by Init has no entries but
        // may still have weights. It also catches a draw that chose nothing.
        if (const size_t chosen = DrawByWeight(group.DropRate); chosen < group.Entries.size())
            Drop(group.Entries[chosen], bundle);
    }
}

std::string AmountText(const DropGroupEntry& entry) {
    const std::string least = GenNumberText(entry.MinAmount);
    return entry.MinAmount == entry.MaxAmount ? least : least + "~" + GenNumberText(entry.MaxAmount);
}

} // namespace

void DropGroupData::Init() {
    for (const DropGroupData* row : GetAllData()) {
        const bool weighted = row->EnumGroupType() == EDropGroupType::MutexDrop;
        const size_t count = row->DropItemID.size();
        // Clearing comes before the length check, so that a repeated Init neither doubles the
        // entries nor leaves old ones in a refused row.
        row->Entries.clear();
        if (row->MinItemDropAmount.size() != count || row->MaxItemDropAmount.size() != count ||
            (weighted && row->DropRate.size() != count)) {
            Log::Error("[Error] [掉落组数组不等长] [Key: {0}]", row->Key);
            continue;
        }
        // The values are positional and follow DropGroupEntry, which declares the maximum before
        // the minimum.
        for (size_t i = 0; i < count; ++i)
            row->Entries.push_back({weighted ? row->DropRate[i] : 0, row->DropItemID[i], row->MaxItemDropAmount[i],
                                    row->MinItemDropAmount[i]});
    }
}

CurrencyDataInfoGroup DropGroupCalculator::CalcGroupDrop(int groupId, int times) {
    CurrencyDataInfoGroup bundle;
    const DropGroupData* group = CheckTimes(times) ? FindGroup(groupId) : nullptr;
    for (int time = 0; group && time < times; ++time)
        Roll(*group, bundle);
    return bundle;
}

CurrencyDataInfoGroup DropGroupCalculator::CalcMultiGroupDrop(const std::vector<int>& groupWeights,
                                                              const std::vector<int>& groupIds, int times) {
    if (groupWeights.size() != groupIds.size()) {
        Log::Error("[Error] [复合组掉落权重和组数长度不一致]");
        return {};
    }
    // The check stops at the first unknown group and refuses the whole request, even if that group
    // has weight 0. The rolls below can therefore require their row.
    if (!CheckTimes(times) || !std::ranges::all_of(groupIds, FindGroup))
        return {};
    // Two empty lists pass the checks above and end here, with a total of 0.
    if (TotalWeight(groupWeights) == 0) {
        Log::Error("[Error] [复合组掉落总权重为0]");
        return {};
    }
    CurrencyDataInfoGroup bundle;
    for (int time = 0; time < times; ++time)
        if (const size_t chosen = DrawByWeight(groupWeights); chosen < groupIds.size())
            Roll(DropGroupData::RequireData(groupIds[chosen]), bundle);
    return bundle;
}

std::vector<RewardItemModel> DropGroupCalculator::GetRewardViewList(int groupId, int times) {
    std::vector<RewardItemModel> preview;
    const DropGroupData* group = CheckTimes(times) ? FindGroup(groupId) : nullptr;
    // Repeated entries are listed again, not merged as in a roll, and one without a currency row
    // is logged and left out.
    for (int time = 0; group && time < times; ++time) {
        for (const DropGroupEntry& entry : group->Entries)
            if (const CurrencyData* currency = CurrencyData::GetData(entry.ItemTemplateID))
                preview.push_back({currency->Rarity, AmountText(entry), currency->CurrencyIcon, ShowedItemType::Item});
            else
                Log::Error("[Error] [找不到CurrencyData] [Key: {0}] [DropGroup: {1}]", entry.ItemTemplateID, groupId);
    }
    return preview;
}

} // namespace DiroDA
