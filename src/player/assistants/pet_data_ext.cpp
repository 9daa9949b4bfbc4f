/*
 * Makes new pets and works out a pet's health, attack and speed. A stat joins the pet's numeric
 * row for its level with the hero's value for the matching battle level, and health and attack add
 * the equipment bonus of the dock. The hero's levels are read from the live player data at the
 * time of the call, so that data must exist and a result may change while the pet does not.
 */
#include "player/assistants/pet_data_ext.h"

#include "data/rows/character_data.h"
#include "data/rows/equip_data.h"
#include "data/rows/hero_data.h"
#include "player/assistants/player_equip_op_assistant.h"
#include "player/data/local_player_property_data_widget.h"

namespace DiroDA {
namespace {

// Matched against the strength types in the equipment rows, so a change here must go with those
// rows.
constexpr int HpStrength = 1;
constexpr int AtkStrength = 4;
// Scales the pet's table value: 12000 becomes a factor of 1.2 on the hero's value.
constexpr float PetStatUnit = 0.0001f;

// The member pointer picks the level, and the row read is one above it: level 0 reads row 1.
template <class RowT>
auto HeroValue(int PlayerBattlePropertyData::* level) {
    const PlayerBattlePropertyData& levels = *LocalPlayerPropertyDataWidget::RequireProperty().BattleProperty.Value;
    return RowT::RequireData(engine::WrappingAdd(levels.*level, 1)).Value;
}

// Goes from the pet's template to its character row, then with that row's PropertyTemplate and the
// pet's level to the numbers.
const CharacterNumericTemplateData& NumericRow(const PetDataExt& pet) {
    return Require(CharacterNumericTemplateData::GetData2(Require(pet.ConfigData()).PropertyTemplate, pet.Level));
}

// The third strength pair does not count here.
int EquipmentBonus(EntryDockPosTag dock, int strengthType) {
    const auto equipment = PlayerEquipOpAssistant::QueryCombatTeamEquipment(dock);
    if (!equipment)
        return 0;
    const EquipPropertyData& row = Require(equipment->PropertyConfig());
    // Both pairs may match and then add up: two pairs of the wanted type with 30 and 20 give 50.
    const int first = row.StrengthType1 == strengthType ? row.StrengthValue1 : 0;
    const int second = row.StrengthType2 == strengthType ? row.StrengthValue2 : 0;
    return engine::WrappingAdd(first, second);
}

// In single precision and in this order; the last digit depends on both.
int PetStat(float petValue, float heroValue, int bonus) {
    // For 12000, 500 and a bonus of 30 the product rounds to 600 and the result is 630. The bonus
    // is added unscaled and in 64 bits, so the sum cannot overflow before it is clamped to int.
    return SaturatingCast<int>(std::int64_t{RoundToInt(petValue * PetStatUnit * heroValue)} + bonus);
}

} // namespace

// The template's identifier also serves as the instance's, so two pets of one template cannot be
// told apart by it.
PetData NewPet(int petTemplateId) {
    PetData pet;
    pet.PetInstanceId = petTemplateId;
    pet.PetTemplateId = petTemplateId;
    pet.Rank = static_cast<std::int8_t>(CharacterData::RequireData(petTemplateId).Rank);
    pet.Star = 1;
    pet.Level = 1;
    return pet;
}

const CharacterData* PetDataExt::ConfigData() const {
    return CharacterData::GetData(PetTemplateId);
}

std::string PetDataExt::GetSpriteDesc() const {
    // An identifier of zero or less gives an empty text quietly; a positive one without a row is
    // logged as an error.
    if (PetTemplateId <= 0)
        return {};
    if (const CharacterData* row = ConfigData())
        return row->IconPet;
    Log::Error("[PetDataExt GetSpriteDesc Exception][CharacterData NOT EXIST][Template: {0} ]", PetTemplateId);
    return {};
}

std::int64_t PetDataExt::QueryHp(EntryDockPosTag tag) const {
    return PetStat(NumericRow(*this).Hp, HeroValue<PlayerHpPropertyData>(&PlayerBattlePropertyData::HpLevel),
                   EquipmentBonus(tag, HpStrength));
}

std::int64_t PetDataExt::QueryAtk(EntryDockPosTag tag) const {
    return PetStat(NumericRow(*this).Atk, HeroValue<PlayerAtkPropertyData>(&PlayerBattlePropertyData::AtkLevel),
                   EquipmentBonus(tag, AtkStrength));
}

// Equipment adds nothing to speed, so the dock is ignored and the bonus is 0.
std::int64_t PetDataExt::QuerySpd(EntryDockPosTag /*tag*/) const {
    return PetStat(NumericRow(*this).Spd, HeroValue<PlayerSpdPropertyData>(&PlayerBattlePropertyData::SpdLevel), 0);
}

} // namespace DiroDA
