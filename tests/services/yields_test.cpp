// What summons, sweeps and expeditions bring, with the chances narrowed until the outcome is certain.
#include "all_services.h"

#include "data/rows/economy/drop_group_data.h"
#include "data/rows/stage_data.h"
#include "services/expedition/expedition_yield.h"

namespace services_test {
namespace {

using testing::Pair;
using testing::UnorderedElementsAre;

int RarityOf(int shard) {
    return CurrencyData::RequireData(shard).Rarity;
}

// Level 1 can give only the first rarity and is left after 7 draws; level 2 gives only the third.
// The first ten draws therefore split into 7 and 3, and the next ten all fall in level 2.
TEST(Gacha, EachDrawRollsByTheWeightsOfTheLevelThatItFallsIn) {
    Start();
    const int pool = GachaData::RequireData(GachaPool::PetGachaPoolID).Pool;
    // LevelRow refers to the loaded row itself, so the weights set through this pointer stay in
    // the table after the test body ends.
    const auto level = [pool](int number) { return &const_cast<GachaPoolData&>(GachaPool::LevelRow(pool, number)); };
    level(1)->WeightGroup = {1, 0, 0};
    level(1)->ExpRequire = 7;
    level(2)->WeightGroup = {0, 0, 1};

    const auto drawTen = [] {
        // Sets the diamonds afresh to the 1 that the request names, so that the second round does
        // not depend on what the first one left.
        SetHeld(Diamonds, 1);
        const auto draw =
            RunOperation<GaChaOperationService>({GaChaPoolTag::Pet, GaChaOpReqTag::OpReq10Times, Diamonds, 1});
        std::map<int, int> byRarity;
        for (const RewardItemModel& prize : *draw->OpResult)
            byRarity[prize.Rank] += std::stoi(prize.Amount);
        return byRarity;
    };
    const int rarest = RarityOf(CharacterData::RequireData(Voltiger).LinkedCurrency);
    EXPECT_THAT(drawTen(), UnorderedElementsAre(Pair(RarityOf(ZapchickShard), 7), Pair(rarest, 3)));
    EXPECT_THAT(drawTen(), UnorderedElementsAre(Pair(rarest, 10)));
}

TEST(Dungeon, EverySweepPays) {
    constexpr int Sweeps = 20;
    Start([](auto& player) { player.NextPushStage.Value->GoldStageLevel = 1; });
    // One ticket for the single sweep that sets the measure, and 20 for the run that is compared
    // with it.
    SetHeld(DungeonTickets, Sweeps + 1);
    RunOperation<DungeonWipeOutOperationService>({DungeonSchemeTag::Gold, 1, 1});
    const auto once = static_cast<double>(StoredAmount(Gold));
    // Clears the first yield so that the next reading holds the 20 sweeps alone.
    SetHeld(Gold, 0);
    RunOperation<DungeonWipeOutOperationService>({DungeonSchemeTag::Gold, 1, Sweeps});
    // Sweeps / 4 is the whole number 5, so the long run may bring from 15 to 25 times the single
    // one.
    EXPECT_NEAR(StoredAmount(Gold) / once, Sweeps, Sweeps / 4);
}

TEST(Dungeon, ASweepBeyondTwoThousandMillionGoldPaysItAll) {
    constexpr int Sweeps = 10'000;
    Start([](auto& player) { player.NextPushStage.Value->GoldStageLevel = StageData::MaxGoldStage(); });
    SetHeld(DungeonTickets, Sweeps);
    const int level = StageData::MaxGoldStage();
    const auto sweep = RunOperation<DungeonWipeOutOperationService>({DungeonSchemeTag::Gold, level, Sweeps});
    const int drops = Require(StageData::GetGoldStage(level)).DropGroupID;
    // Held in 64 bits so that the product with 10'000 sweeps is not computed as an int.
    const std::int64_t least = DropGroupData::RequireData(drops).MinItemDropAmount.at(0);
    EXPECT_GE(StoredAmount(Gold), Sweeps * least);
    EXPECT_EQ(sweep->OpResult->at(0).Amount, engine::ToText(StoredAmount(Gold)));
}

TEST(Expedition, PetsAndGearAreEachRolledByTheirOwnCount) {
    Start();
    ExpeditionYield yield{ExpeditionCultivateData()};
    // The counts differ so that swapping the two kinds would show.
    yield.PetRolls = 2;
    yield.EquipRolls = 5;
    std::map<ShowedItemType, int> found;
    // The haul is declared in the loop head so that it lives as long as the walk over its items.
    for (const CurrencyDataInfoGroup haul = yield.Roll(); const auto& entry : haul.Items())
        found[entry->TemplateData()->ShowedType()] += entry->CurrencyAmount;
    EXPECT_EQ(found[ShowedItemType::Pet], 2);
    EXPECT_EQ(found[ShowedItemType::Equip], 5);
}

} // namespace
} // namespace services_test
