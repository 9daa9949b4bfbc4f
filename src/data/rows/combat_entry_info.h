// The record from which the battle creates one combatant, and the enumerations that it shares with the design tables.
// Enemy rows fill it here; the screens that start a battle fill it for the hero and the pets.
#pragma once

#include "data/rows/entity_inst_id_gen.h"
#include "engine/core/records/enum_names.h"

#include <string>
#include <utility>
#include <vector>

namespace DiroDA {

ENGINE_ENUM(Faction, int8_t, Local_Ally, Local_Hostile, Local_God, Unkown, TOTAL = Unkown);

// Where a combatant stands. SL and SR are the team slots on the left and on the right.
ENGINE_ENUM(EntryDockPosTag, int8_t, eBlank, eSL_Red, eSL_Green, eSR_Blue, eSR_Yellow, eEnemy, ePlayer, eImmortalGod,
            eStageGod, MAX);

// All but MaxHP, HPRegen and Atk are in ten-thousandths.
ENGINE_ENUM(EntityPropertyIdx, int32_t, PROPERTY_INDEX_NULL, MaxHP, MaxHPRatio, HPRegen, Atk, AtkRatio, Spd, Crit,
            CritDmg, DmgIncrease, DmgDecrease, DoubleHit, Reflect, Gauge, BlockSpd, PROPERTY_INDEX_MAX);

// CompositeBlockLv1 to 3 are tapped links of that many blocks; AiCmd is a combatant's own attack.
ENGINE_ENUM(ProactiveAtkCmdTag, int8_t, SoloBlock, CompositeBlockLv1, CompositeBlockLv2, CompositeBlockLv3,
            PlayerCombat, AiCmd, Empty, MAX);

using EntityPropertyValue = std::pair<EntityPropertyIdx, int>;
using EntityPropertyValues = std::vector<EntityPropertyValue>;

struct CombatEntryInfo {
    struct AiSkill {
        int Priority = 0;
        std::vector<int> SkillSet;
    };

    int EntryInstId = EntityInstIdGen::GenEntityInstId();
    int EntryBasalTemplate = 0; // skin, pet or enemy id
    int EntryAvatarId = 0;
    std::string EntryName;
    std::string MaterialTag = "body";
    int64_t EntryHp = 0; // below 1: full health
    int EntryLv = 0;
    EntryDockPosTag EntryDockPos = EntryDockPosTag::eBlank;
    Faction EntryCamp = Faction::Local_Ally;
    EntityPropertyValues EntryProperty;
    EntityPropertyValues EntryPropertyScaler;
    EntityPropertyValues EquipProperty;
    std::vector<AiSkill> EntryAiSkill;
    std::vector<std::pair<ProactiveAtkCmdTag, std::vector<int>>> EntryProactiveSkill;
};

} // namespace DiroDA
