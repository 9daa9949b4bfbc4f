/*
 * Gathers the stores of the listed row types and registers each with its piece name. Registration
 * reads no data, which keeps start-up short; a table's first lookup does the loading.
 */
#include "data/rows/additional_properties_data.h"
#include "data/rows/character_data.h"
#include "data/rows/economy/drop_group_data.h"
#include "data/rows/economy/idle_data.h"
#include "data/rows/economy/quest_data.h"
#include "data/rows/economy/shop_data.h"
#include "data/rows/equip_data.h"
#include "data/rows/global_task_data.h"
#include "data/rows/hero_data.h"
#include "data/rows/skill_data.h"
#include "data/rows/special_config.h"
#include "data/rows/stage_data.h"
#include "data/tables/game_data_manager.h"

namespace DiroDA {
namespace {

template <class... DataT>
std::vector<DbTable*> TablesOf() {
    // Db() creates a store on its first call. The stores are function statics, so these pointers
    // stay valid while the program runs.
    return {&DataT::Db()...};
}

} // namespace

// A row type left out here has no piece names unless it is registered elsewhere, so its first
// lookup logs an empty piece list.
std::vector<DbTable*> GameDataLoader::BootList() {
    return TablesOf<AdditionalPropertiesData, BuffData, CharacterAvatarData, CharacterData,
                    CharacterNumericTemplateData, CurrencyData, DropGroupData, EnemyData, EquipConfig,
                    EquipPropertyData, GachaData, GachaPoolData, GlobalInfo, GlobalTaskData, IdleData,
                    PlayerAtkPropertyData, PlayerBlockSpdPropertyData, PlayerCritDmgPropertyData,
                    PlayerCritPropertyData, PlayerDmgDecreasePropertyData, PlayerDmgIncreasePropertyData,
                    PlayerHpPropertyData, PlayerHpRegenPropertyData, PlayerSpdPropertyData, ItemData, PlayerData,
                    RedDotConditionConfig, RedDotConfig, ShopData, SkillDataG, SkillEffectData, SkillGroupData,
                    Skindata, SpecialConfig, StageData, Talents, TempQuest, UIAvatarData>();
}

void GameDataLoader::RequestToLoadData() {
    for (DbTable* table : BootList())
        table->BootDb({table->RowName()}, false);
}

} // namespace DiroDA
