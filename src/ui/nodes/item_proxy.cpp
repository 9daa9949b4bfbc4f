/*
 * Reads a list item's token and gets items by asset name, either freshly loaded or from the
 * instance pool. Both ways first pass the name through VerifyUiItemAsset, which logs the reason
 * for a refusal, so neither the loader nor the pool is asked for a name without an asset. Items go
 * back to the pool through RefundUiItemGoToPool.
 */
#include "ui/nodes/item_proxy.h"

#include "data/pools/go_inst_pool_widget.h"
#include "ui/views/view_logic.h"

namespace DiroDA {

void UiItemProxyBasal::Describe(FieldList& fields) {
    UITokenOcxProxy::Describe(fields);
    fields("token", token_);
}

Ref<UiItemProxy> UiItemProxy::FetchUiItemProxy(Ref<SceneObject> item) {
    return item ? item->GetComponent<UiItemProxy>() : nullptr;
}

bool UiItemProxy::VerifyUiItemAsset(const std::string& name) {
    // An empty name gets its own message and is never looked up.
    if (name.empty())
        Log::Error("[Verify Ui Item Asset Error][Asset Name Is Invalid]");
    else if (!AssetSignatureDepot::AssetExists(UiItemAssetResType, name))
        Log::Error("[Verify Ui Item Asset Error][Asset NOT Exist][UiItem: {0} ]", name);
    else
        return true;
    return false;
}

Ref<SceneObject> UiItemProxy::LoadUiItemGo(const std::string& name) {
    if (!VerifyUiItemAsset(name))
        return {};
    // The asset can exist and still fail to load, so the result is checked once more.
    const auto parcel = AssetLoaderWidget::ReqLoadAsset<ObjectTemplate>(UiItemAssetResType, name);
    if (!parcel)
        Log::Error("[Ui Item Asset Error][Load Item Asset NOT Exist][UiItem: {0} ]", name);
    return UiViewLogicBasal::InstantiateParcel(parcel);
}

Ref<SceneObject> UiItemProxy::FetchUiItemGoFromPool(const std::string& name) {
    // Needs no message of its own, since a failed check has already logged one.
    return VerifyUiItemAsset(name) ? EngineGoInstPoolWidget::ReqObtainGoInst(UiItemAssetResType, name) : nullptr;
}

void UiItemProxy::RefundUiItemGoToPool(Ref<SceneObject> item) {
    if (item)
        EngineGoInstPoolWidget::ReqRefundGoInst(item);
    else
        Log::Error("[Refund UiItemGo To Pool Error][TgtGo Is Null]");
}

} // namespace DiroDA
