/*
 * Brings up the static data in two layers: first settings, component types, the catalog and the
 * asset pools, then the tables with their indexes. Tests that need only assets can stop after the
 * first layer.
 */
#include "support/game_data.h"

#include "app/component_registry.h"
#include "app/dormant/dormant_registry.h"
#include "data/assets/asset_loader.h"
#include "data/pools/go_inst_pool_widget.h"
#include "data/rows/character_data.h"
#include "data/rows/economy/drop_group_data.h"
#include "data/rows/economy/idle_data.h"
#include "data/rows/economy/shop_data.h"
#include "data/rows/equip_data.h"
#include "data/rows/hero_data.h"
#include "data/rows/stage_data.h"
#include "data/tables/game_data_manager.h"
#include "engine/device/settings.h"

namespace support {

using namespace DiroDA;

void BootAssets(const std::filesystem::path& pack) {
    // The settings come from the source tree even when another pack is passed in.
    engine::Settings::Load(SourceFolder() / "config" / "settings.json");
    RegisterComponents();
    RegisterDormantComponents();
    engine::Catalog::Open(pack);
    AssetLoaderWidget::BootUp();
    EngineGoInstPoolWidget::BootUp();
}

void BootGameData(const std::filesystem::path& pack) {
    BootAssets(pack);
    GameDataManager::LoadDbData(GameDataLoader::RequestToLoadData);
    // These run in the order listed, after LoadDbData, because they build on the tables it
    // registers.
    for (const auto init :
         {StageData::Init, GlobalInfo::Init, PlayerData::Init, EquipPropertyData::Init, ShopData::Init,
          DropGroupData::Init, CharacterNumericTemplateData::Init, GachaPoolData::Init, IdleData::Init})
        init();
}

} // namespace support
