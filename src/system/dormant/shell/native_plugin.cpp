#include "system/dormant/shell/native_plugin.h"

#include "engine/dormant/native_bridge.h"

namespace DiroDA {
namespace {

using engine::NativeBridge;

Arg Call(const std::string& method, const NativeBridge::Args& args = {}) {
    const Arg& utility = AndroidNativePluginModule::AndroidNativePluginClass();
    return utility.HasValue() ? NativeBridge::Current().Call(utility, method, args) : Arg();
}

} // namespace

const Arg& AndroidNativePluginModule::AndroidNativePluginClass() {
    static Arg utility;
    if (utility.HasValue())
        return utility;
    try {
        utility = NativeBridge::Current().Construct("NativeUtility");
        NativeBridge::Current().Call(utility, "init");
    } catch (const engine::NoSuchNativeClass&) {
        utility = {};
    }
    return utility;
}

int AndroidNativePluginModule::GetWifiSignalStrength(int numsOfLevel) {
    return Call("getWifiSignalLevel", {numsOfLevel}).Get<int>().value_or(0);
}

std::string AndroidNativePluginModule::GetApplicationName() {
    return Call("getApplicationName").Get<std::string>().value_or("");
}

void AndroidNativePluginModule::MakeToast(const std::string& toastText, int duration) {
    Call("makeToast", {toastText, duration});
}

std::string AndroidNativePluginModule::GetNetworkType() {
    return Call("getNetWorkTypeInString").Get<std::string>().value_or("Unknown");
}

std::string AndroidNativePluginModule::GetIMSI() {
    return Call("getIMSI").Get<std::string>().value_or("Unknown");
}

std::string AndroidNativePluginModule::GetMacAddress() {
    return Call("getMacAddress").Get<std::string>().value_or("");
}

void AndroidNativePluginModule::OpenGMSite(const std::string& appCode, const std::string& token,
                                           const std::string& viewPage, bool isDebug) {
    Call("OpenGMSite", {appCode, token, viewPage, isDebug});
}

} // namespace DiroDA
