/*
 * Prices and performs draws, keeps the level and experience of the pools, and lists the chances at
 * each level. The main view works out what 1, 10 and 30 draws cost, and `GenDrawRequest` hands the
 * chosen price to the operation, which charges that price without working it out again. The
 * operation rolls on a copy of the pool's record and then stores it, and the signal raised there
 * is one that the main view watches.
 */
#include "services/gacha/gacha_services.h"

#include "data/rows/economy/drop_group_data.h"
#include "data/rows/economy/quest_data.h"
#include "services/common/live_data.h"
#include "services/common/wallet.h"

#include <numeric>

namespace DiroDA {
namespace {

constexpr int R_PetKey = 10000157;
constexpr int SR_PetKey = 10000158;
constexpr int UR_PetKey = 10000159;
constexpr int N_EquipKey = 10000215;
constexpr int R_EquipKey = 10000160;
constexpr int SR_EquipKey = 10000161;
constexpr int SSR_EquipKey = 10000216;
constexpr int U_EquipKey = 10000162;

// The text keys of the rarities' names, in the order of a pool's weights.
constexpr int PetKeyList[] = {R_PetKey, SR_PetKey, UR_PetKey};
constexpr int EquipKeyList[] = {N_EquipKey, R_EquipKey, SR_EquipKey, SSR_EquipKey, U_EquipKey};

// Null until the pool's first draw has been stored. The pointer leads into the live records, so it
// should not be kept across `StoreRecord`, which may append one.
PlayerGachaRecord* FindRecord(int gachaId) {
    auto& records = LiveData().GachaRecord.Value;
    const auto found = std::ranges::find(records, gachaId, &PlayerGachaRecord::GachaID);
    return found != records.end() ? &*found : nullptr;
}

// A pool without a record starts at level 1. Since callers get a copy, looking at a pool creates
// no record, and a draw that throws leaves the live one as it was.
PlayerGachaRecord CopyRecord(int gachaId) {
    if (const PlayerGachaRecord* record = FindRecord(gachaId))
        return *record;
    PlayerGachaRecord record;
    record.GachaID = gachaId;
    record.Level = 1;
    return record;
}

// Overwrites the record with the same id or appends a new one, so storing never gives an id a
// second record.
void StoreRecord(const PlayerGachaRecord& record) {
    auto& records = LiveData().GachaRecord;
    PlayerGachaRecord* stored = FindRecord(record.GachaID);
    (stored ? *stored : records.Value.emplace_back()) = record;
    records.MarkModSignal();
}

GachaDrawCost CostOfDraws(const GachaData& gacha, GaChaOpReqTag request, const Wallet& wallet) {
    const int draws = GachaPool::DrawCount(request);
    // Tickets pay for the whole draw or for none of it. With 7 tickets and a price of 100, ten
    // draws cost 1000 of the currency and the tickets are kept. A pool without a currency is
    // priced in tickets even when there are too few.
    const bool inTickets = gacha.CurrencyID <= 0 || wallet.Covers(gacha.TicketID, draws);
    const int currencyId = inTickets ? gacha.TicketID : gacha.CurrencyID;
    const int amount = inTickets ? draws : SaturatingCast<int>(std::int64_t{gacha.CurrencyCost} * draws);
    return {Wallet::IconOf(currencyId), currencyId, amount, wallet.Held(currencyId)};
}

CurrencyDataInfoGroup Roll(const GachaPoolData& level, int draws) {
    // `Draw` asks for 0 draws when one side of its split is empty, for instance when the
    // experience lands exactly on the requirement.
    if (draws == 0)
        return {};
    return DropGroupCalculator::CalcMultiGroupDrop(level.WeightGroup, level.DropGroup, draws);
}

// Raises the record's level by one at most. The draws beyond the old level's requirement roll at the new one.
CurrencyDataInfoGroup Draw(PlayerGachaRecord& record, int draws) {
    const int poolTag = GachaData::RequireData(record.GachaID).Pool;
    const GachaPoolData& level = GachaPool::LevelRow(poolTag, record.Level);
    // One draw is worth one point of experience.
    record.Exp += draws;
    // A negative requirement marks a level that cannot be left; experience still adds up there.
    if (level.ExpRequire < 0 || record.Exp < level.ExpRequire)
        return Roll(level, draws);

    // What exceeds the requirement carries over. With 45 points, a requirement of 50 and ten
    // draws, 55 - 50 leaves 5, so five draws roll at the old level and five at the new one.
    record.Exp -= level.ExpRequire;
    ++record.Level;
    // The carried experience can exceed this call's draws, because a call raises one level at
    // most. Without the bound, the old level would be left with a negative number of draws.
    const int drawsAtNewLevel = std::min(record.Exp, draws);
    CurrencyDataInfoGroup drops = Roll(level, draws - drawsAtNewLevel);
    drops.Join(Roll(GachaPool::LevelRow(poolTag, record.Level), drawsAtNewLevel));
    return drops;
}

// Raises no signal: the quest's view watches the gacha records.
void CountDrawsForQuest(GaChaPoolTag pool, int draws) {
    PlayerQuestData& progress = *LiveData().Quest.Value;
    const TempQuest* quest = TempQuest::GetData(progress.QuestId);
    if (!quest)
        return;
    // Skin draws advance no quest.
    if ((pool == GaChaPoolTag::Pet && quest->EnumType() == QuestType::PetGacha) ||
        (pool == GaChaPoolTag::Weapon && quest->EnumType() == QuestType::EquipGacha))
        progress.Progress += draws;
}

GachaProbabilityEntry ChancesAt(const GachaPoolData& level, std::span<const int> rarityKeys) {
    if (level.WeightGroup.size() > rarityKeys.size())
        throw std::out_of_range("the pool has more weights than rarities");
    GachaProbabilityEntry entry;
    entry.Lv = level.Level;
    // A float total keeps the division below from being an integer one. Weights of 70, 25 and 5
    // show as 70%, 25% and 5%; slots beyond the pool's weights keep `Show` false.
    const float total = std::accumulate(level.WeightGroup.begin(), level.WeightGroup.end(), std::int64_t{0});
    for (std::size_t i = 0; i < level.WeightGroup.size(); ++i)
        entry.ProbabilityEntrySet.at(i) = {true, rarityKeys[i], level.WeightGroup[i] / total * 100.0f};
    return entry;
}

} // namespace

GachaMainUiViewService::GachaMainUiViewService() {
    ReqMonitorProperty({PlayerPropertyToken::GachaRecord, PlayerPropertyToken::OwnCurrencySet});
}

const GachaDrawCost& GachaMainUiViewService::GetGachaOpCostShowInfo(GaChaOpReqTag request) const {
    switch (request) {
    // The build does not fill this cost, so it keeps its defaults; the operation takes no payment
    // for an advert.
    case GaChaOpReqTag::Ads:
        return adsDrawCost_;
    case GaChaOpReqTag::OpReq10Times:
        return tenDrawsCost_;
    case GaChaOpReqTag::OpReq30Times:
        return thirtyDrawsCost_;
    default:
        return oneDrawCost_;
    }
}

bool GachaMainUiViewService::CanImpGachaOperation(GaChaOpReqTag request) const {
    if (request == GaChaOpReqTag::Ads)
        return true;
    // Without the bound, `MAX` would reach the default case and be judged by the price of a single
    // draw.
    const GachaDrawCost& cost = GetGachaOpCostShowInfo(std::min(request, GaChaOpReqTag::OpReq30Times));
    return Wallet().Covers(cost.CurrencyId, cost.Amount);
}

GachaDrawRequest GachaMainUiViewService::GenDrawRequest(GaChaOpReqTag request) const {
    const GachaDrawCost& cost = GetGachaOpCostShowInfo(request);
    return {ProviderArg, request, cost.CurrencyId, cost.Amount};
}

void GachaMainUiViewService::OnReqBuildDataViewModel() {
    const GachaData& gacha = GachaData::RequireData(GachaPool::GachaId(ProviderArg));
    const PlayerGachaRecord record = CopyRecord(gacha.Key);
    level_ = record.Level;
    currentExp_ = record.Exp;
    nextExp_ = GachaPool::LevelRow(gacha.Key, record.Level).ExpRequire;
    // For a pool that has a record, the negative requirement of a final level is shown as 0.
    if (FindRecord(gacha.Key))
        nextExp_ = std::max(nextExp_, 0);

    const Wallet wallet;
    oneDrawCost_ = CostOfDraws(gacha, GaChaOpReqTag::OpReq1Times, wallet);
    tenDrawsCost_ = CostOfDraws(gacha, GaChaOpReqTag::OpReq10Times, wallet);
    thirtyDrawsCost_ = CostOfDraws(gacha, GaChaOpReqTag::OpReq30Times, wallet);
    holdings_ = {wallet.Holding(gacha.TicketID)};
    if (gacha.CurrencyID > 0)
        holdings_.push_back(wallet.Holding(gacha.CurrencyID));
}

// A payment that the wallet cannot cover ends the operation before anything is rolled. The pool's
// record is stored and the quest counted after the drops are granted, and the quest gets the full
// number of draws whichever level they rolled at.
void GaChaOperationService::OnImpBusinessOperation() {
    Wallet wallet;
    if (OpArg.Request != GaChaOpReqTag::Ads && !wallet.TryPay(OpArg.CostId, OpArg.CostAmount))
        return MarkOpFail();

    const int draws = GachaPool::DrawCount(OpArg.Request);
    PlayerGachaRecord record = CopyRecord(GachaPool::GachaId(OpArg.Pool));
    MarkOpResult(wallet.Grant(Draw(record, draws)));
    wallet.Commit();
    StoreRecord(record);
    CountDrawsForQuest(OpArg.Pool, draws);
    MarkOpSuccess();
}

void GachaProbabilityViewService::SetEntryToSltLv(int level) {
    LvCache = level;
    TrySetMarkDataFromKey(level);
}

// A level without an entry is ignored, so paging stops at either end of the table.
void GachaProbabilityViewService::TryMoveTo(int level) {
    if (HasEntry(level))
        SetEntryToSltLv(level);
}

void GachaProbabilityViewService::OnReqBuildDataViewModel() {
    const GaChaPoolTag pool = ProviderArg.first;
    // The skin pool has no list of rarity names, so no entries are made for it.
    if (pool != GaChaPoolTag::Pet && pool != GaChaPoolTag::Weapon)
        return;
    const auto rarityKeys = pool == GaChaPoolTag::Pet ? std::span<const int>(PetKeyList) : EquipKeyList;
    const int poolTag = GachaData::RequireData(GachaPool::GachaId(pool)).Pool;
    for (const GachaPoolData* level : Require(GachaPoolData::GetPoolDataList(poolTag)))
        DataRepo[level->Level] = std::make_shared<GachaProbabilityEntry>(ChancesAt(*level, rarityKeys));
}

} // namespace DiroDA
