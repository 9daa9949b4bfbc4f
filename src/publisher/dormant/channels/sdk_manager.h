// The first generation's facade over a store channel. Each operation goes to the attached channel, and has an answer of
// its own for when there is none, as there never is in this game.
#pragma once

#include "publisher/dormant/channels/sdk_mgr_base.h"

namespace DiroDA {

class SDKManager {
public:
    Ref<SdkMgrBase> mSdkMgrBase;
    bool IsNeedAutoLogin = false;
    std::string PushClientID;

    static SDKManager& Instance();

    void InitSdk();
    // These two tell whether there was a channel to ask.
    bool OnLogin() { return Forward(&SdkMgrBase::Login); }
    bool OnLogout() { return Forward(&SdkMgrBase::Logout); }
    void AutoLogin();
    void SDKExit() { Forward(&SdkMgrBase::Exit); }
    void AppendToNetOs() { Forward(&SdkMgrBase::AppendToNetOs); }
    void SetRoleDataWhenGameLogined(const ChannelRole& role) { Forward(&SdkMgrBase::SetRoleDataWhenGameLogined, role); }
    bool Pay(const ChannelOrder& order);

    bool HasSdk() const { return bool(mSdkMgrBase); }
    bool IsInitialized() const { return HasSdk() && mSdkMgrBase->IsInitialized(); }
    bool IsLogined() const { return HasSdk() && mSdkMgrBase->IsLogined(); }
    bool IsChannelHasExitDialog() const { return HasSdk() && mSdkMgrBase->IsChannelHasExitDialog(); }
    bool IsPushTurnedOn() const { return HasSdk() && mSdkMgrBase->IsEnablePushMgr(); }
    bool CheckStatsState(int /*type*/) const { return HasSdk() && mSdkMgrBase->IsEnableStats(); }

    std::string GetUserName() const;
    std::string GetCommonPlayerName() const { return HasSdk() ? mSdkMgrBase->GetCommonPlayerName() : "亲爱的玩家"; }
    std::string GetUid() const { return HasSdk() ? mSdkMgrBase->GetUid() : ""; }
    std::string GetSid() const { return HasSdk() ? mSdkMgrBase->GetSid() : ""; }
    std::string GetToken() const { return HasSdk() ? mSdkMgrBase->GetToken() : ""; }
    std::int8_t GetChannel() const { return HasSdk() ? mSdkMgrBase->GetChannel() : 0; }
    int GetLoginType() const { return HasSdk() ? mSdkMgrBase->GetLoginType() : ChannelDefaults::LoginTypeLoginIn; }
    std::string GetSdkName() const { return HasSdk() ? mSdkMgrBase->GetSdkName() : ChannelDefaults::SdkName; }
    std::string GetJavaClassName() const {
        return HasSdk() ? mSdkMgrBase->GetJavaClassName() : ChannelDefaults::MainActivityClassName;
    }
    static std::string BundleVersion() { return "0"; }
    static int GetNetworkTypeFromCellPhone() { return ChannelDefaults::NetworkTypeUnknown; }

    // These three go to the native utility class.
    void StatsEvent(const std::string& eventID) const;
    static std::int64_t GetMemoryTotalMem();
    static std::int64_t GetMemoryAvailMem();
    static std::string GetUtilityClassName() { return ChannelDefaults::UtilityClassName; }

    // Static native calls. A missing class gives the empty value; what the call itself throws reaches the caller.
    static void CallRawSdkApi(const std::string& className, const std::string& apiName, const NativeArgs& args = {});
    static Arg CallRawSdkApiWithReturnValue(const std::string& className, const std::string& apiName,
                                            const NativeArgs& args = {});
    static std::int64_t CallRawSdkApiWithReturnLong(const std::string& className, const std::string& apiName,
                                                    const NativeArgs& args = {});
    static std::string CallRawSdkApiWithReturnString(const std::string& className, const std::string& apiName,
                                                     const NativeArgs& args = {});
    static bool CallRawSdkApiWithReturnBool(const std::string& className, const std::string& apiName,
                                            const NativeArgs& args = {});

private:
    template <class Operation, class... Args>
    bool Forward(Operation operation, const Args&... args) {
        const Ref<SdkMgrBase> channel = mSdkMgrBase;
        if (channel)
            std::invoke(operation, *channel, args...);
        return bool(channel);
    }

    Ref<SceneObject> mSdkMgrObj;
};

} // namespace DiroDA
