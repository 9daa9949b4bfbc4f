#pragma once

#include "engine/assets/catalog.h"
#include "engine/render/images/sprite.h"

#include <map>

namespace engine {

// The sprites of one folder of drawings, by name. It is only a table: the pixels lie on pages that several atlases
// share, and are read when first shown.
class SpriteAtlas : public Asset {
public:
    static constexpr std::string_view Kind = "atlas";
    static constexpr std::string_view KeyPrefix = "++/UI/SpriteAtlas/";
    static std::shared_ptr<SpriteAtlas> Read(const std::string& packFile);

    // By its exact name; none when there is none.
    SpritePtr GetSprite(std::string_view name) const;
    const std::map<std::string, SpritePtr, std::less<>>& Sprites() const { return sprites_; }

private:
    std::map<std::string, SpritePtr, std::less<>> sprites_;
};

// A whole picture file of the pack, as an asset.
class TextureAsset : public Asset {
public:
    static constexpr std::string_view Kind = "texture";
    static std::shared_ptr<TextureAsset> Read(const std::string& packFile);

    TexturePtr texture;
};

// One line of an atlas file, which is a list of them.
struct AtlasEntry {
    std::string name;
    std::string page;
    std::array<int, 2> pageSize{};
    // Left, top, width and height on the page.
    std::array<int, 4> box{};
    std::array<float, 2> pivot{};
    std::array<float, 4> border{};

    void Describe(FieldList& fields);
};

} // namespace engine
