/*
 * Builds the table set from the source documents, packs each of its pieces and the const-value
 * file into the build, and later checks the rows. WriteTables must run first, because CheckTables
 * works on the set left in `build.tables` and does nothing without it.
 */
#include "build_content/tables/tables.h"

#include "build_content/source/yaml.h"
#include "build_content/tables/table_checks.h"
#include "data/constants/const_value_reader.h"
#include "data/tables/game_data_manager.h"
#include "engine/core/files.h"
#include "engine/device/settings.h"
#include "framework/kit/packed/packed_data.h"

namespace content {

using namespace engine;
using namespace DiroDA;

namespace {

std::vector<Value> ReadDocuments(const Build& build, const char* folder) {
    std::vector<Value> documents;
    for (const auto& file : build.Sources(folder, ".yaml"))
        documents.push_back(ReadYaml(file));
    return documents;
}

void WritePiece(Build& build, const std::string& name, const std::string& text) {
    const std::string file = "tables/" + name + ".bin";
    const std::string& password = Settings::Text("table_password");
    // The password is part of the cache key because the packed bytes depend on it as well as on
    // the text; with the text alone, a changed password could bring back a piece packed with the
    // old one.
    build.Write(file, build.Cached(file, password + text, [&] {
        const Bytes payload = ByteArrayConvertKit::stringToByteArray(text);
        return ByteArrayConvertKit::byteArrayToString(PackedData::Pack(payload, password));
    }));
    build.AddAsset(AssetSignatureAuxKit::TryObtainAssetSignature(GameDataManager::GameDbAssetActTag, name),
                   BlobStream::Kind, file);
}

} // namespace

void WriteTables(Build& build) {
    // Without table sources `build.tables` is left unset, and neither texts nor const values are
    // written.
    if (build.Sources("tables", ".yaml").empty())
        return;
    // The whole set is expanded before the first piece is written, so a refusal thrown by the
    // constructor leaves no table pieces from this run.
    build.tables = std::make_shared<TableSet>(ReadDocuments(build, "tables"), ReadDocuments(build, "texts"));
    for (const std::string& name : build.tables->PieceNames())
        WritePiece(build, name, build.tables->PieceJson(name));

    const auto constValues = build.SourceFolder() / "tables" / "const_values.xml";
    // The file is parsed here, but what gets packed is its raw text, not the parsed values.
    ViConstValueReader::Load(constValues.string());
    WritePiece(build, GameDataManager::ConstValueAssetName, ReadFile(constValues));
}

void CheckTables(Build& build) {
    if (!build.tables)
        return;
    // Comparing with the earlier count keeps refusals from previous steps from blocking the rules:
    // 3 before and 3 after runs them, 3 before and 4 after skips them.
    const size_t refusedBefore = build.Refusals().size();
    CheckTableReferences(build, *build.tables);
    // The rules follow references, so they wait until those are sound.
    if (build.Refusals().size() == refusedBefore)
        CheckTableRules(build, *build.tables);
    CheckTableAssets(build, *build.tables);
}

} // namespace content
