// The base of a store channel of the first generation. It keeps the login state and refuses what does not fit it; a
// channel overrides the `Exec` steps to reach its own SDK.
#pragma once

#include "engine/dormant/native_bridge.h"
#include "engine/scene/component.h"
#include "framework/foundation/vocabulary.h"
#include "publisher/dormant/channels/channel_types.h"

namespace DiroDA {

using NativeArgs = engine::NativeBridge::Args;

// Logs the call under `logTag`, then makes it. What the native side throws reaches the caller.
Arg CallNativeStatic(std::string_view logTag, const std::string& className, const std::string& apiName,
                     const NativeArgs& args);

class SdkMgrBase : public Component {
public:
    virtual bool IsInitialized() const { return mIsInitialized; }
    virtual bool IsLogined() const { return mIsInitialized && mIsLogined; }
    virtual bool IsLogining() const { return mIsLogining; }
    virtual bool IsLogouting() const { return mIsLogouting; }
    virtual bool IsEnablePushMgr() const { return false; }
    virtual bool IsEnableStats() const { return true; }
    virtual bool IsChannelHasExitDialog() const { return false; }

    virtual std::string GetUserName() const { return mUserName; }
    virtual std::string GetToken() const { return {}; }
    virtual std::string GetSid() const { return {}; }
    virtual std::string GetUid() const { return "TEST"; }
    virtual std::string GetObjectString() const;
    virtual std::string GetCommonPlayerName() const { return "None"; }
    virtual std::int8_t GetChannel() const { return 0; }
    virtual int GetLoginType() const { return ChannelDefaults::LoginTypeLoginIn; }
    virtual std::string GetJavaClassName() const { return ChannelDefaults::MainActivityClassName; }
    // Throws unless the channel gives its name.
    virtual std::string GetSdkName() const;
    std::string GetCustomInfo(const std::string& /*product_id*/, const std::string& /*app_order_id*/) const {
        return {};
    }
    bool CheckInLoginState() const { return false; }

    virtual void Init() { mIsInitialized = false; }
    virtual void Release() {}
    virtual void AppendToNetOs() {}
    virtual bool Pay(const ChannelOrder& order);

    void Login();
    void doLogin() { Login(); }
    void AutoLogin();
    void Logout();
    void Exit();
    void SetRoleDataWhenGameLogined(const ChannelRole& role);
    void HandleWhenLogoutSuccess();
    void Clear() { mIsInitialized = mIsLogined = mIsLogining = mIsLogouting = false; }

    void CallRawSdkApiByClassName(const std::string& class_name, const std::string& api_name, const NativeArgs& args);
    void CallRawSdkApi(const std::string& api_name, const NativeArgs& args) {
        CallRawSdkApiByClassName(GetJavaClassName(), api_name, args);
    }

protected:
    virtual void ExecLogin() { Log::Info("ExecLogin,ExecLogin,ExecLogin"); }
    virtual void ExecLogout() { Log::Info("ExecLogout,ExecLogout,ExecLogout"); }
    virtual void ExecExit() { Log::Info("ExecExitExecExit"); }
    virtual void ExecSetRoleDataWhenGameLogined(const ChannelRole& role);

    std::string mToken;
    std::string mUserName = ChannelDefaults::UserName;
    bool mIsInitialized = false;
    bool mIsLogined = false;
    bool mIsLogining = false;
    bool mIsLogouting = false;
};

} // namespace DiroDA
