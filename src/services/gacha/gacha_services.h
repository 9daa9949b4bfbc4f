// Summoning: a pool's level and prices for the tab and the reward screen, the draw itself, and the table of chances.
#pragma once

#include "player/services/business_operation_service.h"
#include "player/services/business_view_service.h"
#include "services/common/reward_list.h"
#include "services/gacha/gacha_pool.h"

namespace DiroDA {

struct GachaDrawCost {
    std::string Icon;
    int CurrencyId = 0;
    int Amount = 0;
    int Held = 0;
};

// The cost is the one that the view service showed; a draw for an advert ignores it.
struct GachaDrawRequest {
    GaChaPoolTag Pool = GaChaPoolTag::Pet;
    GaChaOpReqTag Request = GaChaOpReqTag::Ads;
    int CostId = 0;
    int CostAmount = 0;
};

// The argument is the selected pool.
class GachaMainUiViewService : public BusinessSoloDataViewProviderServiceBasal<GaChaPoolTag, GaChaPoolTag> {
public:
    GachaMainUiViewService();

    int GetGachaPoollLv() const { return level_; }
    int GetGachaPoollExpNow() const { return currentExp_; }
    int GetGachaPoollExpNext() const { return nextExp_; }
    // In tickets when they cover the whole draw, else wholly in the pool's currency.
    const GachaDrawCost& GetGachaOpCostShowInfo(GaChaOpReqTag request) const;
    // Asks the live holding.
    bool CanImpGachaOperation(GaChaOpReqTag request) const;
    // The argument of the draw, at the cost shown.
    GachaDrawRequest GenDrawRequest(GaChaOpReqTag request) const;
    // The ticket, then the pool's currency if it has one.
    const std::vector<CurrencyHolding>& GetCurrencyHoldingInfo() const { return holdings_; }

private:
    void OnReqBuildDataViewModel() override;

    int level_ = 0;
    int currentExp_ = 0;
    int nextExp_ = 0;
    GachaDrawCost oneDrawCost_;
    GachaDrawCost tenDrawsCost_;
    GachaDrawCost thirtyDrawsCost_;
    GachaDrawCost adsDrawCost_;
    std::vector<CurrencyHolding> holdings_;
};

class GachaRewardUiViewService : public GachaMainUiViewService {};

class GaChaOperationService : public BusinessOperationServiceBasal<GachaDrawRequest, RewardList> {
    void OnImpBusinessOperation() override;
};

struct GachaProbabilityEntry {
    struct Chance {
        bool Show = false;
        int RarityKey = 0; // a text key
        float Percent = 0;
    };

    int Lv = 0;
    std::array<Chance, 5> ProbabilityEntrySet;
};

// The argument is the pool and the level to show first. The entries are in `DataRepo` only, keyed by level.
class GachaProbabilityViewService
    : public BusinessSetDataViewProviderServiceBasal<int, std::shared_ptr<GachaProbabilityEntry>,
                                                     std::pair<GaChaPoolTag, int>> {
public:
    int LvCache = 0;

    void SetEntryToSltLv(int level);
    void MoveEntryToNext() { TryMoveTo(LvCache + 1); }
    void MoveEntryToPrev() { TryMoveTo(LvCache - 1); }

private:
    void OnReqBuildDataViewModel() override;
    void TryMoveTo(int level);
};

} // namespace DiroDA
