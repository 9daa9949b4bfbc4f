// How the battle makes an avatar or a background from its template, which then stays loaded as long as the copy lives.
#pragma once

#include "data/assets/parcel_deposit.h"

namespace DiroDA {

// None when the template cannot be loaded.
inline Ref<SceneObject> InstantiateHeldTemplate(AssetCategoryTag category, const std::string& name) {
    const auto parcel = AssetLoaderWidget::ReqLoadAsset<ObjectTemplate>(category, name);
    if (!parcel)
        return nullptr;
    const Ref<SceneObject> object = parcel->AssetReqResult->Instantiate();
    AssetReqParcelDepositEngineExt::DepositGoAssetReqParcel(object, parcel);
    return object;
}

} // namespace DiroDA
