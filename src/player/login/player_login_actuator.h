#pragma once

#include <functional>
#include <memory>

#include "framework/logic/fsm_actuators.h"

namespace DiroDA {

class LocalPlayerPropertyData;

ENGINE_ENUM(LoginStageTag, int, StandBy, CheckNetworkStatusBeforeAuthentication,
            NotifyNetworkOfflineMsgBeforeAuthentication, ShowAuthenticationUi, UploadAuthenticationData,
            WaitAuthenticationResult, AuthenticationSuccess, AuthenticationFailWithTimeOut, AuthenticationFailWithError,
            CheckNetworkStatusBeforeGetAccountArchive, NotifyNetworkOfflineMsgBeforeGetAccountArchive,
            TryGetAccountArchiveFromBackend, GetAccountArchiveSuccess, GetAccountArchiveFailWithAccountArchiveNotExist,
            CreateNewPlayerArchive, StartPackPlayerArchive, PackPlayerArchiveSuccess, PackPlayerArchiveFail,
            CheckNetworkStatusBeforeCreateAccountArchive, NotifyNetworkOfflineMsgBeforeCreateAccountArchive,
            TryCreateAccountArchiveInBackend, CreateAccountArchiveSuccess, CreateAccountArchiveFailWithTimeOut,
            CreateAccountArchiveFailWithError, StartLoadPlayerArchive, LoadPlayerArchiveSuccess,
            LoadPlayerArchiveFailWithTimeOut, LoadPlayerArchiveFailWithError, StartUnPackPlayerArchive,
            UnPackPlayerArchiveSuccess, UnPackPlayerArchiveFail, CheckNeedUpdatePlayerArchiveVersion,
            NotUpdatePlayerArchiveVersion, DoUpdatePlayerArchiveVersion, TransferLocalPlayerPropertyToAdmin,
            InvokePropertyRefreshTaskOnLoginSuccess, LoginTaskEnd);

ENGINE_ENUM(LoginTaskStageTag, int, WaitLogin, Logining, LoginFailed, LoginSuccess);

// Logs the player in on this device: it loads the stored archive, or creates and stores a new player when there is
// none, and installs the result as the live data. An archive that cannot be read or played is reported and left
// untouched.
class PlayerLoginActuator : public SingletonFsmTimerActuatorWidgetBasal<LoginStageTag, PlayerLoginActuator> {
public:
    static void BootUp();
    static void ShutOff();
    static StageTable Stages();

    // Starts a login, also after a failed one; while one runs it only replaces the end action. That action runs once,
    // in a frame after the live data has been installed.
    static void StartLoginTask(std::function<void()> loginEndAction);
    static bool LoginHasFailed();

    static std::shared_ptr<LocalPlayerPropertyData> TempPropertyDataInstInLoginProgress();
    // Disposes the object held before. Null is ignored.
    static void
    DepositTempPropertyDataInstInLoginProgress(std::shared_ptr<LocalPlayerPropertyData> workingPropertyData);
    static void EraseTempPropertyData();
};

} // namespace DiroDA
