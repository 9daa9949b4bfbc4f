// A pack of a few assets in a temporary folder, for tests that need broken or tiny ones.
#pragma once

#include "data/tables/game_data_manager.h"
#include "engine/assets/pack_index.h"
#include "engine/core/files.h"
#include "engine/core/records/value.h"
#include "engine/device/settings.h"
#include "framework/kit/packed/packed_data.h"
#include "support/game_data.h"

class SmallPack {
public:
    SmallPack& Add(const std::string& key, const char* kind, std::string_view bytes) {
        const std::string file = std::to_string(assets_.Members().size());
        engine::WriteFile(folder_ / file, bytes);
        assets_.Set(key, engine::Value::Map{{"kind", kind}, {"file", file}});
        return *this;
    }

    SmallPack& AddPiece(const std::string& name, std::string_view text) {
        using Convert = DiroDA::ByteArrayConvertKit;
        const auto packed =
            DiroDA::PackedData::Pack(Convert::stringToByteArray(text), engine::Settings::Text("table_password"));
        return Add("++/VIB/" + name, "packed", Convert::byteArrayToString(packed));
    }

    SmallPack& AddTable(const std::string& name, const std::string& rows) {
        return AddPiece(name, R"({"Datas":[)" + rows + "]}");
    }

    // Also registers the game's tables, of which only those that were added can load.
    void Open() {
        engine::WriteFile(folder_ / "catalog.json",
                          engine::PackIndex::Seal(engine::WriteJson(engine::Value::Map{{"assets", assets_}})));
        support::BootAssets(folder_.Path());
        DiroDA::GameDataManager::InitVibEncryptPassWord();
        DiroDA::GameDataLoader::RequestToLoadData();
    }

private:
    support::TempFolder folder_;
    engine::Value assets_ = engine::Value::Map();
};
