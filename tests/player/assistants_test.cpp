/*
 * Checks the assistants that stand between the stored player and the code that changes it. Each
 * takes a snapshot of one list, is changed in memory and writes the list back on a flush, so the
 * tests watch what a flush drops, keeps and reorders. The fixture logs in a new player with four
 * pets and one currency; most tests then edit Player() directly, take the snapshot, act, flush,
 * and read Player() again. Where figures matter, rows are injected into the game's tables first.
 */
#include "data/rows/character_data.h"
#include "data/rows/economy/currency_data.h"
#include "data/rows/equip_data.h"
#include "data/rows/hero_data.h"
#include "player/assistants/pet_team_scheme_op_assistant.h"
#include "player/assistants/player_currency_set_op_assistant.h"
#include "player/assistants/player_equip_op_assistant.h"
#include "player/assistants/player_pet_data_op_assistant.h"
#include "player/dormant/player_item_op_assistant.h"
#include "player/login/gen_new_player_property_kit.h"
#include "player/monitors/property_monitor_assistant.h"
#include "support/player_test.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using namespace support;
using enum EntryDockPosTag;

using testing::ElementsAre;

constexpr int StartPet = GenNewPlayerPropertyKit::DefaultPet[0];

template <class AssistantT>
AssistantT Snapshot() {
    AssistantT assistant;
    assistant.SnapShotFromArchive();
    return assistant;
}

// Reads one field of every record and keeps the order, so a single comparison covers both content
// and sorting. The field is a member pointer, which std::invoke applies to the record.
template <class RangeT, class FieldT>
std::vector<int> Column(const RangeT& records, FieldT field) {
    std::vector<int> values;
    for (const auto& record : records)
        values.push_back(std::invoke(field, record));
    return values;
}

// The rows are the test's own, so that balancing the game does not move these figures.
template <class RowT>
void Inject(int key, const std::function<void(RowT&)>& fill) {
    // Fields that fill does not touch keep their defaults. Callers name the row type themselves,
    // because it cannot be deduced from a lambda passed as a std::function.
    RowT row;
    row.Key = key;
    fill(row);
    RowT::TryInjectDataToDB({row});
}

// Writes to the stored list directly, past the assistant. The star goes into the field called
// Rank.
void Own(int equipmentId, int level, int star) {
    EquipmentData& record = Player().PlayerEquipmentSet.Value.emplace_back();
    record.TemplateId = equipmentId;
    record.Level = level;
    record.Rank = star;
}

class Assistants : public testing::Test {
protected:
    Assistants() { LogIn(); }
};

TEST_F(Assistants, AFlushWithoutASnapshotErasesNothing) {
    Own(EquipConfig::GetAllValidData().front()->Key, 1, 1);
    Player().OwnItem.Value.emplace_back();
    const LocalPlayerPropertyData before = Player();
    // An assistant that has taken no snapshot holds nothing, so writing its list back would empty
    // the stored one. Each of the five flushes here must therefore do nothing.
    PlayerCurrencySetOpAssistant().FlushToPlayerArchive(true);
    PlayerPetDataOpAssistant().FlushToPlayerArchive(true);
    PlayerItemOpAssistant().FlushToPlayerArchive(true);
    PetTeamSchemeOpAssistant().FlushToPlayerArchive(true);
    PlayerEquipOpAssistant().FlushToArchive();
    EXPECT_EQ(Player().OwnCurrencySet.Value.size(), 1u);
    EXPECT_EQ(Player().OwnPets.Value.size(), 4u);
    EXPECT_EQ(Player().OwnItem.Value.size(), 1u);
    EXPECT_EQ(Player().PlayerEquipmentSet.Value.size(), 1u);
    EXPECT_EQ(Player().PetTeamInfoSet.Value[0].PetInstId_Red, before.PetTeamInfoSet.Value[0].PetInstId_Red);
}

TEST_F(Assistants, CurrenciesHaveNoFloorAndAreStoredLargestFirst) {
    // The fraction survives until the amount is read: 2.9 - 5 = -2.1 is cut towards zero to -2.
    // Cutting first would have given 2 - 5 = -3.
    Player().OwnCurrencySet.Value[0].CurrencyAmount = 2.9;
    auto currencies = Snapshot<PlayerCurrencySetOpAssistant>();
    for (const auto& [id, amount] : {std::pair(3, 5), {1, 300}, {2, 5}})
        currencies.AddCurrency(id, amount);
    currencies.DecCurrency(CurrencyData::GoldDungeonTicketID, 5);
    // Taking from a currency that is not held creates no entry, since 99 does not turn up in the
    // stored list.
    currencies.DecCurrency(99, 1);
    EXPECT_EQ(currencies.QueryCurrencyAmount(CurrencyData::GoldDungeonTicketID), -2);
    currencies.FlushToPlayerArchive(true);
    // The amounts are 300, 5, 5 and -2.1. The tie between 3 and 2 keeps the order in which they
    // were added.
    EXPECT_THAT(Column(Player().OwnCurrencySet.Value, &PlayerCurrencyStruct::CurrencyId),
                ElementsAre(1, 3, 2, CurrencyData::GoldDungeonTicketID));
}

TEST_F(Assistants, OnlyTheFirstShardsGrantAndTheyAreAlwaysCredited) {
    const int ownedShards = CharacterData::RequireData(StartPet).LinkedCurrency;
    // The pet is already owned, so its shards are credited and the number of pets stays at four.
    Grant(ownedShards, 3);
    EXPECT_EQ(Held(ownedShards), 3);
    EXPECT_EQ(Player().OwnPets.Value.size(), 4u);

    ChangePlayer([](auto& player) { player.OwnPets.Value.clear(); });
    PropertyMonitorAssistant watcher;
    watcher.ReqMonitorProperty({PlayerPropertyToken::OwnPets, PlayerPropertyToken::PlayerEquipmentSet});
    const int otherPet = GenNewPlayerPropertyKit::DefaultPet[1];
    // Three of these shards are held already, so the pet does not come back although the list is
    // empty. The other pet's shards are the first of their kind and do grant it: what counts is
    // the holding, not the pet.
    Grant(ownedShards, 1);
    Grant(CharacterData::RequireData(otherPet).LinkedCurrency, 1);
    EXPECT_THAT(Column(Player().OwnPets.Value, &PetData::PetInstanceId), ElementsAre(otherPet));
    // The pet granted above raises no signal, whereas the equipment granted below does.
    EXPECT_FALSE(watcher.HasModifySignal());

    const EquipConfig& equipment = *EquipConfig::GetAllData().front();
    Grant(equipment.BreakItemType, 2);
    EXPECT_THAT(Column(Player().PlayerEquipmentSet.Value, &EquipmentData::TemplateId), ElementsAre(equipment.Key));
    EXPECT_EQ(Held(equipment.BreakItemType), 2);
    EXPECT_TRUE(watcher.HasModifySignal());
}

TEST_F(Assistants, ItemsThatRunOutAreRemoved) {
    auto items = Snapshot<PlayerItemOpAssistant>();
    // Ids and counts are paired by position: 9 gets 2 and 4 gets 3. Id 0, the zero count for 6 and
    // the 5 without a count all leave no item behind.
    items.AddItemCount({9, 0, 4, 6, 5}, {2, 5, 3, 0});
    items.AddItemCount(2, 1);
    EXPECT_TRUE(items.DecItemCount(4, 3));
    // Taking the last three removed the item, so a further request is refused.
    EXPECT_FALSE(items.DecItemCount(4, 1));
    EXPECT_TRUE(items.ItemCountIsEnough(9, 2));
    items.FlushToPlayerArchive(true);
    EXPECT_THAT(Column(Player().OwnItem.Value, &Item::ItemId), ElementsAre(2, 9));
}

TEST_F(Assistants, PetLimitsFollowTheStarAndHugeHoldingsAreClamped) {
    PetData& record = Player().OwnPets.Value[0];
    record.Star = 2;
    record.Level = 40;
    // The player's one currency entry is turned into this pet's shards. 3e9 exceeds the largest
    // int, 2147483647, and the amount held is clamped to that.
    Player().OwnCurrencySet.Value[0].CurrencyId = CharacterData::RequireData(StartPet).LinkedCurrency;
    Player().OwnCurrencySet.Value[0].CurrencyAmount = 3e9;
    auto pet = Snapshot<PlayerPetDataOpAssistant>().TryGetPetData(StartPet);
    // At star 2 a pet of level 40 cannot go up a level, yet it does not count as full in level or
    // star.
    EXPECT_FALSE(pet->CanUpgradeLv() || pet->IsFullLv || pet->IsFullStar);
    EXPECT_EQ(pet->StarUpCurrencyHoldAmount, std::numeric_limits<int>::max());
    EXPECT_TRUE(pet->ShowRedDot());

    record.Star = 6;
    record.Level = 100;
    pet = Snapshot<PlayerPetDataOpAssistant>().TryGetPetData(StartPet);
    EXPECT_TRUE(pet->IsFullLv && pet->IsFullStar);
    // With no further star to reach, the cost is given as -1.
    EXPECT_EQ(pet->StarUpCurrencyCostAmount, -1);
    EXPECT_FALSE(pet->ShowRedDot());
}

TEST_F(Assistants, PetsWithoutRowsSurviveAFlushWhichSortsById) {
    auto& records = Player().OwnPets.Value;
    // What remains is the start pet at a level without a row and a pet whose id has no row at all.
    records.resize(2);
    records[0].Level = 500;
    records[1].PetInstanceId = records[1].PetTemplateId = 5;
    auto pets = Snapshot<PlayerPetDataOpAssistant>();
    EXPECT_EQ(TookFailure("[找不到Star]"), 1);
    // Without a row the price of a level falls back to 999.
    EXPECT_EQ(pets.TryGetPetData(5)->LvUpCurrencyCostAmount, 999);

    const int added = GenNewPlayerPropertyKit::DefaultPet[1];
    pets.TryAddAndSetPet(added, 3, 15);
    EXPECT_EQ(pets.TryGetPetDataTuple(added), std::tuple(added, added, 3, 15));
    // The set still counts two after the addition although the flush writes three pets, so its
    // size does not tell what will be stored.
    EXPECT_EQ(pets.DataSet.size(), 2u);
    pets.FlushToPlayerArchive(true);
    EXPECT_THAT(Column(Player().OwnPets.Value, &PetData::PetInstanceId), ElementsAre(5, added, StartPet));
}

TEST_F(Assistants, HiddenEquipmentSurvivesAFlush) {
    Inject<EquipConfig>(7, [](auto& row) { row.IsShow = 0; });
    const int shown = EquipConfig::GetAllValidData().front()->Key;
    Own(7, 9, 2);
    Own(shown, 3, 4);
    const auto equipment = Snapshot<PlayerEquipOpAssistant>();
    // The hidden record is reported once and left out of the visible data, where the shown one
    // comes last.
    EXPECT_EQ(TookFailure("[找不到装备ID] [ID: 7]"), 1);
    EXPECT_EQ(equipment.Datas().back(), equipment.Get(shown));
    // Get hands out the assistant's own record, so the change made through it reaches the flush.
    ++equipment.Get(shown)->Star;
    equipment.FlushToArchive();
    // A second flush must not add the hidden record again. The shown one comes first with star 4 +
    // 1 = 5, and the hidden one follows with its 2.
    equipment.FlushToArchive();
    EXPECT_THAT(Column(Player().PlayerEquipmentSet.Value, &EquipmentData::Rank), ElementsAre(5, 2));
}

TEST_F(Assistants, PetStatsUseSinglePrecisionAndTheCombatTeamsEquipment) {
    Inject<CharacterData>(7, [](auto& row) { row.PropertyTemplate = 7; });
    Inject<CharacterNumericTemplateData>(7, [](auto& row) {
        row.Avatar = 7;
        row.Level = 1;
        row.Hp = 10500;
    });
    Inject<PlayerHpPropertyData>(90001, [](auto& row) { row.Value = 110; });
    Inject<EquipConfig>(7, [](auto& row) { row.IsShow = 1; });
    Inject<EquipPropertyData>(7, [](auto& row) {
        row.EquipProperties = 7;
        row.Lv = 1;
        row.StrengthType1 = 4;
        row.StrengthType2 = row.StrengthType3 = 1;
        row.StrengthValue1 = 8;
        row.StrengthValue2 = row.StrengthValue3 = 50;
    });
    // Init indexes the rows, so it has to run after they have been injected.
    CharacterNumericTemplateData::Init();
    EquipPropertyData::Init();
    TookFailure("[重复的等级数据]"); // the pack's own rows were indexed a second time
    // The injected row 90001 is one above this level, far from the rows of the pack.
    Player().BattleProperty.Value->HpLevel = 90000;
    Player().OwnPets.Value = {NewPet(7)};
    Player().PetTeamInfoSet.Value[0].EquipInstId_Red = 7;

    const auto pet = NewPet(7).CloneEx<PetDataExt>();
    EXPECT_EQ(pet.QueryHp(eSL_Green), 115);
    // The red slot gains 165 - 115 = 50 from the equipment, not 100, although two strengths of
    // type 1 carry 50 each.
    EXPECT_EQ(pet.QueryHp(eSL_Red), 165);
    EXPECT_EQ(pet.QueryAtk(eSL_Red), 8);
    // This team has no equipment of its own. The red item is found all the same, because it is
    // looked up in the player's combat team.
    PetTeamInfoEx anotherTeam;
    anotherTeam.SetPetInstId(eSL_Red, 7);
    EXPECT_EQ(anotherTeam.QueryTeamHpPoint(), PlayerHpPropertyData::RequireData(1).Value + 165);
    EXPECT_TRUE(anotherTeam.QueryEquipInstData(eSL_Red).Found);
}

TEST_F(Assistants, TheTeamSetIsKeptWholeAndALockedSchemeMirrorsTheFirst) {
    auto& records = Player().PetTeamInfoSet.Value;
    // Makes the second scheme unfindable. The snapshot fills the gap with an empty team, so the
    // flush writes five schemes numbered 0 to 4.
    records[1].TeamSchemeId = -1;
    auto teams = Snapshot<PetTeamSchemeOpAssistant>();
    EXPECT_EQ(teams.QueryPetTeamScheme(TeamSchemeTag::Scheme2)->QueryPetInstId(eSL_Red), 0);
    teams.SetTeamPetData(TeamSchemeTag::Scheme1, 1, 2, 3, 0, 5, 6, 7, 8);
    // Swaps pets 1 and 0 between red and yellow and leaves the equipment where it is, so yellow
    // still has item 8.
    teams.QueryPetTeamScheme(TeamSchemeTag::Scheme1)->SwitchPetDockPos(eSL_Red, eSR_Yellow);
    teams.MarkStlTeamAsCombatTeam(TeamSchemeTag::Scheme3);
    // The locked scheme cannot become the combat team, and neither can a tag out of range; the
    // choice of the third stands.
    teams.MarkStlTeamAsCombatTeam(TeamSchemeTag::Scheme5);
    teams.MarkStlTeamAsCombatTeam(TeamSchemeTag::MAX);
    teams.FlushToPlayerArchive(true);

    EXPECT_THAT(Column(records, &PetTeamInfo::TeamSchemeId), ElementsAre(0, 1, 2, 3, 4));
    EXPECT_THAT(Column(records, &PetTeamInfo::TeamSchemeBeSlt), ElementsAre(0, 0, 1, 0, 0));
    EXPECT_THAT(Column(records, &PetTeamInfo::EquipInstId_Yellow), ElementsAre(8, 0, 0, 0, 0));
    // The last scheme takes over the pets of the first after the swap, but not its equipment, as
    // the zero in the last yellow slot above shows.
    for (const PetTeamInfo& scheme : {records[0], records[4]})
        EXPECT_EQ(std::pair(scheme.PetInstId_Red, scheme.PetInstId_Yellow), std::pair(0, 1));

    records.clear();
    EXPECT_FALSE(Snapshot<PetTeamSchemeOpAssistant>().GetCombatTeamScheme());
}

} // namespace
} // namespace DiroDA
