// The hero's tables: one for each attribute that can be raised, his skins, and the level and talent tables that no
// feature uses yet.
#pragma once

#include "data/tables/table_row.h"

namespace DiroDA {

// One level of an attribute. The key is the level plus 1.
struct PlayerPropertyRow : ViSealedHashKeyDataBase<int> {
    int Lv = 0;
    int Value = 0;
    int CurrencyID = 0;
    int UpgradeRequirement = 0; // the price of the next level; negative at the last
    ROW_FIELDS(Lv, Value, CurrencyID, UpgradeRequirement)
};

struct PlayerHpPropertyData : TableRow<PlayerHpPropertyData, PlayerPropertyRow> {};
struct PlayerHpRegenPropertyData : TableRow<PlayerHpRegenPropertyData, PlayerPropertyRow> {};
struct PlayerAtkPropertyData : TableRow<PlayerAtkPropertyData, PlayerPropertyRow> {};
struct PlayerCritPropertyData : TableRow<PlayerCritPropertyData, PlayerPropertyRow> {};
struct PlayerCritDmgPropertyData : TableRow<PlayerCritDmgPropertyData, PlayerPropertyRow> {};
struct PlayerDmgIncreasePropertyData : TableRow<PlayerDmgIncreasePropertyData, PlayerPropertyRow> {};
struct PlayerDmgDecreasePropertyData : TableRow<PlayerDmgDecreasePropertyData, PlayerPropertyRow> {};
struct PlayerSpdPropertyData : TableRow<PlayerSpdPropertyData, PlayerPropertyRow> {};
struct PlayerBlockSpdPropertyData : TableRow<PlayerBlockSpdPropertyData, PlayerPropertyRow> {};

// Only the avatar and the skill group reach the battle.
struct Skindata : TableRow<Skindata> {
    int AvatarId = 0;
    int Rank = 0;
    std::string IconSkin;
    int Accession = 0;
    std::string Note;
    int Atk = 0;
    int Atk_percentage = 0;
    int CritDmg = 0;
    int CritDmg_percentage = 0;
    int Crt = 0;
    int Crt_percentage = 0;
    int Spd = 0;
    int ComboNum = 0;
    int ComboRate_percentage = 0;
    int TrueDmg = 0;
    int SkillGroup = 0;
    ROW_FIELDS(AvatarId, Rank, IconSkin, Accession, Note, Atk, Atk_percentage, CritDmg, CritDmg_percentage, Crt,
               Crt_percentage, Spd, ComboNum, ComboRate_percentage, TrueDmg, SkillGroup)
};

struct PlayerData : TableRow<PlayerData> {
    int LV = 0;
    int Atk = 0;
    int CritDmg = 0;
    int Spd = 0;
    int Crit = 0;
    int ConstCrit = 0;
    int ComboNum = 0;
    int ComboRate = 0;
    int TrueDmg = 0;
    int ExpNeed = 0;
    ROW_FIELDS(LV, Atk, CritDmg, Spd, Crit, ConstCrit, ComboNum, ComboRate, TrueDmg, ExpNeed)

    static void Init();
    static const PlayerData* GetLevelData(int level);
};

struct Talents : TableRow<Talents> {
    int Name = 0;
    std::string Talenticon;
    int Unlocklv = 0;
    int Unlockid = 0; // the talent before this one; 0 for the first
    int Special = 0;
    std::vector<int> Item;
    std::vector<int> Itemamount;
    int Note = 0;
    int StrengthType = 0;
    int StrengthValue = 0;
    int SkillGroup = 0;
    ROW_FIELDS(Name, Talenticon, Unlocklv, Unlockid, Special, Item, Itemamount, Note, StrengthType, StrengthValue,
               SkillGroup)
};

} // namespace DiroDA
