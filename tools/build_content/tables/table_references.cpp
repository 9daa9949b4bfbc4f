/*
 * Checks that what a table row names exists: rows of other tables, texts, sprites and templates.
 * The checks are mostly data: References and AssetReferences list the fields to follow, and Fixed
 * lists the ids that the game's code expects. Both entry points split the field lists and run
 * CheckRows once for each field, which applies the check row by row. A check refuses by throwing
 * through RefuseField, and Build::Attempt turns that into a noted refusal, so one bad field does
 * not hide the next. The helpers at the end also serve the checks of the table rules.
 */
#include "build_content/tables/table_checks.h"

#include "build_content/source/loop_round.h"
#include "data/assets/asset_category.h"
#include "data/rows/character_data.h"
#include "data/rows/economy/drop_group_data.h"
#include "data/rows/equip_data.h"
#include "data/rows/stage_data.h"
#include "engine/core/format.h"
#include "engine/core/text.h"
#include "engine/render/images/sprite.h"
#include "player/login/gen_new_player_property_kit.h"
#include "services/guide/day_sign_services.h"
#include "services/guide/first_charge_services.h"

namespace content {

using namespace engine;
using namespace DiroDA;

namespace {

enum Need { Required, Optional }; // an optional field may hold 0, -1 or no text

// Stands in Reference::target for the texts, which CheckReference looks up with HasText instead of
// among the rows of a table.
constexpr const char* AnyText = "the texts";

// Field names are separated by blanks.
struct Reference {
    const char* table;
    const char* fields;
    const char* target;
    Need need = Required;
};

// A new field that holds an id of another table needs an entry here, or a wrong id in it goes
// unnoticed by these checks. Fields with the same table, target and need can share one entry.
constexpr Reference References[] = {
    {"CharacterData", "AvatarID", "CharacterAvatarData"},
    {"CharacterData", "Key", "UIAvatarData"},
    {"CharacterData", "LinkedCurrency", "CurrencyData"},
    {"CharacterData", "CharacterName", AnyText},
    {"CharacterNumericTemplateData", "AttackSkill NormalSkill SkillLV1 SkillLV2 SkillLV3", "SkillGroupData"},
    {"CharacterNumericTemplateData", "CostItem", "CurrencyData", Optional},
    {"DropGroupData", "DropItemID", "CurrencyData"},
    {"EnemyData", "Avatar", "CharacterAvatarData"},
    {"EnemyData", "SkillGroup", "SkillGroupData", Optional},
    {"EquipConfig", "BreakItemType", "CurrencyData"},
    {"EquipConfig", "EquipName EquipDetails", AnyText},
    {"EquipConfig", "NormalAttackSkillGroup ComboSkillGroup1 ComboSkillGroup2 ComboSkillGroup3", "SkillGroupData",
     Optional},
    {"EquipPropertyData", "EquipProperties", "EquipConfig"},
    {"EquipPropertyData", "CostId", "CurrencyData"},
    {"GachaData", "TicketID CurrencyID", "CurrencyData"},
    {"GachaPoolData", "PoolTag", "GachaData"},
    {"GachaPoolData", "DropGroup", "DropGroupData"},
    {"ShopData", "Name DetailInfo", AnyText},
    {"ShopData", "ShowedItemID", "CurrencyData"},
    {"ShopData", "CurrencyID", "CurrencyData", Optional},
    {"ShopData", "DropGroupID", "DropGroupData"},
    {"SkillDataG", "SkillEffect_1 SkillEffect_2 SkillEffect_3 SkillEffect_4 SkillEffect_5", "SkillEffectData",
     Optional},
    {"SkillGroupData", "Skill_1 Skill_2 Skill_3 Skill_4 Skill_5", "SkillDataG", Optional},
    {"SkillGroupData", "Note SkillEffect", AnyText, Optional},
    {"Skindata", "AvatarId", "CharacterAvatarData"},
    {"Skindata", "SkillGroup", "SkillGroupData"},
    {"StageData", "DropGroupID", "DropGroupData"},
    {"TempQuest", "Name", AnyText},
};

// Ids that the game's code knows: `count` of them from `first` on.
struct FixedRows {
    const char* table;
    int first;
    int count = 1;
};

// The count runs upwards from the first id: {TableSet::InterfaceTexts, 10000074, 4} demands the
// rows 10000074 to 10000077. Raise the count when the code starts to use the next id of a run.
constexpr FixedRows Fixed[] = {
    {"CurrencyData", CurrencyData::GoldID, 4},
    {"CurrencyData", CurrencyData::DiamondID, 3},
    {"CurrencyData", CurrencyData::GoldDungeonTicketID},
    {"CurrencyData", CurrencyData::RandomPetID, 2},
    {"GlobalInfo", GlobalInfo::CritFixedValueID, 12},
    {"GlobalInfo", CharacterData::Rank1Cost, 5},
    {"GlobalInfo", EquipConfig::Rank1Cost, 5},
    {"DropGroupData", DropGroupData::RPetPool, 3},
    {"DropGroupData", DropGroupData::NEquipPool, 5},
    {"StageData", StageData::StaticStageId},
    {"GachaData", 9030001, 3},
    // What a new player starts with.
    {"Skindata", GenNewPlayerPropertyKit::HeroId},
    {"UIAvatarData", GenNewPlayerPropertyKit::HeroId},
    {"TempQuest", 1},
    // Captions, property names, rarities, tags and tips.
    {TableSet::InterfaceTexts, 10000015},
    {TableSet::InterfaceTexts, 10000066},
    {TableSet::InterfaceTexts, 10000074, 4},
    {TableSet::InterfaceTexts, 10000081},
    {TableSet::InterfaceTexts, 10000083},
    {TableSet::InterfaceTexts, 10000085},
    {TableSet::InterfaceTexts, 10000091, 2},
    {TableSet::InterfaceTexts, 10000132},
    {TableSet::InterfaceTexts, 10000137},
    {TableSet::InterfaceTexts, 10000143},
    {TableSet::InterfaceTexts, 10000152},
    {TableSet::InterfaceTexts, 10000157, 6},
    {TableSet::InterfaceTexts, 10000164, 3},
    {TableSet::InterfaceTexts, 10000199, 2},
    {TableSet::InterfaceTexts, 10000202, 7},
    {TableSet::InterfaceTexts, 10000215, 2},
    {TableSet::InterfaceTexts, 10000252, 6},
};

// With the starting pets and the rewards that the code lists.
std::vector<FixedRows> AllFixedRows() {
    std::vector<FixedRows> rows(std::begin(Fixed), std::end(Fixed));
    // These ids are read from the lists in the game's own code, so a pet or reward added there is
    // demanded here without an entry in Fixed.
    for (const int pet : GenNewPlayerPropertyKit::DefaultPet)
        rows.push_back({"CharacterData", pet});
    for (const auto& [currencyId, amount] : DaySignOperationService::Rewards)
        rows.push_back({"CurrencyData", currencyId});
    for (const auto& [currencyId, amount] : FirstChargeOperationService::Rewards)
        rows.push_back({"CurrencyData", currencyId});
    return rows;
}

struct AssetReference {
    const char* table;
    const char* fields;
    Need need;
    // The template may be in any of these; none stands for a sprite.
    std::vector<AssetCategoryTag> categories;
};

// Built by a function because the lists of categories are vectors, which a constexpr array like
// References could not hold.
std::vector<AssetReference> AssetReferences() {
    using enum AssetCategoryTag;
    return {
        {"CurrencyData", "CurrencyIcon", Required},
        {"ItemData", "ItemIcon", Required},
        {"CharacterData", "IconPet", Required},
        {"EquipConfig", "EquipIcon", Required},
        {"SkillGroupData", "SkillIcon", Optional},
        {"StageData", "BackGround", Required, {ACT_SceneBg}},
        {"CharacterAvatarData", "SkeletalTemplate", Required, {ACT_EntityAvatar}},
        {"CharacterAvatarData", "EnterEft DeathEft", Optional, {ACT_StdEft}},
        {"UIAvatarData", "SkeletalTemplate", Required, {ACT_EntityAvatar}},
        {"BuffData", "ShowEftName", Optional, {ACT_StdEft}},
        {"SkillDataG", "Script", Required, {ACT_SkillLogic}},
        {"SkillDataG",
         "SkillSpEffect1 SkillSpEffect2 SkillSpEffect3 SkillSpEffect4 SkillSpEffect5",
         Optional,
         {ACT_StdEft, ACT_AtkEft}},
    };
}

void CheckReference(const TableSet& tables, const Reference& reference, const Value& row, const std::string& field) {
    // A list is checked item by item, and an empty list names nothing and passes.
    for (const Value& item : ValuesOf(row, field)) {
        const int64_t id = item.Integer();
        const bool found = reference.target == std::string_view(AnyText) ? tables.HasText(id)
                                                                         : tables.RowsOf(reference.target).contains(id);
        // An optional field lets 0 and negative ids pass as "none", but a positive id must exist
        // even there. For example, an optional 0 passes and an optional 77 without a row is
        // refused, while a required field refuses both unless such a row exists.
        if (!found && (reference.need == Required || id > 0))
            RefuseField(row, field, Format("names {0}, which is not in {1}", id, reference.target));
    }
}

void CheckAsset(const Build& build, const AssetReference& reference, const Value& row, const std::string& field) {
    const std::string& name = row.At(field).Text();
    // Only an optional field may be empty. An empty name in a required field goes on to the
    // lookups below like any other name.
    if (name.empty() && reference.need == Optional)
        return;
    const auto holds = [&](AssetCategoryTag category) {
        return build.HasAsset(AssetSignatureAuxKit::TryObtainAssetSignature(category, name));
    };
    std::string atlas;
    std::string sprite;
    if (!reference.categories.empty()) {
        // One matching category is enough: a SkillSpEffect1 may be found under ACT_StdEft or under
        // ACT_AtkEft.
        if (std::ranges::none_of(reference.categories, holds))
            RefuseField(row, field, "names no template");
    } else if (!FindSprite(name) || !SpriteAtlasAux::FetchAtlasTagAndSpriteName(name, atlas, sprite)) {
        // Reached when either test fails: the sprite must be found, and its name must also split
        // into an atlas and a sprite.
        RefuseField(row, field, "names no sprite");
    }
}

} // namespace

void RefuseField(const Value& row, std::string_view field, std::string_view reason) {
    // The reason continues a sentence that starts with the field and the row, as in "Rank of row 7
    // must be 1 or more", so callers write it without a subject. The row's own Key is read for the
    // message.
    row.At(field).Fail(Format("{0} of row {1} {2}", field, row.At("Key"), reason));
}

void CheckRows(Build& build, const TableSet& tables, const std::string& table,
               const std::function<void(const Value&)>& check) {
    // The attempt encloses the whole loop. The first row that throws ends the check of this table,
    // and the caller's next check still runs.
    build.Attempt([&] {
        for (const auto& [key, row] : tables.RowsOf(table))
            InRound(tables.RoundOf(table, key), [&check, &row = row] { check(row); });
    });
}

std::span<const Value> ValuesOf(const Value& row, std::string_view field) {
    const Value& value = row.At(field);
    // The span owns nothing: it points into the row, even for a single value, so the row must
    // outlive it. An empty list gives an empty span, which loops over the items accept without
    // complaint.
    return value.IsList() ? std::span(value.Items()) : std::span(&value, 1);
}

void CheckTableReferences(Build& build, const TableSet& tables) {
    // Each missing thing gets an attempt of its own here, unlike in CheckRows, so that one build
    // lists the missing rows together.
    const auto refuse = [&build](const std::string& reason) { build.Attempt([&] { throw DataError(reason); }); };
    for (const std::string& table : tables.PieceNames())
        if (tables.RowsOf(table).empty())
            refuse(Format("the table {0} needs at least one row", table));
    for (const FixedRows& fixed : AllFixedRows()) {
        for (int id = fixed.first; id < fixed.first + fixed.count; ++id)
            if (!tables.RowsOf(fixed.table).contains(id))
                refuse(Format("the game needs row {0} of {1}", id, fixed.table));
    }
    // One call of CheckRows for each field, so a reference with five fields can give up to five
    // messages, one for each.
    for (const Reference& reference : References)
        for (const std::string& field : Split(reference.fields, ' '))
            CheckRows(build, tables, reference.table,
                      [&](const Value& row) { CheckReference(tables, reference, row, field); });
}

// This looks names up among the assets of the build, which is why it stands apart from the checks
// that need nothing but the tables.
void CheckTableAssets(Build& build, const TableSet& tables) {
    for (const AssetReference& reference : AssetReferences())
        for (const std::string& field : Split(reference.fields, ' '))
            CheckRows(build, tables, reference.table,
                      [&](const Value& row) { CheckAsset(build, reference, row, field); });
}

} // namespace content
