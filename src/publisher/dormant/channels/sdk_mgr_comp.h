// The base of a store channel of the second generation, which takes its records as JSON texts. By itself it is a
// channel that does nothing.
#pragma once

#include "engine/core/records/value.h"
#include "engine/device/device.h"
#include "engine/scene/component.h"
#include "publisher/dormant/channels/channel_types.h"

namespace DiroDA {

// Gives each operation of a channel a harmless default, so that callers can use a channel without
// asking which operations it supports. Actions do nothing, and queries answer with fixed values,
// the protected fields or facts about the device. A channel overrides what its SDK offers and
// fills the fields itself, as nothing here writes to them.
class SdkMgrComp : public engine::Component {
public:
    engine::Value LoginMsgJsonData;
    std::string Token;

    virtual void InitSdk() {}
    virtual void ReleaseSdk() {}
    virtual void Login() {}
    virtual void Logout() {}
    virtual void Exit() {}
    virtual void AutoLogin() {}
    virtual void CheckOrderNeedToSend() {}
    virtual void CheckIdfa() {}
    virtual void StatisticData() {}
    virtual void SendPushClientId() {}
    virtual void RequestLoginResult() {}
    virtual void ClearPayStateResult() {}
    virtual void CheckLoginAgain() {}
    // Shares its name with the `Login` that takes nothing. A channel that overrides just one of
    // them hides the other from calls made through the channel's own type, unless it adds a
    // using-declaration.
    virtual void Login(const std::string& /*json_data*/) {}
    virtual void CreateRole(const std::string& /*json_data*/) {}
    virtual void UpgradeRole(const std::string& /*json_data*/) {}
    virtual void ReportOptData(const std::string& /*json_data*/) {}
    virtual void SetUid(const std::string& /*json_data*/) {}
    virtual void ShareToSocial(int /*share_type*/) {}
    virtual void SetPushMode(bool /*value*/) {}

    virtual bool HasSdk() const { return mHasSdk; }
    virtual bool IsInitialized() const { return false; }
    // Unlike `SdkMgrBase`, this does not also require the channel to be initialised.
    virtual bool IsLogined() const { return mIsLogined; }
    virtual bool CheckExitDialog() const { return false; }
    virtual bool CheckPushModeStatus() const { return false; }

    virtual std::string AppVersion() const { return "0"; }
    virtual std::string AppVersionString() const { return AppVersionPair().ToString(); }
    // Not virtual, but it reads the virtual `AppVersion`, so overriding that one method changes
    // the pair and the default `AppVersionString` together.
    VersionPair AppVersionPair() const { return VersionPair::ConvertFromString(AppVersion()); }
    virtual std::string BundleID() const { return ChannelDefaults::ApplicationIdentifier; }
    virtual std::string Idfa() const { return mIdfa; }
    virtual std::string GetCommonPlayerName() const { return "游客"; }
    // The device's identifier serves as the name, so it does not depend on a login.
    virtual std::string GetUserName() const { return engine::Device::Facts().UniqueIdentifier; }
    virtual std::string GetToken() const { return {}; }
    virtual std::string GetSdkName() const { return ChannelDefaults::SdkName; }
    virtual std::string GetPlatformName() const { return "none"; }
    virtual std::string GetRechargeSignParameters(const std::string& /*json_data*/) const { return {}; }
    virtual int GetThirdChannel() const { return 0; }
    virtual int GetNetworkTypeFromCellPhone() const { return ChannelDefaults::NetworkTypeUnknown; }

protected:
    bool mIsInitialized = false;
    bool mIsLogined = false;
    bool mHasSdk = false;
    std::string mIdfa;
};

} // namespace DiroDA
