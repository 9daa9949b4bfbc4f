/*
 * Answers store-channel requests from the attached channel, or with a fallback when there is none,
 * and wraps static calls into native classes. The typed wrappers all pass through CallIfPresent,
 * which absorbs a missing class, and then turn an absent result into a plain default. The native
 * calls depend on a class name and not on an attached channel.
 */
#include "publisher/dormant/channels/sdk_manager.h"

#include "engine/device/device.h"
#include "engine/scene/scene_object.h"

namespace DiroDA {
namespace {

Arg CallIfPresent(std::string_view logTag, const std::string& className, const std::string& apiName,
                  const NativeArgs& args) {
    // Just the missing class is caught. Any other exception passes through, so a failing native
    // method is not mistaken for an absent one.
    try {
        return CallNativeStatic(logTag, className, apiName, args);
    } catch (const engine::NoSuchNativeClass&) {
        return {};
    }
}

} // namespace

SDKManager& SDKManager::Instance() {
    static SDKManager instance;
    return instance;
}

void SDKManager::InitSdk() {
    // A second call keeps the first object. The method creates only this scene object and leaves
    // mSdkMgrBase as it was.
    if (mSdkMgrObj)
        return Log::Info("InitSdk,mSdkMgrObj != null");
    mSdkMgrObj = SceneObject::Create("SDKManager");
    mSdkMgrObj->MarkSurvivesSceneLoads();
}

void SDKManager::AutoLogin() {
    if (IsInitialized()) {
        mSdkMgrBase->AutoLogin();
    } else if (HasSdk()) {
        // Reached with a channel that is not initialized yet. The flag records the wish and no
        // login is sent; without a channel not even the flag is set.
        IsNeedAutoLogin = true;
        Log::Info("SDKManager,AutoLogin,!IsInitialized");
    }
}

bool SDKManager::Pay(const ChannelOrder& order) {
    Log::Info("Pay,mSdkMgrBase:{0}", HasSdk() ? mSdkMgrBase->GetObjectString() : "");
    return HasSdk() && mSdkMgrBase->Pay(order);
}

std::string SDKManager::GetUserName() const {
    return HasSdk() ? mSdkMgrBase->GetUserName() : engine::Device::Facts().UniqueIdentifier;
}

void SDKManager::StatsEvent(const std::string& eventID) const {
    // Without a channel the event still goes to the utility class; an attached channel can hold it
    // back by reporting statistics as off.
    if (!HasSdk() || mSdkMgrBase->IsEnableStats())
        CallRawSdkApi(GetUtilityClassName(), "StatsEvent", {eventID});
}

std::int64_t SDKManager::GetMemoryTotalMem() {
    return CallRawSdkApiWithReturnLong(GetUtilityClassName(), "GetMemoryTotalMem");
}

std::int64_t SDKManager::GetMemoryAvailMem() {
    return CallRawSdkApiWithReturnLong(GetUtilityClassName(), "GetMemoryAvailMem");
}

void SDKManager::CallRawSdkApi(const std::string& className, const std::string& apiName, const NativeArgs& args) {
    CallIfPresent("CallRawSdkApi", className, apiName, args);
}

Arg SDKManager::CallRawSdkApiWithReturnValue(const std::string& className, const std::string& apiName,
                                             const NativeArgs& args) {
    return CallIfPresent("CallRawSdkApiWithReturnValue", className, apiName, args);
}

std::int64_t SDKManager::CallRawSdkApiWithReturnLong(const std::string& className, const std::string& apiName,
                                                     const NativeArgs& args) {
    // A missing class and a result that yields no 64-bit integer both read as 0, so callers cannot
    // tell them from a real zero.
    return CallIfPresent("CallRawSdkApiWithReturnLong", className, apiName, args).Get<std::int64_t>().value_or(0);
}

std::string SDKManager::CallRawSdkApiWithReturnString(const std::string& className, const std::string& apiName,
                                                      const NativeArgs& args) {
    return CallIfPresent("CallRawSdkApiWithReturnString", className, apiName, args).Get<std::string>().value_or("");
}

bool SDKManager::CallRawSdkApiWithReturnBool(const std::string& className, const std::string& apiName,
                                             const NativeArgs& args) {
    return CallIfPresent("CallRawSdkApiWithReturnBool", className, apiName, args).Get<bool>().value_or(false);
}

} // namespace DiroDA
