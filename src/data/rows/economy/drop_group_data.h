// A drop group lists what a stage, an offer, a summon or a chest can yield. The calculator rolls groups into a bundle
// of currencies, and lists them for previews; what it refuses is logged and gives an empty result.
#pragma once

#include "data/rows/economy/currency_data.h"

namespace DiroDA {

// All entries drop, or one chosen by weight; a selection is never rolled.
ENGINE_ENUM(EDropGroupType, int32_t, AllDrop = 1, MutexDrop, SelectionDrop);

struct DropGroupEntry {
    int Weight = 0;
    int ItemTemplateID = 0;
    int MaxAmount = 0; // never reached, unless it equals the minimum
    int MinAmount = 0;
};

struct DropGroupData : TableRow<DropGroupData> {
    static constexpr int RPetPool = 888903101;
    static constexpr int SRPetPool = 888903102;
    static constexpr int SSRPetPool = 888903103;
    static constexpr int NEquipPool = 888903201;
    static constexpr int REquipPool = 888903202;
    static constexpr int SREquipPool = 888903203;
    static constexpr int SSREquipPool = 888903204;
    static constexpr int UEquipPool = 888903205;

    int DropGroupType = 0;
    std::vector<int> DropRate;
    std::vector<int> DropItemID;
    std::vector<int> MinItemDropAmount;
    std::vector<int> MaxItemDropAmount;
    ROW_FIELDS(DropGroupType, DropRate, DropItemID, MinItemDropAmount, MaxItemDropAmount)

    // Filled by Init; stays empty when the lists differ in length.
    mutable std::vector<DropGroupEntry> Entries;

    static void Init();
    EDropGroupType EnumGroupType() const { return static_cast<EDropGroupType>(DropGroupType); }
};

class DropGroupCalculator {
public:
    static CurrencyDataInfoGroup CalcGroupDrop(int groupId, int times);
    // Each time, one of the groups is chosen by weight and rolled.
    static CurrencyDataInfoGroup CalcMultiGroupDrop(const std::vector<int>& groupWeights,
                                                    const std::vector<int>& groupIds, int times);
    // Every entry of the group, `times` times over, whatever its type.
    static std::vector<RewardItemModel> GetRewardViewList(int groupId, int times);
};

} // namespace DiroDA
