/*
 * Answers questions about the save queue and turns avatar ids or asset names into objects that can
 * be placed. An avatar id goes through its data row to an asset name, then to a loaded parcel, and
 * then to an instance that has the parcel deposited on it. Each stage signals failure with an
 * empty result, and the functions that return an avatar object replace that with a new empty
 * object.
 */
#include "ui/views/view_logic.h"

#include "data/assets/parcel_deposit.h"
#include "data/rows/character_data.h"
#include "engine/core/text.h"
#include "player/data/local_player_property_data_widget.h"

namespace DiroDA {
namespace {

// The arguments fill the numbered places inside `reason`, so {0} is the first argument after it.
template <class... Args>
void ReportAvatar(std::string_view reason, const Args&... args) {
    Log::Error("[Load UiAvatar Asset Exception]" + Format(reason, args...));
}

bool AvatarExists(const std::string& assetName) {
    return AssetSignatureDepot::AssetExists(UiViewLogicBasal::UiAvatarAssetType, assetName);
}

} // namespace

bool UiViewLogicBasal::PropertyTaskActuatorIsIdle() {
    return LocalPlayerPropertyDataWidget::PropertyTaskActuatorIsIdle();
}

bool UiViewLogicBasal::PropertyTaskActuatorHasModifySignal() {
    return LocalPlayerPropertyDataWidget::HasModifySignal();
}

bool UiViewLogicBasal::PropertyTaskActuatorHasModifySignal(const PropertyTokenSet& tokens) {
    return LocalPlayerPropertyDataWidget::HasModifySignal(tokens);
}

Ref<SceneObject> UiViewLogicBasal::InstantiateParcel(const AssetParcelPtr<ObjectTemplate>& parcel,
                                                     Ref<SceneObject> parent) {
    // A parcel may be there without a result, so both are tested.
    if (!parcel || !parcel->AssetReqResult)
        return {};
    const Ref<SceneObject> instance = parcel->AssetReqResult->Instantiate(parent);
    AssetReqParcelDepositEngineExt::DepositGoAssetReqParcel(instance, parcel);
    return instance;
}

Ref<SceneObject> UiViewLogicBasal::LoadUiAvatarGoInst(int avatarId) {
    // No lookup is made for an id below 1. The row is then null just as for an unknown id, which
    // is why the first branch tests the id again to tell the two apart in the log.
    const UIAvatarData* row = avatarId < 1 ? nullptr : UIAvatarData::GetData(avatarId);
    if (avatarId < 1)
        ReportAvatar("[Avatar Id NOT LEGAL]");
    else if (!row)
        ReportAvatar("[UiAvatarData NOT EXIST][AvatarId: {0} ]", avatarId);
    else if (engine::IsBlank(row->SkeletalTemplate))
        ReportAvatar("[Avatar Asset Tag NOT LEGAL][AvatarId: {0} ]", avatarId);
    else if (!AvatarExists(row->SkeletalTemplate))
        ReportAvatar("[Avatar Asset NOT EXIST][AvatarAssetTag: {0} ][AvatarId: {1} ]", row->SkeletalTemplate, avatarId);
    else
        return LoadUiAvatarGoInst(row->SkeletalTemplate);
    // Reached from each reporting branch; only the last branch returns earlier.
    return SceneObject::Create();
}

Ref<SceneObject> UiViewLogicBasal::LoadUiAvatarGoInst(const std::string& assetName) {
    // A null parcel passes through InstantiateParcel as an empty reference, which the next line
    // replaces.
    const Ref<SceneObject> avatar = InstantiateParcel(LoadUiAvatarAsset(assetName));
    return avatar ? avatar : SceneObject::Create();
}

AssetParcelPtr<ObjectTemplate> UiViewLogicBasal::LoadUiAvatarAsset(const std::string& assetName) {
    // These checks repeat those of the overload that takes an id, since callers can also come here
    // with a bare name; the other overload can name the avatar id in its log.
    if (engine::IsBlank(assetName))
        ReportAvatar("[Avatar Asset Tag NOT LEGAL]");
    else if (!AvatarExists(assetName))
        ReportAvatar("[Avatar Asset NOT EXIST][AvatarAssetTag: {0} ]", assetName);
    else if (auto parcel = AssetLoaderWidget::ReqLoadAsset<ObjectTemplate>(UiAvatarAssetType, assetName))
        return parcel;
    else
        ReportAvatar("[Load Avatar Asset Failed][AvatarAssetTag: {0} ]", assetName);
    return nullptr;
}

} // namespace DiroDA
