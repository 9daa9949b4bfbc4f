/*
 * Guards a channel's login, logout, exit and role reports with the state flags of the base, and
 * passes requests that fit on to the overridable `Exec` steps. A refused request leaves a log line
 * with flags and gives its caller no result. Nothing in the base raises a flag: the channel has to
 * do that around its own SDK calls, while `HandleWhenLogoutSuccess` lowers the two login flags.
 * Native calls take a separate path through `CallNativeStatic`, which looks at none of this state.
 */
#include "publisher/dormant/channels/sdk_mgr_base.h"

#include "engine/core/text.h"
#include "engine/scene/scene_object.h"

namespace DiroDA {

Arg CallNativeStatic(std::string_view logTag, const std::string& className, const std::string& apiName,
                     const NativeArgs& args) {
    // Types only: the values may be tokens or order signatures.
    std::vector<std::string> types;
    for (const Arg& arg : args)
        types.push_back(TypeName(arg.Type()));
    Log::Info("Calling {0}.{1}", className, apiName);
    Log::Info("{0},args:[{1}] cls:{2}", logTag, engine::Join(types, ","), className);
    return engine::NativeBridge::Current().CallStatic(className, apiName, args);
}

std::string SdkMgrBase::GetObjectString() const {
    return Owner().Name();
}

std::string SdkMgrBase::GetSdkName() const {
    throw std::logic_error("SdkMgrBase,GetSdkName, not override.");
}

bool SdkMgrBase::Pay(const ChannelOrder& order) {
    Log::Info("SdkMgrBase,Pay,default func.money_amount:{0} product_name:{1} product_id:{2} app_order_id:{3}",
              order.money_amount, order.product_name, order.product_id, order.app_order_id);
    return false;
}

void SdkMgrBase::Login() {
    // `IsInitialized` may be overridden, but the two login flags are read directly, so a channel
    // that overrides only `IsLogining` or `IsLogined` does not change this check.
    if (IsInitialized() && !mIsLogining && !mIsLogined)
        ExecLogin();
    else
        Log::Info("Login,IsInitialized:{0} mIsLogined:{1} mIsLogining:{2}", IsInitialized(), mIsLogined, mIsLogining);
}

void SdkMgrBase::AutoLogin() {
    Log::Info("AutoLogin,AutoLogin");
    Login();
}

void SdkMgrBase::Logout() {
    // The refusal line leaves out `mIsLogined`: if it shows true and false, the request failed
    // because nobody was logged in.
    if (IsInitialized() && !mIsLogouting && mIsLogined)
        ExecLogout();
    else
        Log::Info("Logout,IsInitialized:{0} mIsLogouting:{1}", IsInitialized(), mIsLogouting);
}

void SdkMgrBase::Exit() {
    if (IsInitialized())
        ExecExit();
    else
        Log::Info("Exit,IsInitialized:{0}", IsInitialized());
}

void SdkMgrBase::SetRoleDataWhenGameLogined(const ChannelRole& role) {
    if (IsLogined())
        ExecSetRoleDataWhenGameLogined(role);
    else
        Log::Info("SetRoleData,IsInitialized:{0} mIsLogined:{1}", IsInitialized(), mIsLogined);
}

void SdkMgrBase::ExecSetRoleDataWhenGameLogined(const ChannelRole& role) {
    Log::Info("ExecSetRoleDataWhenGameLogined,role_id:{0} role_name:{1} role_level:{2} zone_id:{3} zone_name:{4} "
              "create_role_time:{5}",
              role.role_id, role.role_name, role.role_level, role.zone_id, role.zone_name, role.create_role_time);
}

void SdkMgrBase::HandleWhenLogoutSuccess() {
    Log::Info("HandleWhenLogoutSuccess");
    // `mIsInitialized` stays as it is, so the next `Login` needs no new initialisation.
    mIsLogined = false;
    mIsLogining = false;
}

void SdkMgrBase::CallRawSdkApiByClassName(const std::string& class_name, const std::string& api_name,
                                          const NativeArgs& args) {
    Log::Info("Native call from {0}", GetObjectString());
    CallNativeStatic("CallRawSdkApiByClassName", class_name, api_name, args);
}

} // namespace DiroDA
