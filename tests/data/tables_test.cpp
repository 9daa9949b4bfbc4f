#include "data/constants/string_serialize.h"
#include "data/dormant/const_value.h"
#include "data/rows/dialogue_data.h"
#include "data/rows/global_info.h"
#include "engine/core/guard.h"
#include "small_pack.h"

#include <gmock/gmock.h>

using namespace DiroDA;
using namespace support;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

TEST(ShippedTables, AllLoadWithoutAnErrorLine) {
    BootGameData();
    EXPECT_EQ(GameDataLoader::BootList().size(), 38u);
    for (DbTable* table : GameDataLoader::BootList())
        table->TryLoadDbData();
    GameDataManager::ReqBootUpDb<Dialogue>({"DialogueTW", "DescriptionDialogueTW"});
    EXPECT_EQ(Dialogue::RequireData(10000074).DialogueContent, "HP");
    EXPECT_GT(GlobalInfo::DamageUpperBoundRatio, GlobalInfo::DamageLowerBoundRatio);
}

TEST(TableStore, KeepsTheGoodRowsOfEveryPiece) {
    SmallPack pack;
    pack.AddTable("A", R"({"Key":7,"Value":1,"Extra":[]},null,{"ID":3})")
        .AddPiece("B", "\xEF\xBB\xBF"
                       R"({"Datas":[{"Key":7,"Value":2},{"Key":2}]})")
        .Open();
    GameDataManager::ReqBootUpDb<GlobalInfo>({"A", " ", "Absent", "B"});
    EXPECT_FALSE(GlobalInfo::GetData(0) || GlobalInfo::HasData(-1) || GlobalInfo::Db().QueryDataLoadState());
    EXPECT_EQ(GlobalInfo::RequireData(7).Value, 1);
    EXPECT_THAT(
        TakeFailures(),
        ElementsAre(
            HasSubstr("[数据NULL]"), HasSubstr("(ID要求大于0)"), HasSubstr("[KeyType: "),
            HasSubstr("[数据文件名称非法]"),
            "[VIB数据严重错误][数据文件加载失败][DataType: GlobalInfo ]][KeyT: std::int32_t ]{PieceName: Absent ]",
            "[VIB数据严重错误][数据Key(ID)重复][ID: 7 ][DataType: GlobalInfo ][KeyT: std::int32_t ][Msg: B ]"));
    EXPECT_EQ(GlobalInfo::GetAllData().at(1)->Key, 2);
    EXPECT_FALSE(GlobalInfo::GetData(3));
    EXPECT_THROW(GlobalInfo::RequireData(3), engine::NullReference);
    EXPECT_EQ(TookFailure("[Key: 3]"), 1);
}

TEST(TableStore, ADamagedPieceLeavesTheTableLoadedAndEmpty) {
    SmallPack pack;
    pack.Add("++/VIB/Garbage", "packed", "not packed at all")
        .AddPiece("Nothing", "")
        .AddPiece("Blank", " \n")
        .AddPiece("Cut", R"({"Datas":[{"Key":1)")
        .AddTable("Mistyped", R"({"Key":1,"Value":"ten"})")
        .AddTable("NoRows", "")
        .Open();
    const std::pair<const char*, const char*> cases[] = {
        {"Garbage", "[数据块空]"},          {"Nothing", "[数据块长度无效]"},
        {"Blank", "[数据文本读取失败]"},    {"Cut", "[Json Info: GlobalInfo # GlobalInfoCollect ]"},
        {"Mistyped", "[Json解析出现异常]"}, {"NoRows", "[数据集空]"}};
    for (const auto& [piece, line] : cases) {
        GameDataManager::ReqBootUpDb<GlobalInfo>({piece}, true);
        EXPECT_THAT(TakeFailures(), Contains(HasSubstr(line))) << piece;
        EXPECT_FALSE(GlobalInfo::HasData(1) || GlobalInfo::GetData(1));
        EXPECT_THAT(TakeFailures(), ElementsAre(HasSubstr("[数据集空]")));
    }
}

TEST(TableStore, ReadsItsPiecesAgainAfterAReset) {
    SmallPack pack;
    pack.AddTable("GlobalInfo", R"({"Key":1})").Open();
    GlobalInfo injected;
    injected.Key = 2;
    GlobalInfo::TryInjectDataToDB({injected});
    EXPECT_EQ(GlobalInfo::GetAllData().size(), 2u);
    GameDataManager::ReqBootUpDb<GlobalInfo>({"GlobalInfo"}, true);
    EXPECT_EQ(TookFailure("重复"), 1);
    GlobalInfo::Db().ResetDb();
    EXPECT_TRUE(GlobalInfo::HasData(1) && !GlobalInfo::HasData(2));
}

struct Word : TableRow<Word, ViSealedHashKeyDataBase<std::string>> {
    static constexpr DbXmlForm XmlForm{"Word", "Token"};
    int Count = 0;
    ROW_FIELDS(Count)
};

TEST(TableStore, ReadsXmlAndTextKeys) {
    SmallPack pack;
    pack.AddPiece("Words", R"(<Root><Word Token="hi" Count="3"/><Other/><Word Key="no"/></Root>)")
        .AddPiece("Cut", "<Root>")
        .Open();
    GameDataManager::ReqBootUpDb<Word>({"Words", "Cut"});
    EXPECT_EQ(Word::RequireData("hi").Count, 3);
    EXPECT_FALSE(Word::HasData("Hi"));
    EXPECT_THAT(TakeFailures(), ElementsAre(HasSubstr("无效][DataType: Word ][KeyT: "), HasSubstr("[KeyType: "),
                                            HasSubstr("[XML解析出现异常]"), testing::_));
}

TEST(FixedPoint, MultipliesInSinglePrecision) {
    EXPECT_EQ(DbConst::MsToSec(1500), 1.5000001f);
    EXPECT_EQ(DbConst::ItF(15000), 1.5f);
    EXPECT_EQ(DbConst::FtI(-0.00015f), -1);
    EXPECT_EQ(DbConst::Wi(300000), -1294967296);
}

TEST(DataBoot, GoesOnWithoutTheConstValueFile) {
    SmallPack pack;
    pack.Open();
    int requests = 0;
    GameDataManager::LoadDbData([&] { ++requests; });
    GameDataManager::LoadDbData([&] { ++requests; });
    EXPECT_EQ(requests, 1);
    EXPECT_THAT(TakeFailures(), ElementsAre("[XML解析出现异常][XML Info: ConstValue ]"));
}

TEST(DataBoot, ReleasesAConstValueFileThatDoesNotUnpack) {
    SmallPack pack;
    pack.Add("++/VIB/ConstValue", "packed", "not packed at all").Open();
    GameDataManager::LoadDbData(nullptr);
    EXPECT_THAT(TakeFailures(), Contains("[XML解析出现异常][XML Info: ConstValue ]"));
    EXPECT_EQ(engine::Catalog::ReferenceCount("++/VIB/ConstValue"), 0);
}

TEST(ConstValues, ReachHoldersMadeBeforeAndAfterUntilTheFirstBadEntry) {
    SmallPack pack;
    pack.AddPiece("ConstValue", R"(<Root>
        <StringData><Name>ServerName</Name><Value>never read</Value></StringData>
        <FloatData><Name>k1</Name><Value>yes</Value></FloatData>
        <Group><Int32Data><Name>TimeZone</Name><Value>9</Value></Int32Data></Group>
        <Int32Data><Name>TimeZone</Name><Value>1</Value></Int32Data>
        <Int32Data><Value>1</Value></Int32Data>
        <Too><Deep><Int32Data><Name>TimeZone</Name><Value>2</Value></Int32Data></Deep></Too>
        <Int32ListData><Name>trends_a</Name><Value>3</Value><Value>1</Value></Int32ListData>
        <BoolData><Name>ClientTryCatch</Name><Value> FALSE </Value></BoolData></Root>)")
        .Open();
    const ViConstValue<int> early("TimeZone", 5);
    GameDataManager::LoadDbData(nullptr);
    EXPECT_THAT(TakeFailures(), ElementsAre("[XML解析出现异常][XML Info: ConstValue ]", HasSubstr("yes")));
    const ConstValue& table = ConstValue::Get();
    EXPECT_EQ(early.Value(), 9);
    EXPECT_EQ(table.VALUE_TimeZone.Value(), 9);
    EXPECT_FALSE(table.VALUE_ClientTryCatch.Value());
    EXPECT_THAT(*table.MonsterDynamicValue_Trends_a.Value(), ElementsAre(3, 1));
    EXPECT_THAT(*table.MonsterDynamicValue_Trends_b.Value(), ElementsAre());
    EXPECT_EQ(table.VALUE_ServerName.Value(), "test1");
}

template <class T>
std::string Reread(const char* text) {
    try {
        T value{};
        ViStringSerialize::Read(text, value);
        std::string printed;
        ViStringSerialize::PrintTo(std::vector{value}, printed);
        return printed;
    } catch (const std::out_of_range&) {
        return "range";
    } catch (const std::invalid_argument&) {
        return "format";
    }
}

TEST(StringSerialize, TellsBadFormatFromBadRange) {
    EXPECT_EQ(Reread<int>(" +42 "), "42,)");
    EXPECT_EQ(Reread<int>(nullptr), "0,)");
    EXPECT_EQ(Reread<int>("-2147483648"), "-2147483648,)");
    EXPECT_EQ(Reread<int>("2147483648"), "range");
    EXPECT_EQ(Reread<uint8_t>("-1"), "range");
    EXPECT_EQ(Reread<uint64_t>("18446744073709551616"), "range");
    for (const char* text : {"", "1.0", "1,000", "0x10", "+-1"})
        EXPECT_EQ(Reread<int>(text), "format") << text;
    EXPECT_EQ(Reread<float>("-1,000.25e1"), "-10002.5,)");
    for (const char* text : {"", ".", "1.2,3", "1e"})
        EXPECT_EQ(Reread<double>(text), "format") << text;
}

} // namespace
