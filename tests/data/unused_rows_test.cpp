#include "data/constants/const_value_holder.h"
#include "data/constants/string_serialize.h"
#include "data/dormant/attribute_growth_data.h"
#include "data/dormant/sand_table_buff_data.h"
#include "data/rows/additional_properties_data.h"
#include "data/rows/entity_inst_id_gen.h"
#include "data/rows/special_config.h"
#include "small_pack.h"

#include <gmock/gmock.h>

// Compiles the members that the game does not use.
template struct DiroDA::ViSealedHashKeyDataBase<int>;
template struct DiroDA::TableRow<DiroDA::AttributeBonus>;
template struct DiroDA::TableRow<DiroDA::CharacterGrownTemplateData>;
template struct DiroDA::TableRow<DiroDA::SandTableBuffData>;
template struct DiroDA::TableRow<DiroDA::SandTablePropertyTemplateData>;
template class DiroDA::ViConstValue<int>;
template class DiroDA::ViConstValueList<int>;
template struct DiroDA::ValueCompare<int>;

using namespace DiroDA;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

TEST(UnusedRows, AdditionalPropertiesAreGroupedInLoadOrder) {
    SmallPack pack;
    pack.AddTable("AdditionalPropertiesData", R"({"Key":9,"Group":1},{"Key":2,"Group":5},{"Key":3,"Group":1})").Open();
    using Row = AdditionalPropertiesData;
    EXPECT_THAT(Row::GetEntryGroup(1), testing::Pointee(ElementsAre(&Row::RequireData(9), &Row::RequireData(3))));
    EXPECT_FALSE(Row::GetEntryGroup(2));
}

TEST(UnusedRows, ASpecialConfigIsTheLastOfItsKeysAndAMissNamesTheKeyThatFailed) {
    SmallPack pack;
    pack.AddTable("SpecialConfig", R"({"Key":1,"Pet":7,"Rank":2,"Star":3},
                                      {"Key":2,"Pet":7,"Rank":2,"Star":3,"SyntheticsRank":[4,5]})")
        .Open();
    EXPECT_THAT(engine::Require(SpecialConfig::GetData2(7, 2, 3)).SyntheticsRank, ElementsAre(4, 5));
    EXPECT_FALSE(SpecialConfig::GetData2(8, 2, 3) || SpecialConfig::GetData2(7, 3, 3) ||
                 SpecialConfig::GetData2(7, 2, 2));
    EXPECT_THAT(support::TakeFailures(),
                ElementsAre(HasSubstr("[CharacterId Key NOT Existed][CharacterId: 8 ][Rank: 2 ][Star: 3 ]"),
                            HasSubstr("[Rank Key NOT"), HasSubstr("[Star Key NOT")));
}

TEST(StringSerialize, PrintsAListWithoutItsOpeningBracket) {
    std::string text = "(";
    ViStringSerialize::PrintTo(std::vector{3, -14}, text);
    EXPECT_EQ(text, "(3,-14,)");
}

} // namespace
