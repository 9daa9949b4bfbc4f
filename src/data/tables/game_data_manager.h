// Start-up of the static data: sets the table password, registers every table (each loads at its first lookup) and
// reads the const-value file.
#pragma once

#include "data/assets/asset_category.h"
#include "data/tables/db_table.h"

namespace DiroDA {

class GameDataManager {
public:
    static constexpr AssetCategoryTag GameDbAssetActTag = AssetCategoryTag::ACT_VIB;
    static constexpr const char* ConstValueAssetName = "ConstValue";

    static void InitVibEncryptPassWord();
    // Runs once per process. The request registers the tables.
    static void LoadDbData(const std::function<void()>& dataLoadRequest);

    // Key type and text form come from the row type.
    template <class DataT>
    static void ReqBootUpDb(std::vector<std::string> dataAssetNames, bool loadDbNow = false) {
        DataT::Db().BootDb(std::move(dataAssetNames), loadDbNow);
    }
};

class GameDataLoader {
public:
    // The tables that the game ships, each in one piece named after its row type.
    static std::vector<DbTable*> BootList();
    static void RequestToLoadData();
};

class GameDbDataAuxKit {
public:
    // The start-up step in which rows made by code would join the tables. There are none.
    static void TryInjectGameDataToDb() {}
};

} // namespace DiroDA
