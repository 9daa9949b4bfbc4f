// The expedition's four entries, whose levels decide what a mission brings home. When all four reach their caps, the
// expedition's level rises and they start again from 0.
#pragma once

#include "player/services/business_operation_service.h"
#include "player/services/business_view_service.h"
#include "services/common/reward_list.h"

namespace DiroDA {

ENGINE_ENUM(ExpeditionUpEntryTag, std::int8_t, Gold, Diamond, Weapon, Pet, MAX);

struct ExpeditionUpgradeEntry {
    ExpeditionUpEntryTag EntryTag = ExpeditionUpEntryTag::Gold;
    bool IsOpen = false;
    int EntryLv = 0;
    int UpCostVal = 9999;
    std::string EntryAttributeVag;
    bool CostIsEnough = true;
    bool LvIsMax = false;
};

// The solo data is indexed by entry tag.
class ExpeditionViewService
    : public BusinessSoloDataViewProviderServiceBasal<std::array<ExpeditionUpgradeEntry, 4>, int> {
public:
    ExpeditionViewService();

    int CurrencyHold = 0;
    // Gold, diamonds, equipment, pets.
    RewardList RewardPreview = NewRewardList();

    static std::string ExpeditionMissionTime();
    int ExpeditionLv() const { return level_; }
    bool LvIsMax() const;
    // The sum of the entries' levels, and that of their caps.
    std::pair<int, int> ExpeditionExpInfo() const { return {currentExp_, maxExp_}; }
    // The starts left today, from the live data, and the starts of a day.
    static std::pair<int, int> RemainTimePair();
    bool EntryCanOpUpgrade(ExpeditionUpEntryTag entryTag) const;

private:
    void OnReqBuildDataViewModel() override;
    void OnDispose() override { RewardPreview->clear(); }

    int level_ = 0;
    int currentExp_ = 0;
    int maxExp_ = 0;
};

class ExpeditionEntryUpgradeOpService : public BusinessOperationServiceBasal<ExpeditionUpEntryTag, int> {
    void OnImpBusinessOperation() override;
};

} // namespace DiroDA
