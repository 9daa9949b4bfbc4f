/*
 * Reads the atlas files and pictures of the content pack and finds a sprite by its written name.
 * An atlas file is a list of entries, and `MakeSprite` turns each into a sprite whose place is a
 * fraction of its page. `PageOf` hands entries with the same page file the same texture, and that
 * file is opened when the texture is read. `FindSprite` looks the atlas up in the catalog, and the
 * field reader turns its null into an error.
 */
#include "engine/render/images/sprite_atlas.h"

namespace engine {
namespace {

// One texture for each page, however many atlases use it, or their sprites could not share draw calls.
TexturePtr PageOf(const AtlasEntry& entry) {
    // Weak, so the table keeps no page alive: once the last holder lets go, the next request makes
    // a new texture with a new id.
    static std::map<std::string, std::weak_ptr<const Texture>> pages;
    TexturePtr page = pages[entry.page].lock();
    if (!page) {
        // Nothing ever changes it, so it is always read as a whole.
        const auto read = [file = entry.page, size = entry.pageSize](int, int, const RowSink& take) {
            const std::string bytes = Catalog::ReadPackFile(file);
            RunReader picture(bytes);
            if (picture.Width() != size[0] || picture.Height() != size[1])
                throw DataError("the picture " + file + " of the content pack has the wrong size");
            picture.Read(take);
        };
        pages[entry.page] = page = std::make_shared<const Texture>(entry.pageSize[0], entry.pageSize[1], read);
    }
    return page;
}

SpritePtr MakeSprite(const AtlasEntry& entry) {
    const Vec2 pageSize(entry.pageSize[0], entry.pageSize[1]);
    const Vec2 corner(entry.box[0], entry.box[1]);
    const Vec2 size(entry.box[2], entry.box[3]);
    const Rect uv{corner / pageSize, (corner + size) / pageSize};
    // Written as one negated test so that a NaN is refused too, as from a page size of 0 with a
    // corner at 0.
    if (!(uv.min.x >= 0 && uv.min.y >= 0 && uv.Width() > 0 && uv.Height() > 0 && uv.max.x <= 1 && uv.max.y <= 1))
        throw DataError("the sprite " + entry.name + " does not lie on its page");
    const auto& [left, bottom, right, top] = entry.border;
    return std::make_shared<const Sprite>(
        Sprite{entry.name, PageOf(entry), uv, size, {entry.pivot[0], entry.pivot[1]}, {left, bottom, right, top}});
}

} // namespace

void AtlasEntry::Describe(FieldList& fields) {
    fields("name", name)("page", page)("pageSize", pageSize)("box", box)("pivot", pivot)("border", border);
}

std::shared_ptr<SpriteAtlas> SpriteAtlas::Read(const std::string& packFile) {
    auto atlas = std::make_shared<SpriteAtlas>();
    // When a name comes twice, the later entry replaces the earlier one.
    for (const AtlasEntry& entry : FromJson<std::vector<AtlasEntry>>(Catalog::ReadPackFile(packFile)))
        atlas->sprites_[entry.name] = MakeSprite(entry);
    return atlas;
}

SpritePtr SpriteAtlas::GetSprite(std::string_view name) const {
    const auto found = sprites_.find(name);
    return found != sprites_.end() ? found->second : nullptr;
}

std::shared_ptr<TextureAsset> TextureAsset::Read(const std::string& packFile) {
    auto asset = std::make_shared<TextureAsset>();
    // Unlike an atlas page, this picture is decoded at once and its pixels stay in memory.
    asset->texture =
        std::make_shared<Texture>(std::make_shared<Bitmap>(Bitmap::FromPng(Catalog::ReadPackFile(packFile))));
    return asset;
}

SpritePtr FindSprite(std::string_view descriptor) {
    const std::size_t open = descriptor.find('[');
    if (open == descriptor.npos || !descriptor.ends_with(']'))
        return nullptr;
    const std::string key = std::string(SpriteAtlas::KeyPrefix).append(descriptor.substr(0, open));
    if (!Catalog::Contains(key))
        return nullptr;
    // For "A[Bc]" `open` is 1 and the size 5, so 2 characters from position 2 are taken. The
    // checks above ensure that the length cannot fall below 0.
    return Catalog::Share<SpriteAtlas>(key)->GetSprite(descriptor.substr(open + 1, descriptor.size() - open - 2));
}

void FieldTraits<SpritePtr>::Read(SpritePtr& field, const Value& value, const ReadContext&) {
    // Cleared first, so that null or an empty text also removes a sprite set earlier.
    field = nullptr;
    if (value.IsNull() || value.Text().empty())
        return;
    field = FindSprite(value.Text());
    if (!field)
        value.Fail("no such sprite (write Atlas[Name])");
}

} // namespace engine
