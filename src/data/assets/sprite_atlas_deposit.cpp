/*
 * Finds sprites by descriptor and keeps the atlases they come from on a scene object. A descriptor
 * is split into atlas tag and sprite name, the atlas is taken from the held parcels or loaded, and
 * the sprite is then looked up in it. The parcels go back to the loader together on dispose.
 */
#include "data/assets/sprite_atlas_deposit.h"

#include "engine/core/text.h"

namespace DiroDA {

using engine::IsBlank;
using engine::SpriteAtlas;

Ref<SpriteAtlasDepositWidget> SpriteAtlasDepositWidget::AcquireDepositWidget(Ref<SceneObject> goInst) {
    if (!goInst)
        return {};
    const auto deposit = goInst->GetOrAddComponent<SpriteAtlasDepositWidget>();
    deposit->SetEnabled(true);
    return deposit;
}

engine::SpritePtr SpriteAtlasDepositWidget::TryObtainSprite(std::string_view spriteDesc) {
    if (IsBlank(spriteDesc))
        return nullptr;
    std::string atlasTag;
    std::string spriteName;
    // "Icons[Sword]" is split into the atlas tag "Icons" and the sprite name "Sword".
    if (!SpriteAtlasAux::FetchAtlasTagAndSpriteName(spriteDesc, atlasTag, spriteName)) {
        Log::Error("[Fetch AtlasTag Error][{0}]", spriteDesc);
        return nullptr;
    }
    const auto atlas = TryObtainSpriteAtlas(atlasTag);
    const engine::SpritePtr sprite = atlas ? atlas->GetSprite(spriteName) : nullptr;
    if (!sprite)
        Log::Error(atlas ? "[Sprite NOT Exist][{0}]" : "[Obtain SpriteAtlas Is NULL][{0}]", spriteDesc);
    return sprite;
}

std::shared_ptr<SpriteAtlas> SpriteAtlasDepositWidget::TryObtainSpriteAtlas(const std::string& atlasTag) {
    if (IsBlank(atlasTag))
        return nullptr;
    // Only successful loads are stored, so a tag whose load failed is tried again on the next
    // request.
    if (const auto* held = parcels_.Find(atlasTag))
        return (*held)->AssetReqResult;
    const auto parcel = AssetLoaderWidget::ReqLoadAsset<SpriteAtlas>(AssetConst::SpriteAtlasPrefix, atlasTag);
    if (!parcel) {
        Log::Error("[SpriteAtlas 加载错误][AtlasTag: {0} ]", atlasTag);
        return nullptr;
    }
    return parcels_.Add(atlasTag, parcel)->AssetReqResult;
}

void SpriteAtlasDepositWidget::DisposeSpriteAtlasAsset() {
    // Emptying the map first means that a dispose followed by OnDestroy releases each parcel once.
    for (const auto& [atlasTag, parcel] : std::exchange(parcels_, {}))
        AssetLoaderWidget::ReqReleaseAsset(parcel);
}

} // namespace DiroDA
