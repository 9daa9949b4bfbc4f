/*
 * Passes requests to the channel component while one is attached, and keeps pay states as a single
 * JSON text in the key-value store. Each change to that record loads the whole text, edits it and
 * writes it back, so two changes must not overlap.
 */
#include "publisher/dormant/channels/sdk_manager_new.h"

#include "engine/device/store/key_value_store.h"
#include "engine/scene/scene_object.h"

namespace DiroDA {
namespace {

// Null when none were ever stored.
engine::Value LoadPayStates() {
    const std::string text = engine::KeyValueStore::GetString(SdkManagerHelper::PayStateResultKey);
    // Empty text is not valid JSON, so it is turned into null before the parser sees it.
    return text.empty() ? engine::Value() : engine::ParseJson(text);
}

void StorePayStates(const engine::Value& states, std::string_view logTag) {
    const std::string text = engine::WriteJson(states);
    // Throwing here keeps a failed write from being logged as stored, and stops
    // RemovePayStateResult before it notifies the channel.
    if (!engine::KeyValueStore::SetString(SdkManagerHelper::PayStateResultKey, text))
        throw engine::StoreError(engine::KeyValueStore::LastWriteError());
    Log::Info("{0},json_str:{1}", logTag, text);
}

} // namespace

SdkManagerNew& SdkManagerNew::Instance() {
    static SdkManagerNew instance;
    return instance;
}

void SdkManagerNew::Forward(void (SdkMgrComp::*request)()) {
    if (mComp)
        std::invoke(request, *mComp);
}

void SdkManagerNew::Forward(void (SdkMgrComp::*request)(const std::string&), const std::string& json_data) {
    if (mComp)
        std::invoke(request, *mComp, json_data);
}

void SdkManagerNew::SetPushMode(bool value) {
    if (mComp)
        mComp->SetPushMode(value);
}

void SdkManagerNew::SetToken(const std::string& token) {
    if (mComp)
        mComp->Token = token;
}

void SdkManagerNew::ShareToSocial(int share_type) {
    Log::Info("ShareToSocial,mComp:{0} share_type:{1}", mComp ? mComp->Owner().Name() : "", share_type);
    if (mComp)
        mComp->ShareToSocial(share_type);
}

VersionPair SdkManagerNew::AppVersionPair() const {
    Log::Info("AppVersionPair,AppVersion:{0}", AppVersion());
    return VersionPair::ConvertFromString(AppVersion());
}

void SdkManagerHelper::SavePayStateResult(const std::string& msg, const std::string& orderID) {
    // Text that cannot be parsed throws here, before anything is written over it.
    engine::Value states = LoadPayStates();
    states.Set(orderID, msg);
    StorePayStates(states, "SavePayStateResult");
}

void SdkManagerHelper::RemovePayStateResult(const std::string& orderID) {
    engine::Value states = LoadPayStates();
    if (states.IsNull())
        return;
    states.Erase(orderID);
    StorePayStates(states, "RemovePayStateResult");
    // Checked after the write: removing the only order first stores the emptied record, then asks
    // the channel to clear its own.
    if (states.Members().empty()) {
        Log::Info("RemovePayStateResult,new_json.Keys.Count <= 0");
        SdkManagerNew::Instance().ClearPayStateResult();
    }
}

} // namespace DiroDA
