// What the tables promise about rewards and prices, beside the amounts that the code fixes. See docs/balance.md.
#include "data/rows/dialogue_data.h"
#include "data/rows/economy/drop_group_data.h"
#include "data/rows/economy/quest_data.h"
#include "data/rows/economy/shop_data.h"
#include "data/rows/stage_data.h"
#include "data/tables/game_data_manager.h"
#include "services/expedition/expedition_yield.h"
#include "services/guide/day_sign_services.h"
#include "services/guide/first_charge_services.h"
#include "support/game_data.h"

#include <gmock/gmock.h>

namespace {

using namespace DiroDA;

constexpr int Gold = CurrencyData::GoldID;
constexpr int Diamonds = CurrencyData::DiamondID;
constexpr int Fuel = CurrencyData::IdleEnchantCurrencyID;
// How much of the game counts as early when a windfall is measured against it.
constexpr size_t FirstStages = 5;

// On average.
double Pays(int dropGroup, int currency) {
    // Entries of the same currency add up, each at the middle of its range: 10 to 20 and 1 to 2
    // give 15 + 1.5 = 16.5. Dividing by 2.0 keeps that half.
    double amount = 0;
    for (const DropGroupEntry& entry : DropGroupData::RequireData(dropGroup).Entries)
        if (entry.ItemTemplateID == currency)
            amount += (entry.MinAmount + entry.MaxAmount) / 2.0;
    return amount;
}

// The trip of a player who spends that fuel on one entry first, and on the others only to reach the next level.
ExpeditionYield BestTrip(double fuel, size_t favourite) {
    ExpeditionCultivateData expedition;
    // Climbs until the fuel cannot pay for all entries of a level, or the levels end. Take two
    // entries of 10 levels at 5 fuel each, the same on both levels, and 130 fuel: level 1 costs
    // 100 and leaves 30, level 2 gives the favourite 30 / 5 = 6 levels, and the balance of -70
    // ends the trip there.
    for (expedition.Level = 1;; ++expedition.Level) {
        const IdleData::Rows& rows = *IdleData::GetListByLevel(expedition.Level);
        const IdleData& row = *rows[favourite];
        // Has to be set before the level's full price is taken off, because the favourite may use
        // up whatever is left. The conversion to int drops a level that is only partly paid for.
        expedition.*ExpeditionEntryLevels[favourite] = std::min<int>(row.Level, fuel / row.CostPerLv);
        for (const IdleData* entry : rows)
            fuel -= entry->Level * entry->CostPerLv;
        if (fuel < 0 || expedition.Level == IdleData::GetMaxLv())
            return ExpeditionYield(expedition);
    }
}

class Economy : public testing::Test {
protected:
    void SetUp() override {
        support::BootGameData();
        // Next gives the last stage back as its own successor, which ends the walk. The stages are
        // therefore in playing order, and the first few of them are the early ones.
        stages_ = {&StageData::RequireData(StageData::StaticStageId)};
        while (StageData::Next(stages_.back()) != stages_.back())
            stages_.push_back(StageData::Next(stages_.back()));
        for (const ShopCategory_2 page : {ShopCategory_2::Diamond, ShopCategory_2::Credit})
            std::ranges::copy(*ShopData::GetGoodsList(1, static_cast<int>(page)), std::back_inserter(goods_));
    }

    double StagesPay(size_t count, int currency) const {
        double amount = 0;
        // The count must not exceed the number of stages, since first() does not check it.
        for (const StageData* stage : std::span(stages_).first(count))
            amount += Pays(stage->DropGroupID, currency);
        return amount;
    }

    // The good that sells the one currency for the other.
    const ShopData& Good(int sold, int paid) const {
        for (const ShopData* good : goods_)
            if (good->ShowedItemID == sold && good->CurrencyID == paid)
                return *good;
        // Rate and Worth rely on a good being there. A currency that the shop stops selling thus
        // fails the test by its number.
        throw std::runtime_error(Format("no good sells {0} for {1}", sold, paid));
    }

    // Units sold for one unit paid: 1000 gold for 10 diamonds is a rate of 100.
    double Rate(int sold, int paid) const { return Pays(Good(sold, paid).DropGroupID, sold) / Good(sold, paid).Price; }

    // In gold, at the shop's own rates.
    double Worth(const ShopData& good) const {
        // Diamonds are multiplied and supplies divided, because the shop sells gold for diamonds
        // but supplies for gold. At 100 gold a diamond and 2 fuel a gold, 10 diamonds are worth
        // 1000 gold and 10 fuel are worth 5.
        double gold = Pays(good.DropGroupID, Gold) + Pays(good.DropGroupID, Diamonds) * Rate(Gold, Diamonds);
        for (const int supply : {CurrencyData::PetEnchantCurrencyID, CurrencyData::EquipEnchantCurrencyID, Fuel})
            gold += Pays(good.DropGroupID, supply) / Rate(supply, Gold);
        return gold;
    }

    std::vector<const StageData*> stages_;
    std::vector<const ShopData*> goods_;
};

// Both ends belong to the range: beside 100, anything from 50 to 200 passes.
auto IsWithinTwiceOf(double other) {
    return testing::AllOf(testing::Ge(other / 2), testing::Le(other * 2));
}

TEST_F(Economy, NoEarlyWindfallPaysMoreThanTheFirstFiveStages) {
    const double fuel = StagesPay(FirstStages, Fuel);
    // The luckiest yield of every trip in a day stands against the average pay of the stages. The
    // same stages supply the fuel, and the favourite is the entry whose currency is being
    // measured.
    EXPECT_LE(IdleData::DailyExpeditionTimes * BestTrip(fuel, 0).Gold.High, StagesPay(FirstStages, Gold));
    EXPECT_LE(IdleData::DailyExpeditionTimes * BestTrip(fuel, 1).Diamond.High, StagesPay(FirstStages, Diamonds));

    // A currency that these stages do not pay is left out, since any gift of it would exceed zero.
    for (const auto& [currency, amount] : FirstChargeOperationService::Rewards)
        if (const double earned = StagesPay(FirstStages, currency); earned > 0)
            EXPECT_LE(amount, earned) << currency;
}

TEST_F(Economy, TheSignInBuysAboutAsMuchGoldAsTheFirstFiveStagesPay) {
    // Only the first reward counts, turned into gold at the shop's rate for its currency.
    const auto [currency, amount] = DaySignOperationService::Rewards.front();
    EXPECT_THAT(amount * Rate(Gold, currency), IsWithinTwiceOf(StagesPay(FirstStages, Gold)));
}

TEST_F(Economy, ATripIsStillWorthHalfTheLastStage) {
    // All the fuel of the campaign goes into one trip with entry 0 as favourite, and both
    // currencies are judged by its low end.
    const ExpeditionYield trip = BestTrip(StagesPay(stages_.size(), Fuel), 0);
    EXPECT_GE(2 * trip.Gold.Low, Pays(stages_.back()->DropGroupID, Gold));
    EXPECT_GE(2 * trip.Diamond.Low, Pays(stages_.back()->DropGroupID, Diamonds));
}

TEST_F(Economy, NoGoodIsPlainlyWorseThanItsNeighbour) {
    for (int level = 1; level <= StageData::MaxGoldStage(); ++level) {
        const double gold = Pays(StageData::GetGoldStage(level)->DropGroupID, Gold);
        // Compares two ways from diamonds to gold, taking one ticket for one visit. With 5000 gold
        // a visit and 0.02 tickets a diamond, the dungeon gives 100 gold a diamond, to be held
        // against buying gold directly.
        EXPECT_THAT(gold * Rate(CurrencyData::GoldDungeonTicketID, Diamonds), IsWithinTwiceOf(Rate(Gold, Diamonds)))
            << "dungeon level " << level;
    }

    for (const ShopData* good : goods_) {
        const ShopCostType cost = good->EnumCostType();
        for (const ShopData* other : goods_) {
            // Advertisements and cash have no rate to other currencies here, so such goods are
            // compared only with goods of their own kind. A good also meets itself, which passes.
            if ((cost == ShopCostType::AD || cost == ShopCostType::Cash) && other->EnumCostType() == cost) {
                // A price of 0 counts as 1, so that the division stays defined.
                EXPECT_THAT(Worth(*good) / std::max(good->Price, 1),
                            IsWithinTwiceOf(Worth(*other) / std::max(other->Price, 1)))
                    << good->Key << " beside " << other->Key;
            }
        }
    }
}

TEST_F(Economy, SummoningTicketsAreAsMuchCheaperAsTheirCardSays) {
    for (const int pool : {9030001, 9030002}) {
        const GachaData& banner = GachaData::RequireData(pool);
        const ShopData& tickets = Good(banner.TicketID, banner.CurrencyID);
        // The margin is a percentage off the price of single draws. Ten tickets for draws of 100
        // each, at a margin of 20, must cost 800: 100 * 800 = 80 * 10 * 100. Multiplying by 100 on
        // both sides avoids fractions.
        EXPECT_EQ(100 * tickets.Price,
                  (100 - tickets.Margin) * Pays(tickets.DropGroupID, banner.TicketID) * banner.CurrencyCost);
    }
}

TEST_F(Economy, NoQuestIsDoneBeforeItIsSetAndTheirEndNamesTheLastStage) {
    // Follows the chain from quest 1 through Next until no quest is found.
    for (const TempQuest* quest = TempQuest::GetData(1); quest; quest = TempQuest::GetData(quest->Next))
        EXPECT_GT(quest->Param, 0) << quest->Key;

    constexpr int NoQuestText = 10000257;
    // The text lives in a table of its own, which has to be loaded before the lookup. For a last
    // stage with the flags 12 and 10 it must contain "12-10".
    GameDataManager::ReqBootUpDb<Dialogue>({"DialogueTW"});
    EXPECT_THAT(Dialogue::RequireData(NoQuestText).DialogueContent,
                testing::HasSubstr(Format("{0}-{1}", stages_.back()->StageMainFlag, stages_.back()->StageSubFlag)));
}

} // namespace
