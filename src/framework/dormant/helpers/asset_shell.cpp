/*
 * Reads a small JSON file that names another asset, and loads that asset through the catalog as
 * the class that fits its kind.
 */
#include "framework/dormant/helpers/asset_shell.h"

#include "engine/assets/object_template.h"
#include "engine/render/images/sprite_atlas.h"
#include "framework/kit/packed/packed_data.h"

namespace Hollowmere::Nivo {
namespace {

using namespace engine;

struct ShellFile {
    std::string key;
    std::string path;

    void Describe(FieldList& fields) { fields("RefAsset", key)("RefAssetPath", path); }
};

// As the class of the asset's kind. The catalog refuses a kind that is none of them.
template <class First, class... Others>
std::shared_ptr<Asset> ShareAsOneOf(const std::string& key) {
    // Tries the classes in order, dropping the first when the kind differs. The last one is shared
    // without a comparison, which leaves the refusal to the catalog.
    if constexpr (sizeof...(Others) > 0) {
        if (Catalog::KindOf(key) != First::Kind)
            return ShareAsOneOf<Others...>(key);
    }
    return Catalog::Share<First>(key);
}

} // namespace

std::shared_ptr<AssetShell> AssetShell::Read(const std::string& packFile) {
    const auto file = FromJson<ShellFile>(Catalog::ReadPackFile(packFile));
    const auto shell = std::make_shared<AssetShell>();
    shell->RefAssetPath = file.path;
    // Without a key RefAsset stays null, so users of a shell have to expect that.
    if (!file.key.empty())
        shell->RefAsset = ShareAsOneOf<SpriteAtlas, TextureAsset, DiroDA::BlobStream, ObjectTemplate>(file.key);
    return shell;
}

} // namespace Hollowmere::Nivo
