/*
 * Builds a pack folder out of links to the built pack, then adds the test's templates as files and
 * lists them in a rewritten index. The YAML is expanded with the game's pieces first, so the files
 * hold finished nodes.
 */
#include "support/extended_pack.h"

#include "build_content/source/pieces.h"
#include "build_content/source/yaml.h"
#include "engine/assets/catalog.h"
#include "engine/assets/pack_index.h"
#include "engine/core/files.h"

namespace support {

using namespace engine;
namespace fs = std::filesystem;

void WriteExtendedPack(const TempFolder& pack, const std::string& addressPrefix, const std::string& yaml) {
    for (const auto& entry : fs::directory_iterator(PackFolder()))
        fs::create_symlink(entry.path(), pack / entry.path().filename());
    content::Pieces pieces;
    pieces.DefineFolder(SourceFolder() / "content/pieces");
    pieces.DefineFolder(SourceFolder() / "content/widgets");
    pieces.DefineTableNames(SourceFolder() / "content/tables");

    // Read through the link, so the new index starts with the game's own entries.
    Value index = ParseJson(PackIndex::Unseal(ReadFile(pack / Catalog::IndexFile)));
    Value templates = pieces.Expand(content::ParseYaml(yaml, "fixture"));
    for (auto& [name, root] : templates.Members()) {
        root.Set("name", name);
        WriteFile(pack / name, WriteJson(root));
        index.Find("assets")->Set(addressPrefix + name, Value::Map{{"kind", "template"}, {"file", name}});
    }
    // The link must go before the write, which would otherwise follow it and change the index of
    // the built pack.
    fs::remove(pack / Catalog::IndexFile);
    WriteFile(pack / Catalog::IndexFile, PackIndex::Seal(WriteJson(index)));
}

} // namespace support
