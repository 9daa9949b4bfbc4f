/*
 * Runs one set of payment checks over a table of operations that cost something, then a list of
 * requests that must be refused however rich the player is. Each table row says what is paid, how
 * to build the request and which stored number shows that it worked. The fixture logs in a
 * prepared player and notes price and effect; the tests then set the holding just above, just
 * below or exactly at the price. Results are read from the stored archive, so an operation that
 * changed only the live data would fail.
 */
#include "all_services.h"

#include "data/rows/equip_data.h"
#include "data/rows/hero_data.h"

namespace services_test {
namespace {

// An operation that costs something, and the stored number that it raises.
struct Priced {
    const char* name;
    int currency;
    // A function, not a number, because the table is built before any test starts, when there is
    // no player or row to ask.
    std::function<int()> price;
    std::function<Operation()> make;
    // Must not depend on the amount held of the currency, since the tests change that after SetUp
    // has read the starting value.
    std::function<std::int64_t()> effect;
    // A lower bound in the first test, but the exact rise when the player can pay just once,
    // except for the sweep.
    std::int64_t leastRise = 1;
};

std::function<int()> Fixed(int price) {
    return [price] { return price; };
}

// Keeps only the pointer, so the path has to be a literal or something else that outlives the
// table.
std::function<std::int64_t()> At(const char* path) {
    return [path] { return Stored(path); };
}

// Each call builds a new service from a copy of the argument, which lets a test make the same
// request twice.
template <class ServiceT>
std::function<Operation()> With(decltype(ServiceT::OpArg) opArg = {}) {
    return [opArg] { return Make<ServiceT>(opArg); };
}

// Effects have to rise. The skip lowers a stored hour mark, so its effect is negated: a mark going
// from 13 to 10 takes the effect from -13 to -10, a rise of 3. The summon gives 0 while there is
// no record, as the path would not exist yet.
const Priced Operations[] = {
    {"Shop", Gold, [] { return ShopData::RequireData(203).Price; },
     [] { return Make<BuyShopItemOperationService>(Good(203)); }, [] { return StoredAmount(Treats); }, 2500},
    {"Summon", Diamonds, Fixed(3000),
     With<GaChaOperationService>({GaChaPoolTag::Pet, GaChaOpReqTag::OpReq10Times, Diamonds, 3000}),
     [] { return StoredDocument().At("GachaRecord").Items().empty() ? 0 : Stored("GachaRecord/0/Exp"); }, 10},
    {"HeroLevel", Gold, [] { return PlayerAtkPropertyData::RequireData(1).UpgradeRequirement; },
     With<HeroEntryUpgradeOperationService>({0, HeroUpgradeEntryTag::Atk}), At("BattleProperty/AtkLevel")},
    {"Sweep", DungeonTickets, Fixed(3), With<DungeonWipeOutOperationService>({DungeonSchemeTag::Gold, 1, 3}),
     [] { return StoredAmount(Gold); }},
    {"ExpeditionEntry", Fuel, Fixed(60), With<ExpeditionEntryUpgradeOpService>(ExpeditionUpEntryTag::Diamond),
     At("ExpeditionCultivateModel/DiamondEntryLv")},
    {"ExpeditionSkip", Diamonds, Fixed(5000), With<ExpeditionMissionSkipOpService>(),
     [] { return -Stored("ExpeditionMissionModel/MissionEndTimeStamp/HourMark"); }, 3},
    {"EquipmentLevel", Ore, [] { return EquipPropertyData::GetLeveledData(Sword, 1)->CostAmount; },
     With<ReqEquipUpLvOperationService>({.TemplateId = Sword}), At("PlayerEquipmentSet/0/Level")},
    {"EquipmentStar", SwordShard, [] { return EquipConfig::GetStarUpCost(1); },
     With<ReqEquipUpRankOperationService>({.TemplateId = Sword}), At("PlayerEquipmentSet/0/Rank")},
    {"PetLevel", Treats, [] { return View<PetDetailUiViewService>(Zapchick)->GetLvUpCost().first; },
     With<PetLvUpOperationService>(Zapchick), At("OwnPets/0/Level")},
    {"PetStar", ZapchickShard, [] { return CharacterData::GetStarUpCost(1); },
     With<PetStarUpOperationService>(Zapchick), At("OwnPets/0/Star")},
};

class PricedOperation : public testing::TestWithParam<Priced> {
protected:
    // The order matters. Paths such as PlayerEquipmentSet/0/Level and the mission's end time are
    // read for the starting value, so the shard is granted and the mission sent out first. Sorting
    // the pets by id keeps Zapchick at the index 0 that the pet rows use.
    void SetUp() override {
        Start([](auto& player) {
            player.NextPushStage.Value->GoldStageLevel = 1;
            std::ranges::sort(player.OwnPets.Value, {}, &PetData::PetInstanceId);
        });
        Grant(SwordShard, 1);
        RunOperation<ExpeditionMissionSetOutOpService>();
        price = op.price();
        before = op.effect();
    }

    const Priced& op = GetParam();
    int price = 0;
    std::int64_t before = 0;
};

TEST_P(PricedOperation, WithEnoughTakesThePriceAndIsStored) {
    // The 7 left over shows that exactly the price was taken: a summon starts with 3007 diamonds
    // and must leave 7.
    SetHeld(op.currency, price + 7);
    const Operation operation = op.make();
    RunOperation(operation);
    EXPECT_TRUE(operation->OpIsSuccess());
    EXPECT_EQ(StoredAmount(op.currency), 7);
    EXPECT_GE(op.effect(), before + op.leastRise);
}

TEST_P(PricedOperation, WithTooLittleChangesNothing) {
    // One short of the price, such as 2999 diamonds for the summon, is the closest case that must
    // be refused.
    SetHeld(op.currency, price - 1);
    EXPECT_TRUE(ChangesNothing(op.make()));
}

TEST_P(PricedOperation, WithExactlyEnoughRunsOnceWhenAskedTwiceInAFrame) {
    SetHeld(op.currency, price);
    // Both requests are made before either runs, so the second cannot learn of the first when it
    // is built. It has to look at the holding again when its turn comes, and find 0.
    const Operation first = op.make();
    const Operation second = op.make();
    RunTogether({first, second});
    EXPECT_TRUE(first->OpIsSuccess());
    EXPECT_TRUE(second->OpIsFail());
    EXPECT_EQ(StoredAmount(op.currency), 0);
    if (op.currency == DungeonTickets)
        EXPECT_GT(op.effect(), before); // the drop is random
    else
        EXPECT_EQ(op.effect(), before + op.leastRise);
}

// The row's name becomes the end of the test's name, so names must be unique and hold only
// letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(, PricedOperation, testing::ValuesIn(Operations), [](auto& info) { return info.param.name; });

TEST(RefusedOperations, WealthDoesNotBuyWhatTheRulesForbid) {
    Start([](auto& player) {
        PetData& pet = *std::ranges::find(player.OwnPets.Value, Zapchick, &PetData::PetInstanceId);
        pet.Star = CharacterData::MaxStar;
        pet.Level = CharacterData::MaxLv;
        // The last index of the table is the highest level, so the Crit upgrade in the list has no
        // row to go to.
        player.BattleProperty.Value->CritLevel = PlayerCritPropertyData::GetAllData().size() - 1;
        player.ExpeditionCultivateModel.Value->PetEntryLv = 1;
    });
    for (const int currency : {Gold, Diamonds, DungeonTickets, Fuel, Ore, Treats, ZapchickShard, SwordShard})
        Grant(currency, 1'000'000'000);
    // Done after the grants and not in the edit given to Start, because at(0) throws while the
    // player has no equipment.
    ChangePlayer([](auto& player) { player.PlayerEquipmentSet.Value.at(0).Level = EquipConfig::GetMaxLv(1); });

    const EntryDockPosTag red = EntryDockPosTag::eSL_Red;
    // Money is out of the question here, so each refusal has to come from another rule: a maximum
    // reached, a pet or piece not owned, an unknown id, a level not opened, or nothing to submit.
    // A price of -5 would add diamonds if it were simply subtracted.
    const Operation refused[] = {
        Make<PetLvUpOperationService>(Zapchick),
        Make<PetStarUpOperationService>(Zapchick),
        Make<PetLvUpOperationService>(Voltiger),
        Make<PetStarUpOperationService>(Voltiger),
        Make<ReqEquipUpLvOperationService>({.TemplateId = Sword}),
        Make<ReqEquipUpLvOperationService>({.TemplateId = Crown}),
        Make<ReqEquipUpRankOperationService>({.TemplateId = Crown}),
        Make<ReqMountEquipOperationService>({TeamSchemeTag::Scheme1, red, Crown}),
        Make<ReqMountEquipOperationService>({TeamSchemeTag::Scheme1, red, 12345}),
        Make<HeroEntryUpgradeOperationService>({0, HeroUpgradeEntryTag::Crit}),
        Make<DungeonWipeOutOperationService>({DungeonSchemeTag::Gold, 1, 1}),
        Make<GaChaOperationService>({GaChaPoolTag::Pet, GaChaOpReqTag::OpReq1Times, Diamonds, -5}),
        Make<ExpeditionEntryUpgradeOpService>(ExpeditionUpEntryTag::Pet),
        Make<ExpeditionEntryUpgradeOpService>(ExpeditionUpEntryTag::MAX),
        Make<ExpeditionMissionSkipOpService>(),
        Make<ExpeditionMissionCompleteSubmitOpService>(),
        Make<QuestMissionSubmitOpService>(),
    };
    // The requests run one after another against the same player, and the case number in the
    // message is the index in the array.
    for (const Operation& operation : refused)
        EXPECT_TRUE(ChangesNothing(operation)) << "case " << &operation - refused;

    // These two stop in OpOnImp instead of OpFail, so the stage is passed explicitly; the archive
    // must still be unchanged.
    const auto undecided = BusinessOpStageTag::OpOnImp;
    EXPECT_TRUE(ChangesNothing(Make<HeroEntryUpgradeOperationService>({0, HeroUpgradeEntryTag::MAX}), undecided));
    EXPECT_TRUE(ChangesNothing(Make<DungeonWipeOutOperationService>({DungeonSchemeTag::Pet, 1, 1}), undecided));
}

} // namespace
} // namespace services_test
