// Deposits tie parcels to a scene object: a template stays loaded while its clone lives. The parcels are released when
// the object is destroyed, or earlier when its owner asks.
#pragma once

#include "data/assets/asset_loader.h"

namespace DiroDA {

class AssetReqParcelDepositWidget : public Component {
public:
    // Ignores an absent parcel and one that it already holds.
    void ReqDepositParcel(const AssetParcelBasePtr& parcel);
    void ReqDisposeParcel();

    void OnDestroy() override { ReqDisposeParcel(); }

private:
    OrderedMap<int, AssetParcelBasePtr> parcels_;
};

class GoAssetReqParcelDepositWidget : public AssetReqParcelDepositWidget {};
class TextureAssetReqParcelDepositWidget : public AssetReqParcelDepositWidget {};

struct AssetReqParcelDepositKit {
    template <class DepositT>
    static Ref<DepositT> AcquireReqParcelDepositWidget(Ref<SceneObject> goInst) {
        return goInst ? goInst->GetOrAddComponent<DepositT>() : nullptr;
    }

    // Does nothing when the object or the parcel is missing.
    template <class DepositT = GoAssetReqParcelDepositWidget>
    static void ReqDepositParcelToGoInst(Ref<SceneObject> goInst, const AssetParcelBasePtr& parcel) {
        if (goInst && parcel)
            AcquireReqParcelDepositWidget<DepositT>(goInst)->ReqDepositParcel(parcel);
    }
};

struct AssetReqParcelDepositEngineExt {
    static void DepositGoAssetReqParcel(Ref<SceneObject> goInst, const AssetParcelPtr<ObjectTemplate>& parcel);
    static void DepositTextureAssetReqParcel(Ref<SceneObject> goInst, const AssetParcelBasePtr& parcel);
    static void NotifyGoAssetReqParcelInvokeDispose(Ref<SceneObject> goInst);
    static void NotifyTextureAssetReqParcelInvokeDispose(Ref<SceneObject> goInst);
};

} // namespace DiroDA
