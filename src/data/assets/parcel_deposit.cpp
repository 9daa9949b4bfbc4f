/*
 * Holds parcels for a scene object and hands them back to the loader together. The deposit
 * component is created on the first deposit, one kind for templates and another for textures, so a
 * dispose request empties only the kind it names.
 */
#include "data/assets/parcel_deposit.h"

namespace DiroDA {
namespace {

void Dispose(Ref<AssetReqParcelDepositWidget> deposit) {
    if (deposit)
        deposit->ReqDisposeParcel();
}

} // namespace

void AssetReqParcelDepositWidget::ReqDepositParcel(const AssetParcelBasePtr& parcel) {
    SetEnabled(false);
    // The token 0 marks no valid parcel. TryAdd keeps the first entry for a token, so a parcel
    // deposited twice is released once.
    if (parcel && parcel->ParcelToken != AssetLoaderWidget::InvalidParcelToken)
        parcels_.TryAdd(parcel->ParcelToken, parcel);
}

void AssetReqParcelDepositWidget::ReqDisposeParcel() {
    // The map is emptied before the first release, so the OnDestroy that follows an early dispose
    // finds nothing to release again.
    for (const auto& [token, parcel] : std::exchange(parcels_, {}))
        AssetLoaderWidget::ReqReleaseAsset(parcel);
}

void AssetReqParcelDepositEngineExt::DepositGoAssetReqParcel(Ref<SceneObject> goInst,
                                                             const AssetParcelPtr<ObjectTemplate>& parcel) {
    AssetReqParcelDepositKit::ReqDepositParcelToGoInst(goInst, parcel);
}

void AssetReqParcelDepositEngineExt::DepositTextureAssetReqParcel(Ref<SceneObject> goInst,
                                                                  const AssetParcelBasePtr& parcel) {
    AssetReqParcelDepositKit::ReqDepositParcelToGoInst<TextureAssetReqParcelDepositWidget>(goInst, parcel);
}

void AssetReqParcelDepositEngineExt::NotifyGoAssetReqParcelInvokeDispose(Ref<SceneObject> goInst) {
    Dispose(goInst->GetComponent<GoAssetReqParcelDepositWidget>());
}

void AssetReqParcelDepositEngineExt::NotifyTextureAssetReqParcelInvokeDispose(Ref<SceneObject> goInst) {
    Dispose(goInst->GetComponent<TextureAssetReqParcelDepositWidget>());
}

} // namespace DiroDA
