/*
 * Brings up the static data once: it sets the password, requests the const-value file, lets the
 * caller register its tables and then reads the const values. The parcel is held throughout and
 * released at the end of InitConstValue.
 */
#include "data/tables/game_data_manager.h"

#include "data/assets/asset_loader.h"
#include "data/constants/const_value_reader.h"
#include "engine/core/guard.h"
#include "engine/core/records/value.h"
#include "engine/device/application.h"
#include "engine/device/settings.h"
#include "framework/kit/packed/packed_data.h"

#include <pugixml.hpp>

namespace DiroDA {

using namespace engine;

namespace {

constexpr const char* ConstValueFailure = "[XML解析出现异常][XML Info: ConstValue ]";

void ReadConstValues(const Bytes& text) {
    const auto report = [](const std::exception&) { Log::Error(ConstValueFailure); };
    // The document lives outside both steps because Load reads nodes that belong to it.
    pugi::xml_document document;
    const auto parse = [&] {
        if (const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size()); !result)
            throw DataError(result.description());
    };
    Guard(parse, report);
    Guard([&] { ViConstValueReader::Load(document.child("Root")); }, report);
}

void InitConstValue(const AssetParcelPtr<BlobStream>& parcel) {
    const auto text = parcel ? parcel->AssetReqResult->UnPackData() : std::nullopt;
    // The file has passed its checksum, so it is the password that is wrong, and for every table.
    if (parcel && !text)
        Application::RequestFatalExit("The setting \"table_password\" is not the one the content pack was built with");
    if (text)
        ReadConstValues(*text);
    else
        Log::Error(ConstValueFailure);
    // Released only after the values have been read, and also when unpacking gave nothing.
    if (parcel) {
        parcel->AssetReqResult->Dispose();
        AssetLoaderWidget::ReqReleaseAsset(parcel);
    }
}

} // namespace

void GameDataManager::InitVibEncryptPassWord() {
    BlobStream::SetDataEncPassWord(Settings::Text("table_password"));
}

void GameDataManager::LoadDbData(const std::function<void()>& dataLoadRequest) {
    static bool s_DataLoaded = false;
    if (s_DataLoaded)
        return;
    // Comes first because the request may load tables at once through ReqBootUpDb, and their
    // pieces need the password to unpack.
    InitVibEncryptPassWord();
    const auto parcel = AssetLoaderWidget::ReqLoadAsset<BlobStream>(GameDbAssetActTag, ConstValueAssetName);
    if (dataLoadRequest)
        dataLoadRequest();
    InitConstValue(parcel);
    // Set last, so a run that ends in an exception is repeated by the next call.
    s_DataLoaded = true;
}

} // namespace DiroDA
