// The one door through which the game loads assets, at once or as a task that calls back in a later frame. An asset
// comes in a parcel and stays loaded until that parcel is released here. T is an engine::Asset class, such as
// ObjectTemplate, SpriteAtlas or BlobStream. Failures are logged and give null, the token 0 or a Failed callback.
#pragma once

#include "data/assets/asset_category.h"
#include "engine/assets/object_template.h"
#include "framework/logic/actuator.h"

namespace DiroDA {

using engine::ObjectTemplate;

ENGINE_ENUM(AssetAsyncLoadResult, int8_t, Success, Failed, TimeOut);

class AssetReqParcelBase {
public:
    virtual ~AssetReqParcelBase() = default;
    virtual void EraseParcel() { AssetObject.reset(); }
    virtual const std::type_info& AssetClass() const = 0;
    // Every note, each followed by " -> ".
    std::string ObtainAssetParcelMsgText() const;

    int ParcelToken = 0;
    std::string AssetSignature;
    std::vector<std::string> AssetParcelMsg;
    std::shared_ptr<engine::Asset> AssetObject;
};

template <class T>
class AssetReqParcel final : public AssetReqParcelBase {
public:
    void EraseParcel() override {
        AssetReqResult.reset();
        AssetReqParcelBase::EraseParcel();
    }
    const std::type_info& AssetClass() const override { return typeid(T); }

    // Null once the parcel has been released.
    std::shared_ptr<T> AssetReqResult;
};

using AssetParcelBasePtr = std::shared_ptr<AssetReqParcelBase>;
template <class T>
using AssetParcelPtr = std::shared_ptr<AssetReqParcel<T>>;
// Only Success comes with a parcel. A refused request calls back with the token 0, before it returns.
template <class T>
using AssetLoadSignal = std::function<void(int token, AssetAsyncLoadResult, AssetParcelPtr<T>)>;

// Any kind of text. As a plain parameter, a literal tag would be taken for the `verify` flag of another overload.
template <class T>
concept AddressText = std::convertible_to<const T&, std::string_view>;

// With `verify`, an asset that the inventory lacks is refused without a line in the log.
class AssetLoaderWidget : public SingletonActuatorBaseWidget<AssetLoaderWidget> {
public:
    static constexpr int InvalidParcelToken = 0;
    static constexpr int InvalidAsyncLoadTaskToken = 0;

    // Also takes the inventory, so the catalog must be open.
    static void BootUp();
    static void ShutOff() { ShutOffActuator(); }

    template <class... Address>
    static bool AssetExists(const Address&... address) {
        return AssetSignatureDepot::AssetExists(address...);
    }

    template <class T>
    static AssetParcelPtr<T> ReqLoadAsset(const std::string& signature, bool verify = true) {
        return Typed<T>(Load(KindOf<T>(), signature, verify));
    }
    template <class T>
    static AssetParcelPtr<T> ReqLoadAsset(AssetCategoryTag category, std::string_view name, bool verify = true) {
        return Typed<T>(Load(KindOf<T>(), category, name, verify));
    }
    template <class T>
    static AssetParcelPtr<T> ReqLoadAsset(std::string_view name, AssetCategoryTag category, bool verify = true) {
        return ReqLoadAsset<T>(category, name, verify);
    }
    template <class T>
    static AssetParcelPtr<T> ReqLoadAsset(const AddressText auto& prefix, const AddressText auto& tag,
                                          bool verify = true) {
        return ReqLoadAsset<T>(AssetSignatureAuxKit::TryObtainAssetSignature(prefix, tag), verify);
    }

    // The load starts at the end of this frame.
    template <class T>
    static int ReqAsyncLoadAsset(const std::string& signature, AssetLoadSignal<T> signal, bool verify = true) {
        return Request(KindOf<T>(), signature, Untyped<T>(std::move(signal)), verify);
    }
    template <class T>
    static int ReqAsyncLoadAsset(AssetCategoryTag category, std::string_view name, AssetLoadSignal<T> signal,
                                 bool verify = true) {
        return Request(KindOf<T>(), category, name, Untyped<T>(std::move(signal)), verify);
    }

    template <class T>
    static int ReqAsyncLoadAsset(std::string_view prefix, std::string_view tag, AssetLoadSignal<T> signal,
                                 bool verify = true) {
        return ReqAsyncLoadAsset<T>(AssetSignatureAuxKit::TryObtainAssetSignature(prefix, tag), std::move(signal),
                                    verify);
    }
    // A cancelled task never calls back.
    static void ReqCancelAssetAsyncLoadTask(int token);
    static void ReqReleaseAsset(AssetParcelBasePtr parcel);
    // Starts the tasks that are waiting.
    static void TryDoAsyncLoadTask();

    void OnLateFrame() override { TryDoAsyncLoadTask(); }

    // What the loader needs to know about T.
    struct AssetKind {
        engine::AssetType type;
        std::string_view name;
        AssetParcelBasePtr (*wrap)(const std::shared_ptr<engine::Asset>&);
    };
    using Signal = std::function<void(int, AssetAsyncLoadResult, const AssetParcelBasePtr&)>;

private:
    template <class T>
    static AssetKind KindOf() {
        const auto wrap = [](const std::shared_ptr<engine::Asset>& asset) -> AssetParcelBasePtr {
            const auto parcel = std::make_shared<AssetReqParcel<T>>();
            parcel->AssetReqResult = std::static_pointer_cast<T>(asset);
            return parcel;
        };
        return {engine::AssetType::Of<T>(), TypeName<T>(), wrap};
    }

    template <class T>
    static AssetParcelPtr<T> Typed(const AssetParcelBasePtr& parcel) {
        return std::static_pointer_cast<AssetReqParcel<T>>(parcel);
    }

    template <class T>
    static Signal Untyped(AssetLoadSignal<T> signal) {
        if (!signal)
            return nullptr;
        return [signal = std::move(signal)](int token, AssetAsyncLoadResult result, const AssetParcelBasePtr& parcel) {
            signal(token, result, Typed<T>(parcel));
        };
    }

    static AssetParcelBasePtr Load(const AssetKind& kind, const std::string& signature, bool verify);
    static AssetParcelBasePtr Load(const AssetKind& kind, AssetCategoryTag category, std::string_view name,
                                   bool verify);
    static int Request(const AssetKind& kind, const std::string& signature, Signal signal, bool verify);
    static int Request(const AssetKind& kind, AssetCategoryTag category, std::string_view name, Signal signal,
                       bool verify);
};

using AssetLoaderWidgetBasal = AssetLoaderWidget;

} // namespace DiroDA
