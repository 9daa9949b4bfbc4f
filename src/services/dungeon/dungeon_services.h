// The dungeons: the cards of the tab, the details screen with its level and sweep count, and the sweep. Only the gold
// dungeon has levels; the pet dungeon's details stay empty.
#pragma once

#include "battle/flow/combat_request_ticket.h"

#include "player/services/business_operation_service.h"
#include "player/services/business_view_service.h"
#include "services/common/reward_list.h"

namespace DiroDA {

struct DungeonSchemeEntry {
    DungeonSchemeTag DungeonScheme = DungeonSchemeTag::Gold;
    bool IsLock = false;
    std::pair<int, int> CostArg{2, 2}; // tickets shown as the cost, tickets held
    bool IsOpen = true;
    std::pair<int, int> UnLockArg{30, 1}; // chapter and stage

    bool CostIsEnough() const { return CostArg.second > 0; }
};

// The solo data is indexed by scheme.
class DungeonMainViewService : public BusinessSoloDataViewProviderServiceBasal<std::array<DungeonSchemeEntry, 2>, int> {
public:
    DungeonMainViewService();

    bool CanEnterDungeonDifficultyUi(DungeonSchemeTag scheme) const;

private:
    void OnReqBuildDataViewModel() override;
};

struct DungeonOpCost {
    std::string Icon; // empty for a dungeon without a ticket
    int Amount = 0;
    int Held = 0;
};

// The solo data is the chosen level's reward preview; there is none but for the gold dungeon.
class DungeonDetailUiViewService
    : public BusinessSoloDataViewProviderServiceBasal<std::optional<RewardItemModel>, DungeonSchemeTag> {
public:
    DungeonDetailUiViewService();

    std::pair<int, bool> DifficultyTag{1, true}; // the chosen level
    bool WipeOutBtnIsLock = false;
    bool EnterOutBtnIsLock = false;
    int WipeOutAmount = 1;
    int TicketAmount = 0;
    int MaxDifficulty = 0;
    int TicketId = 0;

    DungeonOpCost QueryDungeonOpCost(int amount) const;
    bool CanSweep() const;
    // Asks the live holding.
    bool DungeonOpCostIsEnough(int amount) const;

    void IncreaseWipeOutAmount() { SetWipeOutAmount(std::min(TicketAmount, WipeOutAmount + 1)); }
    void DecreaseWipeOutAmount() { SetWipeOutAmount(WipeOutAmount - 1); }
    void SetWipeOutAmount(int amount) { WipeOutAmount = std::max(1, amount); }

    void IncreaseDifficulty() { SetDifficulty(std::min(MaxDifficulty, DifficultyTag.first + 1)); }
    void DecreaseDifficulty() { SetDifficulty(DifficultyTag.first - 1); }
    // Throws for a gold level that does not exist.
    void SetDifficulty(int level);
    void RebuildReward();

private:
    void OnReqBuildDataViewModel() override;
};

struct DungeonWipeOutRequest {
    DungeonSchemeTag Scheme = DungeonSchemeTag::Gold;
    int Level = 0;
    int Amount = 0;
};

// Takes a cleared level's drops without a battle, for one ticket each time.
class DungeonWipeOutOperationService : public BusinessOperationServiceBasal<DungeonWipeOutRequest, RewardList> {
    void OnImpBusinessOperation() override;
};

} // namespace DiroDA
