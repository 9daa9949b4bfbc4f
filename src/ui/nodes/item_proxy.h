// The root of a list item whose template is loaded by name, and the ways to get such an item.
#pragma once

#include "data/assets/asset_category.h"
#include "ui/nodes/ocx_proxy.h"

namespace DiroDA {

class UiItemProxyBasal : public UITokenOcxProxy {
public:
    Ref<SceneObject> ItemRoot() const { return Owner(); }
    const std::string& UiItemToken() const { return token_; }
    std::string UiRootToken() const override { return token_; }

    void Describe(FieldList& fields) override;

private:
    std::string token_;
};

class UiItemProxy : public UiItemProxyBasal {
public:
    static constexpr AssetCategoryTag UiItemAssetResType = AssetCategoryTag::ACT_DynamicUITemplate;

    static Ref<UiItemProxy> FetchUiItemProxy(Ref<SceneObject> item);
    // These log one line and give false or none for a name without a template.
    static bool VerifyUiItemAsset(const std::string& name);
    static Ref<SceneObject> LoadUiItemGo(const std::string& name);
    static Ref<SceneObject> FetchUiItemGoFromPool(const std::string& name);
    static void RefundUiItemGoToPool(Ref<SceneObject> item);
};

} // namespace DiroDA
