/*
 * Checks how the YAML sources of the game's tables are read and which mistakes in them are
 * refused. Short sources go through Tables, which names them rows.yaml and a.yaml so that messages
 * can be checked for their place. The later tests read the game's own sources through
 * RefusalsAfter, which replaces pieces of text on the way and runs one check on the result. They
 * depend on the wording of those sources: a text that is not found is not replaced, and the
 * mistake is then never made.
 */
#include "build_content/source/yaml.h"
#include "build_content/tables/table_checks.h"
#include "engine/core/files.h"
#include "engine/core/text.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

using namespace content;
using engine::Value;
using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;

namespace {

TableSet Tables(const std::string& tables, const std::string& texts = "") {
    // The second text file always holds text 5, so a 5 in the first one makes a duplicate across
    // files.
    return TableSet({ParseYaml(tables, "rows.yaml")}, {ParseYaml(texts, "a.yaml"), ParseYaml("5: Five", "b.yaml")});
}

TEST(TableSources, LoopsAndFormulasAreWrittenOut) {
    // Fox has rank 1 and gives one row, Owl has rank 2 and gives two, three in all. The last has
    // pet_index 2 and level 2: its key is 2 * 10 + 2 = 22, and its power is 1.5 ^ 2 = 2.25,
    // rounded to 2. The name written in the row becomes a number, under which the text is found in
    // RowTexts.
    const TableSet tables = Tables(R"(
define:
  strong: =where(pets, 'rank', 2).id
  pets: [{id: 7, rank: 1, name: Fox}, {id: 8, rank: 2, name: Owl}]
CharacterData:
  - each: {pet: =pets, level: =1..pet.rank}
    Key: =pet_index * 10 + level
    rows:
      - let: {power: =round(1.5 ^ level)}
        Rank: =power
        Tag: =strong
        IconPet: Portraits[{pet.name}]
        CharacterName: {text: "{pet.name}"}
)");
    EXPECT_EQ(tables.RowsOf("CharacterData").size(), 3u);
    EXPECT_THAT(tables.PieceJson("CharacterData"),
                HasSubstr(R"({"Key":22,"Rank":2,"Tag":[8],"CharacterName":20000002,"IconPet":"Portraits[Owl]"})"));
    EXPECT_EQ(tables.RowsOf(TableSet::RowTexts).at(20000002).At("DialogueContent").Text(), "Owl");
}

TEST(TableSources, MistakesNameFileLineAndValue) {
    // The default in get would hide the misspelt member 'of', so a member that no table reads is
    // refused. This goes by the list it belongs to: in the case after it, n is read from c, yet
    // the n of b still counts as unread. Where a loop produces the same key twice, the message
    // names the item behind each.
    const std::tuple<const char*, const char*, const char*, const char*> cases[] = {
        {"GlobalInfo:\n- Key: 4\n- Key: =2 + 2", "", "rows.yaml:3",
         "duplicate key in GlobalInfo, first used at rows.yaml:2: 4"},
        {"GlobalInfo:\n- Key: 4\n  Value: ten", "", "rows.yaml:3", "ten"},
        {"GlobalInfo:\n- Key: 4\n  Value: =5 / 2", "", "rows.yaml:3", "2.5"},
        {"GlobalInfo:\n- Key: 4\n  Valeu: 1", "", "rows.yaml:3", "unknown field 'Valeu'"},
        {"GlobalInfo:\n- Key: =nobody", "", "rows.yaml:2", "unknown name 'nobody'"},
        {"GlobalInfo:\n- Value: 1", "", "rows.yaml:2", "needs a Key"},
        {"define: {a: =b, b: =a}\nGlobalInfo: [{Key: =a}]", "", "rows.yaml:1", "defined by itself"},
        {"Global: []", "", "rows.yaml:1", "unknown table 'Global'"},
        {"define:\n  a:\n  - {id: 1, off: 5}\n  - {id: 2, of: 7}\nGlobalInfo:\n- each: {x: =a}\n  Key: =x.id\n  Value: "
         "=get(x, 'off', 0)",
         "", "rows.yaml:4", "no table reads the member 'of' of a: 7"},
        {"define:\n  a: {x: [{id: 1}]}\n  b: {x: [{id: 2, n: 3}]}\n  c: [{n: 1}]\nGlobalInfo:\n- Key: =a.x[1].id + "
         "b.x[1].id + c[1].n",
         "", "rows.yaml:3", "the member 'n' of b"},
        {"define:\n  a:\n  - {id: 1}\n  - {id: 1}\nGlobalInfo:\n- each: {x: =a}\n  Key: =x.id + 1", "", "rows.yaml:7",
         "(x at rows.yaml:3): 2 (x at rows.yaml:4)"},
        {"", "5: Again", "b.yaml:1", "first used at a.yaml:1"},
        {"", "five: Five", "a.yaml:1", "not a number"},
    };
    for (const auto& [tables, texts, place, reason] : cases) {
        const auto read = [source = tables, words = texts] { Tables(source, words); };
        EXPECT_THAT(read, testing::ThrowsMessage<engine::DataError>(AllOf(HasSubstr(place), HasSubstr(reason))));
    }
}

using Edits = std::vector<std::pair<const char*, const char*>>;

// The refusals of one check for the game's own tables, after replacing texts in their sources.
std::vector<std::string> RefusalsAfter(const Edits& edits, void (*check)(Build&, const TableSet&)) {
    const support::TempFolder pack;
    Build build(support::SourceFolder() / "content", pack.Path());
    const auto read = [&](const char* folder) {
        std::vector<Value> documents;
        for (const auto& file : build.Sources(folder, ".yaml")) {
            // The edits are made on the text in memory and leave the sources on disk as they are.
            // Each applies to every file, in the order given, so a later one also sees what an
            // earlier one put in.
            std::string text = engine::ReadFile(file);
            for (const auto& [from, to] : edits)
                text = engine::ReplaceAll(text, from, to);
            documents.push_back(ParseYaml(text, file.filename().string()));
        }
        return documents;
    };
    check(build, TableSet(read("tables"), read("texts")));
    return build.Refusals();
}

TEST(TableSources, TextsFollowTheTables) {
    // A text can use what the tables define: waves has two entries, so count gives 2.
    const TableSet tables = Tables("define: {waves: [3, 4]}", "1: Stage {count(waves)} is the last");
    EXPECT_EQ(tables.RowsOf(TableSet::InterfaceTexts).at(1).At("DialogueContent").Text(), "Stage 2 is the last");
}

TEST(TableChecks, RefuseMoreFoesThanAChapterCanShow) {
    std::string crowd = "foes: [";
    for (int i = 0; i < 100; ++i)
        crowd += "=foes.bat, ";
    // This mistake is thrown as an error, not collected among the refusals, so the call is wrapped
    // for the matcher.
    EXPECT_THAT(
        [&] { RefusalsAfter({{"foes: [", crowd.c_str()}}, CheckTableRules); },
        testing::ThrowsMessage<engine::DataError>(testing::ContainsRegex("stages.yaml:[0-9]+: only [0-9]+ of these")));
}

TEST(TableChecks, RefuseBrokenReferences) {
    // Adding 0 * offer.shows leaves the value at 77 but still reads the member, which would
    // otherwise be refused as one that no table reads. The other edits rename a key that is
    // referred to, remove the only row of Talents, and point a shard to a row that does not exist.
    // Exactly four refusals must come of it.
    const auto refusals = RefusalsAfter({{"ShowedItemID: =offer.shows", "ShowedItemID: =77 + 0 * offer.shows"},
                                         {"10000254:", "10000999:"},
                                         {"Talents: [{Key: 1}]", ""},
                                         {"shard: 900500018", "shard: 900500099"}},
                                        CheckTableReferences);
    EXPECT_THAT(refusals,
                testing::UnorderedElementsAre(
                    testing::ContainsRegex(
                        "shop.yaml:[0-9]+: ShowedItemID .* 77, which is not in CurrencyData.*offer at shop.yaml"),
                    HasSubstr("needs row 900500018"), HasSubstr("needs row 10000254"),
                    HasSubstr("Talents needs at least one row")));
}

TEST(TableChecks, RefuseALinkThatCastsItself) {
    EXPECT_THAT(
        RefusalsAfter({{"Param_1: =gift.value", "Param_1: =if(gift.kind == 'cast', 3, gift.value)"}}, CheckTableRules),
        testing::ElementsAre(testing::ContainsRegex("skills.yaml:[0-9]+: Param_1 .* shorter link")));
}

TEST(TableChecks, RefuseBrokenRules) {
    // Where an edit ends in #, the old value becomes a YAML comment and the new one takes its
    // place. The space before Star keeps the edit from matching the end of a longer name. The last
    // two edits change values that rows are computed from, and show up as Margin and EffectEnum.
    const Edits edits = {
        {"CritDmg: ", "CritDmg: 9999 #"},
        {" Star: ", " Star: 1 #"},
        {"NextLevel: ", "NextLevel: =key + 1 #"},
        {"DropRate: ", "DropRate: [0, 0, 0, 0, 0, 0, 0] #"},
        {"MonsterGroup: =1..", "MonsterGroup: =1..1 + "},
        {"Pool: =pet_pool", "Pool: =skin_pool"},
        {"Limit: ", "Limit: =0 * offer.limit #"},
        {"Next: ", "Next: 1 #"},
        {"UpgradeItem: ", "UpgradeItem: 1 #"},
        {"UpgradeRequirement: ", "UpgradeRequirement: 5 #"},
        {" Hp: =", " Hp: =-1 * "},
        {" Atk: =", " Atk: =-1 * "},
        {"discount: 20", "discount: 120"},
        {"cure: 2,", "cure: -1,"},
    };
    // All the mistakes are made in one reading, so the check has to go on after a broken rule to
    // report the rest.
    const auto refusals = RefusalsAfter(edits, CheckTableRules);
    // The colon before the field and the words after it pin down the whole name: a refusal of
    // NextLevel does not pass for one of Next.
    for (const char* field : {"CritDmg", "Star", "NextLevel", "DropRate", "MonsterGroup", "Pool", "Limit", "Next",
                              "UpgradeItem", "UpgradeRequirement", "Hp", "Atk", "Margin"})
        EXPECT_THAT(refusals, Contains(HasSubstr(std::string(": ") + field + " of row")));
    EXPECT_THAT(refusals, Contains(testing::ContainsRegex(
                              "EffectEnum of row [0-9]+ must be a SkillEffectAlgorithm: 1 Damage, 2 Cure, ")));
}

} // namespace
