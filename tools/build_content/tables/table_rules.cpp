/*
 * Checks the numbers and the structure of the tables: ranges, members of enumerations, unbroken
 * ladders of levels, chains that must end, and lists that must match in length. Simple rules are
 * data in Ranges and Choices; the others are methods of Rules, most of them run row by row through
 * EachRow. Rules that concern a table as a whole get an attempt of their own. A broken rule throws
 * through Demand or RefuseField, which ends that check but not the ones after it. No check may
 * therefore assume that an earlier one passed.
 */
#include "build_content/tables/table_checks.h"

#include "battle/formulas/combat_export_calculator.h"
#include "data/rows/character_data.h"
#include "data/rows/economy/drop_group_data.h"
#include "data/rows/economy/quest_data.h"
#include "data/rows/economy/shop_data.h"
#include "data/rows/skill_data.h"
#include "data/rows/stage_data.h"
#include "engine/core/format.h"
#include "engine/core/text.h"

namespace content {

using namespace engine;
using namespace DiroDA;

namespace {

using RowList = std::vector<const Value*>;

// As an upper limit this still refuses values that do not fit into 32 bits, that is, above
// 2147483647.
constexpr int64_t Unbounded = std::numeric_limits<int32_t>::max();
// The integer that stands for 1.0 in fields that hold a scaled fraction. A CritDmg of at least
// Whole thus means that a critical hit never does less than a normal one.
constexpr int64_t Whole = DbConst::FloatToIntMultiFactor;
constexpr int64_t LastProperty = ToUnderlying(EntityPropertyIdx::BlockSpd);
constexpr int64_t PetTags = 7;
constexpr int64_t PetRanks = 3;
constexpr int64_t EquipmentRanks = 5;
// Comes from the enumeration of the game, but the field names that CheckLinks builds from it must
// exist in the tables: a longer link needs further SkillLV and ComboSkillGroup columns.
constexpr int LongestLink = ToUnderlying(ProactiveAtkCmdTag::CompositeBlockLv3);

// Field names are separated by blanks. In a list every item must lie in the range.
struct Range {
    const char* table;
    const char* fields;
    int64_t least;
    int64_t most = Unbounded;
};

// Both limits are included. The lower limit 1 - Whole for PlayerDmgDecreasePropertyData keeps
// Whole plus the value at 1 or more, so the sum never reaches zero.
constexpr Range Ranges[] = {
    {"BuffData", "TargetProperty", 1, LastProperty},
    {"BuffData", "BuffLifeTime", 1},
    {"CharacterAvatarData", "Scale EnterEftTime DeathEftLifeTime", 1},
    {"CharacterData", "Rank", 1, PetRanks},
    {"CharacterData", "Tag", 1, PetTags},
    {"CharacterNumericTemplateData", "CostNum", 0},
    {"CharacterNumericTemplateData", "Hp Atk", 1},
    {"CurrencyData", "Rarity", 1, 7},
    {"DropGroupData", "DropRate MinItemDropAmount", 0},
    {"EnemyData", "MaxHP", 1},
    {"EnemyData", "Atk", 0},
    // A critical hit is multiplied by the value of whoever takes it.
    {"EnemyData", "CritDmg", Whole},
    {"PlayerCritDmgPropertyData", "Value", Whole},
    {"EquipConfig", "Rank", 1, EquipmentRanks},
    {"EquipConfig", "LinkPetTag", 0, PetTags},
    {"EquipPropertyData", "StrengthType1 StrengthType2", 0, LastProperty},
    {"EquipPropertyData", "StrengthType3", 1, LastProperty},
    {"EquipPropertyData", "CostAmount", 0},
    {"GachaData", "CurrencyCost", 1},
    {"GachaPoolData", "WeightGroup", 0},
    {"IdleData", "CostItemId", CurrencyData::IdleEnchantCurrencyID, CurrencyData::IdleEnchantCurrencyID},
    {"IdleData", "UpgradeItem", 1, 4},
    {"PlayerBlockSpdPropertyData", "Value", 1},
    {"PlayerDmgDecreasePropertyData", "Value", 1 - Whole},
    {"PlayerHpPropertyData", "Value", 1},
    // The other pages cannot be opened.
    {"ShopData", "ShopCategory_1", 1, 1},
    {"ShopData", "ShopCategory_2", 1, 2},
    {"ShopData", "Price", 0},
    {"ShopData", "Margin", 0, 100},
    // The table of conditions is never loaded.
    {"SkillDataG", "CastCondition_1 CastCondition_2 CastCondition_3", 0, 0},
    {"SkillDataG", "SkillTime TargetFilter", 1},
    // Beyond these, stage tags and enemy keys collide.
    {"StageData", "StageMainFlag", 1, 9},
    {"StageData", "StageSubFlag", 1, 99},
    {"StageData", "BattleTime StageRank", 1},
    {"UIAvatarData", "RankUpScale PetDetailsScale TeamBuildScale", 1},
};

// The reason is built before the call, even when the rule holds. Whatever a caller formats into it
// must therefore be valid for good rows too.
void Demand(bool holds, const Value& row, std::string_view field, std::string_view reason) {
    if (!holds)
        RefuseField(row, field, reason);
}

void DemandRange(const Value& row, std::string_view field, int64_t least, int64_t most) {
    // An empty list passes. A rule that needs at least one item has to demand that itself, as
    // CheckBuff does.
    for (const Value& value : ValuesOf(row, field))
        if (value.Integer() < least || value.Integer() > most)
            RefuseField(row, field,
                        most == Unbounded ? Format("must be {0} or more", least)
                                          : Format("must be from {0} to {1}", least, most));
}

template <class E>
void DemandMember(const Value& row, std::string_view field) {
    const EnumTable& members = EnumTableOf<E>();
    if (members.Find(Number(row, field)))
        return;
    // The message lists the numbers with their names, so that the right one can be picked without
    // opening the code.
    std::vector<std::string> choices;
    for (const EnumTable::Member& member : members.Members())
        choices.push_back(Format("{0} {1}", member.value, member.name));
    RefuseField(row, field, Format("must be a {0}: {1}", TypeName<E>(), Join(choices, ", ")));
}

// A field that holds a member of an enumeration.
struct Choice {
    const char* table;
    const char* field;
    // A pointer to one instance of DemandMember. It hides the type of the enumeration, so that
    // choices of different enumerations fit into one array.
    void (*check)(const Value& row, std::string_view field);
};

constexpr Choice Choices[] = {
    {"DropGroupData", "DropGroupType", DemandMember<EDropGroupType>},
    {"EnemyData", "MonsterType", DemandMember<MonsterType>},
    {"ShopData", "CostCategory", DemandMember<ShopCostType>},
    {"ShopData", "RefreshRule", DemandMember<ShopRefreshRule>},
    {"SkillEffectData", "EffectEnum", DemandMember<SkillEffectAlgorithm>},
    {"StageData", "StageType", DemandMember<StageType>},
    {"StageData", "MonsterGroupRule", DemandMember<MonsterGroupRuleType>},
    {"TempQuest", "Type", DemandMember<QuestType>},
};

void DemandSameLength(const Value& row, std::string_view field, std::string_view other) {
    // A field without a list counts as one item, so a single number agrees with a list of one.
    Demand(ValuesOf(row, field).size() == ValuesOf(row, other).size(), row, field,
           Format("must be as long as {0}", other));
}

void DemandWeight(const Value& row, std::string_view field) {
    const auto counts = [](const Value& weight) { return weight.Integer() > 0; };
    // Weights that are all 0 leave nothing to pick. An empty list is refused as well, since any_of
    // finds nothing in it.
    Demand(std::ranges::any_of(ValuesOf(row, field), counts), row, field, "needs a weight above 0");
}

template <class E>
bool Is(const Value& row, std::string_view field, E member) {
    return Number(row, field) == ToUnderlying(member);
}

// The rows in the order of `field`, which must count from 1 without gaps.
RowList Ladder(RowList rows, std::string_view field) {
    // After sorting, the row at index i must hold i + 1. Levels 1, 2, 4 fail at the third row,
    // which should be 3, and levels 1, 1, 2 fail at the second, which should be 2. So one
    // comparison finds gaps, repeats and a wrong start. No rows at all pass, and callers that need
    // some check that themselves.
    std::ranges::stable_sort(rows, {}, [field](const Value* row) { return Number(*row, field); });
    for (size_t i = 0; i < rows.size(); ++i)
        Demand(std::cmp_equal(Number(*rows[i], field), i + 1), *rows[i], field,
               Format("should be {0}, counting from 1 without gaps", i + 1));
    return rows;
}

void DemandOnlyLastIsNegative(const RowList& ladder, std::string_view field) {
    // Compares two truths: the value is negative, and the row is the last. They must agree, so
    // both a ladder that ends early and one that never ends are refused. With an empty ladder the
    // loop does not run and back() is not called.
    for (const Value* row : ladder)
        Demand((Number(*row, field) < 0) == (row == ladder.back()), *row, field,
               "must be negative at the last level, and only there");
}

class Rules {
public:
    Rules(Build& build, const TableSet& tables) : build_(build), tables_(tables) {}

    void CheckAll();

private:
    // The column names by which CheckLevels reads pets and equipment alike.
    struct LevelTable {
        const char* name;
        // The column that holds the value by which a level row belongs to its owner.
        const char* owner;
        const char* level;
        const char* star;
        // The column that holds the Key of the next level's row, or a negative number at the last
        // level.
        const char* next;
    };

    void EachRow(const std::string& table, void (Rules::*check)(const Value&)) {
        CheckRows(build_, tables_, table, [&](const Value& row) { (this->*check)(row); });
    }
    // For keys that must exist. Where a reference may be empty, the checks use Find and test for
    // null.
    const Value& Row(const std::string& table, int64_t key) const { return tables_.RowsOf(table).at(key); }
    RowList RowsWhere(const std::string& table, std::string_view field, int64_t value) const;

    void CheckLevels(const LevelTable& table, const Value& owner, std::string_view ownerField);
    void CheckShards(const std::string& table, const Value& row, std::string_view field, CurrencyType type);
    void CheckLinks(const Value& row, std::string_view groupField);
    void CheckCasts(const Value& skill, int link);
    void CheckPet(const Value& row);
    void CheckEquipment(const Value& row);
    void CheckHeroTable(const std::string& table);
    void CheckDropGroup(const Value& row);
    void CheckStage(const Value& row);
    void CheckStageOrder();
    void CheckOffer(const Value& row);
    void CheckBanner(const Value& row);
    void CheckExpeditionLevel(const Value& row);
    void CheckQuest(const Value& row);
    void CheckSkillEffect(const Value& row);
    void CheckBuff(const Value& row);
    void CheckSpread();

    Build& build_;
    const TableSet& tables_;
};

RowList Rules::RowsWhere(const std::string& table, std::string_view field, int64_t value) const {
    RowList rows;
    // Walks the whole table at each call and keeps its order, which CheckStageOrder depends on.
    // The pointers lead into the table set, which must outlive the list.
    for (const auto& [key, row] : tables_.RowsOf(table))
        if (Number(row, field) == value)
            rows.push_back(&row);
    return rows;
}

void Rules::CheckLevels(const LevelTable& table, const Value& owner, std::string_view ownerField) {
    const RowList ladder = Ladder(RowsWhere(table.name, table.owner, Number(owner, ownerField)), table.level);
    // This must come before the loop below, which takes the row of each level by index and would
    // run past the end of a shorter ladder.
    Demand(std::ssize(ladder) == CharacterData::MaxLv, owner, ownerField,
           Format("needs levels 1 to {0} in {1}", CharacterData::MaxLv, table.name));
    DemandOnlyLastIsNegative(ladder, table.next);
    int star = 1;
    for (int level = 1; level <= CharacterData::MaxLv; ++level) {
        const Value& row = *ladder[level - 1];
        // The star rises with the first level above the cap of the current star. If the cap of
        // star 1 were 10, level 10 would still need star 1 and level 11 star 2. It rises by at
        // most one for each level.
        if (level > GlobalInfo::MaxLvOfStar(star))
            ++star;
        Demand(Number(row, table.star) == star, row, table.star,
               Format("must be {0}, to agree with the level cap", star));
        // The ladder counts from 0, so ladder[level] is the row of level + 1. The last level is
        // left out, since its field has to be negative.
        if (level < CharacterData::MaxLv)
            Demand(Number(row, table.next) == Number(*ladder[level], "Key"), row, table.next,
                   "must name the next level's row");
    }
}

void Rules::CheckShards(const std::string& table, const Value& row, std::string_view field, CurrencyType type) {
    // Expects the currency row to exist, so the field must name a row of CurrencyData.
    Demand(Is(Row("CurrencyData", Number(row, field)), "CurrencyType", type), row, field,
           Format("must be a currency of the type {0}", type));
    // The search also finds the row itself, so a count of 1 means that no other row uses this
    // currency.
    Demand(RowsWhere(table, field, Number(row, field)).size() == 1, row, field, "is shared with another row");
}

// `groupField` names the skill group of each length of link, with {0} for the length.
void Rules::CheckLinks(const Value& row, std::string_view groupField) {
    for (int link = 1; link <= LongestLink; ++link) {
        // With "SkillLV{0}" and a link of 2 this reads the field SkillLV2. A link without a group
        // is skipped, because the combo groups of equipment are optional.
        const Value* group = tables_.RowsOf("SkillGroupData").Find(Number(row, Format(groupField, link)));
        if (!group)
            continue;
        // The row is converted to the game's own type, so that the game's code decides which
        // skills belong to the group.
        for (const int skillId : FromValue<SkillGroupData>(*group).GetGroupedId())
            if (const Value* skill = tables_.RowsOf("SkillDataG").Find(skillId))
                CheckCasts(*skill, link);
    }
}

// A link that casts itself, or a longer link that casts it back, would go on for ever.
void Rules::CheckCasts(const Value& skill, int link) {
    for (const char* slot : {"SkillEffect_1", "SkillEffect_2", "SkillEffect_3", "SkillEffect_4", "SkillEffect_5"}) {
        const Value* effect = tables_.RowsOf("SkillEffectData").Find(Number(skill, slot));
        // The length must fall with each cast: a link of 3 may cast 2, and that may cast 1, where
        // the chain ends. Since CheckSkillEffect demands at least 1, a link of 1 can cast nothing.
        if (effect && Is(*effect, "EffectEnum", SkillEffectAlgorithm::CastCmd))
            Demand(Number(*effect, "Param_1") < link, *effect, "Param_1",
                   Format("must cast a shorter link than the link of {0} that it is part of", link));
    }
}

void Rules::CheckPet(const Value& row) {
    const LevelTable levels{"CharacterNumericTemplateData", "Avatar", "Level", "Star", "NextLevelIndex"};
    CheckShards("CharacterData", row, "LinkedCurrency", CurrencyType::Pet);
    // The levels hang on the PropertyTemplate and not on the pet's Key, so the search compares it
    // with the Avatar column.
    CheckLevels(levels, row, "PropertyTemplate");
    for (const Value* level : RowsWhere(levels.name, levels.owner, Number(row, "PropertyTemplate"))) {
        CheckLinks(*level, "SkillLV{0}");
        // The pet's screen shows the group of a one-block link.
        const Value& group = Row("SkillGroupData", Number(*level, "SkillLV1"));
        // The references let Note and SkillEffect be empty, as other skill groups may have no
        // text. A group that a pet uses for SkillLV1 must have both.
        DemandRange(group, "Note", 1, Unbounded);
        DemandRange(group, "SkillEffect", 1, Unbounded);
        Demand(!group.At("SkillIcon").Text().empty(), group, "SkillIcon", "is shown on the pet's screen");
    }
}

void Rules::CheckEquipment(const Value& row) {
    const LevelTable levels{"EquipPropertyData", "EquipProperties", "Lv", "BreakLevel", "NextLevel"};
    CheckShards("EquipConfig", row, "BreakItemType", CurrencyType::Equip);
    CheckLevels(levels, row, "Key");
    // The combo groups stand in the equipment's own row, so they are checked once, whereas a pet
    // names its groups anew at each level.
    CheckLinks(row, "ComboSkillGroup{0}");
    for (const Value* level : RowsWhere(levels.name, levels.owner, Number(row, "Key")))
        Demand(!Is(*level, "StrengthType3", EntityPropertyIdx::Gauge), *level, "StrengthType3", "has no name to show");
}

void Rules::CheckHeroTable(const std::string& table) {
    RowList rows;
    for (const auto& [key, row] : tables_.RowsOf(table)) {
        // The reference is checked here because these tables are found by their names in CheckAll
        // and are not listed among the references.
        Demand(tables_.RowsOf("CurrencyData").contains(Number(row, "CurrencyID")), row, "CurrencyID",
               "is not in CurrencyData");
        rows.push_back(&row);
    }
    // In these tables the Key itself is the level, so the keys must count from 1 and the last row
    // must end the upgrades.
    DemandOnlyLastIsNegative(Ladder(rows, "Key"), "UpgradeRequirement");
}

void Rules::CheckDropGroup(const Value& row) {
    DemandSameLength(row, "MinItemDropAmount", "DropItemID");
    DemandSameLength(row, "MaxItemDropAmount", "DropItemID");
    // For this type the rates must pair with the items one to one, and at least one must be above
    // 0. Other types are not held to this.
    if (Is(row, "DropGroupType", EDropGroupType::MutexDrop)) {
        DemandSameLength(row, "DropRate", "DropItemID");
        DemandWeight(row, "DropRate");
    }
    const auto least = ValuesOf(row, "MinItemDropAmount");
    const auto most = ValuesOf(row, "MaxItemDropAmount");
    // Both lists have been found as long as DropItemID, which is what makes most[i] valid. Without
    // those demands a shorter list of maximums would be read beyond its end.
    for (size_t i = 0; i < least.size(); ++i)
        Demand(most[i].Integer() >= least[i].Integer(), row, "MaxItemDropAmount", "is below the minimum");
}

void Rules::CheckStage(const Value& row) {
    const auto stage = FromValue<StageData>(row);
    const bool relative = Is(row, "MonsterGroupRule", MonsterGroupRuleType::Relative);
    Demand(!stage.MonsterGroup.empty(), row, "MonsterGroup", "needs a wave");
    // A relative number is added to the stage's own base, so 3 means the enemy EnemyKeyBase() + 3.
    // It must stay within 1 to 99, or it could reach into the enemies of another stage.
    DemandRange(row, "MonsterGroup", 1, relative ? 99 : Unbounded);
    for (const int monster : stage.MonsterGroup) {
        // Added in 64 bits, so that the sum cannot overflow an int before it is looked up.
        const int64_t enemy = int64_t{monster} + (relative ? stage.EnemyKeyBase() : 0);
        Demand(tables_.RowsOf("EnemyData").contains(enemy), row, "MonsterGroup",
               Format("names {0}, which is not in EnemyData", enemy));
    }
    if (stage.EnumType() == StageType::Gold) {
        const auto drops = ValuesOf(Row("DropGroupData", stage.DropGroupID), "DropItemID");
        // Only the first item is compared: a gold stage may drop other things as well, after the
        // gold.
        Demand(!drops.empty() && drops[0].Integer() == CurrencyData::GoldID, row, "DropGroupID",
               "must drop gold first");
    }
}

void Rules::CheckStageOrder() {
    const RowList mainStages = RowsWhere("StageData", "StageType", ToUnderlying(StageType::Normal));
    const RowList goldStages = RowsWhere("StageData", "StageType", ToUnderlying(StageType::Gold));
    // Ladder does two things here: it demands that the gold stages count from 1 by StageSubFlag,
    // and it returns them, so that their absence can be noticed.
    if (mainStages.empty() || Ladder(goldStages, "StageSubFlag").empty())
        throw DataError("StageData needs main stages and gold stages");
    // Relies on the first main stage in the order of the table being the one where play begins.
    for (const char* field : {"StageRank", "StageMainFlag", "StageSubFlag"})
        Demand(Number(*mainStages[0], field) == 1, *mainStages[0], field, "must be 1, where a new player starts");
    for (size_t i = 1; i < mainStages.size(); ++i) {
        // Each tag must be greater than the one before it, so a repeated stage is refused like a
        // misplaced one.
        const bool later = FromValue<StageData>(*mainStages[i]).Tag() > FromValue<StageData>(*mainStages[i - 1]).Tag();
        Demand(later, *mainStages[i], "StageSubFlag", "is repeated or out of play order");
    }
}

void Rules::CheckOffer(const Value& row) {
    // A limit of 0 is accepted only for an offer without a limit, where it has no say.
    Demand(Is(row, "RefreshRule", ShopRefreshRule::NoLimit) || Number(row, "Limit") > 0, row, "Limit",
           "would be sold out from the start");
    // The references let this field be empty, since not every offer costs a currency; for a
    // virtual cost it is required.
    Demand(!Is(row, "CostCategory", ShopCostType::Virtual) || Number(row, "CurrencyID") > 0, row, "CurrencyID",
           "is needed for the price");
    // The search finds the offer itself, which is told apart by its address. ShopCategory_2 alone
    // decides the page, because the ranges hold ShopCategory_1 at 1.
    for (const Value* other : RowsWhere("ShopData", "Order", Number(row, "Order")))
        Demand(other == &row || Number(*other, "ShopCategory_2") != Number(row, "ShopCategory_2"), row, "Order",
               "is used twice on its page");
}

void Rules::CheckBanner(const Value& row) {
    constexpr int64_t EquipmentBanner = 9030002;
    // The count caps the weights of a level: five for equipment and three for the other banners.
    const int64_t rarities = Number(row, "Key") == EquipmentBanner ? EquipmentRanks : PetRanks;
    Demand(Number(row, "Pool") == Number(row, "Key"), row, "Pool", "must equal the key");
    const RowList levels = Ladder(RowsWhere("GachaPoolData", "PoolTag", Number(row, "Pool")), "Level");
    Demand(!levels.empty(), row, "Pool", "has no levels in GachaPoolData");
    DemandOnlyLastIsNegative(levels, "ExpRequire");
    for (const Value* level : levels) {
        DemandSameLength(*level, "WeightGroup", "DropGroup");
        DemandWeight(*level, "WeightGroup");
        // Fewer weights than rarities are accepted, but not more, as a further weight would stand
        // for a rarity that does not exist.
        Demand(std::ssize(ValuesOf(*level, "WeightGroup")) <= rarities, *level, "WeightGroup",
               "has more weights than there are rarities");
    }
}

void Rules::CheckExpeditionLevel(const Value& row) {
    constexpr size_t Entries = 4;
    const int64_t level = Number(row, "LevelGroup");
    // The entries must be numbered 1 to 4 within their group, which Ladder checks before the size
    // is compared.
    Demand(Ladder(RowsWhere("IdleData", "LevelGroup", level), "UpgradeItem").size() == Entries, row, "LevelGroup",
           "needs a row for each of the four entries");
    // Asked of each row, this makes the groups unbroken: group 3 needs 2, and 2 needs 1. A group
    // of 0 would need -1, so the lowest group is refused unless it is 1.
    Demand(level == 1 || !RowsWhere("IdleData", "LevelGroup", level - 1).empty(), row, "LevelGroup",
           "must count from 1 without gaps");
}

void Rules::CheckQuest(const Value& row) {
    const TableSet::Rows& quests = tables_.RowsOf("TempQuest");
    size_t steps = 0;
    // Follows Next until it names no quest. A chain without a circle has at most as many steps as
    // there are quests. With three quests that lead 1, 2, 3, 2, the fourth step exceeds the count
    // and is refused.
    for (const Value* next = &row; next; next = quests.Find(Number(*next, "Next")))
        Demand(++steps <= quests.size(), row, "Next", "leads round in a circle");
    Demand(!Is(row, "Type", QuestType::PeekHelp) || Number(row, "Param") == 0, row, "Param",
           "must be 0, since nothing counts towards it");
    const auto beyond = [&row](const Value* stage) {
        // Stage 3-20 counts as 320. The comparison is strict, so if that is the last main stage, a
        // Param of 319 passes and 320 does not. With sub flags of at most 99, the numbers of two
        // main flags cannot overlap.
        return Number(*stage, "StageMainFlag") * 100 + Number(*stage, "StageSubFlag") > Number(row, "Param");
    };
    if (Is(row, "Type", QuestType::MainStage))
        Demand(std::ranges::any_of(RowsWhere("StageData", "StageType", ToUnderlying(StageType::Normal)), beyond), row,
               "Param", "must lie before the last main stage");
}

void Rules::CheckSkillEffect(const Value& row) {
    // What a parameter means depends on the effect, so its limits apply to the matching effect
    // alone and cannot stand in Ranges.
    if (Is(row, "EffectEnum", SkillEffectAlgorithm::GenBlock))
        DemandRange(row, "Param_2", 0, ToUnderlying(EntryDockPosTag::eSR_Yellow));
    if (Is(row, "EffectEnum", SkillEffectAlgorithm::CastCmd))
        DemandRange(row, "Param_1", 1, LongestLink);
    if (!Is(row, "EffectEnum", SkillEffectAlgorithm::Buff))
        return;
    // A 0 leaves the slot empty; any other number must name a buff.
    for (const char* field : {"Param_1", "Param_2", "Param_3", "Param_4", "Param_5"})
        Demand(Number(row, field) == 0 || tables_.RowsOf("BuffData").contains(Number(row, field)), row, field,
               "is not in BuffData");
}

void Rules::CheckBuff(const Value& row) {
    // Needed apart from the ranges, which accept an empty list. Two empty lists would also agree
    // in length below.
    Demand(!ValuesOf(row, "TargetProperty").empty(), row, "TargetProperty", "needs a property");
    DemandSameLength(row, "PropertyValue", "TargetProperty");
}

// With a spread of 0 every hit would do nothing.
void Rules::CheckSpread() {
    const Value& lower = Row("GlobalInfo", GlobalInfo::DamageLowerBoundRatioID);
    DemandRange(lower, "Value", 1, Unbounded);
    // The lower bound is the least allowed value of the upper one, so the two may be equal but not
    // crossed.
    DemandRange(Row("GlobalInfo", GlobalInfo::DamageUpperBoundRatioID), "Value", Number(lower, "Value"), Unbounded);
}

void Rules::CheckAll() {
    for (const Range& range : Ranges)
        for (const std::string& field : Split(range.fields, ' '))
            CheckRows(build_, tables_, range.table,
                      [&](const Value& row) { DemandRange(row, field, range.least, range.most); });
    for (const Choice& choice : Choices)
        CheckRows(build_, tables_, choice.table, [&](const Value& row) { choice.check(row, choice.field); });
    // The hero's tables are found by their names, as PlayerHpPropertyData is, so a new one is
    // checked without a change here.
    for (const std::string& table : tables_.PieceNames())
        if (table.starts_with("Player") && table.ends_with("PropertyData"))
            build_.Attempt([&] { CheckHeroTable(table); });
    EachRow("CharacterData", &Rules::CheckPet);
    EachRow("EquipConfig", &Rules::CheckEquipment);
    EachRow("DropGroupData", &Rules::CheckDropGroup);
    EachRow("StageData", &Rules::CheckStage);
    EachRow("ShopData", &Rules::CheckOffer);
    EachRow("GachaData", &Rules::CheckBanner);
    EachRow("IdleData", &Rules::CheckExpeditionLevel);
    EachRow("TempQuest", &Rules::CheckQuest);
    EachRow("SkillEffectData", &Rules::CheckSkillEffect);
    EachRow("BuffData", &Rules::CheckBuff);
    // These two look at several rows together and not at one at a time, so they do not go through
    // EachRow and need their own attempts.
    build_.Attempt([this] { CheckStageOrder(); });
    build_.Attempt([this] { CheckSpread(); });
}

} // namespace

void CheckTableRules(Build& build, const TableSet& tables) {
    Rules(build, tables).CheckAll();
}

} // namespace content
