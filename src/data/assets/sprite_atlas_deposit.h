// Serves sprites by descriptor, "AtlasTag[SpriteName]". Each atlas is loaded once, and kept until the deposit is
// disposed or its object destroyed.
#pragma once

#include "data/assets/asset_loader.h"
#include "engine/render/images/sprite_atlas.h"

namespace DiroDA {

class SpriteAtlasDepositWidget : public Component {
public:
    static Ref<SpriteAtlasDepositWidget> AcquireDepositWidget(Ref<SceneObject> goInst);

    // A blank argument gives none silently; any other failure is logged.
    engine::SpritePtr TryObtainSprite(std::string_view spriteDesc);
    std::shared_ptr<engine::SpriteAtlas> TryObtainSpriteAtlas(const std::string& atlasTag);
    void DisposeSpriteAtlasAsset();

    void OnDestroy() override { DisposeSpriteAtlasAsset(); }

private:
    OrderedMap<std::string, AssetParcelPtr<engine::SpriteAtlas>> parcels_;
};

} // namespace DiroDA
