/*
 * Binds the fields of each save record to their text keys by handing key and member reference to a
 * field list. A record's `Describe` names its fields in the order of their declaration. The
 * records with time stamps also supply `ReleaseStamps`, which `SaveRecord::Dispose` reaches
 * through a cast to the concrete record type. A field added to a record but not to its `Describe`
 * is never handed to the field list.
 */
#include "player/data/save_records.h"

#include "engine/core/records/fields.h"

namespace DiroDA {

void Item::Describe(engine::FieldList& fields) {
    fields("ItemId", ItemId);
    // The count is 64 bits wide, so it can pass 2,147,483,647, the limit of the `int` used for the
    // id.
    fields("ItemCount", ItemCount);
}

void EquipmentData::Describe(engine::FieldList& fields) {
    fields("TemplateId", TemplateId);
    fields("Level", Level);
    fields("Rank", Rank);
}

void PetData::Describe(engine::FieldList& fields) {
    fields("PetInstanceId", PetInstanceId);
    fields("PetTemplateId", PetTemplateId);
    // Rank and Star are 8-bit and end at 127, while Level is 16-bit and ends at 32,767; check new
    // game limits against these widths.
    fields("Rank", Rank);
    fields("Star", Star);
    fields("Level", Level);
}

void PetTeamInfo::Describe(engine::FieldList& fields) {
    fields("TeamSchemeId", TeamSchemeId);
    fields("TeamSchemeBeSlt", TeamSchemeBeSlt);
    fields("TeamIsLocked", TeamIsLocked);
    // The eight ids that follow share one type, so a key paired with the wrong colour or with a
    // pet instead of an equipment id would compile unnoticed.
    fields("PetInstId_Red", PetInstId_Red);
    fields("PetInstId_Green", PetInstId_Green);
    fields("PetInstId_Blue", PetInstId_Blue);
    fields("PetInstId_Yellow", PetInstId_Yellow);
    fields("EquipInstId_Red", EquipInstId_Red);
    fields("EquipInstId_Green", EquipInstId_Green);
    fields("EquipInstId_Blue", EquipInstId_Blue);
    fields("EquipInstId_Yellow", EquipInstId_Yellow);
}

void CombatStageData::Describe(engine::FieldList& fields) {
    fields("StageMainTag", StageMainTag);
    fields("StageSubTag", StageSubTag);
    // This tag is 8-bit, unlike the other three fields, which are `int`.
    fields("StageDifficultyTag", StageDifficultyTag);
    fields("GoldStageLevel", GoldStageLevel);
}

void PlayerCombatSkinData::Describe(engine::FieldList& fields) {
    fields("SkinId", SkinId);
    fields("Level", Level);
}

void PlayerCurrencyStruct::Describe(engine::FieldList& fields) {
    fields("CurrencyId", CurrencyId);
    // A double holds whole amounts exactly up to 2^53; above that, adding 1 can leave the amount
    // unchanged.
    fields("CurrencyAmount", CurrencyAmount);
    fields("DisableOutput", DisableOutput);
}

void PlayerGachaRecord::Describe(engine::FieldList& fields) {
    fields("GachaID", GachaID);
    fields("Level", Level);
    fields("Exp", Exp);
}

void ShopItemBuyCountRecord::Describe(engine::FieldList& fields) {
    fields("ShoptItem", ShoptItem);
    // Stored in 16 bits, so a count above 32,767 does not fit.
    fields("BuyTimes", BuyTimes);
    fields("RefreshTimeMark", RefreshTimeMark);
}

// Hides the empty version in `SaveRecord`. The function is not virtual: it is chosen because
// `Dispose` casts to the record type first, so name and empty parameter list must stay the same.
// The item id and the count are left as they are.
void ShopItemBuyCountRecord::ReleaseStamps() {
    RefreshTimeMark.reset();
}

void PlayerBattlePropertyData::Describe(engine::FieldList& fields) {
    fields("HpLevel", HpLevel);
    fields("HpRegenLevel", HpRegenLevel);
    fields("AtkLevel", AtkLevel);
    fields("SpdLevel", SpdLevel);
    // `CritLevel` and `CritDmgLevel` are both `int` with similar names; each key must stay with
    // its own member.
    fields("CritLevel", CritLevel);
    fields("CritDmgLevel", CritDmgLevel);
    fields("DmgIncreaseLevel", DmgIncreaseLevel);
    fields("DmgDecreaseLevel", DmgDecreaseLevel);
    fields("BlockSpdLevel", BlockSpdLevel);
}

void ExpeditionCultivateData::Describe(engine::FieldList& fields) {
    // The overall level is an `int`, but the four entry levels below are 16-bit.
    fields("Level", Level);
    fields("GlodEntryLv", GlodEntryLv);
    fields("DiamondEntryLv", DiamondEntryLv);
    fields("WeaponEntryLv", WeaponEntryLv);
    fields("PetEntryLv", PetEntryLv);
}

void ExpeditionMissionData::Describe(engine::FieldList& fields) {
    fields("MissionIsOpen", MissionIsOpen);
    fields("MissionEndTimeStamp", MissionEndTimeStamp);
    fields("DailyTimesRemain", DailyTimesRemain);
    fields("RefreshTimeMark", RefreshTimeMark);
}

// Both stamps are released; the open flag and the remaining daily count keep their values. A
// further stamp field would need its own reset here.
void ExpeditionMissionData::ReleaseStamps() {
    MissionEndTimeStamp.reset();
    RefreshTimeMark.reset();
}

void NewbieLogin::Describe(engine::FieldList& fields) {
    fields("Day1", Day1);
    fields("Day2", Day2);
    fields("Day3", Day3);
    fields("LastLogin", LastLogin);
}

// Only the time of the last reward is dropped; the three day marks stay.
void NewbieLogin::ReleaseStamps() {
    LastLogin.reset();
}

void PlayerQuestData::Describe(engine::FieldList& fields) {
    fields("Progress", Progress);
    fields("QuestId", QuestId);
}

} // namespace DiroDA
