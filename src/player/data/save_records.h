#pragma once

#include <cstdint>

#include "player/data/save_record.h"
#include "system/common/nullable.h"
#include "system/time/time_stamp_data.h"

// The records that hold a player's progress. Their field names, misspellings included, are the keys of the stored
// archive and their widths are its limits: changing either orphans existing saves.

namespace DiroDA {

struct Item : SaveRecord<Item> {
    int ItemId = 0;
    std::int64_t ItemCount = 0;

    void Describe(engine::FieldList& fields);
};

struct EquipmentData : SaveRecord<EquipmentData> {
    int TemplateId = 0;
    std::int16_t Level = 0;
    std::int8_t Rank = 0; // the star grade, not the rank of the equipment's row

    void Describe(engine::FieldList& fields);
};

struct PetData : SaveRecord<PetData> {
    int PetInstanceId = 0; // equals the template id: a player owns one pet of a kind
    int PetTemplateId = 0;
    std::int8_t Rank = 0;
    std::int8_t Star = 0;
    std::int16_t Level = 0;

    void Describe(engine::FieldList& fields);
};

// One team scheme. An id of 0 is an empty dock.
struct PetTeamInfo : SaveRecord<PetTeamInfo> {
    std::int8_t TeamSchemeId = 0;
    std::int8_t TeamSchemeBeSlt = 0; // 1 for the scheme used in combat
    std::int8_t TeamIsLocked = 0;
    int PetInstId_Red = 0;
    int PetInstId_Green = 0;
    int PetInstId_Blue = 0;
    int PetInstId_Yellow = 0;
    int EquipInstId_Red = 0;
    int EquipInstId_Green = 0;
    int EquipInstId_Blue = 0;
    int EquipInstId_Yellow = 0;

    void Describe(engine::FieldList& fields);
};

// The next main stage to play.
struct CombatStageData : SaveRecord<CombatStageData> {
    int StageMainTag = 0;
    int StageSubTag = 0;
    std::int8_t StageDifficultyTag = 0;
    int GoldStageLevel = 0; // the last gold-dungeon level won

    void Describe(engine::FieldList& fields);
};

struct PlayerCombatSkinData : SaveRecord<PlayerCombatSkinData> {
    int SkinId = 0;
    int Level = 0;

    void Describe(engine::FieldList& fields);
};

struct PlayerCurrencyStruct : SaveRecord<PlayerCurrencyStruct> {
    int CurrencyId = 0;
    double CurrencyAmount = 0;
    std::int8_t DisableOutput = 0;

    void Describe(engine::FieldList& fields);
};

struct PlayerGachaRecord : SaveRecord<PlayerGachaRecord> {
    int GachaID = 0;
    int Level = 0;
    int Exp = 0;

    void Describe(engine::FieldList& fields);
};

struct ShopItemBuyCountRecord : SaveRecord<ShopItemBuyCountRecord> {
    int ShoptItem = 0;
    std::int16_t BuyTimes = 0;
    Nullable<TimeStampData> RefreshTimeMark;

    void Describe(engine::FieldList& fields);
    void ReleaseStamps();
};

// The hero's upgrade levels.
struct PlayerBattlePropertyData : SaveRecord<PlayerBattlePropertyData> {
    int HpLevel = 0;
    int HpRegenLevel = 0;
    int AtkLevel = 0;
    int SpdLevel = 0;
    int CritLevel = 0;
    int CritDmgLevel = 0;
    int DmgIncreaseLevel = 0;
    int DmgDecreaseLevel = 0;
    int BlockSpdLevel = 0;

    void Describe(engine::FieldList& fields);
};

struct ExpeditionCultivateData : SaveRecord<ExpeditionCultivateData> {
    int Level = 0;
    std::int16_t GlodEntryLv = 0;
    std::int16_t DiamondEntryLv = 0;
    std::int16_t WeaponEntryLv = 0;
    std::int16_t PetEntryLv = 0;

    void Describe(engine::FieldList& fields);
};

struct ExpeditionMissionData : SaveRecord<ExpeditionMissionData> {
    std::int8_t MissionIsOpen = 0;
    Nullable<TimeStampData> MissionEndTimeStamp;
    std::int8_t DailyTimesRemain = 0;
    Nullable<TimeStampData> RefreshTimeMark; // the end of the day at which the daily count is refilled

    void Describe(engine::FieldList& fields);
    void ReleaseStamps();
};

// The three-day sign-in.
struct NewbieLogin : SaveRecord<NewbieLogin> {
    std::int8_t Day1 = 0;
    std::int8_t Day2 = 0;
    std::int8_t Day3 = 0;
    Nullable<TimeStampData> LastLogin; // when the last reward was taken

    void Describe(engine::FieldList& fields);
    void ReleaseStamps();
};

struct PlayerQuestData : SaveRecord<PlayerQuestData> {
    int Progress = 0;
    int QuestId = 0;

    void Describe(engine::FieldList& fields);
};

} // namespace DiroDA
