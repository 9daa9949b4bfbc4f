/*
 * Works out what a mission yields from the entries' levels, and rolls an actual haul from it. The
 * constructor uses no randomness: it gives ranges for gold and diamonds and numbers of rolls for
 * pets and equipment, which is all a preview needs. `Roll` then picks amounts within the ranges
 * and chooses a drop group for each single roll.
 */
#include "services/expedition/expedition_yield.h"

#include "data/rows/economy/drop_group_data.h"
#include "engine/core/random.h"

namespace DiroDA {
namespace {

constexpr int RollRange = 10000;

// `rollBelow` is an exclusive, cumulative bound, so a table must ascend, and a pool's chance is
// its bound less the one before.
struct PoolOdds {
    int rollBelow;
    int dropGroup;
};

// 99%, 0.9% and 0.1%: a roll of 9899 is still in the first pool, 9900 in the second.
constexpr PoolOdds PetOdds[] = {
    {9900, DropGroupData::RPetPool}, {9990, DropGroupData::SRPetPool}, {RollRange, DropGroupData::SSRPetPool}};
// 70%, 29%, 0.7%, 0.25% and 0.05%.
constexpr PoolOdds EquipOdds[] = {{7000, DropGroupData::NEquipPool},
                                  {9900, DropGroupData::REquipPool},
                                  {9970, DropGroupData::SREquipPool},
                                  {9995, DropGroupData::SSREquipPool},
                                  {RollRange, DropGroupData::UEquipPool}};

int PoolFor(std::span<const PoolOdds> odds, int roll) {
    for (const PoolOdds& pool : odds)
        if (roll < pool.rollBelow)
            return pool.dropGroup;
    return odds.back().dropGroup;
}

IdleReward RewardOf(const ExpeditionCultivateData& expedition) {
    std::array<int, ExpeditionEntryLevels.size()> totals{};
    for (std::size_t entry = 0; entry < totals.size(); ++entry)
        totals[entry] = expedition.*ExpeditionEntryLevels[entry];
    // Levels passed count with their full caps, since the entries were reset on the way. At level
    // 3, gold caps of 10 and 15 and a gold entry of 4 make 29.
    for (int passed = 1; passed < expedition.Level; ++passed) {
        for (const IdleData* row : Require(IdleData::GetListByLevel(passed)))
            if (const std::size_t entry = row->UpgradeItem - 1; entry < totals.size())
                totals[entry] += row->Level;
    }
    const auto [gold, diamond, equipment, pet] = totals;
    return IdleData::CalcIdleReward(gold, diamond, equipment, pet);
}

ExpeditionYield::Spread SpreadOf(int baseDrop, int times, float deviation) {
    // The product is taken in 64 bits so that it cannot overflow an int. A base of 100, 10 times,
    // with a deviation of 0.1 gives 900 to 1100.
    const auto middle = static_cast<float>(std::int64_t{baseDrop} * times);
    return {RoundToInt((1 - deviation) * middle), RoundToInt((1 + deviation) * middle)};
}

int RollAmount(ExpeditionYield::Spread spread) {
    // The + 1 makes `High` itself reachable.
    return spread.Low + engine::Random::Shared().Range(0, spread.High - spread.Low + 1);
}

void RollPools(CurrencyDataInfoGroup& haul, int rolls, int (*poolFor)(int)) {
    for (int roll = 0; roll < rolls; ++roll)
        haul.Join(DropGroupCalculator::CalcGroupDrop(poolFor(engine::Random::Shared().Range(0, RollRange)), 1));
}

} // namespace

ExpeditionYield::ExpeditionYield(const ExpeditionCultivateData& expedition) {
    const IdleReward reward = RewardOf(expedition);
    Gold = SpreadOf(reward.GoldBaseDrop, reward.GoldDropTimes, reward.GoldDropFloat);
    Diamond = SpreadOf(reward.DiamondBaseDrop, reward.DiamondDropTimes, reward.DiamondDropFloat);
    PetRolls = reward.PetDropTimes;
    EquipRolls = reward.EquipDropTimes;
}

CurrencyDataInfoGroup ExpeditionYield::Roll() const {
    CurrencyDataInfoGroup haul;
    haul.Add(CurrencyData::GoldID, RollAmount(Gold));
    haul.Add(CurrencyData::DiamondID, RollAmount(Diamond));
    RollPools(haul, PetRolls, PetPoolFor);
    RollPools(haul, EquipRolls, EquipPoolFor);
    return haul;
}

int ExpeditionYield::PetPoolFor(int roll) {
    return PoolFor(PetOdds, roll);
}

int ExpeditionYield::EquipPoolFor(int roll) {
    return PoolFor(EquipOdds, roll);
}

} // namespace DiroDA
