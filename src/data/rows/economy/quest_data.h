// The chain of guide quests, and the tables that configure the red dots of the notice centre.
#pragma once

#include "data/tables/table_row.h"
#include "engine/core/records/enum_names.h"

namespace DiroDA {

ENGINE_ENUM(QuestType, int32_t, MainStage = 1, AtkUpgrade, HpUpgrade, PetGacha, EquipGacha, PetEnchant, EquipEnchant,
            ConfigEquip, PeekHelp, UpgradeUfo, GoldDungeon);

struct TempQuest : TableRow<TempQuest> {
    int Name = 0;
    std::string Cmd;
    int Next = 0; // the chain ends where this names no row
    int Type = 0;
    int Param = 0;        // the target to reach
    int RewardAmount = 0; // diamonds
    ROW_FIELDS(Name, Cmd, Next, Type, Param, RewardAmount)

    QuestType EnumType() const { return static_cast<QuestType>(Type); }
};

struct RedDotConfig : TableRow<RedDotConfig> {
    std::vector<int> Conditions;
    ROW_FIELDS(Conditions)
};

struct RedDotConditionConfig : TableRow<RedDotConditionConfig> {
    std::string Note;
    ROW_FIELDS(Note)
};

} // namespace DiroDA
