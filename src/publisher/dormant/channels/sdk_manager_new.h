// The second generation's facade over a store channel, and the device's record of pay states. Without a channel, as in
// this game, requests do nothing and questions have fixed answers.
#pragma once

#include "framework/foundation/vocabulary.h"
#include "publisher/dormant/channels/sdk_mgr_comp.h"

namespace DiroDA {

// Requests are dropped, not queued, while no component is attached, so one made too early is not
// replayed later. The methods return nothing for a request, and a caller who needs to know must
// ask first.
class SdkManagerNew {
public:
    // No method of this class assigns it. It is tested anew on each call, so attaching or clearing
    // it takes effect with the next one.
    Ref<SdkMgrComp> mComp;

    static SdkManagerNew& Instance();

    void InitSdk() { Forward(&SdkMgrComp::InitSdk); }
    void ReleaseSdk() { Forward(&SdkMgrComp::ReleaseSdk); }
    // Login is overloaded in the component. The Forward overload chosen by the argument count
    // fixes the pointer type, and so picks the version without JSON here.
    void Login() { Forward(&SdkMgrComp::Login); }
    void Logout() { Forward(&SdkMgrComp::Logout); }
    void Exit() { Forward(&SdkMgrComp::Exit); }
    void AutoLogin() { Forward(&SdkMgrComp::AutoLogin); }
    void CheckOrderNeedToSend() { Forward(&SdkMgrComp::CheckOrderNeedToSend); }
    void CheckIdfa() { Forward(&SdkMgrComp::CheckIdfa); }
    void StatisticData() { Forward(&SdkMgrComp::StatisticData); }
    void SendPushClientId() { Forward(&SdkMgrComp::SendPushClientId); }
    void RequestLoginResult() { Forward(&SdkMgrComp::RequestLoginResult); }
    void ClearPayStateResult() { Forward(&SdkMgrComp::ClearPayStateResult); }
    void CheckLoginAgain() { Forward(&SdkMgrComp::CheckLoginAgain); }
    void Login(const std::string& json_data) { Forward(&SdkMgrComp::Login, json_data); }
    void CreateRole(const std::string& json_data) { Forward(&SdkMgrComp::CreateRole, json_data); }
    void UpgradeRole(const std::string& json_data) { Forward(&SdkMgrComp::UpgradeRole, json_data); }
    void ReportOptData(const std::string& json_data) { Forward(&SdkMgrComp::ReportOptData, json_data); }
    void SetUid(const std::string& json_data) { Forward(&SdkMgrComp::SetUid, json_data); }
    void SetPushMode(bool value);
    void SetToken(const std::string& token);
    void ShareToSocial(int share_type);

    // Needs both a component and that component's own yes. The getters below test the component
    // alone, so they may give its answers even while this is false.
    bool HasSdk() const { return mComp && mComp->HasSdk(); }
    bool IsInitialized() const { return mComp && mComp->IsInitialized(); }
    bool IsLogined() const { return mComp && mComp->IsLogined(); }
    bool CheckExitDialog() const { return mComp && mComp->CheckExitDialog(); }
    bool CheckPushModeStatus() const { return mComp && mComp->CheckPushModeStatus(); }
    // These four are constants and stay the same with a component attached.
    static bool IsLoginByPhp() { return false; }
    static bool IsUseLocalNet() { return false; }
    static bool CheckEnableGM() { return false; }
    static bool CheckEnableAutoRotation() { return true; }

    std::string AppVersion() const { return mComp ? mComp->AppVersion() : "0"; }
    // Goes through AppVersion, so without a component it parses "0" into 0 and 0. A component's
    // version whose first or second part is no integer makes it throw.
    VersionPair AppVersionPair() const;
    // The two sources can differ in form: without a component AppVersion gives "0", while this
    // gives "0.0".
    std::string AppVersionString() const { return mComp ? mComp->AppVersionString() : AppVersionPair().ToString(); }
    std::string BundleID() const { return mComp ? mComp->BundleID() : ChannelDefaults::ApplicationIdentifier; }
    std::string Idfa() const { return mComp ? mComp->Idfa() : ""; }
    std::string GetCommonPlayerName() const { return mComp ? mComp->GetCommonPlayerName() : "游客"; }
    // The fallback is the device's identifier, unlike the display name above, which is then the
    // same text for everyone.
    std::string GetUserName() const { return mComp ? mComp->GetUserName() : engine::Device::Facts().UniqueIdentifier; }
    std::string GetToken() const { return mComp ? mComp->GetToken() : ""; }
    std::string GetSdkName() const { return mComp ? mComp->GetSdkName() : ChannelDefaults::SdkName; }
    std::string GetPlatformName() const { return mComp ? mComp->GetPlatformName() : "android"; }
    std::string GetRechargeSignParameters(const std::string& json_data) const {
        return mComp ? mComp->GetRechargeSignParameters(json_data) : "";
    }
    // Empty for any product or order, with or without a component.
    static std::string GetCustomInfo(const std::string& /*product_id*/, const std::string& /*app_order_id*/) {
        return {};
    }
    int GetThirdChannel() const { return mComp ? mComp->GetThirdChannel() : 1; }
    int GetNetworkTypeFromCellPhone() const {
        return mComp ? mComp->GetNetworkTypeFromCellPhone() : ChannelDefaults::NetworkTypeUnknown;
    }

private:
    // The two overloads cover requests with no argument or one string. A request with another
    // parameter type, such as SetPushMode, makes its own null check.
    void Forward(void (SdkMgrComp::*request)());
    void Forward(void (SdkMgrComp::*request)(const std::string&), const std::string& json_data);
};

// One JSON object in the key-value store, from order id to message. Both throw when it cannot be read or written.
struct SdkManagerHelper {
    // One key holds the states of all orders, so changing it would leave those already stored on a
    // device unread.
    static constexpr const char* PayStateResultKey = "PayStateResultKey";

    // The message comes before the order id. Both are strings, so swapped arguments still compile
    // and would file the entry under the message.
    static void SavePayStateResult(const std::string& msg, const std::string& orderID);
    // Returns without writing when nothing was ever stored.
    static void RemovePayStateResult(const std::string& orderID);
};

} // namespace DiroDA
