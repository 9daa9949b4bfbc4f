/*
 * Supplies the dungeon cards, the details of one dungeon and the sweep that pays out a cleared
 * level's drops. Ticket holdings come from the wallet and the highest cleared level from the live
 * stage progress. The views copy the holdings when they are built, while the sweep checks level
 * and payment again for itself. In the details, every change of level goes through SetDifficulty,
 * which rebuilds the reward preview to match.
 */
#include "services/dungeon/dungeon_services.h"

#include "data/rows/economy/drop_group_data.h"
#include "data/rows/number_text.h"
#include "data/rows/stage_data.h"
#include "services/common/live_data.h"
#include "services/common/wallet.h"

namespace DiroDA {
namespace {

int HighestClearedLevel() {
    return LiveData().NextPushStage.Value->GoldStageLevel;
}

} // namespace

DungeonMainViewService::DungeonMainViewService() {
    ReqMonitorProperty({PlayerPropertyToken::OwnCurrencySet});
    // The entries must stand in the order of the enum's values, because the build finds the gold
    // card by its underlying value.
    MarkData({{{DungeonSchemeTag::Gold}, {DungeonSchemeTag::Pet}}});
}

bool DungeonMainViewService::CanEnterDungeonDifficultyUi(DungeonSchemeTag scheme) const {
    return std::ranges::any_of(SoloData, [scheme](const DungeonSchemeEntry& entry) {
        return entry.DungeonScheme == scheme && entry.CostIsEnough() && entry.IsOpen && !entry.IsLock;
    });
}

void DungeonMainViewService::OnReqBuildDataViewModel() {
    SoloData[ToUnderlying(DungeonSchemeTag::Gold)].CostArg.second = Wallet().Held(CurrencyData::GoldDungeonTicketID);
}

DungeonDetailUiViewService::DungeonDetailUiViewService() {
    ReqMonitorProperty({PlayerPropertyToken::OwnCurrencySet, PlayerPropertyToken::NextPushStage});
}

DungeonOpCost DungeonDetailUiViewService::QueryDungeonOpCost(int amount) const {
    return {TicketId != 0 ? Wallet::IconOf(TicketId) : "", amount, TicketAmount};
}

bool DungeonDetailUiViewService::CanSweep() const {
    return HighestClearedLevel() >= DifficultyTag.first;
}

bool DungeonDetailUiViewService::DungeonOpCostIsEnough(int amount) const {
    // TicketId stays 0 until a gold build sets it, so a dungeon without a ticket never counts as
    // affordable.
    return TicketId != 0 && Wallet().Covers(TicketId, amount);
}

void DungeonDetailUiViewService::SetDifficulty(int level) {
    // Holds only the lower end: DecreaseDifficulty at level 1 asks for 0 and stays at 1. The upper
    // end is up to the caller, as in IncreaseDifficulty.
    DifficultyTag.first = std::max(1, level);
    RebuildReward();
}

void DungeonDetailUiViewService::RebuildReward() {
    if (ProviderArg != DungeonSchemeTag::Gold)
        return;
    const StageData& stage = Require(StageData::GetGoldStage(DifficultyTag.first));
    const DropGroupData& drops = DropGroupData::RequireData(stage.DropGroupID);
    const CurrencyData& gold = CurrencyData::RequireData(CurrencyData::GoldID);
    // Previews only the group's first entry, as its smallest and largest amount joined by a tilde.
    const std::string amount =
        GenNumberText(drops.MinItemDropAmount.at(0)) + "~" + GenNumberText(drops.MaxItemDropAmount.at(0));
    MarkData(RewardItemModel{gold.Rarity, amount, gold.CurrencyIcon, ShowedItemType::Item});
}

void DungeonDetailUiViewService::OnReqBuildDataViewModel() {
    if (ProviderArg != DungeonSchemeTag::Gold)
        return;
    TicketId = CurrencyData::GoldDungeonTicketID;
    TicketAmount = Wallet().Held(TicketId);
    // One level beyond the highest cleared is on offer, as far as levels exist. With 7 cleared out
    // of 50 this is 8, which CanSweep still refuses; with 50 cleared it stays 50. Each build
    // selects this level, whatever was chosen before.
    MaxDifficulty = std::min(HighestClearedLevel() + 1, StageData::MaxGoldStage());
    SetDifficulty(MaxDifficulty);
}

void DungeonWipeOutOperationService::OnImpBusinessOperation() {
    if (OpArg.Scheme != DungeonSchemeTag::Gold)
        return;
    Wallet wallet;
    // The level is tested first, so no payment is tried for a level that is not cleared.
    if (HighestClearedLevel() < OpArg.Level || !wallet.TryPay(CurrencyData::GoldDungeonTicketID, OpArg.Amount))
        return MarkOpFail();

    const StageData& stage = Require(StageData::GetGoldStage(OpArg.Level));
    CurrencyDataInfoGroup drops;
    // Every sweep asks for a drop list of its own, so an amount of 3 joins three lists.
    for (int sweep = 0; sweep < OpArg.Amount; ++sweep)
        drops.Join(stage.CalcDropList());
    // Drops and ticket cost go through the same wallet, so one commit covers both.
    MarkOpResult(wallet.Grant(drops));
    wallet.Commit();
    MarkOpSuccess();
}

} // namespace DiroDA
