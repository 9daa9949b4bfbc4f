#include "data/rows/character_data.h"
#include "data/rows/economy/drop_group_data.h"
#include "data/rows/economy/idle_data.h"
#include "data/rows/economy/shop_data.h"
#include "data/rows/equip_data.h"
#include "data/rows/number_text.h"
#include "data/rows/skill_data.h"
#include "data/rows/stage_data.h"
#include "engine/core/guard.h"
#include "small_pack.h"

#include <gmock/gmock.h>

using namespace DiroDA;
using namespace support;
using testing::ElementsAre;
using testing::Field;
using testing::HasSubstr;
using testing::Pair;
using testing::Pointee;

namespace {

class Drops : public testing::Test {
protected:
    Drops() {
        pack_.AddTable("CurrencyData", R"({"Key":1,"CurrencyType":3,"Rarity":2,"CurrencyIcon":"Items[Gold]"})")
            .AddTable("DropGroupData", R"(
                {"Key":1,"DropGroupType":2,"DropRate":[1]},
                {"Key":2,"DropGroupType":2,"DropRate":[0,1,3],"DropItemID":[1,2,3],"MinItemDropAmount":[1,1,1],
                 "MaxItemDropAmount":[1,2,1]},
                {"Key":3,"DropGroupType":1,"DropItemID":[4],"MinItemDropAmount":[1],"MaxItemDropAmount":[3]},
                {"Key":4,"DropGroupType":3,"DropItemID":[9,1],"MinItemDropAmount":[1,500],"MaxItemDropAmount":[1,12500]})")
            .Open();
        DropGroupData::Init();
        EXPECT_THAT(TakeFailures(), ElementsAre("[Error] [掉落组数组不等长] [Key: 1]"));
    }

private:
    SmallPack pack_;
};

TEST_F(Drops, FollowTheirWeightsAndNeverReachTheMaximum) {
    const auto weighted = DropGroupCalculator::CalcGroupDrop(2, 20000);
    EXPECT_EQ(weighted.Get(1), 0);
    EXPECT_NEAR(weighted.Get(2), 5000, 250);
    EXPECT_EQ(weighted.Get(2) + weighted.Get(3), 20000);

    // A fifth of the draws go to group 3, where each gives 1 or 2.
    const auto mixed = DropGroupCalculator::CalcMultiGroupDrop({4, 1}, {2, 3}, 20000);
    EXPECT_NEAR(mixed.Get(3), 12000, 300);
    EXPECT_NEAR(mixed.Get(4), 6000, 350);
}

TEST_F(Drops, RefusalsGiveNothing) {
    using Calculator = DropGroupCalculator;
    for (const auto& bundle :
         {Calculator::CalcGroupDrop(1, 1), Calculator::CalcGroupDrop(4, 1), Calculator::CalcGroupDrop(2, 0),
          Calculator::CalcMultiGroupDrop({}, {2}, 1), Calculator::CalcMultiGroupDrop({1, 0}, {2, 8}, 1),
          Calculator::CalcMultiGroupDrop({0, 0}, {2, 3}, 1)})
        EXPECT_THAT(bundle.Items(), ElementsAre());
    EXPECT_THAT(TakeFailures(),
                ElementsAre(HasSubstr("次数"), HasSubstr("长度不一致"), HasSubstr("[Key: 8]"), HasSubstr("总权重为0")));
}

TEST_F(Drops, PreviewsShortenAmountsAndGrantedRewardsDoNot) {
    const auto preview = DropGroupCalculator::GetRewardViewList(4, 1);
    EXPECT_EQ(TookFailure("[Key: 9]"), 1);
    ASSERT_EQ(preview.size(), 1u);
    RewardItemModel reward = preview[0];
    EXPECT_THAT(reward, testing::FieldsAre(2, "500~12.5K", "Items[Gold]", ShowedItemType::Item));
    reward.Set(1, 12500);
    EXPECT_THAT(reward, testing::FieldsAre(2, "12500", "Items[Gold]", ShowedItemType::Pet));
}

TEST(NumberText, ChangesUnitAtEachLimitAndNeverShowsMoreThanThereIs) {
    const std::pair<int64_t, const char*> cases[] = {
        {9999, "9999"},     {10000, "10K"},    {14950, "14.9K"},   {16400, "16.4K"},
        {999999, "999.9K"}, {2500000, "2.5M"}, {1000000000, "1B"}, {INT64_MIN, "9223372036854775808"}};
    for (const auto& [value, text] : cases)
        EXPECT_EQ(GenNumberText(value), text);
}

TEST(Bundles, MergeByCurrencyInOrderOfArrival) {
    CurrencyDataInfoGroup bundle;
    CurrencyDataInfoGroup other;
    bundle.Add(2, 10);
    other.Add(1, 5);
    other.Add(2, -3);
    bundle.Join(other);
    bundle.Join(bundle);
    EXPECT_EQ(bundle.Get(2), 14);
    EXPECT_THAT(bundle.Items(), ElementsAre(testing::_, other.Items()[0]));
    EXPECT_EQ(other.Get(1), 10);
}

TEST(Stages, LinkInTableOrderAndSurviveBadRows) {
    SmallPack pack;
    pack.AddTable("StageData", R"(
            {"Key":301000001,"StageType":1,"StageSubFlag":30,"MonsterGroupRule":1},
            {"Key":2,"StageType":1,"StageSubFlag":10,"StageMainFlag":2,"StageRank":1,"MonsterGroupRule":1,
             "MonsterGroup":[8,7]},
            {"Key":3,"StageType":1,"StageSubFlag":30},
            {"Key":4,"StageType":1,"StageSubFlag":20,"MonsterGroup":[7]},
            {"Key":5,"StageType":2,"StageSubFlag":1},
            {"Key":6,"StageType":2,"StageSubFlag":2,"MonsterGroupRule":2,"MonsterGroup":[1021007]})")
        .AddTable("EnemyData", R"({"Key":1021007,"Name":"Slime","MaxHP":50,"Atk":4,"Spd":3,
                                  "Crit":2,"CritDmg":1,"SkillGroup":[0,12,13]})")
        .AddTable("SkillGroupData", R"({"Key":12,"Skill_2":7,"Skill_4":9})")
        .Open();
    EXPECT_EQ(StageData::MaxGoldStage(), 0);
    StageData::Init();
    EXPECT_THAT(TakeFailures(), ElementsAre("[Error] [找不到EnemyData] [Key: 1021008] [RuleType: Relative]",
                                            HasSubstr("重复关卡Flag")));
    const StageData* middle = StageData::Jump(2, 10, 1);
    EXPECT_EQ(StageData::Previous(middle), StageData::Jump(9, 9, 9));
    EXPECT_EQ(StageData::Next(StageData::Next(middle))->Key, 4);
    EXPECT_EQ(StageData::Next(StageData::Next(StageData::GetGoldStage(1)))->Enemies, middle->Enemies);
    EXPECT_EQ(StageData::MaxGoldStage(), 2);

    const CombatEntryInfo entry = middle->Enemies.at(0)->CreateEnemyEntry();
    EXPECT_EQ(TookFailure("[Key: 13]"), 1);
    EXPECT_EQ(entry.EntryCamp, Faction::Local_Hostile);
    using enum EntityPropertyIdx;
    EXPECT_THAT(entry.EntryProperty,
                ElementsAre(Pair(MaxHP, 50), Pair(Atk, 4), Pair(Spd, 3), Pair(Crit, 2), Pair(CritDmg, 1)));
    EXPECT_THAT(entry.EntryAiSkill, ElementsAre(testing::FieldsAre(1, ElementsAre(7, 9))));
}

TEST(Levels, TheLaterDuplicateWinsForPetsAndTheEarlierForEquipment) {
    SmallPack pack;
    pack.AddTable("CharacterNumericTemplateData", R"({"Key":1,"Avatar":5,"Level":3},{"Key":2,"Avatar":5,"Level":3})")
        .AddTable("EquipPropertyData", R"({"Key":1,"EquipProperties":5,"Lv":3},{"Key":2,"EquipProperties":5,"Lv":3})")
        .Open();
    CharacterNumericTemplateData::Init();
    EquipPropertyData::Init();
    EXPECT_EQ(CharacterNumericTemplateData::GetData2(5, 3)->Key, 2);
    EXPECT_EQ(EquipPropertyData::GetLeveledData(5, 3)->Key, 1);
    EXPECT_FALSE(CharacterNumericTemplateData::GetData2(5, 4) || EquipPropertyData::GetLeveledData(6, 3));
    EXPECT_THAT(TakeFailures(),
                ElementsAre(HasSubstr("重复的等级数据"), HasSubstr("找不到Star"), HasSubstr("找不到装备属性")));
}

TEST(Stars, AMissingPriceIsNeverFree) {
    SmallPack pack;
    pack.AddTable("GlobalInfo", R"({"Key":999000025,"Value":8},{"Key":999000027,"Value":9})").Open();
    EXPECT_EQ(CharacterData::GetStarUpCost(3), 8);
    EXPECT_EQ(CharacterData::GetStarUpCost(5), 9);
    EXPECT_EQ(CharacterData::GetStarUpCost(6), -1);
    EXPECT_THROW(EquipConfig::GetStarUpCost(1), engine::NullReference);
    EXPECT_EQ(TookFailure("999000028"), 1);
}

TEST(BattleConstants, AMissingRowLeavesOnlyItsOwnValueAtZero) {
    SmallPack pack;
    pack.AddTable("GlobalInfo", R"({"Key":999000006,"Value":6},{"Key":999000012,"Value":12})").Open();
    GlobalInfo::Init();
    EXPECT_EQ(TookFailure("[Init failed]"), 10);
    EXPECT_THAT(
        (std::array{GlobalInfo::DamageLowerBoundRatio, GlobalInfo::DamageUpperBoundRatio, GlobalInfo::LowHpThreshold}),
        ElementsAre(6, 0, 12));
}

TEST(Buffs, KeepOnlyPairedProperties) {
    BuffData buff;
    buff.TargetProperty = {4, 99, 15, 6};
    buff.PropertyValue = {10, 20, 30};
    EXPECT_THAT(buff.QueryPropertyEft(),
                ElementsAre(Pair(EntityPropertyIdx::Atk, 10), Pair(EntityPropertyIdx::PROPERTY_INDEX_MAX, 30)));
    EXPECT_EQ(buff.LifeInSecond(), 1.0f);
    EXPECT_EQ(TookFailure("Life Time Less Zero"), 1);
}

TEST(Indexes, GroupOffersAndExpeditionEntries) {
    SmallPack pack;
    pack.AddTable("ShopData", R"({"Key":5,"ShopCategory_1":1,"ShopCategory_2":2,"IsAllow":1},
                                 {"Key":3,"ShopCategory_1":1,"ShopCategory_2":1})")
        .AddTable("IdleData", R"({"Key":1,"LevelGroup":2,"UpgradeItem":4},{"Key":2,"LevelGroup":2,"UpgradeItem":1})")
        .Open();
    EXPECT_EQ(IdleData::GetMaxLv(), 0);
    ShopData::Init();
    IdleData::Init();
    EXPECT_THAT(ShopData::GetGoodsList(1, 2), Pointee(ElementsAre(Field(&ShopData::Key, 5))));
    EXPECT_FALSE(ShopData::GetGoodsList(1, 1));
    EXPECT_EQ(IdleData::GetListByLevel(IdleData::GetMaxLv())->at(0)->Key, 2);
    EXPECT_THAT(IdleData::CalcIdleReward(7, 12, 2, 9), testing::FieldsAre(34000, 0.1f, 6, 3200, 0.1f, 3, 12, 5));
}

} // namespace
